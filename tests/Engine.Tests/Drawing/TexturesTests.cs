/*
 * Tests when textures are drawn anew, how much memory they take, and that large ones and steady
 * frames come out right. Counted stands for something to be drawn and only counts the calls, so an
 * unchanged count means that a kept texture was used. Some tests go through a graphic and whole
 * frames; others ask Textures.Get directly, with a host step between requests where age matters.
 */
using System.Numerics;
using SkiaSharp;

namespace EngineTests;

public class TexturesTests
{
    /// <summary>Counts how often it is drawn anew.</summary>
    sealed class Counted : IDrawn
    {
        public int Times;
        public float Reach => 0;
        /// <summary>
        /// Draws nothing. Interlocked keeps the count right even if parts are drawn on several
        /// threads.
        /// </summary>
        public void DrawTo(SKCanvas canvas, Vector2 size) => Interlocked.Increment(ref Times);
    }

    sealed class Show : Graphic
    {
        public readonly Counted Drawn = new();
        Sight sight;

        /// <summary>
        /// Stretches whatever texture it is given over the present size, so an older one can fill
        /// in while the size is changing.
        /// </summary>
        protected internal override void Draw(Painter painter) =>
            painter.Draw(sight.Of(Drawn, painter.Size, painter.PixelScale), SKRect.Create(painter.Size.X, painter.Size.Y));
    }

    [Fact]
    public void They_are_made_anew_when_a_size_or_scale_has_come_to_rest()
    {
        using var host = new HeadlessHost();
        Show show = Stage.Put<Show>(0, 0, 100, 100, _ => { });
        // Sets the count back first, so it covers only these frames. Taking the picture is what
        // makes sure that a frame is drawn.
        void Frames(int count, Action<int> change)
        {
            show.Drawn.Times = 0;
            for (int i = 0; i < count; i++)
            {
                change(i);
                host.Step();
                host.Picture().Dispose();
            }
        }
        Frames(5, _ => { });
        Assert.Equal(1, show.Drawn.Times);
        // The scale changes in each frame, so the texture at hand is used throughout; a new one is
        // made only in the quiet frames after it.
        Frames(30, i => show.Object.Scale = new(1 + i / 10f, 1 + i / 10f, 1));
        Assert.Equal(0, show.Drawn.Times);
        Frames(9, _ => { });
        Assert.Equal(1, show.Drawn.Times);
        Frames(9, _ => show.Object.Scale = Vector3.One);
        Assert.Equal(0, show.Drawn.Times); // the first one is still there
        Frames(30, i => show.Object.Size = new(100 + i, 100));
        Assert.Equal(0, show.Drawn.Times);
        Frames(9, _ => { });
        Assert.Equal(1, show.Drawn.Times);
        // Only the first call changes the size. The rest are quiet frames, in which the new pixel
        // scale leads to one new drawing.
        Frames(9, i => Screen.Resize(1280, 720));
        Assert.Equal(1, show.Drawn.Times);
    }

    [Fact]
    public void They_share_a_limited_memory()
    {
        using var host = new HeadlessHost();
        var drawn = new Counted();
        long most = 0;
        for (int i = 0; i < 50; i++)
        {
            host.Step();
            // Each size is a texture of its own with about 6 MB (1500 * 1000 * 4 bytes). All 50
            // would take some 290 MiB, so the limit has to throw some out.
            Textures.Get(drawn, new(1500 + i, 1000), 1);
            most = Math.Max(most, Textures.Bytes);
        }
        Assert.InRange(most, 165L << 20, 190L << 20);
        int times = drawn.Times;
        // The latest is still kept; the first, asked for again below, has to be drawn anew. One
        // texture may take several calls, hence the open range there.
        Textures.Get(drawn, new(1549, 1000), 1);
        Assert.Equal(times, drawn.Times);
        Textures.Get(drawn, new(1500, 1000), 1);
        Assert.InRange(drawn.Times, times + 1, int.MaxValue);
    }

    [Fact]
    public void A_background_outlasts_the_small_things_that_come_after_it()
    {
        using var host = new HeadlessHost();
        Counted background = new(), small = new();
        Textures.Get(background, new(2340, 1080), 1);
        // A large texture is drawn in strips, so the count may be more than 1 and is remembered
        // instead of assumed.
        int strips = background.Times;
        for (int i = 0; i < 500; i++)
        {
            host.Step();
            // Together these take well over 500 MiB, and the background is not asked for in
            // between. That the first small one is gone proves that the limit was reached.
            Textures.Get(small, new(500 + i, 400), 1);
        }
        int times = small.Times;
        Textures.Get(small, new(500, 400), 1);
        Assert.InRange(small.Times, times + 1, int.MaxValue);
        Textures.Get(background, new(2340, 1080), 1);
        Assert.Equal(strips, background.Times);
    }

