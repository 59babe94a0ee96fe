namespace GameServer;

/// <summary>What happens to the cards that players own.</summary>
static class Albums
{
    const int StarsForEach = 5;

    /// <summary>Notes how far each set is. Its rewards ask for that.</summary>
    public static void CountStars(this CardAlbum album, Call call)
    {
        foreach (DesignRow set in call.Design[album.Sets])
            if (album.Stars(call.Rules, set.Id) is var stars && stars != call.Me[album.Sets][set.Id].Int("stars"))
                call.Me[album.Sets][set.Id]["stars"] = stars;
    }

    /// <summary>Pays stars for cards that the player has more than once, the more the rarer they are.</summary>
    /// <returns>The stars for each kind of card.</returns>
    public static Map ConvertDuplicates(this CardAlbum album, Call call)
    {
        Map totals = [];
        foreach (DesignRow card in call.Design[album.Cards])
            if (call.Me[album.Cards].Find(card.Id) is { } mine && mine.Int("amount") is > 1 and var amount)
            {
                mine["amount"] = 1;
                totals[card.Key] = (amount - 1) * card.Int("rarity") * StarsForEach;
            }
        if (totals.Count > 0)
            call.Me["currencies"][Currencies.DuplicatePackCurrency].Add("amount", Total(totals));
        return totals;
    }

    /// <summary>What the game shows of it.</summary>
    public static List<object?> Paid(Map totals) => totals.Count == 0 ? [] :
        [
            new Map
            {
                ["type"] = "cell", ["rowSet"] = "currencies", ["rowKey"] = Values.Text(Currencies.DuplicatePackCurrency), ["column"] = "amount",
                ["operator"] = "+=", ["target"] = Total(totals),
            },
        ];

    static int Total(Map totals) => totals.Values.Sum(Values.IntOrZero);
}
