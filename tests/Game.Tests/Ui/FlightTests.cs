/*
 * Measures what a burst of sixty coins allocates for each frame of stepping and drawing, and
 * checks that they all land and are removed.
 */
using SkiaSharp;

namespace GameTests;

public class FlightTests
{
    [Fact]
    public void Sixty_coins_in_flight_make_no_garbage()
    {
        using var host = new HeadlessHost(1280, 720);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(1280, 720));
        SceneObject layer = Scene.Add("coins");
        int landed = 0;
        ABAnimation.BurstArc("kit/coin", new(-500, -200, 0), new(600, 400, 0), 60, duration: 1, interval: 0.01f, endSize: 60, radius: 160, layer, _ => landed++);
        long Frames(int count)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < count; i++)
            {
                host.Step(1 / 60f);
                Renderer.Draw(surface.Canvas);
            }
            return (GC.GetAllocatedBytesForCurrentThread() - before) / count;
        }
        // Half a second that isn't measured, so what the start allocates doesn't count. All coins
        // are there by then, and none has landed, as a flight takes one second.
        Frames(30);
        Assert.Equal((60, 0), (layer.Children.Count, landed));
        Assert.InRange(Frames(40), 0, 1023);
        host.Run(1);
        Assert.Equal((0, 60), (layer.Children.Count, landed));
    }
}
