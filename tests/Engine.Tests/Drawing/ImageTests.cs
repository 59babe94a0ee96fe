/*
 * Tests how pictures, cut pieces, atlas parts and effects look, and how broken or damaged files
 * are refused. Most tests put a component on a Stage and read single pixels back as RRGGBB through
 * Stage.At. Places are units from the middle of the window with y upwards, so the expected colours
 * follow from where a place falls within the component. Stage.Flag, 20 by 20 and usually shown at
 * 200 by 200, makes one picture unit ten units wide.
 */
using System.Numerics;
using System.Text;
using SkiaSharp;

namespace EngineTests;

public class ImageTests
{
    /// <summary>
    /// At leaves alpha out, so a clear place and a black one both read as 000000.
    /// </summary>
    const string Red = "ff0000", Green = "00ff00", Blue = "0000ff", None = "000000";

    /// <summary>Each picture is a flag, red and green over blue, on 200 by 200 units; looked at in its quarters from the top left.</summary>
    public static TheoryData<string, Action<Image>, string> Looks => new()
    {
        { "plain", i => { }, $"{Red} {Green} {Blue} {Blue}" },
        { "flipped", i => i.FlipX = true, $"{Green} {Red} {Blue} {Blue}" },
        { "upside down", i => i.FlipY = true, $"{Blue} {Blue} {Red} {Green}" },
        { "filled from the left", i => (i.Filled, i.FillFrom) = (0.4f, FillFrom.Left), $"{Red} {None} {Blue} {None}" },
        { "filled from the right", i => (i.Filled, i.FillFrom) = (0.4f, FillFrom.Right), $"{None} {Green} {None} {Blue}" },
        { "filled from the top", i => (i.Filled, i.FillFrom) = (0.4f, FillFrom.Top), $"{Red} {Green} {None} {None}" },
        { "filled from the bottom", i => (i.Filled, i.FillFrom) = (0.4f, FillFrom.Bottom), $"{None} {None} {Blue} {Blue}" },
        { "filled clockwise", i => (i.Filled, i.FillFrom) = (0.5f, FillFrom.Middle), $"{None} {Green} {None} {Blue}" },
        { "filled counter-clockwise", i => (i.Filled, i.FillFrom, i.FillClockwise) = (0.25f, FillFrom.Middle, false), $"{Red} {None} {None} {None}" },
        { "a part", i => i.Part = new(0.5f, 0, 0.5f, 1), $"{Green} {Green} {Blue} {Blue}" },
        { "scrolled", i => i.Part = new(0.5f, 0, 1, 1), $"{Green} {Red} {Blue} {Blue}" },
        { "tiled", i => i.Fit = ImageFit.Tile, $"{Green} {Green} {Green} {Green}" },
        { "tinted", i => i.Color = new(1, 0.2f, 1), $"{Red} 003300 {Blue} {Blue}" },
        { "blended", i => i.Blend = new(1, 1, 1, 0.6f), "ff9999 99ff99 9999ff 9999ff" },
        { "white and half clear", i => (i.Blend, i.Color) = (Color.White, new(1, 1, 1, 0.6f)), "999999 999999 999999 999999" },
        { "grey", i => i.Grey = 1, "363636 b6b6b6 121212 121212" },
    };

    /// <summary>
    /// The places lie off the middle lines, so that neighbouring areas can't blur into them. Filled
    /// by 0.4 from the left, the picture ends at -20: -45 is seen, 55 is not. Tiles are 20 units
    /// wide, so each place falls 15 into its tile across and 5 down, which is green. A tint
    /// multiplies (0.2 of 255 is 33 in hex), while a blend of 0.6 white mixes red to ff9999.
    /// </summary>
    [Theory, MemberData(nameof(Looks))]
    public void Pictures_can_be_shown(string how, Action<Image> prepare, string quarters)
    {
        using var stage = new Stage();
        Stage.Put<Image>(0, 0, 200, 200, i =>
        {
            i.Picture = Stage.Flag;
            prepare(i);
        });
        // The name stands on both sides so that a failure tells which look is wrong.
        Assert.Equal($"{how}: {quarters}", $"{how}: {stage.At(new(-45, 55), new(55, 55), new(-45, -65), new(55, -65))}");
    }

