/*
 * Watches things fly from a source to a target: what the flight allocates, when it reports, where
 * it lands and who receives it. Bursts are started through ABAnimation or a token's atob, time is
 * moved on by hand through the host, and the tests then look at the layer's children and at what
 * the callbacks noted. The last test covers only the choice of a receiver by name.
 */
using System.Text;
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
        // Steps and draws the given number of frames and returns the average number of bytes this
        // thread allocated for one.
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
        // The result is dropped: these frames take up what is allocated only at the start, which
        // would otherwise raise the figure for the lobby alone.
        Frames(30);
        long alone = Frames(40);
        ABAnimation.BurstArc(new(), "kit/coin", lobby.Find("content/hourly/face/picture"), lobby.Find("content/coins/body/icon"), 60,
            duration: 1, interval: 0.01f, radius: 160, parent: layer, onDestroy: coin =>
        {
            landed++;
            coin.Destroy();
        });
        // Lets the burst get under way, so that setting up the sixty coins is not measured.
        Frames(30);
        int flying = layer.Children.Count;
        Assert.All(layer.Children.Where(static thing => thing.Name == "flying"), // what lies below can be tapped
            static thing => Assert.False(Input.ObjectAt(thing.WorldRect.Center)?.IsWithin(thing)));
        // A frame with coins may allocate less than 1024 bytes more than one without. The wide
        // lower bound allows for the lobby itself allocating less this time.
        Assert.InRange(Frames(40) - alone, -100_000, 1023);
        // No coin came or went during the measured frames, so the figure is that of flight alone.
        Assert.Equal((flying, 0), (layer.Children.Count, landed));
        play.Host.Run(1.2f);
        Assert.Equal((flying - 60, 60), (layer.Children.Count, landed));
    }

    [Fact]
    public void Who_waits_for_a_burst_is_told_though_it_flies_on()
    {
        using var play = new Play();
        play.MakeLayers();
        SceneObject layer = CanvasManager.GetLayer(CanvasManager.Layer.UI);
        int told = 0;
        Sequence burst = new();
        FloatingAtoBSequence things = ABAnimation.BurstArcFloat(burst, "kit/coin", layer, layer, 3, duration: 0.2f, parent: layer);
        burst.OnComplete(() => told++);
        things.triggerFinalAnimation();
        play.Host.Run(3);
        // Completion is told once, and the layer is empty in the end although no onDestroy was
        // passed to clear away the things.
        Assert.Equal((1, 0), (told, layer.Children.Count));
    }

    [Fact]
    public void A_reward_is_seen_until_its_turn_to_fly_comes_and_its_place_can_show_another()
    {
        using var play = new Play();
        play.MakeLayers();
        VuzavoviMLToken item = Template.Create("rewards/VuzavoviMLToken", CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<VuzavoviMLToken>()!;
        void Show() => item.setToken((VexmorMLLeaf)VexmorML.Make($"[{Design.Coins(5)}]").tokens[0]);
        (bool, float) Seen() => (item.icon.Object.Active, item.canvasGroup.Alpha);
        Show();
        // The flight waits behind two seconds. At 1.9 the item must still be fully visible, and at
        // 2.4 disableOrigin has hidden its picture and its alpha is 0.
        _ = new Sequence().AppendInterval(2).Append(item.atob(disableOrigin: true));
        play.Host.Run(1.9f);
        Assert.Equal((true, 1), Seen());
        play.Host.Run(0.5f);
        Assert.Equal((false, 0), Seen());
        // A new token must undo both, or the place would stay empty for the next reward.
        Show();
        play.Host.Run(0.5f);
        Assert.Equal((true, 1), Seen());
    }

    [Fact]
    public void Things_land_one_after_the_other_where_the_target_is_by_then()
    {
        using var host = new HeadlessHost();
        AllFeatures.Begin();
        Scene.Add("Game").Add<CanvasManager>();
        SceneObject source = Scene.Add("source"), target = Scene.Add("target"), layer = Scene.Add("layer");
        (source.Size, target.Size, target.WorldPosition) = (new(100), new(50), new(600, 300, 0));
        List<string> told = [];
        float start = (float)Clock.Now;
        string Now() => $"{Clock.Now - start:0.0}";
        Sequence Fly() => ABAnimation.BurstArc(new(), "kit/coin", source, target, 3, duration: 1, interval: 0.1f, parent: layer,
            onFirst: () => told.Add($"first {Now()}"), onDestroy: coin =>
        {
            // Notes time, X and height at landing. The height shows that a coin from a source of
            // 100 has shrunk to the 50 of its target.
            told.Add($"{Now()} {coin.WorldPosition.X:0} {coin.WorldRect.Size.Y:0}");
            coin.Destroy();
        });
        Fly();
        host.Run(1.2f, 0.1f);
        // The target moves at 1.2, before the first coin lands at 1.5. Landing at -400 and not at
        // 600 shows that the position is followed during the flight.
        target.WorldPosition = new(-400, 300, 0);
        host.Run(1, 0.1f);
        Assert.Equal("first 1.5, 1.5 -400 50, 1.6 -400 50, 1.7 -400 50", string.Join(", ", told));

        Sequence stopped = Fly();
        host.Run(1, 0.1f);
        stopped.Kill();
        host.Step();
        // Killing removes the coins without calling onFirst or onDestroy, so told keeps the four
        // entries of the first flight.
        Assert.Equal((0, 4), (layer.Children.Count, told.Count));

        Fly().Kill(); // before anything has moved
        host.Run(0.1f);
        Assert.Equal((0, 4), (layer.Children.Count, told.Count));
    }

    /// <summary>
    /// Of two receivers for coins with equal priority the one made first wins. In a list of names
    /// "none" finds nobody, and for gems priority 2 beats 1. An unknown name falls to "default". A
    /// receiver without names is found by the name of its object, and an inactive one is found as
    /// well.
    /// </summary>
    [Theory]
    [InlineData("coins", "first")]
    [InlineData("[\"none\", \"gems\"]", "best")]
    [InlineData("none", "rest")]
    [InlineData("object", "object")]
    [InlineData("hidden", "hidden")]
    public void Rewards_find_who_takes_them(string name, string receiver)
    {
        using var host = new HeadlessHost();
        AllFeatures.Begin();
        foreach ((string who, string names, int priority) in new[]
            { ("first", "coins, gems", 1), ("second", "coins", 1), ("best", "gems", 2), ("rest", "default", 0), ("object", "", 1), ("hidden", "hidden", 1) })
            Template.Load("test", new MemoryStream(Encoding.UTF8.GetBytes(
                $"<template><image name='{who}'><AtoBReceiverPop _icon='.' _receivers='{names}' _priority='{priority}'/></image></template>"))).Create(Scene.Root);
        Scene.Root.Find("hidden")!.Active = false;
        Assert.Equal(receiver, AtoBReceiverAnimator.findReceiver(name)?.Object.Name);
        // Passing the "rest" receiver along must not change the answer.
        Assert.Equal(receiver, AtoBReceiverAnimator.findReceiver(name, [Scene.Root.Find("rest")!.Get<AtoBReceiverAnimator>()!])?.Object.Name);
    }
}
