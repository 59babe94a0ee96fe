/*
 * Checks where a tooltip hangs around its anchor, what closes it, how a template can describe one,
 * and how its text is broken into lines. The constructor builds a canvas and a small table of
 * tooltip prefabs, which has to be there before a test asks TooltipFactory for a bubble. Tests
 * then let the host run for a moment, since placing, opening and closing take frames, and look at
 * the bubble's orientation, size or existence.
 */
using System.Numerics;
using Orientation = Ridar.TooltipBase.Orientation;

namespace GameTests;

public sealed class TooltipTests : IDisposable
{
    readonly HeadlessHost host = new();

    public TooltipTests()
    {
        AllFeatures.Begin();
        Scene.Add("Game").Add<CanvasManager>();
        Design.Table("prefabs", """{"1": {"key": "tooltip_prefab_text", "path": "kit/TooltipText"}, "2": {"key": "tooltip_prefab_title_ml", "path": "kit/TooltipTitleML"}}""");
        host.Step();
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// A square of 60 units in the UI layer. Positions count from the middle of the screen with y
    /// upwards, so -500 is near the lower edge.
    /// </summary>
    static SceneObject Anchor(float x = 0, float y = 0) => new("anchor", CanvasManager.GetLayer(CanvasManager.Layer.UI)) { Size = new(60), Position = new(x, y, 0) };

    /// <summary>
    /// The wanted side is kept if the bubble fits there. At y -500 there is no room below, so South
    /// becomes North; at x 890 the bubble leans away from the right edge, to SouthWest; in the
    /// upper left corner NorthWest turns into its opposite. An anchor far outside the view, at y
    /// 2000, leaves the wanted side as it is.
    /// </summary>
    [Theory]
    [InlineData(0, 0, Orientation.South, Orientation.South)]
    [InlineData(0, -500, Orientation.South, Orientation.North)]
    [InlineData(890, 0, Orientation.South, Orientation.SouthWest)]
    [InlineData(-890, 470, Orientation.NorthWest, Orientation.SouthEast)]
    [InlineData(0, 0, Orientation.EastNorth, Orientation.EastNorth)]
    [InlineData(0, 2000, Orientation.West, Orientation.West)]
    public void A_bubble_hangs_where_all_of_it_is_seen(float x, float y, Orientation wanted, Orientation side)
    {
        SceneObject anchor = Anchor(x, y);
        TooltipText bubble = TooltipFactory.CreateTooltipText("Doubles all coins of your next round.", anchor, wanted)!;
        host.Run(1);
        Assert.Equal(side, bubble.orientation);
        Assert.False(bubble.Object.WorldRect.Overlaps(anchor.WorldRect));
    }

    [Fact]
    public void Each_thing_has_one_bubble_and_the_next_tap_closes_it()
    {
        SceneObject button = Template.Create("kit/ButtonRound", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        int taps = 0;
        button.Get<Button>()!.Clicked += () =>
        {
            taps++;
            TooltipFactory.CreateTooltipText("Hello", button);
        };
        int Bubbles() => button.GetAllBelow<TooltipText>().Count;

        host.Tap(button);
        host.Run(1);
        // While a bubble is open, the factory makes no second one for the same object and returns
        // null.
        Assert.Null(TooltipFactory.CreateTooltipText("Again", button));
        Assert.Equal(1, Bubbles());
        // This tap reaches the button's handler too, as the count of 3 at the end shows, yet no
        // new bubble is left behind.
        host.Tap(button);
        host.Run(1);
        Assert.Equal(0, Bubbles());
        host.Tap(button);
        host.Run(1);
        // The bubble is a child of the button, but a tap on it closes it without counting as a
        // click on the button.
        host.Tap(button.GetBelow<TooltipText>()!.Object);
        host.Run(1);
        Assert.Equal((0, 3), (Bubbles(), taps));

        // Here a tap elsewhere must not close the bubble; its duration does. After 2.5 seconds it
        // is still there, and after 4 the 3 seconds are over.
        TooltipFactory.CreateTooltipText("Stays", button, stayOnScreen: true, duration: 3);
        host.Run(2);
        host.Tap(new Vector2(-500, 300));
        host.Run(0.5f);
        Assert.Equal(1, Bubbles());
        host.Run(1.5f);
        Assert.Equal(0, Bubbles());
    }

    [Fact]
    public void A_template_explains_things_without_code()
    {
        VexmorAuthorityServer.Singleton.addDef("user", Json.ParseMap("""{"users": [], "currencies": ["type"]}""")!);
        Game.Me = VexmorAuthorityServer.Singleton.get<User>("1");
        // The click attribute names the method to call, and the attributes of TooltipFactory say
        // what the bubble shows. The condition refers to a cell of the player's currencies, which
        // is why Game.Me is set first.
        SceneObject mark = Template.Load("templates/test.xml", new MemoryStream("""
            <template><use template="kit/ButtonRound" click="createToolTip">
              <TooltipFactory _typeOfTooltip="TitleML" _localizedKey="Win three bingos:" _orientation="East"
                _rawML='[{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": 500}]'/>
            </use></template>
            """u8.ToArray())).Create(CanvasManager.GetLayer(CanvasManager.Layer.UI));
        host.Tap(mark);
        host.Run(1);
        TooltipTitleML bubble = mark.GetBelow<TooltipTitleML>()!;
        // The last text in the bubble is the condition's target, 500.
        Assert.Equal((Orientation.East, "Win three bingos:", "500"), (bubble.orientation, bubble.Object.Find("title")!.Get<Text>()!.Value,
            bubble.Object.GetAllBelow<Text>()[^1].Value));
        bubble.pulseVuzavovis();
        host.Run(1);
        // The object goes while its bubble is open. Nothing is asserted after that; the next frame
        // just has to pass without an exception.
        mark.Destroy();
        host.Step();
    }

    [Fact]
    public void It_goes_when_a_window_opens_over_it_and_stays_in_a_window_of_its_own()
    {
        TooltipText below = TooltipFactory.CreateTooltipText("Hello", Anchor())!;
        MonoModal window = Scene.Add("window").Add<MonoModal>();
        // This bubble hangs on an object inside the window, the other one in the UI layer beneath
        // it. Both are made before the window opens, so its opening is what tells them apart.
        TooltipText inside = TooltipFactory.CreateTooltipText("Hello", new("anchor", window.Object) { Size = new(60) })!;
        window.setLayer(CanvasManager.Layer.Modal).make();
        host.Run(1);
        Assert.Equal((false, true), (Exists(below), Exists(inside)));
    }

    [Fact]
    public void On_turned_and_shrunk_things_and_after_a_change_of_the_window_it_can_be_read()
    {
        SceneObject anchor = Anchor(0, -500);
        anchor.Scale = new(0.5f);
        anchor.Angle = 90;
        TooltipText bubble = TooltipFactory.CreateTooltipText("Hello", anchor)!;
        host.Run(1);
        // The bubble undoes the turn and the scale of its anchor: it stands upright and at full
        // size on a thing that is half as large and turned by 90 degrees.
        Assert.Equal((0f, 1f, Orientation.North), (MathF.Round(bubble.Object.WorldAngle, 2), MathF.Round(bubble.Object.WorldScale.X, 2), bubble.orientation));
        Screen.Resize(1200, 1200);
        host.Step();
        // In the square window there is room below the anchor again, and the bubble must change
        // sides within one frame instead of keeping the side it first found.
        Assert.Equal(Orientation.South, bubble.orientation);
    }

    /// <summary>A hop that begins between two frames leaves next to nothing of its thing in the first.</summary>
    [Fact]
    public void On_a_thing_that_grows_out_of_nothing_it_is_never_larger_than_it_will_be_nor_elsewhere()
    {
        SceneObject anchor = Anchor();
        // Nearly nothing, but not zero. A bubble that made up for this scale in full would need a
        // factor of 1e20, and any delay in following the anchor would show as a huge bubble.
        anchor.Scale = new(1e-20f);
        TooltipText bubble = TooltipFactory.CreateTooltipText("Hello", anchor)!;
        host.DrawsEvery = 1;
        host.Run(1);
        anchor.ScaleTo(1, 0.5f);
        for (int frame = 0; frame < 20; frame++)
        {
            host.Step();
            // Checked in each frame of the growth, because an overshoot might last for a single
            // one. The 1.001 leaves room for rounding.
            Assert.InRange(bubble.Object.WorldScale.X, 0, 1.001f);
            Assert.InRange(bubble.Object.WorldRect.Center.Length(), 0, 200);
        }
        Assert.Equal(1, bubble.Object.WorldScale.X, 2);
    }

    /// <summary>
    /// The expected lines are those that filling from the end gives. With a limit of 20, "bingos
    /// and get:" has 15 characters and "three" with its space would make 21, so it goes to the line
    /// above. A word longer than the limit stays whole on a line of its own.
    /// </summary>
    [Theory]
    [InlineData("aaa bbb ccc", 5, "aaa|bbb|ccc")]
    [InlineData("one supercalifragilistic word or two", 8, "one|supercalifragilistic|word|or two")]
    [InlineData("Win three bingos and get:", 20, "Win three|bingos and get:")]
    [InlineData("short", 20, "short")]
    public void Lines_break_at_spaces(string text, int length, string lines) =>
        Assert.Equal(lines, TooltipText.resizeAndAddLineBreaks(text, length).Replace('\n', '|'));
}
