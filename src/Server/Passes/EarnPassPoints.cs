namespace GameServer;

/// <summary>Each round brings points for the bingo pass that runs when it begins, or else for the next one. Passes that were over by then end without them.</summary>
sealed class EarnPassPoints : RoundEffect
{
    bool IsOpen => Me["feature_unlocks"].Find(BingoPasses.Feature)?.Int("claims") > 0;

    public override void Before(RoundReport report)
    {
        if (IsOpen)
            new BingoPasses(Call, RulesOf(report.Round)).Update();
    }

    public override void Apply(RoundReport report)
    {
        if (IsOpen)
            Me["currencies"][BingoPasses.Points].Add("amount", Rules.Setting("bingo_pass_points_a_round", 0));
    }
}
