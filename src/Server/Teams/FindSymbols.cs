namespace GameServer;

/// <summary>The first round of a day brings one of each symbol, which is enough for the item of the day.</summary>
sealed class FindSymbols : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        Row found = Me["symbols_found"][""];
        if (!Team.MayUse(Me) && Me["feature_unlocks"].Find(Unlocks.Zobrik)?.Int("claims") is not > 0 || found.Int("day") == Now / Seconds.Day)
            return;
        found["day"] = Now / Seconds.Day;
        foreach (DesignRow symbol in Design["teams_collection_symbols"])
            Me["teams_collection_symbols"][symbol.Id].Add("amount", 1);
    }
}
