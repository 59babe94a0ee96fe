namespace GameServer;

/// <summary>Each round brings points for the bingo pass.</summary>
sealed class EarnPassPoints : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        if (Me["feature_unlocks"].Find(BingoPasses.Feature)?.Int("claims") > 0 && PassTrack.Running(RulesOf(report.Round)).Premium > 0)
            Me["currencies"][BingoPasses.Points].Add("amount", Rules.Setting("bingo_pass_points_a_round", 0));
    }
}
