using System.Text;

namespace GameTests;

public sealed class IconTests : IDisposable
{
    readonly Play play = new(Design.With(("feature_unlocks", $"{Feature(91, 1, 5)}\n{Feature(92, 1, 9)}\n{Feature(93, 20, 50)}\n{Feature(94, 10, 1)}")));

    static string Feature(int id, int level, int priority) =>
        $$"""{"like": 7, "id": {{id}}, "tray_priority": {{priority}}, "req_ml": [{"type": "cell", "rowSet": "payouts_milestones", "rowKey": "1", "column": "claims", "operator": ">=", "target": {{level}}}]}""";

    public IconTests()
    {
        Classes.Add(typeof(IconTests).Assembly, "GameTests");
        play.MakeLayers();
    }

    public void Dispose() => play.Dispose();

    static SharedLobbyIconsTray Column(int height, params int[] features)
    {
        string icons = string.Concat(features.Select(static id => $"""
            <use template="icons/FeatureIcon" name="{id}"><TestIcon _featureUnlockId="{id}" _unlockLevelText="StateLocked/level/text"/></use>
            """));
        SceneObject column = Template.Load("templates/test.xml", new MemoryStream(Encoding.UTF8.GetBytes($"""
            <template><use template="icons/SharedLobbyIconsTray" rect="left 176 {height}"><set at="holder/list/window/content">{icons}</set></use></template>
            """))).Create(CanvasManager.GetLayer(CanvasManager.Layer.UI));
        foreach (SharedFeatureIconBase icon in column.GetAllBelow<SharedFeatureIconBase>().Where(static icon => icon is not TestIcon))
            icon.Object.Destroy(); // those that the game has
        return column.Get<SharedLobbyIconsTray>()!;
    }

    [Fact]
    public void Open_features_stand_above_those_that_wait_for_a_level()
    {
        foreach (int open in (int[])[91, 92])
            Game.Me!.getRowSet("feature_unlocks").create(new() { ["claims"] = 1 }, open);
        SharedLobbyIconsTray column = Column(400, 91, 92, 93, 94);
        play.Host.Run(0.5f);
        Assert.Equal("92 91 94 93", string.Join(' ', column.featureIcons.Select(static icon => icon.Object.Name)));
        Assert.Equal("Level 10", column.featureIcons[2].Object.Find("StateLocked/level/text")!.Get<Text>()!.Value);
        Assert.Equal((false, true), Arrows(column));
        column.scrollToIcon(column.featureIcons[3], null);
        play.Host.Run(1);
        Assert.Equal((true, false), Arrows(column));

        Game.Me!.getRowSet("feature_unlocks").create(new() { ["claims"] = 1 }, 93);
        var opened = (TestIcon)column.featureIcons[3];
        int before = opened.Detected;
        for (int i = 0; i < 3; i++)
            opened.setStateDirty();
        play.Host.Run(0.1f);
        Assert.Equal((before + 1, 0), (opened.Detected, column.featureIcons.IndexOf(opened)));
    }

    [Fact]
    public void A_short_column_needs_no_arrows()
    {
        SharedLobbyIconsTray column = Column(900, 91, 92);
        play.Host.Run(0.5f);
        Assert.Equal((false, false), Arrows(column));
    }

    static (bool Up, bool Down) Arrows(SharedLobbyIconsTray column) => (column.Object.Find("holder/up")!.Active, column.Object.Find("holder/down")!.Active);
}

public sealed class TestIcon : SharedFeatureIconBase
{
    public int Detected { get; private set; }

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
