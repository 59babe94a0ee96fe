namespace GameTests;

/// <summary>What rooms, shots and gifts are worth to a player.</summary>
public class RoomWorthTests
{
    [Fact]
    public void Gifts_grow_with_the_best_boost_and_never_shrink()
    {
        using Play play = new(Give.Allow(Design.With(("new_player", """
            {"id": 90, "row_set": "payouts_milestones", "key": "1", "data": {"claims": 3, "last_claim_target": 150}}
            {"id": 91, "row_set": "currencies", "key": "2", "data": {"amount": 230}}
            """.Replace("\n    ", "\n").Trim()))));
        int Gift() => (int)TypeSelect.Select("payouts_login", 1)!.getVXM("payout_ml", Helpers.GetEconomyMultiplier("daily_reward_payout_multiplier")).target();
        int first = Gift();
        play.Ask(done => _ = new ServerBase.PayoutsMilestonesClaim(1, 230, _ => done()));
        Assert.Equal((2, 2 * first), (Game.Me!.personal.getInt("economy_level"), Gift()));

        Give.Cell(play, "payouts_milestones", 1, "claims", 0);
        play.Host.Step(86400);
        play.Ask(done => _ = new ServerBase.GetMe(_ => done()));
        Assert.Equal(2, Game.Me.personal.getInt("economy_level"));
    }
}
