/*
 * Checks the lobby's column of feature icons, the badges for new features and the bar that fills
 * for goals. The tests build small templates from text, put them on the UI layer, let the host run
 * and read which objects are shown. Four made-up features, 91 to 94, give the column known levels
 * and priorities. TestIcon and TestBar, at the end, open up what the base classes keep to
 * themselves, so the tests can count state checks and start the bar from a chosen point.
 */
using System.Text;

namespace GameTests;

public sealed class IconTests : IDisposable
{
    readonly Play play = new(Design.With(("feature_unlocks", $"{Feature(91, 1, 5)}\n{Feature(92, 1, 9)}\n{Feature(93, 20, 50)}\n{Feature(94, 10, 1)}")));

    /// <summary>
    /// A feature opens when the claims in row 1 of payouts_milestones reach the level, so 91 and 92
    /// ask for level 1, 94 for 10 and 93 for 20.
    /// </summary>
    static string Feature(int id, int level, int priority) =>
        $$"""{"like": 7, "id": {{id}}, "tray_priority": {{priority}}, "req_ml": [{{Design.Cell("payouts_milestones", 1, ">=", level, "claims")}}]}""";

    public IconTests()
    {
        // The templates name TestIcon and TestBar as elements, so their assembly has to be known
        // before one is loaded.
        Classes.Add(typeof(IconTests).Assembly, "GameTests");
        play.MakeLayers();
    }

    public void Dispose() => play.Dispose();

    /// <summary>
    /// Builds a column of the given height with one TestIcon for each feature. Each object is named
    /// after its id, so the tests can read the order from the names.
    /// </summary>
    static SharedLobbyIconsTray Column(int height, params int[] features)
    {
        string icons = string.Concat(features.Select(static id => $"""
            <use template="icons/FeatureIcon" name="{id}"><TestIcon _featureUnlockId="{id}"/></use>
            """));
        SceneObject column = Template.Load("templates/test.xml", new MemoryStream(Encoding.UTF8.GetBytes($"""
            <template><use template="icons/SharedLobbyIconsTray" rect="left 176 {height}"><set at="holder/list/window/content">{icons}</set></use></template>
            """))).Create(CanvasManager.GetLayer(CanvasManager.Layer.UI));
        // Only the icons of the test may stay, or the order and the arrows would depend on the
        // game's own features.
        foreach (SharedFeatureIconBase icon in column.GetAllBelow<SharedFeatureIconBase>().Where(static icon => icon is not TestIcon))
            icon.Object.Destroy(); // those that the game has
        return column.Get<SharedLobbyIconsTray>()!;
    }

    /// <summary>
    /// Follows one column through scrolling and unlocking; each step builds on the order and the
    /// position that the step before has left.
    /// </summary>
    [Fact]
    public void Open_features_stand_above_those_that_wait_for_a_level()
    {
        foreach (int open in (int[])[91, 92])
            Game.Me!.getRowSet("feature_unlocks").create(new() { ["claims"] = 1 }, open);
        SharedLobbyIconsTray column = Column(400, 91, 92, 93, 94);
        play.Host.Run(0.5f);
        // Open ones come first by falling priority, 9 before 5. Locked ones follow by rising
        // level, 10 before 20, though 93 has the highest priority of all.
        Assert.Equal("92 91 94 93", string.Join(' ', column.featureIcons.Select(static icon => icon.Object.Name)));
        Assert.Equal("Level 10", column.featureIcons[2].Object.Find("StateLocked/level/text")!.Get<Text>()!.Value);
        // The column is at its top: there is more below, and the locked icons there carry an
        // alert.
        Assert.Equal((false, true, false, true), Marks(column));
        column.scrollToIcon(column.featureIcons[3], null);
        play.Host.Run(1);
        Assert.Equal((true, false, false, false), Marks(column));

        Game.Me!.getRowSet("feature_unlocks").create(new() { ["claims"] = 1 }, 93);
        var opened = (TestIcon)column.featureIcons[3];
        int before = opened.Detected;
        // Three calls before the next frame have to end in a single detectState, which Detected
        // counts.
        for (int i = 0; i < 3; i++)
            opened.setStateDirty();
        play.Host.Run(0.1f);
        // Now that it is open, its priority of 50 takes 93 from the last place to the first.
        Assert.Equal((before + 1, 0), (opened.Detected, column.featureIcons.IndexOf(opened)));

        SceneObject padlock = opened.Object.Find("StateLocked/lock")!;
        opened.playUnlockAnimation();
        play.Host.Run(0.5f);
        Assert.True(padlock.IsLive); // though the icon looks open already
        play.Host.Run(1);
        Assert.False(padlock.IsLive);

        // What is new there is seen from the other end, until it is new no longer.
        column.scrollToIcon(column.featureIcons[0], null);
        play.Host.Run(1);
        Assert.Equal((false, true, false, true), Marks(column));
        // 94 is the last locked icon. Once it opens no alert is left below, but the arrow down
        // stays, as the column is still longer than its window.
        Game.Me!.getRowSet("feature_unlocks").create(new() { ["claims"] = 1 }, 94);
        ((TestIcon)column.featureIcons[3]).setStateDirty();
        play.Host.Run(0.5f);
        Assert.Equal((false, true, false, false), Marks(column));
    }

