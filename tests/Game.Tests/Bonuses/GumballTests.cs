/*
 * Checks the gumball machines, which cost a token of currency 54 or 55, and the lucky shot track,
 * whose milestones hand out those tokens. The machine tests give tokens and work the window, while
 * the track tests plant shots in the row of payouts_milestones with key 30, or make one in a real
 * round. Amounts are read back from the player's rows, so that a window and the data behind it are
 * checked against each other.
 */
using GameServer;

namespace GameTests;

public sealed class GumballTests
{
    static int Amount(int currency) => Game.Me!.getRowSet("currencies").getOrCreate(currency).getInt("amount");

    /// <summary>The better machine comes first, and what it shows is what was paid. A claim that is sent again, or was never answered, pays nothing more.</summary>
    [Fact]
    public void A_token_brings_one_prize()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Assert.False(ModalLuckyShotPull.HasGumballToken());
        Give.Cell(play, "currencies", 54, "amount", 1);
        Give.Cell(play, "currencies", 55, "amount", 1);
        // The order matters: with both tokens in hand the machine for 55 shows, and the one for 54
        // can appear only after the first pass has used up its token.
        foreach ((int token, string machine) in ((int, string)[])[(55, "StateBonus"), (54, "StateStandard")])
        {
            Task closed = ModalLuckyShotPull.Make();
            play.Host.Run(2);
            // Single also demands that the pass before has left no window behind.
            var window = (ModalLuckyShotPull)MonoModal.OpenModals.Single();
            Assert.True(window.Object.Find($"machine/{machine}")!.Active);
            // The prizes on show are noted before the tap, to be compared with what the next
            // window says was received.
            Promise shown = Promise.OneOf(window.Object.Find("rewards")!);
            play.Host.Tap(window.Object.Find("machine/take")!);
            play.Host.Until(static () => MonoModal.OpenModals is [.., ModalItemsReceived]);
            play.Host.Run(2);
            Assert.Equal(0, Amount(token));
            shown.AssertOneCame(MonoModal.OpenModals[^1].Object);
            // The task from Make is awaited after this, since it completes once the received items
            // have been dismissed too.
            MonoModal.OpenModals[^1].processBackInput();
            play.Host.Until(() => closed.IsCompleted);
        }
        Assert.False(ModalLuckyShotPull.HasGumballToken());
    }

    [Fact]
    public void The_machine_comes_before_each_round_until_the_token_is_used()
    {
        using Play play = PostGameTests.Start(Give.Allow(), ("new_player", Design.Row(991, "currencies", "54", """{"amount": 1}""")));
        // Each visit backs out of the machine without taking a prize. The token therefore
        // survives, and the machine has to turn up again on the next visit.
        for (int visit = 0; visit < 3; visit++)
        {
            play.GoToLobby();
            _ = ModalPregame1.MakeActive(afterGame: false);
            play.Host.Until(static () => MonoModal.OpenModals is [.., ModalLuckyShotPull], within: 20);
            play.Host.Run(1);
            MonoModal.OpenModals[^1].processBackInput();
        }
        Assert.True(ModalLuckyShotPull.HasGumballToken());
    }

    /// <summary>What one round after another has brought is claimed from one token to the next.</summary>
    [Theory]
    [InlineData(0, 0, "2 5 8 11", 0)]
    [InlineData(7, 0, "2 5 8 11", 0)]
    [InlineData(13, 1, "2 5 8 11", 0)]
    [InlineData(80, 0, "56 63 70 80", 1)]
    public void Lucky_shots_lead_to_tokens(int shots, int tokens, string shown, int golden)
    {
        using Play play = Shot(shots, claimed: shots == 80 ? 70 : 0);
        Task closed = ModalLuckyShotMilestonePostGame.Make();
        SharedLuckyShotMilestone track = MonoModal.OpenModals.Single().Object.GetBelow<SharedLuckyShotMilestone>()!;
        // Checked before the host runs, so these are the milestones on show at opening. With 70
        // already claimed, the track has moved on to 56, 63, 70 and 80.
        Assert.Equal(shown, string.Join(' ', track.milestoneVuzavovis.Select(static one => one.milestone.target)));
        play.Host.Run(2.5f);
        // 7 shots pass the targets 2 and 5, which bring no token; 13 shots pass 8 and 11 as well,
        // and one token of currency 54 comes. Going from 70 to 80 brings one of currency 55.
        Assert.Equal((tokens, golden), (Amount(54), Amount(55)));
        // The marks on the track must agree with the data, milestone by milestone.
        Assert.Equal(track.milestoneVuzavovis.Select(static one => one.milestone.claimed), track.milestoneVuzavovis.Select(static one => one.Object.Find("StateClaimed")!.Active));
        play.Host.Until(() => closed.IsCompleted, within: 10);
    }

    /// <summary>
    /// The holes take three braces, so that the two closing braces at the end of the JSON remain
    /// plain text. The caller owns the Play and has to dispose it.
    /// </summary>
    static Play Shot(int shots, int claimed)
    {
        Play play = new(Design.With(("new_player", $$$"""
            {"id": 990, "row_set": "payouts_milestones", "key": "30", "data": {"shots": {{{shots}}}, "last_claim_target": {{{claimed}}}, "end_time": 2000000000}}
            {"id": 991, "row_set": "stats", "key": "lucky_shot_used", "data": {"c": 1}}
            """)));
        play.MakeLayers();
        return play;
    }

    [Fact]
    public void Who_looks_at_the_track_while_a_shot_lands_claims_with_it()
    {
        using Play play = Shot(7, claimed: 0);
        // Neither claim is awaited, so the window opens while the first is under way. With 7 shots
        // both would claim up to target 5, yet a single request may go out.
        _ = LuckyShotTrack.Claim();
        _ = ModalLuckyShotMilestonePostGame.Make();
        play.Host.Run(2.5f);
        Assert.Equal(5, LuckyShotTrack.Milestones!.lastClaimedMilestone?.target);
        Assert.Single(play.Posts, "PayoutsMilestonesClaim");
    }

    [Fact]
    public void A_track_counts_the_shots_of_its_time()
    {
        using Play play = StreakTests.Begin("lucky_shot_milestone");
        // At most two days are left, so the advance of two days further down is sure to pass the
        // end.
        Assert.InRange(LuckyShotTrack.EndTime - ServerTime.Now, 1, 2 * 86400);
        play.Ask(static done => _ = new Server.BingoGameBegin(2, 91, 1, after: _ => done()));
        play.Host.Run(20);
        play.Ask(static done => _ = new Server.BingoGameAdditionalDaubs(91, 0, 1, [0], after: _ => done()));
        Assert.Equal(1, LuckyShotTrack.Milestones!.progress);
        play.Time.Advance(TimeSpan.FromDays(2));
        Assert.True(LuckyShotTrack.EndTime < ServerTime.Now);
        // The track starts again at 0 once the live events have been synchronised, which is why
        // the count is read after this request.
        play.Ask(static done => LiveOpsSync.syncAll().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        Assert.Equal(0, LuckyShotTrack.Milestones!.progress);
    }
}
