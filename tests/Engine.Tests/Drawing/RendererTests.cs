/*
 * Tests the order, alpha, colour, masks and faults of drawing a scene, and that hits follow what
 * is seen. Shapes of known size are put around the middle of a Stage, and single pixels tell which
 * of them lies on top or how its colour was changed. Faults are tested in two ways: through
 * Renderer.Draw on a canvas of the test's own, where the rest must still appear, and through the
 * host's steps, which must throw.
 */
using System.Numerics;
using SkiaSharp;

namespace EngineTests;

public class RendererTests
{
    static readonly Color red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1);

    static Shape Block(Color color, float x, float width, SceneObject? parent = null) =>
        Stage.Put<Shape>(x, 0, width, 100, s => s.Fill = color, parent);

    /// <summary>
    /// The blocks are 300, 200 and 100 wide around the middle, so 120 shows only the first, 80 the
    /// first two, and 0 all three.
    /// </summary>
    [Fact]
    public void Groups_with_an_order_are_drawn_and_hit_in_it_wherever_they_hang()
    {
        using var stage = new Stage();
        Shape low = Block(red, 0, 300);
        Shape lifted = Block(green, 0, 200, low.Object);
        Shape late = Block(blue, 0, 100);
        Assert.Equal("ff0000 00ff00 0000ff", stage.At(new(120, 0), new(80, 0), new(0, 0)));

        Group group = lifted.Object.Add<Group>(g => g.Order = 1);
        Assert.Equal("ff0000 00ff00 00ff00", stage.At(new(120, 0), new(80, 0), new(0, 0)));
        Assert.Equal(lifted.Object, Input.ObjectAt(new(0, 0)));

        Group above = late.Object.Add<Group>(g => g.Order = 1); // the same order: the later in the tree lies higher
        Assert.Equal("0000ff", stage.At(Vector2.Zero));
        // Orders below zero go under what has no order, so red covers both.
        above.Order = -1;
        group.Order = -2;
        Assert.Equal("ff0000 ff0000", stage.At(new(0, 0), new(80, 0)));
        // Without an order the block is drawn at its place in the tree again, and so vanishes with
        // its inactive parent. Blue hangs elsewhere and stays.
        group.Order = null;
        low.Object.Active = false;
        Assert.Equal("000000 0000ff", stage.At(new(80, 0), new(0, 0)));
        late.Object.Destroy();
        Assert.Equal("000000", stage.At(Vector2.Zero));
        Assert.Null(Input.ObjectAt(Vector2.Zero));
    }

    [Fact]
    public void Alpha_of_groups_multiplies_into_everything_below()
    {
        using var stage = new Stage();
        SceneObject outer = Scene.Add("outer");
        outer.Add<Group>(g => g.Alpha = 0.5f);
        Shape inner = Block(Color.White, 0, 100, outer);
        inner.Object.Add<Group>(g => g.Alpha = 0.5f);
        inner.Color = Color.White.WithAlpha(0.8f);
        Block(Color.White, 0, 40, inner.Object).Object.Add<Group>(g => g.Order = 3); // out of turn, but just as clear
        // At 40 only the inner block is seen: 0.5 * 0.5 * 0.8 = 0.2, or 33. The block in the
        // middle has 0.25, because a shape's own colour does not pass to its children; over the
        // inner one that makes 0.25 + 0.75 * 0.2 = 0.4, or 66.
        Assert.Equal("333333 666666", stage.At(new(40, 0), new(0, 0)));
    }

    [Fact]
    public void Groups_colour_and_grey_everything_below()
    {
        using var stage = new Stage();
        SceneObject outer = Scene.Add("outer");
        Group group = outer.Add<Group>();
        Block(red, 0, 100, outer);
        Stage.Put<Text>(-200, 0, 200, 200, t => (t.Value, t.Size, t.Weight, t.Color) = ("I", 400, FontWeight.Black, red), outer);
        Stage.Put<Text>(200, 0, 200, 200, t => (t.Value, t.Size, t.Weight, t.Fill) = ("I", 400, FontWeight.Black, new(green)), outer);
        group.Color = new(0.4f, 0.8f, 1);
        Assert.Equal("660000 660000 00cc00", stage.At(new(0, 0), new(-200, 0), new(200, 0)));
        group.Color = Color.White;
        group.Grey = 1;
        Assert.Equal("363636 363636 b6b6b6", stage.At(new(0, 0), new(-200, 0), new(200, 0)));
    }

    [Fact]
    public void Masks_cut_what_is_drawn_and_what_is_hit()
    {
        using var stage = new Stage();
        Mask outer = Stage.Put<Mask>(0, 0, 200, 200, m => m.Radius = new(100));
        Mask inner = Stage.Put<Mask>(100, 0, 200, 200, m => m.Soft = new(0, 0, 0, 100), outer.Object);
        Stage.Put<Shape>(0, 0, 900, 900, s => s.Fill = Color.White, inner.Object);
        // Only where both masks overlap is anything seen: -50 is outside the inner one, 150
        // outside the outer one, and (95, 90) beyond the round corner.
        Assert.Equal("ffffff 000000 000000 000000", stage.At(new(50, 50), new(-50, 0), new(95, 90), new(150, 0)));
        // The soft edge of 100 rises from the bottom at y -100, so y -50 is about half clear.
        Assert.InRange(Convert.ToInt32(stage.At(new Vector2(20, -50))[..2], 16), 0x70, 0x90);
        Assert.NotNull(Input.ObjectAt(new(50, 50)));
        Assert.Null(Input.ObjectAt(new(-50, 0)));
        Assert.Null(Input.ObjectAt(new(150, 0)));

        outer.Radius = default;
        // The circle's radius of 5 in 20 becomes 50 in 200: (20, 20) is inside, (80, 20) outside.
        outer.Picture = Stage.Svg("""<circle cx="10" cy="10" r="5"/>""");
        Assert.Equal("ffffff 000000", stage.At(new(20, 20), new(80, 20)));
    }

    /// <summary>It lies between two others, in a soft mask, on a canvas that is kept from frame to frame like a window's.</summary>
    [Theory]
    [InlineData("fails", "fails with")]
    [InlineData("fails later", "fails with")]
    [InlineData("is nowhere", "has no finite place")]
    [InlineData("throws particles nowhere", "without a finite place")]
    [InlineData("fades without a size", "has letters, but no size")]
    [InlineData("is immense", "none")]
    public void What_cannot_be_drawn_is_all_that_is_missing(string what, string fault)
    {
        using var stage = new Stage();
        using SKSurface window = SKSurface.Create(new SKImageInfo(Screen.Width, Screen.Height));
        Block(red, -400, 100);
        SceneObject mask = Stage.Put<Mask>(0, 0, 200, 200, m => m.Soft = new(10)).Object;
        Graphic odd = what switch
        {
            "fails" or "fails later" => Stage.Put<Broken>(0, 0, 50, 50, b => b.IsLater = what != "fails", mask),
            "is nowhere" => Stage.Put<Image>(float.NaN, 0, 50, 50, i => (i.Picture, i.Color) = (Stage.Flag, red), mask),
            "throws particles nowhere" => Stage.Put<Particles>(0, 0, 0, 0, p => (p.Rate, p.Speed) = (100, float.NaN), mask),
            "fades without a size" => Stage.Put<Text>(0, 0, 0, 0, t => (t.Value, t.Outline, t.Color) = ("120", new(4, red), red.WithAlpha(0.5f)), mask),
            _ => Stage.Put<Image>(0, 0, 50, 50, i => (i.Picture, i.Color) = (Stage.Flag, red), mask),
        };
        odd.Object.Scale = new(what == "is immense" ? 1e9f : 1);
        Stage.Put<Image>(400, 0, 100, 100, i => (i.Picture, i.Color) = (Stage.Flag, green));
        // At a rate of 100 this tenth of a second brings the particles that the case with a speed
        // of NaN needs.
        Loop.Frame(0.1f, null);
        for (int frame = 0; frame < 2; frame++)
        {
            Renderer.Draw(window.Canvas);
            using SKPixmap pixels = window.PeekPixels();
            // Pixel 560 is the block at -400; 1380 is 20 right of the flag's middle, where its
            // green half survives the green tint. A save count of 1 shows that layers and clips
            // left open by the odd one were closed again.
            Assert.Equal((SKColors.Red, SKColors.Lime, 1), (pixels.GetPixelColor(560, 540), pixels.GetPixelColor(1380, 540), window.Canvas.SaveCount));
            // Only a thrown exception is reported as an error, once in each frame; the other
            // faults are found only in Renderer.Fault. What is merely immense is no fault.
            Assert.Equal(fault == "fails with" ? 1 : 0, stage.Host.TakeErrors().Count);
            Assert.Contains(fault, Renderer.Fault ?? "none");
        }
    }

    [Fact]
    public void A_fault_in_a_drawn_frame_fails_its_step_and_all_after_it()
    {
        using var stage = new Stage();
        Shape lost = Block(red, float.NaN, 100);
        // Most steps draw nothing, so the fault comes out of the run only when a drawn frame is
        // reached.
        stage.Host.DrawsEvery = 3;
        Assert.Contains("'Shape' has no finite place", Assert.Throws<InvalidOperationException>(() => stage.Host.Run(0.1f)).Message);
        lost.Object.Destroy();
        // The cause is gone, but the host keeps the fault, so a later step can't hide it.
        Assert.Throws<InvalidOperationException>(() => stage.Host.Step());
    }

    /// <summary>
    /// Fails in one of two ways: inside its own Draw, or after Draw has returned without complaint.
    /// </summary>
    sealed class Broken : Graphic
    {
        /// <summary>Only when its sprite is drawn with others.</summary>
        public bool IsLater;

        protected internal override void Draw(Painter painter)
        {
            if (IsLater)
            {
                // The sprite has no image, which goes unnoticed until the collected sprites are
                // drawn.
                painter.DrawSprite(new(new(image: null!), SKRect.Create(8, 8), 1, 1), new(960, 540), 1, 0, Color.White, glows: false);
                return;
            }
            // The layer and the clip of one pixel are left open on purpose: unless the renderer
            // undoes them, what follows would be cut away.
            painter.Canvas.SaveLayer();
            painter.Canvas.ClipRect(SKRect.Create(1, 1));
            throw new InvalidOperationException("It is broken.");
        }
    }
}
