namespace Ridar;

/// <summary>Puts things on the cards of event rooms for a while, or changes how those look that are there.</summary>
public interface IEventCardItems
{
    /// <summary>Whether an item that lies there only for a while does so now.</summary>
    bool AreOut(int eventGroupId, int cardItem);

    /// <summary>Other looks by item id, each as <see cref="BingoCardItemOverride"/> reads it.</summary>
    Map Looks(int eventGroupId);

    static bool IsOut(int eventGroupId, int cardItem) => Features.Of<IEventCardItems>().Any(feature => feature.AreOut(eventGroupId, cardItem));

    /// <summary>How things look on the cards of an event: its theme says so, and whoever else has a say, which is the narrower of the two.</summary>
    static Dictionary<int, BingoCardItemOverride> LooksIn(int eventGroupId, TypeRow? theme)
    {
        Dictionary<int, BingoCardItemOverride> looks = [];
        Map own = theme?.hasColumn("card_item_overrides") == true ? theme.getJsonDictionary("card_item_overrides") ?? [] : [];
        foreach ((string id, object? look) in own.Concat(Features.Of<IEventCardItems>().SelectMany(feature => feature.Looks(eventGroupId))))
            if (look is Map data)
                looks[Values.Int(id)] = new(Values.Int(id), data);
        return looks;
    }
}
