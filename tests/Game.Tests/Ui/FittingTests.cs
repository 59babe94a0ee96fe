/*
 * Checks how objects and pictures fit a screen that can't be used up to its edges. Templates are
 * made in the UI layer at the first screen size, Turn then changes size and usable area, and
 * Rounded reads the rectangles back in pixels. The tests on growing with a rectangle and on
 * proportions do without a turn.
 */
using System.Numerics;
using System.Text;

namespace GameTests;

/// <summary>A phone whose screen has a notch at the top, rounded corners at the sides and a bar at the bottom.</summary>
public sealed class FittingTests : IDisposable
{
    /// <summary>
    /// The whole screen after Turn, in pixels from its middle, with the parts that can't be used.
    /// </summary>
    static readonly Rect wide = new(-1200, -600, 2400, 1200);

    readonly HeadlessHost host = new();

    public FittingTests()
    {
        AllFeatures.Begin();
        Scene.Add("Game").Add<CanvasManager>();
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Creates in the UI layer and not at the scene root, because a plain object there fills just
    /// the usable area, which is what the components have to get beyond.
    /// </summary>
    static SceneObject Make(string xml) =>
        Template.Load("templates/test.xml", new MemoryStream(Encoding.UTF8.GetBytes($"<template>{xml}</template>"))).Create(CanvasManager.GetLayer(CanvasManager.Layer.UI));

    void Turn()
    {
        // 2400 by 1200 pixels, of which 44 above, 34 below and 100 at each side can't be used
        Screen.Resize(2400, 1200, new(100, 34, 2200, 1122));
        host.Step();
    }

    /// <summary>
    /// World rectangles are in units of the canvas. Multiplied by the scale they are pixels, and
    /// rounding lets them be compared exactly.
    /// </summary>
    static Rect Rounded(SceneObject o)
    {
        Rect r = o.WorldRect;
        return new(MathF.Round(r.Left * Screen.Scale), MathF.Round(r.Bottom * Screen.Scale), MathF.Round(r.Width * Screen.Scale), MathF.Round(r.Height * Screen.Scale));
    }

    [Fact]
    public void Grounds_reach_the_edges_of_every_screen()
    {
        SceneObject plain = Make("<object/>"), all = Make("<object><IgnoreSafeArea/></object>"),
            bar = Make("<object rect='stretch-top 100'><IgnoreSafeArea/></object>"),
            top = Make("<object><IgnoreSafeArea _safeAreaDirection='Top'/></object>"),
            panel = Make("<object rect='center 100 100 300 0'><IgnoreSafeArea _setWithDimensions='true'/></object>"),
            corner = Make("<object rect='top-right 50 50'><ScreenAlignment _alignTo='TopRight'/></object>");
        Turn();
        // The left edge is -1200 + 100, the bottom -600 + 34; 2400 less twice 100 leaves 2200, and
        // 1200 less 44 and 34 leaves 1122.
        Assert.Equal(new Rect(-1100, -566, 2200, 1122), Rounded(plain));
        Assert.Equal(wide, Rounded(all));
        Assert.Equal((-1200, 2400), (Rounded(bar).Left, Rounded(bar).Width));
        // Only the top is let out to the screen's edge at 600, while the bottom stays at that of
        // the usable area.
        Assert.Equal((600, -566), (Rounded(top).Top, Rounded(top).Bottom));
        Assert.Equal(wide, Rounded(panel));
        Assert.Equal((1200, 600), (Rounded(corner).Right, Rounded(corner).Top));
        // Read without a step in between, so the object has to follow the resizing itself.
        Screen.Resize(1920, 1080);
        Assert.Equal(new Rect(-960, -540, 1920, 1080), Rounded(all));
    }

    [Fact]
    public void Pictures_cover_the_screen_with_all_that_stands_on_them()
    {
        SceneObject whole = Make("""
            <image rect="center 100 50" picture="background/lobby">
              <ImageFullscreener _useRectTransformDimensions="true" _perserveAspect="false" _animationLayer="figure"/><object name="figure"/>
            </image>
            """);
        SceneObject stage = Make("""
            <object rect="center 960 540"><ImageFullscreener2 _children="mark" _childrenSizeWithScale="figure"/>
              <object name="mark" rect="center 100 100 200 0"/><object name="figure" rect="center 10 10"/>
            </object>
            """);
        Turn();
        // As its proportions needn't be kept, the picture is stretched to the very size of the
        // screen.
        Assert.Equal(wide, Rounded(whole));
        Rect covered = Rounded(stage);
        // The width needs 2400 / 960 = 2.5 times and the height 1200 / 540, about 2.2. The larger
        // one covers both, so the height becomes 1350 and reaches past the screen.
        Assert.Equal((2400, 1350, new Vector2(0, 0)), (covered.Width, covered.Height, covered.Center));
        SceneObject mark = stage.Find("mark")!;
        // What is named in _children is moved and resized by the same 2.5, from 200 to 500 and
        // from 100 to 250. The figure grows by its scale instead.
        Assert.Equal(2400 / 960f * 200, MathF.Round(mark.WorldPosition.X * Screen.Scale));
        Assert.Equal(2400 / 960f * 100, MathF.Round(mark.Size.X * Screen.Scale));
        Assert.Equal(2400 / 960f, stage.Find("figure")!.Scale.X * Screen.Scale, 0.001);
    }

    [Fact]
    public void Things_grow_with_a_rectangle_elsewhere()
    {
        SceneObject made = Make("""
            <object><ScaleTargetsRelativeToRect _rect="frame" _resizeTargets="thing" _initOnAwake="false" _initOnAwakeNoWait="true"/>
              <object name="frame" rect="center 100 200"/><object name="thing" rect="center 10 10 5 0"/>
            </object>
            """);
        host.Step();
        ScaleTargetsRelativeToRect scaler = made.Get<ScaleTargetsRelativeToRect>()!;
        made.Find("frame")!.Size = new(300, 400);
        // The width has grown 3 times and the height 2 times; the smaller counts.
        Assert.Equal(2, scaler.multiplier);
        scaler.animateTargetsRelativeToRectCurrentSize();
        host.Run(0.6f);
        SceneObject thing = made.Find("thing")!;
        // The offset grows with the size, from 5 to 10, so the thing keeps its place in
        // proportion.
        Assert.Equal((new Vector2(20), new Vector2(10, 0)), (thing.Size, thing.Offset));
        scaler.setTargetsToOrigionalSize();
        Assert.Equal(new Vector2(10), thing.Size);
        // The size at the start is what is divided by, so an empty frame gives 0.
        made.Find("frame")!.Size = default;
        Assert.Equal(0, scaler.multiplier);
    }

    /// <summary>
    /// Both sides are divided by their greatest common divisor: 2340 and 1080 share 180, which
    /// gives 13 to 6.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 16, 9)]
    [InlineData(1280, 800, 8, 5)]
    [InlineData(2340, 1080, 13, 6)]
    public void Proportions_in_small_numbers(int x, int y, int width, int height) => Assert.Equal(new AspectRatio($"{width}:{height}"), new AspectRatio(x, y));
}
