/*
 * Drives one challenge's boost widget against a server whose answer the test swaps. The first
 * claim is refused and has to leave the button live, the second is paid and has to remove it.
 * Events are collected in order, so a further call after the payment would show up as an extra
 * entry.
 */
namespace GameTests;

public sealed class ChallengeBoostTests
{
    const int Track = 61;
    const string Refused = """{"time":1767614400,"code":-1,"ins":[]}""",
        Paid = """
            {"time":1767614400,"code":1,"ins":[],
            "paid":[{"type":"cell","rowSet":"payouts_milestones","rowKey":"1","column":"doubler_end_time","operator":"time_extend","target":600}]}
            """;

    /// <summary>The boost of a new challenge is taken once, and offered again when the server didn't give it.</summary>
    [Fact]
    public void Who_sees_a_challenge_first_takes_its_boost()
    {
        // The reply hook reads this variable each time, so assigning it later changes what the
        // next claim gets.
        string answer = Refused;
        using var play = new Play(options => options with { AlterReply = (command, reply) => command == "LevelUpChallengeSeen" ? answer : reply });
        play.MakeLayers();
        var boost = Template.Create("challenges/VuzavoviBoostInventoryLUC", CanvasManager.GetLayer(CanvasManager.Layer.Modal)).Get<VuzavoviBoostInventoryLUC>()!;
        SceneObject claim = boost.Object.Find("StateClaimable/claim")!;
        List<string> told = [];
        boost.onClaimStart += () => told.Add("start");
        boost.onClaimEnd += () => told.Add("end");
        boost.setChallenge(Game.Me!.getRowSet("payouts_milestones").getOrCreate(Track));
        Claim(2);
        Assert.True(claim.IsLive);
        answer = Paid;
        Claim(4);
        Assert.False(claim.IsLive);
        boost.tapClaim(); // a second one is for nothing
        play.Host.Run(1);
        Assert.Equal(["start", "end", "start", "end"], told);

        // The number is the running total of events, start and end together: 2 after one claim, 4
        // after two.
        void Claim(int events)
        {
            play.Host.Step();
            play.Host.Tap(claim);
            play.Host.Until(() => told.Count == events);
            play.Host.Run(2);
        }
    }
}
