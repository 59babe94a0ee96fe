/*
 * Checks when features open and what players are told about it. Two limits are tried apart: days,
 * by giving a high level at once and advancing the clock, and levels, by setting the claims of
 * payouts_milestones row 1 and comparing each rule with the number shown on its icon. The last
 * test writes the lobby icons' level, dialog and lesson into a script that is compared with the
 * stored one.
 */
using static Common.Constants;

namespace GameTests;

public class NewFeatureTests
{
    [Fact]
    public void Who_gets_on_fast_meets_two_new_things_a_day_when_the_first_ones_are_there()
    {
        using Play play = new(Give.Allow());
        // With twelve claims the level no longer holds these features back, so what still opens
        // later does so because of the days.
        Give.Cell(play, "payouts_milestones", 1, "claims", 12);
        string[] first = ["Hourly farm", "Daily rewards", "Piñata party", "Event rooms", "First missions", "Piggy bank", "Bingo streak", "Diamond daubs"];
        // Intersect keeps the order of what Open returned and drops names that are not listed, so
        // this checks presence and order while other features may open as well.
        Assert.Equal(first, Open().Intersect(first));
        int[] features =
        [
            ExchangeNodeIds.FeatureUnlocks.Teams, ExchangeNodeIds.FeatureUnlocks.Vellicorn,
            ExchangeNodeIds.FeatureUnlocks.BingoPass, ExchangeNodeIds.FeatureUnlocks.PiggyBank,
        ];
        // The piggy bank was among the first ones and is open by now, hence the null at the end.
        Assert.Equal(["Opens tomorrow", "Opens in 2 days", "Opens in 4 days", null], features
            .Select(static feature => Helpers.OpensLater(feature)?.value));
        ServerRequest? early = null;
        // The node is claimed directly, past FeatureUnlocks.Next, so the refusal has to come from
        // the claim itself and not from a list that leaves the feature out.
        play.Ask(done => Exchanges.Get(ExchangeIds.FeatureUnlocks).getNode(ExchangeNodeIds.FeatureUnlocks.Vellicorn)!.claim(onAfterProcess: reply =>
        {
            early = reply;
            done();
        }));
        Assert.False(early!.wasSuccessful);
        // One entry for each day that passes. The empty one on the fifth day shows that nothing is
        // left to open.
        foreach (string[] news in (string[][])[["Milestones", "Teams"], ["League", "Collections"], ["Season pass", "Peg board"], ["Bingo pass"], []])
        {
            play.Time.Advance(TimeSpan.FromDays(1));
            Assert.Equal(news, Open());
        }

        // Opens one feature after another until Next is null. Each OpenNext has to finish before
        // Next is read again, or the same feature could be met twice.
        List<string> Open()
        {
            List<string> opened = [];
            while (FeatureUnlocks.Next is { } next)
            {
                opened.Add(next.name);
                play.Ask(static done => FeatureUnlocks.OpenNext().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
            }
            return opened;
        }
    }

    [Fact]
    public void What_is_closed_opens_at_the_level_that_its_icon_says()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        SceneObject layer = CanvasManager.GetLayer(CanvasManager.Layer.UI);
        foreach (TypeRow icon in TypeSelect.Select("prefabs")!.rows.Where(static row => row.getString("key").StartsWith("feature_icon_")))
            Template.Create(icon.getString("path"), layer);
        Give.Cell(play, "event_bingo_groups", 5, "theme", 5);
        Give.Cell(play, "event_bingo_groups", 5, "end_time", ServerTime.Now + 1000);
        VuzavoviEventRoom events = Template.Create("events/VuzavoviEventRoom", layer).Get<VuzavoviEventRoom>()!;
        events.initialize(Game.Me!.getRowSet("event_bingo_groups").get(5)!);
        play.Host.Run(0.5f);
        (VexmorMLNode Rule, int Level)[] said = [.. layer.GetAllBelow<Text>().Where(IsLevel)
            .Select(static text => (text.Object.GetAbove<SharedFeatureIconBase>()!.featureUnlockTypeRow!.getVXM("req_ml"), Promise.NumberAt(text.Object))),
            (TypeSelect.Select("feature_unlocks", ExchangeNodeIds.FeatureUnlocks.EventRooms)!.getVXM("req_ml"), Promise.NumberAt(events.Object.Find("StateLocked/level")!))];
        // Guards the loop below, which would pass without checking anything if no text began with
        // "Level ".
        Assert.InRange(said.Length, 5, 20);
        SharedPreGameMilestones jar = Template.Create("pregame/SharedPreGameMilestones", layer).Get<SharedPreGameMilestones>()!;
        jar.initialize(15, ExchangeNodeIds.FeatureUnlocks.DuzAdade);
        // Each rule is tried just below its level and at it: for "Level 6" canAfford has to be
        // false at 5 and true at 6. The comparison reads from left to right, as (now == level) ==
        // canAfford.
        foreach ((VexmorMLNode rule, int level) in said)
            foreach (int now in (ReadOnlySpan<int>)[level - 1, level])
            {
                Give.Cell(play, "payouts_milestones", 1, "claims", now);
                Assert.True(now == level == rule.canAfford(), $"\"Level {level}\" is said of what is {(now == level ? "closed" : "open")} at level {now}.");
            }
        // The highest of the levels said satisfies all the rules, so after a moment to refresh no
        // icon may name a level any more.
        Give.Cell(play, "payouts_milestones", 1, "claims", said.Max(static one => one.Level));
        play.Host.Run(1.5f);
        Assert.DoesNotContain(layer.GetAllBelow<Text>(), IsLevel); // other things are awaited now
        Assert.Equal("Opens in the lobby", jar.Object.Find("lock/StateLocked/text")!.Get<Text>()!.Value);

        // The computer sleeps while a season ends whose cards are closed, and the next one is open.
        Give.Cell(play, "feature_unlocks", ExchangeNodeIds.FeatureUnlocks.EventRooms, "claims", 1);
        // The season ends in 100 seconds and the clock jumps by 200 with no host step in between,
        // so the button is tapped in the state it had before. The tap has to come through without
        // an exception.
        Give.Cell(play, "seasons", 1, "end_time", ServerTime.Now + 100);
        SharedSeasonsButton season = Template.Create("albums/SeasonsButton", layer).Get<SharedSeasonsButton>()!;
        Assert.Equal("StateLocked", season.state?.GetType().Name);
        play.Time.Advance(TimeSpan.FromSeconds(200));
        season.tapMe();

        static bool IsLevel(Text text) => TextCheck.IsShown(text) && text.Value.StartsWith("Level ");
    }

    /// <summary>What players learn of each icon: its level, what Ridar says when it opens, and the lesson that follows.</summary>
    [Fact]
    public void Each_feature_is_told_of_as_it_is_written_down() => Script.Says.AssertSame("features", static () =>
    {
        using Play play = new(Design.With(("new_player", Design.Row(901, "feature_unlocks", "16", """{"claims": 1}""")))); // teams open before their peg board
        play.MakeLayers();
        ModalLobby.Make();
        play.Host.Run(1);
        // Icons with an unlock level of 0 are left out, and the ordinal order keeps the text
        // independent of culture and of where the icons stand in the lobby.
        return new()
        {
            [""] =
            [
                .. MonoModal.OpenModals[0].Object.GetAllBelow<SharedFeatureIconBase>().Where(static icon => icon.getUnlockLevel() > 0)
                    .Select(static icon => string.Join(Words.Between, icon.Object.Name, $"level {icon.getUnlockLevel()}", icon.getUnlockDialog(), icon.getTutorialKey()))
                    .Order(StringComparer.Ordinal),
            ],
        };
    });
}
