namespace Ridar;

/// <summary>The news that there are for the player. One card stays the same object, however often the list comes.</summary>
public static class BrazeContentCardController
{
    const string NoCards = """{"mContentCards":[],"mFromOfflineStorage":false}""";

    static readonly Dictionary<string, StelvaneContentCard> _cards = [];

    /// <summary>The last list, as it came.</summary>
    static string _serializedContentCards = NoCards;

    public static IContentCardService Service { get; set; } = new NewsOfTheGame();

    public static IReadOnlyList<StelvaneContentCard> currentActiveCards { get; private set; } = [];

    /// <summary>All that there are now, those that have gone, and those that are new.</summary>
    public static event Action<IReadOnlyList<StelvaneContentCard>, IReadOnlyList<StelvaneContentCard>, IReadOnlyList<StelvaneContentCard>>? OnCardsUpdated;

    static BrazeContentCardController() => Statics.OnReset(static () =>
    {
        _cards.Clear();
        (Service, currentActiveCards, OnCardsUpdated, _serializedContentCards) = (new NewsOfTheGame(), [], null, NoCards);
    });

    /// <summary>Those that nobody has seen, and that are still of today.</summary>
    public static int NewCards => Helpers.settingBool("news_tab_enabled") ? currentActiveCards.Count(static card => !card.viewed && card.expireTime >= ServerTime.Now) : 0;

    public static void triggerContentCardRefresh() => Service.Refresh(handleContentCardUpdate);

    /// <summary>Reads the last list once more.</summary>
    public static void triggerCacheContentCardRefresh() => handleContentCardUpdate(_serializedContentCards);

    public static void printRawContentCardString() => Log.Info($"[CC] {_serializedContentCards}");

    public static void printContentCardContents()
    {
        if (currentActiveCards.Count == 0)
            Log.Info("[CC]: No Content Cards Loaded");
        foreach (StelvaneContentCard card in currentActiveCards)
            Log.Info($"[CC]: {card}");
    }

    /// <summary>Takes the list of the service; a text that has none changes nothing.</summary>
    public static void handleContentCardUpdate(string text)
    {
        _serializedContentCards = text;
        if (Json.ParseMap(text)?.GetValueOrDefault("mContentCards") is not List<object?> list)
            return;
        List<object?> excluded = Helpers.SettingExists("content_card_blacklist") ? Helpers.settingJson("content_card_blacklist") as List<object?> ?? [] : [];
        List<StelvaneContentCard> active = [], added = [];
        foreach (Map data in list.OfType<Map>())
        {
            string id = Values.Text(data.GetValueOrDefault("id"));
            if (excluded.Exists(one => Values.Text(one) == id))
                continue;
            if (!_cards.TryGetValue(id, out StelvaneContentCard? card))
                added.Add(card = _cards[id] = new());
            active.Add(card);
            card.Deserialize(data);
        }
        IReadOnlyList<StelvaneContentCard> before = currentActiveCards;
        currentActiveCards = active;
        OnCardsUpdated?.Invoke(active, [.. before.Except(active)], added);
    }
}