    /// <summary>
    /// Two icons fit into a height of 900, so there is nowhere to scroll and nothing out of sight
    /// to mark.
    /// </summary>
    [Fact]
    public void A_short_column_needs_no_arrows()
    {
        SharedLobbyIconsTray column = Column(900, 91, 92);
        play.Host.Run(0.5f);
        Assert.Equal((false, false, false, false), Marks(column));
    }

    /// <summary>Each goal fills the bar at the same speed from where it stood.</summary>
    [Fact]
    public void A_badge_marks_what_players_are_still_to_be_told_of()
    {
        SceneObject icon = Template.Load("templates/test.xml", new MemoryStream("""
            <template><object>
              <use template="icons/NewBadge" name="map" key="ftue_episode_map"/><use template="icons/NewBadge" name="climb" key="ftue_vantorels"/>
              <use template="icons/NewBadge" name="locked" key="ftue_missions"/>
            </object></template>
            """u8.ToArray())).Create(CanvasManager.GetLayer(CanvasManager.Layer.UI));
        play.Host.Step();
        // The third badge is gone by itself: its lesson belongs to a level that this player hasn't
        // reached.
        Assert.Equal(["map", "climb"], Marked());
        // Beginning and ending the lesson is what counts as being told, and only the badge with
        // that key goes.
        ZEMBTutorials.TutorialBegin("ftue_episode_map");
        play.Host.Run(0.2f);
        ZEMBTutorials.TutorialEnd("ftue_episode_map");
        play.Host.Step();
        Assert.Equal(["climb"], Marked());

        IEnumerable<string> Marked() => icon.Children.Where(static badge => badge.IsLive).Select(static badge => badge.Name);
    }

    /// <summary>
    /// The bar goes from 0.4 to full, then from empty to full, and at last from empty to 0.25.
    /// </summary>
    [Fact]
    public void A_bar_fills_once_for_each_goal()
    {
        TestBar icon = Template.Load("templates/test.xml", new MemoryStream("""
            <template><object name="icon" rect="center 100 100"><TestBar _progressPillTransform="pill" _progressFill="pill/fill"/>
              <object name="pill"><image name="fill" picture="kit/bar-gold"/></object>
            </object></template>
            """u8.ToArray())).Create(CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<TestBar>()!;
        icon.Begin(0.4f, goals: 2, 0.25f);
        // The first number is the time since the look before, so the looks are at 0.6, 2.45, 3.45
        // and 4.3 seconds. Going from 0.4 to 0.7 in 0.6 seconds is half a bar a second, as is
        // going from 0.5 to 1 in the next full second.
        foreach ((float after, float filled) in (ReadOnlySpan<(float, float)>)[(0.6f, 0.7f), (1.85f, 0.5f), (1, 1), (0.85f, 0.25f)])
        {
            play.Host.Run(after);
            Assert.Equal(filled, icon.Filled, 0.05f);
        }
    }

    /// <summary>The arrows up and down, and the marks for what is new there.</summary>
    static (bool, bool, bool, bool) Marks(SharedLobbyIconsTray column)
    {
        bool Shows(string name) => column.Object.Find($"holder/{name}")!.Active;
        return (Shows("up"), Shows("down"), Shows("alertTop"), Shows("alertBottom"));
    }
}

/// <summary>
/// An icon that counts how often its state is looked for, and whose label of the level serves as
/// its alert, so that locked icons are the ones marked.
/// </summary>
public sealed class TestIcon : SharedFeatureIconBase
{
    public int Detected { get; private set; }
    public override SceneObject? alert => Object.Find("StateLocked/level");

    protected override void OnCreate()
    {
        base.OnCreate();
        setStateDirty();
    }

    public override void detectState()
    {
        Detected++;
        toState(isIconLocked() ? typeof(StateLocked) : typeof(StateActive));
    }

    sealed class StateActive : MonoState;

    sealed class StateLocked : MonoState;
}

public sealed class TestBar : SharedFeatureIconProgress
{
    public float Filled => _progressFill!.Filled;

    /// <summary>
    /// The fields have to be set before the animation starts, since it runs from the present
    /// filling to the end level and percent.
    /// </summary>
    public void Begin(float from, int goals, float to)
    {
        (_progressFill!.Filled, _endLevel, _endPercent) = (from, goals, to);
        animateProgressBar();
    }
}
