/*
 * Opens windows in a small scene on a headless host and checks which are seen, closed, paused or
 * pooled. The constructor loads that scene anew for each test, Open makes a window on a layer, and
 * Seen reads the active ones back from MonoModal.OpenModals as a line of names. Most tests close
 * something, step the host and compare that line. The rest look at what lives beside the windows:
 * holds on their input, layers across a scene change, the slide in and out, and pooled pieces.
 */
using Layer = Ridar.CanvasManager.Layer;

namespace GameTests;

public sealed class ModalTests : IDisposable
{
    readonly HeadlessHost host = new();

    public ModalTests()
    {
        AllFeatures.Begin();
        Scene.Load(MakeScene);
        host.Step();
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Kept apart from the constructor because tests load it a second time, to see what survives a
    /// change of scene.
    /// </summary>
    static void MakeScene()
    {
        SceneObject scene = Scene.Add("Game");
        scene.Add<CanvasManager>();
        scene.Add<InputManager>();
        scene.Add<EventMediator>();
    }

    static MonoModal Open(string name, Layer layer = Layer.Modal, bool fullscreen = false) => Open<MonoModal>(name, layer, fullscreen);

    static T Open<T>(string name, Layer layer = Layer.Modal, bool fullscreen = false) where T : MonoModal, new()
    {
        T modal = Scene.Add(name).Add<T>();
        // Fullscreen and layer are set before make, which opens the window.
        modal.SetField("_isFullscreenModal", fullscreen ? "true" : "false");
        modal.setLayer(layer).make();
        return modal;
    }

    /// <summary>
    /// Names come in the order of OpenModals, which is the order of opening, not of layers. Hidden
    /// windows stay in the list but are left out here.
    /// </summary>
    static string Seen() => string.Join(' ', MonoModal.OpenModals.Where(modal => modal.Object.Active).Select(modal => modal.Object.Name));

    [Fact]
    public void A_fullscreen_window_hides_what_is_behind_until_it_goes()
    {
        // Hidden by its owner, so no fullscreen window may bring it back: "left" is missing from
        // each line below.
        Open("left").disableModal(); // by its owner
        Open("a", Layer.UI);
        Open("b");
        Open("hint", Layer.TopMost);
        MonoModal first = Open("first", fullscreen: true);
        Assert.Equal("hint first", Seen());
        Open("c");
        MonoModal second = Open("second", fullscreen: true);
        Assert.Equal("hint second", Seen());
        second.close();
        host.Step();
        // "a" and "b" stay hidden because "first" still covers them; only "c" and "first" were
        // hidden by "second".
        Assert.Equal("hint first c", Seen());
        first.closeAndRetain();
        Assert.Equal("a b hint c", Seen());
        first.restore();
        // A restored window goes to the end of the list and hides "a" and "b" again, while "c",
        // which was opened over it, stays.
        Assert.Equal("hint c first", Seen());
    }

    /// <summary>A small game between a round and its results.</summary>
    [Fact]
    public void A_fullscreen_window_shows_again_what_lay_above_another_one()
    {
        Open("room", Layer.UI, fullscreen: true);
        Open("results");
        MonoModal game = Open("game", fullscreen: true);
        Assert.Equal("game", Seen());
        game.close();
        host.Step();
        Assert.Equal("room results", Seen());
    }

    [Fact]
    public void A_fullscreen_window_that_closes_behind_another_shows_nothing_new()
    {
        Open("a");
        MonoModal below = Open("below", fullscreen: true);
        Open("above", fullscreen: true);
        below.close();
        host.Step();
        // "a" is still covered by "above", so the end of "below" must not show it.
        Assert.Equal("above", Seen());
    }

    [Fact]
    public void The_lists_and_events_know_the_windows_that_take_part()
    {
        List<string> told = [];
        MonoModal.OnModalOpen += modal => told.Add($"+{modal.Object.Name}");
        MonoModal.OnModalClose += modal => told.Add($"-{modal.Object.Name}");
        MonoModal a = Open("a"), b = Open("b");
        Open("c");
        var hidden = Scene.Add("hidden").Add<MonoModal>();
        // A window kept out of the list raises neither event, so "hidden" is missing from the
        // expected line.
        hidden.setAddToOpenModals(false).make();
        hidden.close();
        int closed = 0;
        a.onClose += () => closed++;
        a.close();
        a.close();
        host.Step();
        Assert.Equal(1, closed);
        MonoModal.CloseModalsOfType<MonoModal>();
        host.Step();
        // The first four events are compared in order. The last two are sorted, since the order in
        // which "b" and "c" close does not matter here.
        Assert.Equal("+a +b +c -a -c -b", string.Join(' ', told.Take(4).Concat(told.Skip(4).Order().Reverse())));
        Assert.Empty(MonoModal.OpenModals);
        Assert.False(Exists(b));
    }

    [Fact]
    public void Pauses_are_counted_and_end_by_themselves()
    {
        MonoModal modal = Open("a");
        // The pause of 0 lasts until its action is called, the one of 2 ends by itself after two
        // seconds.
        Action first = modal.interactabilityPause(0), second = modal.interactabilityPause(2);
        host.Press(Key.Escape);
        Assert.False(modal.Object.IsDestroyed);
        first();
        // A second call must count for nothing, or it would take away the other pause as well.
        first();
        Assert.False(modal.rootCanvasGroup.TakesTaps);
        host.Run(2.1f);
        Assert.True(modal.rootCanvasGroup.TakesTaps);
        // Ending a pause that has already run out changes nothing.
        second();
        Assert.True(modal.rootCanvasGroup.TakesTaps);
        host.Press(Key.Escape);
        Assert.False(Exists(modal));
    }

    [Fact]
    public void What_is_held_ends_with_its_block_or_its_window()
    {
        MonoModal modal = Open("a");
        // Fail leaves its block by an exception, and the hold must end even so.
        Assert.Throws<InvalidOperationException>(Fail);
        Assert.True(modal.rootCanvasGroup.TakesTaps);

        int ended = 0;
        Held left = Held.By(modal, () => ended++), given = Held.By(modal, () => ended += 10);
        Action others = given.HandOver();
        // After HandOver the end belongs to the returned action, so this does nothing. Closing the
        // window then ends "left" alone and makes the count 1, disposing "left" again adds
        // nothing, and others() brings it to 11.
        given.Dispose();
        modal.close();
        host.Step();
        left.Dispose();
        Assert.Equal(1, ended);
        others();
        Assert.Equal(11, ended);

        void Fail()
        {
            using Held taps = modal.Hold();
            Assert.False(modal.rootCanvasGroup.TakesTaps);
            throw new InvalidOperationException();
        }
    }

    [Fact]
    public void The_back_key_closes_what_is_in_front()
    {
        Open("context", Layer.ContextOverlay);
        Open("a");
        Open("b");
        Open("top", Layer.TopMost);
        // While this pause lasts, the back key closes nothing; calling the action gives the key
        // back.
        Action tutorial = EventMediator.EscapeEventPause();
        host.Press(Key.Escape);
        Assert.Equal("context a b top", Seen());
        tutorial();
        foreach (string left in new[] { "context a b", "context a", "context", "" })
        {
            host.Press(Key.Escape);
            Assert.Equal(left, Seen());
        }
    }

    [Fact]
    public void Layers_are_made_with_the_scene_and_the_topmost_outlives_it()
    {
        SceneObject modals = CanvasManager.GetLayer(Layer.Modal), kept = CanvasManager.GetLayer(Layer.DoNotDestroy);
        MonoModal stays = Open("stays", Layer.DoNotDestroy), goes = Open("goes");
        Scene.Load(MakeScene);
        host.Step();
        // The modal layer is made anew with the scene, the DoNotDestroy layer is the same object,
        // and so its window stays open.
        Assert.NotSame(modals, CanvasManager.GetLayer(Layer.Modal));
        Assert.Same(kept, CanvasManager.GetLayer(Layer.DoNotDestroy));
        Assert.True(Exists(stays) && !Exists(goes));
        Assert.Equal([stays], MonoModal.OpenModals);
        Assert.Equal(5, CanvasManager.GetSortOrderOf(stays.Object));
        Assert.Equal(-1, CanvasManager.GetSortOrderOf(Scene.Root));
        Screen.Resize(1440, 1080);
        // The size keeps the shape of the screen: 1440 by 1080, times 4/3, is 1920 by 1440.
        Assert.Equal(new(1920, 1440), CanvasManager.SizeDelta);
    }

    [Fact]
    public void An_animated_window_slides_in_and_out()
    {
        MonoModal covered = Open("covered");
        List<string> told = [];
        ModalMessage modal = null!;
        // Handlers and the fullscreen field are set in the callback, so they are in place before
        // the window comes in.
        MonoModal.Make<ModalMessage>(made =>
        {
            modal = made;
            made.SetField("_isFullscreenModal", "true");
            made.onIntro += () => told.Add("in");
            made.afterIntro += () => told.Add("there");
            made.onClose += () => told.Add("out");
        }, "modal/ModalMessage", useLocalPath: true);
        SceneObject panel = modal.Object.Find("panel")!;
        // Read before any time has passed, when the panel is still 1250 away from where it will
        // rest.
        float rest = panel.Offset.Y - 1250;
        host.Run(1.1f);
        Assert.Equal(rest, panel.Offset.Y);
        Assert.False(covered.Object.Active);
        host.Tap(panel.Find("buttons/ok")!);
        // What lay behind is shown as soon as the window starts to leave, not when it has gone.
        Assert.True(covered.Object.Active);
        host.Run(0.1f);
        Assert.Equal(["in", "there"], told);
        Assert.True(panel.Offset.Y > rest + 100);
        host.Run(0.4f);
        Assert.Equal(["in", "there", "out"], told);
        Assert.False(Exists(modal));
    }

    [Fact]
    public void A_piece_returned_twice_is_handed_out_once()
    {
        SceneObject piece = MonoPooler.Get("kit/Badge")!;
        int entered = 0;
        piece.Get<MonoPoolable>()!.onPoolEnter += () => entered++;
        MonoPooler.Return(piece);
        // The second return takes another way in, yet the piece enters the pool once; otherwise
        // two callers could be handed the same object.
        piece.Get<MonoPoolable>()!.returnToPool();
        Assert.Equal((1, 1), (entered, MonoPooler.PoolSize("kit/Badge")));
        MonoPooler.Create("kit/Badge");
        Scene.Load(MakeScene);
        host.Step();
        Assert.Same(piece, MonoPooler.Get("kit/Badge"));
        Assert.Equal(2, piece.Get<MonoPoolable>()!.poolAge);
        // The first piece is out again, so this is the one Create added. A destroyed piece must be
        // passed over, and the age of 1 shows that a new one was made.
        MonoPooler.Pool("kit/Badge").Peek().Destroy();
        host.Step();
        SceneObject fresh = MonoPooler.Get("kit/Badge")!;
        Assert.Equal(1, fresh.Get<MonoPoolable>()!.poolAge);
        Assert.True(Exists(fresh) && fresh != piece);
    }
}