    [Fact]
    public void Light_without_edges_takes_no_more_than_it_needs()
    {
        using var host = new HeadlessHost();
        Picture light = Picture.Load("light", new MemoryStream("""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 100" data-pixels="64"><circle cx="100" cy="50" r="50"/></svg>
            """u8.ToArray()));
        // At scale 2 this would be 2000 by 1000 pixels. The picture's data-pixels of 64 limits the
        // longer side, and the shape of 2 to 1 is kept.
        Texture texture = Textures.Get(light, new(1000, 500), 2);
        Assert.Equal((64, 32), (texture.Area.Width, texture.Area.Height));
    }

    [Fact]
    public void Large_ones_are_put_together_without_seams()
    {
        using var host = new HeadlessHost();
        var look = new ShapeLook(ShapeForm.Box, null, new(90), Fill.Parse("30 #f0f #0ff", null), new(7, Color.White), new(new(9, -5), 30, Color.Black),
            new(8, Color.White, 9, Color.Black));
        Texture texture = Textures.Get(look, new(1001, 903), 1);
        using SKSurface whole = SKSurface.Create(new SKImageInfo(texture.Sheet.Image.Width, texture.Sheet.Image.Height));
        // Moved by the margin, because shadow and outline reach beyond the shape and the texture
        // keeps room for them.
        whole.Canvas.Translate(texture.Margin, texture.Margin);
        look.DrawTo(whole.Canvas, new(1001, 903));
        using SKImage expected = whole.Snapshot();
        using SKPixmap a = expected.PeekPixels(), b = texture.Sheet.Image.PeekPixels();
        for (int y = 0; y < a.Height; y++)
        {
            // Each image is stepped through by its own row length, which may differ; only the
            // bytes of the expected row are compared.
            ReadOnlySpan<byte> there = a.GetPixelSpan().Slice(y * a.RowBytes, a.RowBytes), here = b.GetPixelSpan().Slice(y * b.RowBytes, a.RowBytes);
            int others = 0;
            for (int i = 0; i < there.Length; i++)
                others += Math.Abs(there[i] - here[i]) > 2 ? 1 : 0;
            Assert.InRange(others, 0, 40); // round corners are smoothed differently where a strip ends
        }
    }

    [Fact]
    public void A_steady_frame_makes_no_garbage()
    {
        using var host = new HeadlessHost(1280, 720);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(1280, 720));
        SceneObject panel = Stage.Put<Shape>(0, 0, 800, 600, s => (s.Radius, s.Shadow) = (new(40), new(new(0, -8), 16, Color.Black))).Object;
        panel.Add<Mask>(m => m.Soft = new(20));
        panel.Add<Group>(g => g.Order = 1);
        for (int i = 0; i < 50; i++)
        {
            Color color = i % 2 == 0 ? Color.White : new(1, 0.5f, 0);
            // Ten columns and five rows, 70 apart, centred on the panel: x from -315 to 315, y
            // from -140 to 140. The colours alternate, so neighbours differ.
            SceneObject cell = Stage.Put<Image>(i % 10 * 70 - 315, i / 10 * 70 - 140, 60, 60, image => (image.Picture, image.Color) = (Stage.Flag, color), panel).Object;
            Stage.Put<Text>(0, 0, 60, 60, t => t.Value = $"{i}", cell);
        }
        Particles sparks = Stage.Put<Particles>(0, 0, 600, 400, p => (p.Loops, p.Rate, p.Life, p.Area) = (true, 200, 0.5f, ParticleArea.Box));

        void Frames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                host.Step();
                // Turning the emitter keeps the frames from being all alike.
                sparks.Object.Angle += 1;
                Renderer.Draw(surface.Canvas);
            }
        }
        // Warms up first: textures, buffers and compiled code made in these frames must not count
        // as garbage of a steady one.
        Frames(60);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(60);
        // The average for one frame has to stay under 1 KiB; only allocations of this thread are
        // counted.
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / 60, 0, 1023);
    }
}
