namespace GameServer;

/// <summary>Begins a season for the player: cards, points and what was bought for the last one are gone.</summary>
abstract class SeasonStart(string feature, string rowSet, CardAlbum album) : OccasionStart(feature)
{
    /// <summary>The draw that gives a pack, or something of its worth, has that much more than its number.</summary>
    const int AnyPack = 300_000;

    static readonly string[] _state = ["has_prestiged", "completed", "seen_start", "has_pass", "has_bundle_pass"];

    protected abstract IEnumerable<string> Collected { get; }

    protected override void Begin(Occasion occasion)
    {
        album.ConvertDuplicates(Call);
        SeasonPass pass = new(Call);
        pass.End();
        Row season = Me[rowSet][1];
        (season["start_time"], season["end_time"], season["theme"], season["current_pass"]) = (occasion.Start, occasion.End, Math.Max(1, occasion.Int("theme")), 1);
        foreach (string column in _state)
            season[column] = 0;
        int length = (occasion.End + 1 - occasion.Start) / RunningSeason.Passes;
        for (int part = 1; part <= RunningSeason.Passes; part++)
        {
            season[$"pass_{part}_start_time"] = occasion.Start + (part - 1) * length;
            season[$"pass_{part}_end_time"] = part == RunningSeason.Passes ? occasion.End : occasion.Start + part * length;
        }
        foreach (string owned in Collected)
            Me[owned].Clear();
        Me["currencies"][SeasonPass.ShopPoints]["amount"] = 0;
        pass.Begin(isNewStyle: album == CardAlbum.Season);
        TakePacksAlong(album == CardAlbum.Season ? CardAlbum.EventSeason : CardAlbum.Season);
    }

    /// <summary>Packs that were not opened in the last season are as good in this one. Who doesn't collect its cards gets what else such a pack is worth.</summary>
    void TakePacksAlong(CardAlbum last)
    {
        foreach (IDesignRow pack in Rules.Table(album.Packs)!)
            if (Me[last.Packs].Find(pack.Id) is { } closed && closed.Int("amount") is > 0 and var amount)
            {
                closed["amount"] = 0;
                if (pack.Rule("req_ml", Rules).canAfford())
                    Me[album.Packs][pack.Id].Add("amount", amount);
                else
                    LateRewards.Keep(Pay(Rule(new List<object?> { new Map { ["type"] = "payouts_random", ["id"] = AnyPack + pack.Id, ["target"] = amount } })), Call);
            }
    }
}
