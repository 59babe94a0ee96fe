using SkiaSharp;

namespace GameTests;

public class FlightTests
{
    [Fact]
    public void Sixty_coins_over_the_lobby_make_no_garbage()
    {
        using var play = new Play();
        play.MakeLayers();
        Screen.Resize(1280, 720);
        Template.Create("kit/Scenery", Scene.Root);
        ModalLobby.Make();
        using SKSurface surface = SKSurface.Create(new SKImageInfo(1280, 720));
        play.Host.Run(1);
        int landed = 0;
        SceneObject layer = CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy), lobby = MonoModal.OpenModals[0].Object;
        long Frames(int count)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < count; i++)
            {
                play.Host.Step(1 / 60f);
                Renderer.Draw(surface.Canvas);
            }
            return (GC.GetAllocatedBytesForCurrentThread() - before) / count;
        }
        Frames(30);
        long alone = Frames(40);
        ABAnimation.BurstArc(new(), "kit/coin", lobby.Find("hourly/face/picture"), lobby.Find("coins/body/icon"), 60, duration: 1, interval: 0.01f, radius: 160, parent: layer, onDestroy: coin =>
        {
            landed++;
            coin.Destroy();
        });
        Frames(30);
        int flying = layer.Children.Count;
        Assert.InRange(Frames(40) - alone, -100_000, 1023);
        Assert.Equal((flying, 0), (layer.Children.Count, landed));
        play.Host.Run(1.2f);
        Assert.Equal((flying - 60, 60), (layer.Children.Count, landed));
    }
}
