/*
 * Draws gradients over a whole window of 400 by 300 and compares three corner pixels with the
 * expected colours; broken notations must throw.
 */
using SkiaSharp;

namespace EngineTests;

public class FillTests
{
    /// <summary>
    /// Without a number the colours run downwards, with 0 from left to right. Four corner colours
    /// go clockwise from the bottom left: in the third case green is at the top left and red is not
    /// looked at.
    /// </summary>
    [Theory]
    [InlineData("#f00 #00f", "#ff0000", "#ff0000", "#0000ff")]
    [InlineData("0 #f00 #00f", "#ff0000", "#0000ff", "#0000ff")]
    [InlineData("corners #f00 #0f0 #00f #fff", "#00ff00", "#0000ff", "#ffffff")]
    public void Gradients_run_where_they_are_told_to(string notation, string topLeft, string topRight, string bottomRight)
    {
        using var host = new HeadlessHost(400, 300);
        SceneObject panel = Scene.Add("panel");
        panel.Stretch();
        panel.Add<Shape>().Fill = Fill.Parse(notation, null);
        using SKImage picture = host.Picture();
        using SKBitmap pixels = SKBitmap.FromImage(picture);
        Near(topLeft, pixels.GetPixel(2, 2));
        Near(topRight, pixels.GetPixel(397, 2));
        Near(bottomRight, pixels.GetPixel(397, 297));
    }

    /// <summary>
    /// Sums the differences of three channels, because 2 pixels from the edge a gradient has
    /// already moved on a little.
    /// </summary>
    static void Near(string expected, SKColor color)
    {
        Assert.True(Color.TryParse(expected, out Color wanted));
        SKColor c = (SKColor)wanted;
        Assert.True(Math.Abs(c.Red - color.Red) + Math.Abs(c.Green - color.Green) + Math.Abs(c.Blue - color.Blue) < 15, $"{color} instead of {expected}");
    }

    [Theory]
    [InlineData("corners #f00 #0f0")]
    [InlineData("#f00 7")]
    [InlineData("")]
    public void Broken_fills_are_refused(string notation) => Assert.Throws<FormatException>(() => Fill.Parse(notation, null));
}
