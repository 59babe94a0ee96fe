using SkiaSharp;

namespace GameTests;

public class FlightTests
{
    [Fact]
    public void Sixty_coins_in_flight_make_no_garbage()
    {
        using var host = new HeadlessHost(1280, 720);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(1280, 720));
        SceneObject layer = Scene.Add("coins"), counter = Scene.Add("counter");
        counter.WorldPosition = new(600, 400, 0);
        int landed = 0;
        ABAnimation.BurstArc(new(), "kit/coin", layer, counter, 60, duration: 1, interval: 0.01f, radius: 160, parent: layer, onDestroy: coin =>
        {
            landed++;
            coin.Destroy();
        });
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
        Frames(30);
        Assert.Equal((60, 0), (layer.Children.Count, landed));
        Assert.InRange(Frames(40), 0, 1023);
        host.Run(1.2f);
        Assert.Equal((0, 60), (layer.Children.Count, landed));
    }
}
