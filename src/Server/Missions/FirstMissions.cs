namespace GameServer;

/// <summary>A new player's missions, of which each is given when the one before it is finished. All count from the beginning.</summary>
sealed class FirstMissions(Call call)
{
    public const string Table = "ftue_missions";
    public const int Feature = Unlocks.FTUEMissions;

    /// <summary>Gives what comes next. Those that come later are known, and locked.</summary>
    public void Advance()
    {
        bool isNext = true;
        foreach (IDesignRow mission in (call.Rules.Table(Table) ?? []).OrderBy(static row => row.Int("node_sequence")))
        {
            Row mine = call.Me[Table][mission.Id];
            if (mine.Int("node_sequence") == 0)
                Baseline.Set(mission.Rule("req_ml", call.Rules), call);
            mine["node_sequence"] = mission.Int("node_sequence");
            if (isNext)
                mine["active"] = 1;
            isNext = isNext && (mine.Int("claims") > 0 || mission.Rule("req_ml", call.Rules).canAfford());
        }
    }
}