    [Fact]
    public void Pieces_are_cut_out_along_an_outline()
    {
        using var stage = new Stage();
        // The right half of the outlines holds a piece, which leaves a corner out.
        Picture outlines = Stage.Svg("""<view id="piece" viewBox="10 0 10 20"/><path d="M0 0h20v10h-5v10H0z"/>""");
        // The piece is x 10 to 20 of the flag without the corner from x 15 and y 10 on. Stretched
        // to 200 by 200, the place (55, -65) is x 17.75, y 16.5, inside that corner, and stays
        // empty.
        Picture piece = Stage.Flag.Cut(outlines.Part("piece")!);
        // Cutting the same part again has to give the same object, not an equal copy.
        Assert.Same(piece, Stage.Flag.Cut(outlines.Part("piece")!));
        Assert.Equal(new(10, 20), piece.Size);
        Stage.Put<Image>(0, 0, 200, 200, i => (i.Picture, i.Color) = (piece, new(1, 0.2f, 1)));
        Assert.Equal($"003300 003300 {Blue} {None}", stage.At(new(-45, 55), new(55, 55), new(-45, -65), new(55, -65)));
    }

    [Fact]
    public void An_effect_draws_by_its_program_and_follows_its_numbers()
    {
        using var stage = new Stage();
        Shader Read(string program) => Shader.Load("test.sksl", new MemoryStream(Encoding.UTF8.GetBytes(program)));
        Effect effect = Stage.Put<Effect>(0, 0, 200, 200, e => (e.Picture, e.Shader) = (Stage.Flag, Read("""
            uniform shader picture;
            uniform float2 size;
            uniform float turn;
            half4 main(float2 at) { return picture.eval(mix(at, size - at, turn)); }
            """)));
        string Quarters() => stage.At(new(-45, 55), new(55, 55), new(-45, -65), new(55, -65));
        // Nothing is drawn as long as the program's number "turn" has no value.
        Assert.Equal($"{None} {None} {None} {None}", Quarters());
        effect.Set("turn", 0);
        Assert.Equal($"{Red} {Green} {Blue} {Blue}", Quarters());
        bool laidOut = false;
        // Lets the layout that comes from placing the effect settle first, so that the handler
        // below hears only what the change of the number causes.
        stage.Host.Step();
        Layout.Settled += () => laidOut = true;
        // With 1 the program reads at size - at, half a turn: the place at the top left shows the
        // bottom right, which is blue. The number may change the drawing but must not start a new
        // layout.
        effect.Set("turn", 1);
        stage.Host.Step();
        Assert.Equal(($"{Blue} {Blue} {Green} {Red}", false), (Quarters(), laidOut));
        Assert.Contains("test.sksl", Assert.Throws<AssetException>(() => Read("half4 main(float2 at) { return wrong; }")).Message);
    }

    /// <summary>
    /// At 200 by 200 the red band is 54 units high and ends at y 46. At 300 by 200 the picture
    /// grows to 300 by 300 and loses 50 at the top, so the band ends at y 69: 80 is red and 60 is
    /// green. Merely stretched, it would still be red at 60.
    /// </summary>
    [Fact]
    public void A_picture_that_covers_keeps_its_shape_while_the_window_changes()
    {
        using var stage = new Stage();
        Image image = Stage.Put<Image>(0, 0, 200, 200, i => (i.Picture, i.Fit) = (
            Stage.Svg("""<rect width="20" height="20" fill="lime"/><rect width="20" height="5.4" fill="red"/>"""), ImageFit.Cover));
        Assert.Equal(Red, stage.At(new Vector2(0, 80)));
        image.Object.Size = new(300, 200);
        Assert.Equal($"{Red} {Green}", stage.At(new(0, 80), new(0, 60)));
    }

    [Fact]
    public void A_sliced_picture_keeps_its_edges()
    {
        using var stage = new Stage();
        Stage.Put<Image>(0, 0, 400, 60, i => (i.Picture, i.Fit, i.Slice) = (
            Stage.Svg("""<rect width="20" height="20" fill="red"/><rect x="5" y="5" width="10" height="10" fill="lime"/>"""), ImageFit.Slice, new(5)));
        // The edges stay 5 units wide: 3 from the left is red, 7 is green. Stretched with the
        // picture, the left edge would be 100 wide.
        Assert.Equal($"{Red} {Green} {Green} {Red}", stage.At(new(-197, 0), new(-193, 0), new(193, 20), new(0, -27)));
    }

    /// <summary>A bar of 400 by 60 whose ends, drawn 5 by 20, are 15 by 60 now.</summary>
    [Theory]
    [InlineData(1, Green, Red)]
    [InlineData(0.5f, Red, None)]
    [InlineData(0.01f, None, None)]
    public void A_bar_gets_shorter_and_keeps_its_ends(float filled, string beforeItsMiddle, string atItsEnd)
    {
        using var stage = new Stage();
        Stage.Put<Image>(0, 0, 400, 60, i => (i.Picture, i.Fit, i.Slice, i.Filled) = (
            Stage.Svg("""<rect width="20" height="20" fill="red"/><rect x="5" width="10" height="20" fill="lime"/>"""), ImageFit.Slice, new(5, 0, 5, 0), filled));
        // The places lie 13, 193 and 393 units from the left. At 0.5 the bar ends at 200, so 193
        // is in its right end and red. At 0.01 it would be 4 long, yet 13 is still red, because
        // the ends are not squeezed.
        Assert.Equal($"{Red} {beforeItsMiddle} {atItsEnd}", stage.At(new(-187, 25), new(-7, -25), new(193, 0)));
    }

