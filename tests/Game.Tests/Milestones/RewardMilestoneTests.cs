/*
 * Checks reward ladders against three small ones made in the design tables, all measured by the
 * amount of currency 20. Reach sets that amount, and the tests then ask the ladder objects, the
 * lists of RewardMilestonesSync or the components on screen what follows from it. Claims go to the
 * server and pay currency 1, which Coins reads, so the host must run before a payment can be seen.
 * Tests that are about claimed rewards write last_claim directly instead of claiming.
 */
using System.Text;
using BasedOn = Ridar.RewardMilestones.BasedOn;

namespace GameTests;

/// <summary>Ladders of rewards for the player's amount of currency 20: 10 and 30 once, 25 and every 50 after it up to 200; and one without repeats.</summary>
public class RewardMilestoneTests
{
    /// <summary>
    /// These are ids of reward_milestones. The target rows 901 to 903 reuse the numbers in another
    /// table, and all three belong to Ladder.
    /// </summary>
    const int Ladder = 901, Short = 902, Looping = 903;

    /// <summary>
    /// The targets of Ladder are listed as 30, 10, 25 on purpose out of order, since the ladder
    /// must sort them. The row for 25 repeats at 75, 125 and 175; 225 would pass its maximum of
    /// 200. In Looping only the 10 comes back, every 20: 30, 50, 70.
    /// </summary>
    static readonly Func<GameServer.ServerOptions, GameServer.ServerOptions> design = Give.Allow(Design.With(
        ("reward_milestones", $$"""
            {"id": {{Ladder}}, "name": "Ladder", "active": 1, "req_ml": [], "progress_ml": [{{Cell(20, ">=", 0)}}],
            "display_content": {"sprite": "kit/gift", "_targets_display": {"color": "gold"} } }
            {"id": {{Short}}, "name": "Short", "active": 1, "req_ml": [], "progress_ml": [{{Cell(20, ">=", 0)}}]}
            {"id": {{Looping}}, "name": "Looping", "active": 1, "req_ml": [], "progress_ml": [{{Cell(20, ">=", 0)}}], "loop_modulus": 20}
            """),
        ("reward_milestone_targets", $$"""
            {"id": 901, "reward_milestone": {{Ladder}}, "target": 30, "loop_target": 0, "target_max": 0, "payout": [{{Cell(1, "+=", 3)}}]}
            {"id": 902, "reward_milestone": {{Ladder}}, "target": 10, "loop_target": 0, "target_max": 0, "payout": [{{Cell(1, "+=", 1)}}]}
            {"id": 903, "reward_milestone": {{Ladder}}, "target": 25, "loop_target": 50, "target_max": 200, "payout": [{{Cell(1, "+=", 100)}}]}
            {"id": 904, "reward_milestone": {{Short}}, "target": 1, "loop_target": 0, "target_max": 0, "payout": []}
            {"id": 905, "reward_milestone": {{Short}}, "target": 2, "loop_target": 0, "target_max": 0, "payout": []}
            {"id": 906, "reward_milestone": {{Short}}, "target": 3, "loop_target": 0, "target_max": 0, "payout": []}
            {"id": 907, "reward_milestone": {{Looping}}, "target": 10, "loop_target": 0, "target_max": 0, "payout": [], "looping": 1}
            {"id": 908, "reward_milestone": {{Looping}}, "target": 20, "loop_target": 0, "target_max": 0, "payout": []}
            """)));

    static string Cell(int currency, string oper, int target) => Design.Cell("currencies", currency, oper, target);

    static VexmorRow Counted => Game.Me!.getRowSet("currencies").getOrCreate(20);
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    static void Reach(Play play, int amount) => Give.Cell(play, "currencies", 20, "amount", amount);

