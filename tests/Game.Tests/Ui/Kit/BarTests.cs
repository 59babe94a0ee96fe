/*
 * Checks how an experience bar turns points into a level, a text and a fill, and how it moves
 * between two values. The constructor sets up three levels starting at 0, 100 and 300 points and
 * makes a new bar for each test case. The tests then set or tween the points and read the bar's
 * children.
 */
namespace GameTests;

public sealed class BarTests : KitTest
{
    const string Bar = """
        <object name="bar"><PolishingLevelingBar _typeTableName="ranks" _typeTableXPColumn="xp" _foreground="fill" _internalTextPro="inside" _levelTextPro="level"/>
          <image name="fill"/><text name="inside"/><text name="level"/></object>
        """;

    readonly PolishingLevelingBar bar;

    public BarTests()
    {
        Design.Table("ranks", """{"1": {"id": 1, "xp": 0}, "2": {"id": 2, "xp": 100}, "3": {"id": 3, "xp": 300}}""");
        bar = Make<PolishingLevelingBar>(Bar);
    }

    string Inside => bar.Object.Find("inside")!.Get<Text>()!.Value;
    string Level => bar.Object.Find("level")!.Get<Text>()!.Value;

    [Theory]
    [InlineData(50, "1 50/100", 0.5f)]
    [InlineData(100, "2 100/300", 0)]
    [InlineData(350, "3 350", 1)]
    public void Experience_has_its_place_in_a_level(int xp, string text, float fill)
    {
        bar.setXP(xp);
        // The text shows total points, but the fill counts from the start of the level: 100 is
        // level 2 with fill 0, and 250 would be (250 - 100) / 200 = 0.75. The last level has no
        // next threshold, so its bar is full.
        Assert.Equal((text, fill), ($"{Level} {Inside}", bar.foreground!.Filled));
    }

    [Fact]
    public void A_bar_fills_once_for_each_level_on_its_way()
    {
        bar.setXP(50);
        bar.tweenTo(80);
        host.Run(0.1f);
        Assert.InRange(bar.xp, 50, 80);
        bar.setXP(50);
        int ended = 0;
        bar.tweenTo(350, () => ended++);
        // A level takes about half a second here: nearly full at 0.45 s, then level 2 from empty
        // at 0.55 s.
        host.Run(0.45f);
        Assert.InRange(bar.foreground!.Filled, 0.9f, 1);
        Assert.Equal("1", Level);
        host.Run(0.1f);
        Assert.InRange(bar.foreground.Filled, 0, 0.3f);
        Assert.Equal("2", Level);
        host.Run(0.5f);
        Assert.Equal(("3", 0, 1f), (Level, ended, bar.foreground.Filled));
        host.Run(0.5f);
        Assert.Equal(("3", "350", 1, 350), (Level, Inside, ended, bar.xp));

        bar.tweenTo(50);
        host.Run(1.2f);
        bar.tweenTo(250, () => ended++); // from where it is by then
        Assert.Equal("1", Level);
        host.Run(1.1f);
        Assert.Equal(("2", "250/300", 0.75f, 2), (Level, Inside, bar.foreground.Filled, ended));
    }

    [Fact]
    public void A_fill_may_skip_its_first_way_and_ends_with_the_latest()
    {
        PolishingImageFill fill = Make<PolishingImageFill>("""<image name="fill" filled="0"><PolishingImageFill _image="." _animMode="tweenSkipFirst"/></image>""");
        int told = 0;
        fill.setValue(0.3f, () => told++);
        Assert.Equal((0.3f, 1), (fill.getFillAmount(), told));
        fill.setValue(1, () => told++);
        host.Run(0.2f);
        // This replaces a tween that is still running, whose callback must be told as well, hence
        // three calls in the end.
        fill.setValue(0.5f, () => told++);
        host.Run(0.6f);
        Assert.Equal((0.5f, 3), (fill.getFillAmount(), told));
    }
}