    /// <summary>
    /// The second text breaks on its second line, which the message has to name; an empty file has
    /// no line to name, only the file itself.
    /// </summary>
    [Theory]
    [InlineData("not a picture", "broken.svg(1): not a picture")]
    [InlineData("<svg xmlns=\"http://www.w3.org/2000/svg\">\n<rect></svg>", "broken.svg(2)")]
    [InlineData("", "broken.svg")]
    public void A_broken_picture_is_named(string content, string message) => Assert.Contains(message,
        Assert.Throws<AssetException>(() => Picture.Load("broken.svg", new MemoryStream(Encoding.UTF8.GetBytes(content)))).Message);

    [Fact]
    public void Pictures_can_be_sent_in_any_size()
    {
        // It has only a viewBox of 4 by 2 and no size of its own. At 40 by 20 the red half ends at
        // pixel 20, so pixel 35 has to be clear.
        var half = new MemoryStream("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 4 2'><rect width='2' height='2' fill='#f00'/></svg>"u8.ToArray());
        using SKBitmap sent = SKBitmap.Decode(Picture.Load("half.svg", half).ToPng(40, 20));
        Assert.Equal((40, 20, SKColors.Red, 0), (sent.Width, sent.Height, sent.GetPixel(5, 10), sent.GetPixel(35, 10).Alpha));
    }

    [Fact]
    public void Photographs_are_read_whole_or_refused()
    {
        using var stage = new Stage();
        Stage.Put<Image>(0, 0, 200, 200, i => i.Picture = Stage.Flag);
        using SKImage seen = stage.Host.Picture();
        byte[] png = seen.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        // The photograph of the 1920 by 1080 window is shown at a tenth, which makes the flag 20
        // units wide around x 500. Its colours meet there, so 498 is red and 502 green.
        Stage.Put<Image>(500, 0, 192, 108, i => i.Picture = Picture.Load("photo.png", new MemoryStream(png)));
        Assert.Equal($"{Red} {Green}", stage.At(new(498, 2), new(502, 2)));
        // Half of the bytes still begin like a proper PNG, so the damage shows only while the
        // pixels are read; a half-filled picture must not come out.
        Assert.Contains("photo.png: a damaged picture",
            Assert.Throws<AssetException>(() => Picture.Load("photo.png", new MemoryStream(png[..(png.Length / 2)]))).Message);
    }

    [Fact]
    public void One_file_can_hold_many_pictures()
    {
        using var stage = new Stage();
        Picture atlas = Stage.Svg("""
            <view id="left" viewBox="0 0 5 5"/><view id="right" viewBox="10 0 5 10"/>
            <rect width="9" height="9" fill="red"/><rect x="9" width="9" height="9" fill="lime"/>
            """);
        Stage.Put<Image>(0, 0, 100, 100, i => i.Picture = atlas.Part("left"));
        Stage.Put<Image>(200, 0, 100, 100, i => i.Picture = atlas.Part("right"));
        Assert.Equal(new(5, 10), atlas.Part("right")!.Size);
        // The place (40, -40) is at 4.5, 4.5 of the left part, which is red. Had the whole atlas
        // been shown, it would be at 18, 18, where nothing is drawn.
        Assert.Equal($"{Red} {Green}", stage.At(new(40, -40), new(200, 0)));
        Assert.Null(atlas.Part("middle"));
    }

    [Fact]
    public void A_picture_does_not_reach_for_other_files()
    {
        using var stage = new Stage();
        string file = Path.GetTempFileName();
        try
        {
            using (SKSurface surface = SKSurface.Create(new SKImageInfo(4, 4)))
            {
                surface.Canvas.Clear(SKColors.Lime);
                File.WriteAllBytes(file, surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100).ToArray());
            }
            Stage.Put<Image>(0, 0, 100, 100, i => i.Picture = Stage.Svg($"""<image width="20" height="20" href="{new Uri(file)}"/>"""));
            // The file exists and holds a valid lime picture, so green here could only mean that
            // it was read.
            Assert.NotEqual(Green, stage.At(Vector2.Zero));
        }
        finally
        {
            File.Delete(file);
        }
    }
}