    [Fact]
    public void What_was_reached_is_paid_once_and_targets_come_back()
    {
        using Play play = new(design);
        RewardMilestones track = RewardMilestones.GetRewardMilestones(Ladder);
        List<string> heard = [];
        track.onClaimBecomeAvailable += ready => heard.Add($"ready {string.Join(' ', ready.Select(static row => row.id))}");
        track.onLastClaimUpdated += () => heard.Add($"claimed {track.lastClaim}");
        int coins = Coins;

        // The result is 1 although nothing was reached, so it doesn't tell whether the server will
        // pay. The refusal shows in the absence of a "claimed" entry in the list at the end.
        Assert.Equal(1, track.claim(10)); // the server refuses what is not reached
        play.Host.Run(1);
        Reach(play, 27);
        // 27 lies past 10 and 25 but short of 30, so the rows 902 and 903 are ready.
        Assert.Equal([902, 903], track.claimableMilestones.Select(static milestone => milestone.type.id));
        Assert.Equal(1, track.claimableMilestones[0].claim());
        play.Host.Run(1);
        Assert.Equal((coins + 1, 10), (Coins, track.lastClaim));
        Reach(play, 500);
        Assert.Equal(1, RewardMilestones.RewardMilestonesClaim(Ladder, 500));
        // Sent before the host has run, so the second request leaves without the first one's
        // result. The payment must still be made once.
        Assert.Equal(1, RewardMilestones.RewardMilestonesClaim(Ladder, 500)); // twice in a row
        play.Host.Run(1);
        // The 1 is from the claim at 10, the 3 from 30, and 4 times 100 from 25, 75, 125 and 175.
        // The last claim becomes the highest target reached, 175, not the 500 that was asked for.
        Assert.Equal((coins + 1 + 3 + 4 * 100, 175), (Coins, track.lastClaim));
        Assert.Equal(-4, RewardMilestones.RewardMilestonesClaim(Ladder, 500));
        Assert.True(track.milestones.All(static milestone => milestone.hasMadeAllClaims));
        // At 500 only 901 is announced, because 903 was ready since 27 and a repeat doesn't make
        // it newly available.
        Assert.Equal(["ready 902 903", "claimed 10", "ready 901", "claimed 175"], heard);
    }

    /// <summary>Questions about values, whatever the player has.</summary>
    [Fact]
    public void A_ladder_knows_what_comes_next()
    {
        using Play play = new(design);
        RewardMilestones ladder = new(Ladder), three = new(Short);
        Assert.Equal([902, 903, 901], ladder.getMilestonesTypeRow().Select(static row => row.id));
        (int, int?, int?, int)[] cases = [(0, null, 10, 0), (10, 10, 25, 0), (29, 25, 30, 1), (75, 75, 125, 2), (124, 75, 125, 2)];
        // A target equal to the value counts as previous, never as next: 10 gives 10 and 25. The
        // count is that of the row for 25, so 124 gives 2, for 25 and 75.
        foreach ((int value, int? previous, int? next, int count) in cases)
            Assert.Equal((previous, next, count), (ladder.getPreviousTarget(value), ladder.getNextTarget(value), ladder.milestones[1].getClaimCountBeforeAndAt(value)));
        Assert.Equal([1, 3], three.getMilestonesInRange(0, 10).Select(static milestone => milestone.target));
        // The steps after 10 are 25, 30, 75 and 125, but target is the row's own first target, so
        // the repeats read 25 again.
        Assert.Equal([25, 30, 25, 25], ladder.getMilestonesStartingFrom(10, 4).Select(static milestone => milestone.target));
        // After the last target there is no next one, while an index beyond the end gives the last
        // row.
        Assert.Equal((null, true, 906), (three.getNextMilestone(3), three.reachedAllMilestones(3), three.getMilestoneByIndex(99).id));
        // The tier is one more than the number of targets reached: 1 for none, 4 for all three.
        Assert.Equal((1, 2, 4), (three.lastReachedTier(0), three.lastReachedTier(1), three.lastReachedTier(5)));

        Reach(play, 20);
        // 20 is 10 of the 15 steps from 10 to 25, so 1/3 + 2/3 of 1/3 = 5/9.
        Assert.Equal(5 / 9f, ladder.fill(RewardMilestones.ProgressMode.PercentMilestoneRelative), 3); // two of three parts of the second third
        // Short is full, as 20 is beyond its last target. Nothing has been claimed from Ladder, so
        // counted from the last claim the next target is 10, not 25.
        Assert.Equal((1, 10), (three.fill(RewardMilestones.ProgressMode.PercentMilestone), ladder.getNextTarget(BasedOn.LastClaimed)));
    }

