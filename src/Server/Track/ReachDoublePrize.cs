namespace GameServer;

/// <summary>Notes who comes to the end of the level road while its prize is doubled: it stays so, however late they take it.</summary>
sealed class ReachDoublePrize : RoundEffect
{
    public override void After(RoundReport report)
    {
        const int levels = Constants.PayoutsMilestones.PlayerLevel;
        foreach (DesignRow prize in Design["race_to_pavilo"])
            if (prize["doubler_req"] is { } inTime && new VexmorMLNode(inTime, RulesOf(report.Round)).canAfford() &&
                Me["payouts_milestones"][levels].Int("claims") + MilestoneClaim.Due(Call, levels).Count >= new VexmorMLNode(prize["req_ml"], Rules).target())
                Me["race_to_pavilo"][prize.Id][DoublePrize.Reached] = 1;
    }
}
