namespace GameServer;

/// <summary>The reward for the whole album, with which it begins anew.</summary>
static class SeasonReward
{
    /// <summary>Null while a card is missing. Sets that the player has not claimed yet are paid along.</summary>
    public static List<object?>? Claim(Call call)
    {
        CardAlbum album = CardAlbum.Season;
        Row season = call.Me["seasons"][1];
        List<IDesignRow> cards = [.. album.OpenCards(call.Rules)];
        if (cards.Count == 0 || season.Int("completed") == 1 || cards.Exists(card => album.Copies(call.Rules, card) == 0))
            return null;
        List<object?> paid = LateRewards.ClaimAll(album.Sets, call);
        int times = season.Int("has_prestiged");
        IDesignRow theme = call.Rules.Row("seasons_themes", Math.Max(1, season.Int("theme")));
        paid.AddRange(Payer.Pay(theme.Rule(AlbumPayout.OfSeason(theme, times), call.Rules), call));
        album.ConvertDuplicates(call);
        season["has_prestiged"] = times + 1;
        call.Me[album.Cards].Clear();
        call.Me[album.Sets].Clear();
        return paid;
    }
}