    [Fact]
    public void Rewards_are_listed_until_one_is_left_to_claim()
    {
        using Play play = new(design);
        Give.Cell(play, "reward_milestones", Ladder, "last_claim", 75);
        // Here target is the value of the repeat itself, 75 and 125. The list holds what was
        // claimed and ends with the first unclaimed reward.
        Assert.Equal([10, 25, 30, 75, 125], RewardMilestonesSync.RewardList(Ladder, 0).Select(static reward => reward.target));
        Give.Cell(play, "reward_milestones", Short, "last_claim", 3);
        // Asking for five more adds nothing, as Short has no repeats.
        Assert.Equal([true, true, true], RewardMilestonesSync.RewardList(Short, 5).Select(static reward => reward.claimed));

        Give.Cell(play, "reward_milestones", Looping, "last_claim", 35);
        // With 1 instead of 0 there is one more unclaimed reward: 10, 20 and 30 are covered by the
        // claim at 35, and 50 and 70 follow.
        Assert.Equal([10, 20, 30, 50, 70], RewardMilestonesSync.RewardList(Looping, 1).Select(static reward => reward.target));
        Assert.Equal((30, 50), (RewardMilestonesSync.Info(Looping).currentTarget, RewardMilestonesSync.Info(Looping).nextTarget));

        Reach(play, 100);
        RewardMilestonesSync.RewardMilestoneInfo info = RewardMilestonesSync.Info(Ladder);
        // 100 lies between 75 and 125, so 25 of 50 steps are done, which is half.
        Assert.Equal((75, 125, 0.5f, "25/50", "100/125"), (info.currentTarget, info.nextTarget, info.progressHumanPercent, info.progressHumanText, info.totalProgressHumanText));
        // Without a next target the progress is 0, not 1.
        Assert.Equal((3, null, 0f), (RewardMilestonesSync.Info(Short).currentTarget, RewardMilestonesSync.Info(Short).next, RewardMilestonesSync.Info(Short).progressHumanPercent));
    }

    /// <summary>
    /// All cases have the amount 20. Measured to the highest first target it is 20 of 30; measured
    /// within the current step, from 10 to 25, it is 10 of 15, or 67%. Texts and bars number their
    /// modes differently, hence two arguments.
    /// </summary>
    [Theory]
    [InlineData(0, "20 / 30", 1, 20 / 30f)]
    [InlineData(1, "10 / 15", 3, 10 / 15f)]
    [InlineData(2, "67%", 2, 1)]
    [InlineData(5, "2", 4, 0)]
    public void Displays_follow_a_ladder(int text, string shown, int bar, float filled)
    {
        using Play play = new(design);
        play.MakeLayers();
        SceneObject display = Template.Load("templates/test.xml", new MemoryStream(Encoding.UTF8.GetBytes("""
            <template><object>
              <text name="count"><PolishingTextTween/><RewardMilestonePolishingTextTween text="."/></text>
              <image name="bar" picture="kit/star"><PolishingImageFill _image="."/><RewardMilestoneProgressBar _fillBar="."/></image>
            </object></template>
            """))).Create(Scene.Root);
        // Both displays get their ladder before the amount is set, so the values asserted show
        // that they follow a change.
        display.Find("count")!.Get<RewardMilestonePolishingTextTween>()!.process(new Map { ["_reward_milestone"] = Ladder, ["_display"] = text });
        display.Find("bar")!.Get<RewardMilestoneProgressBar>()!.process(new Map { ["_reward_milestone"] = Ladder, ["_display"] = bar });
        Reach(play, 20);
        play.Host.Run(1);
        Assert.Equal(shown, display.Find("count")!.Get<Text>()!.Value);
        Assert.Equal(filled, display.Find("bar")!.Get<Image>()!.Filled, 3);
    }

    [Fact]
    public void A_list_shows_the_targets_within_its_bounds()
    {
        using Play play = new(design);
        play.MakeLayers();
        SceneObject list = Template.Load("templates/test.xml", new MemoryStream(Encoding.UTF8.GetBytes("""
            <template><object><MonoTray/><RewardMilestoneTray tray="."/></object></template>
            """))).Create(Scene.Root);
        // Has to be set before process, which makes the items from it.
        list.Get<MonoTray>()!.VuzavoviPrefabDefault = Template.Load("templates/item.xml", new MemoryStream(Encoding.UTF8.GetBytes("""
            <template><text name="target"><TieInDispatcher/><TieInReceiver/></text></template>
            """)));
        RewardMilestoneTray tray = list.Get<RewardMilestoneTray>()!;
        tray.process(new Map { ["_reward_milestone"] = Short, ["_min_target"] = 2 });
        Assert.Equal("2 3", Shown());
        tray.updateTargets(1, 2);
        Assert.Equal("1 2", Shown());
        // An upper bound of -1 means no bound, so 3 remains.
        tray.updateTargets(3, -1);
        Assert.Equal("3", Shown());

        // Items of an earlier list can still be among the children after they were destroyed, so
        // they are left out.
        string Shown() => string.Join(' ', list.Children.Where(static item => !item.IsDestroyed).Select(static item => item.Get<Text>()!.Value));
    }
}
