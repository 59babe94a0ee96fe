/*
 * Checks scrolling by finger, wheel and code, and which items are updated and drawn meanwhile.
 * View builds a masked-size window of 400 by 400 over a content object that a layout and a fitter
 * size to its items, so the host has to step before distances mean anything. Tests then send
 * pointer events in pixels or use the host's gestures, let time run, and read Top and Left, which
 * tell how far the content has moved from its start.
 */
using System.Numerics;

namespace EngineTests;

public class ScrollViewTests
{
    /// <summary>A window 400 wide and high on a row or column of items, each 200 by 100.</summary>
    static ScrollView View(int items, bool across = false, SceneObject? parent = null, float width = 200)
    {
        SceneObject window = Plate.At("window", 0, 0, 400, 400, parent);
        // Anchors and pivot sit in the top left corner, so the content grows to the right and
        // downwards when the fitter sizes it, and its start stays in the window's corner.
        var content = new SceneObject("content", window) { AnchorMin = new(0, 1), AnchorMax = new(0, 1), Pivot = new(0, 1), Size = new(10, 10) };
        for (int i = 0; i < items; i++)
            Plate.At($"item{i}", 0, 0, width, 100, content);
        if (across)
            content.Add<RowLayout>();
        else
            content.Add<ColumnLayout>();
        content.Add<ContentFitter>(f => f.FitWidth = f.FitHeight = true);
        return window.Add<ScrollView>(v => (v.Content, v.Horizontal, v.Vertical) = (content, across, !across));
    }

    /// <summary>
    /// Is 0 at the start and grows as the content moves up. Ten items of 100 in a window of 400 end
    /// at 1000 - 400 = 600; a negative value means that the list is pulled past its start.
    /// </summary>
    static float Top(ScrollView view) => view.Content.WorldRect.Top - view.Object.WorldRect.Top;

    /// <summary>
    /// The same for rows: 0 at the start, growing as the content moves to the left.
    /// </summary>
    static float Left(ScrollView view) => view.Object.WorldRect.Left - view.Content.WorldRect.Left;

    /// <summary>
    /// Counts its updates and drawings apart, since an item just outside the window is updated
    /// without being drawn.
    /// </summary>
    sealed class Busy : Graphic
    {
        public int Updates, Drawn;
        protected override void Update() => Updates++;
        protected internal override void Draw(Painter painter) => Drawn++;
    }

    [Fact]
    public void Items_far_from_the_window_rest()
    {
        using var host = new HeadlessHost();
        ScrollView view = View(100);
        view.Object.Add<Mask>();
        List<Busy> all = [.. view.Content.Children.Select(static item => new SceneObject("inside", item) { Size = new(50) }.Add<Busy>())];
        host.Run(0.1f);

        // How many were updated in a frame, from which to which, and the same of those that were seen.
        string Seen()
        {
            foreach (Busy busy in all)
                busy.Updates = busy.Drawn = 0;
            host.Step();
            host.Picture().Dispose();
            int[] updated = [.. Enumerable.Range(0, 100).Where(i => all[i].Updates > 0)], drawn = [.. Enumerable.Range(0, 100).Where(i => all[i].Drawn > 0)];
            // What was drawn has to be shown by the view or have left its content.
            Assert.All(drawn, i => Assert.True(view.Shows(all[i].Object) || !all[i].Object.IsWithin(view.Content)));
            return $"{updated.Length} {updated[0]}-{updated[^1]}, {drawn.Length} {drawn[0]}-{drawn[^1]}";
        }
        // The window holds four items, and two more beyond its edge are kept awake.
        Assert.Equal("6 0-5, 4 0-3", Seen());
        // Half of 10000 - 400 is 4800, so items 48 to 51 are seen, and two on either side of them
        // are updated.
        view.Progress = new(0, 0.5f);
        host.Step();
        Assert.Equal("8 46-53, 4 48-51", Seen());
        Assert.Equal(all[50].Object, Input.ObjectAt(all[50].Object.WorldRect.Center));

        // One item leaves the content and another leaves the layout. The latter could stand
        // anywhere, so resting ends for the whole list. The items behind them move up by two
        // places, which brings 50 to 53 into the window; with item 0 that makes five drawn.
        all[0].Object.Parent!.SetParent(Scene.Root);
        all[2].Object.Parent!.Add<LayoutElement>().Ignore = true;
        host.Step();
        Assert.Equal("100 0-99, 5 0-53", Seen()); // one that stands anywhere may be seen anywhere
        // With the stray item gone the others rest again: eight around the window and item 0,
        // which now belongs to the scene root.
        all[2].Object.Parent!.Destroy();
        host.Run(0.1f);
        Assert.StartsWith("9 0-", Seen());
        // A view that is switched off puts nothing to rest; 99 are left of the 100, as one was
        // destroyed.
        view.Enabled = false;
        Assert.StartsWith("99 0-99", Seen());
    }

    [Fact]
    public void Content_follows_the_finger_and_glides_on()
    {
        using var host = new HeadlessHost();
        ScrollView view = View(50);
        int moves = 0;
        view.Scrolled += () => moves++;
        host.Step();
        // Pointer events are in pixels, so places in units are converted first.
        Input.Pointer(1, PointerPhase.Down, Screen.ToPixels(new(0, -100)));
        host.Step();
        Input.Pointer(1, PointerPhase.Move, Screen.ToPixels(new(0, -80)));
        host.Step();
        Input.Pointer(1, PointerPhase.Move, Screen.ToPixels(new(0, 20)));
        host.Step();
        // The finger has moved by 120, but the first 20 went into starting the drag, so the
        // content has followed by 100.
        Assert.Equal(100, Top(view), 0.01);
        Assert.True(view.IsDragged && view.Speed.Y > 500);
        Input.Pointer(1, PointerPhase.Up, Screen.ToPixels(new(0, 20)));
        host.Run(0.3f);
        Assert.InRange(Top(view), 300, 1500);
        host.Run(5);
        Assert.Equal(default, view.Speed);
        float rest = Top(view);
        // Once the glide is over, a further second must neither move the content nor raise
        // Scrolled.
        moves = 0;
        host.Run(1);
        Assert.Equal((rest, 0), (Top(view), moves));
    }

    [Theory]
    [InlineData(ScrollEnds.Elastic, 20, 150)]
    [InlineData(ScrollEnds.Hard, 0, 0)]
    public void Ends_give_way_or_not_and_hold(ScrollEnds ends, float least, float most)
    {
        using var host = new HeadlessHost();
        ScrollView view = View(10);
        view.Ends = ends;
        host.Step();
        Input.Pointer(1, PointerPhase.Down, Screen.ToPixels(new(0, 190)));
        host.Step();
        // 19 moves pull the list down past its start by far more than the 150 that an elastic end
        // may give way; a hard end doesn't give way at all.
        for (int y = 170; y > -200; y -= 20)
        {
            Input.Pointer(1, PointerPhase.Move, Screen.ToPixels(new(0, y)));
            host.Step();
        }
        Assert.InRange(-Top(view), least, most);
        Input.Pointer(1, PointerPhase.Up, Screen.ToPixels(new(0, -200)));
        host.Run(2);
        Assert.Equal(0, Top(view), 0.01);

        // Setting the progress moves the content at once, to 1000 - 400 = 600, without a step. The
        // drag after it pulls past this far end, from where the list has to come back.
        view.Progress = Vector2.One;
        Assert.Equal(600, Top(view), 0.01);
        host.Drag(view.Object, new Vector2(0, 150), 0.1f);
        host.Run(2);
        Assert.Equal(600, Top(view), 0.01);
        Assert.Equal(1, view.Progress.Y, 0.001);
    }

    /// <summary>
    /// The outer list is a column and the inner one a row, so the longer side of a drag decides
    /// which of them moves: 20 by 150 goes to the outer, -150 by 40 to the inner. The wheel over
    /// the inner list moves the outer one by a single step.
    /// </summary>
    [Fact]
    public void A_list_in_a_list_leaves_it_the_drags_across()
    {
        using var host = new HeadlessHost();
        ScrollView outer = View(8), inner = View(8, across: true, outer.Content);
        // Puts the inner list first in the column, within the window from the start.
        inner.Object.MoveToBack();
        host.Step();
        host.Drag(inner.Object, new Vector2(20, 150), 1);
        host.Run(3);
        Assert.True(Top(outer) > 50 && Left(inner) == 0);

        outer.Progress = default;
        host.Drag(inner.Object, new Vector2(-150, 40), 1);
        host.Run(3);
        Assert.True(Top(outer) == 0 && Left(inner) > 50);

        outer.Progress = inner.Progress = default;
        host.Wheel(inner.Object, -1);
        host.Run(1);
        Assert.Equal((outer.WheelStep, 0), (Top(outer), Left(inner)));
    }

    /// <summary>
    /// Items are as wide as the window, so pages lie 400 apart. A slow drag of 100 falls back to
    /// page 0, which is reported as well, while the same way in a tenth of the time turns the page.
    /// </summary>
    [Fact]
    public void Pages_snap()
    {
        using var host = new HeadlessHost();
        ScrollView view = View(5, across: true, width: 400);
        view.Snaps = true;
        List<string> seen = [];
        view.Snapped += item => seen.Add(item.Name);
        host.Step();
        host.Drag(view.Object, new Vector2(-100, 0), 1);
        host.Run(2);
        Assert.Equal(0, Left(view), 0.1);
        host.Drag(view.Object, new Vector2(-100, 0), 0.1f); // a flick turns the page
        host.Run(2);
        Assert.Equal(400, Left(view), 0.1);
        host.Wheel(view.Object, -1);
        host.Run(2);
        Assert.Equal(["item0", "item1", "item2"], seen);
        Assert.Equal("item2", view.Current?.Name);

        host.Wheel(view.Object, -1);
        host.Tap(view.Object); // a tap does not leave it between two pages, nor does closing the screen
        host.Run(2);
        Assert.Equal(1200, Left(view), 0.1);
        // Switched off in the middle of its glide, the view still has to stand on a multiple of
        // 400.
        host.Wheel(view.Object, 1);
        host.Run(0.1f);
        view.Object.Active = false;
        Assert.Equal(0, Left(view) % 400, 0.1);
    }

    /// <summary>
    /// Item 10 begins at 1000. The window has 300 to spare around an item of 100, so the centre is
    /// reached 150 earlier and the end 300 earlier.
    /// </summary>
    [Theory]
    [InlineData(ScrollPlace.Start, 1000)]
    [InlineData(ScrollPlace.Center, 850)]
    [InlineData(ScrollPlace.End, 700)]
    public void Scrolls_to_an_item(ScrollPlace place, float top)
    {
        using var host = new HeadlessHost();
        ScrollView view = View(30); // not laid out yet
        bool arrived = false;
        view.ScrollTo(view.Content.Children[10], place, 0.5f).OnComplete(() => arrived = true);
        host.Run(0.25f);
        // After half of the time the list has to be on its way, at least 100 from both start and
        // goal.
        Assert.InRange(Top(view), 100, top - 100);
        host.Run(0.5f);
        Assert.True(arrived);
        Assert.Equal(top, Top(view), 0.01);
        // A duration of 0 moves at once. Centre and end would ask for less than 0 here, so the
        // start of the list holds.
        view.ScrollTo(view.Content.Children[0], place, 0);
        Assert.Equal(0, Top(view), 0.01);
    }

    sealed class Clicks : Component, IPointerClick
    {
        public int Count;
        public void OnPointerClick(Pointer pointer) => Count++;
    }

    [Fact]
    public void A_tap_stops_a_fast_list_and_clicks_only_a_resting_one()
    {
        using var host = new HeadlessHost();
        ScrollView view = View(500, width: 400);
        // Sits on the content and not on the items, so a click on an item has to travel up to it.
        Clicks clicks = view.Content.Add<Clicks>();
        host.Step();
        host.Drag(view.Object, new Vector2(0, 180), 0.1f);
        // The list is still gliding: this tap takes its speed and must not count as a click.
        host.Tap(view.Object);
        Assert.Equal((0, default), (clicks.Count, view.Speed));
        host.Tap(view.Object);
        Assert.Equal(1, clicks.Count);
    }

    [Fact]
    public void A_list_switched_off_while_dragged_comes_back_at_rest()
    {
        using var host = new HeadlessHost();
        ScrollView view = View(50);
        host.Step();
        Input.Pointer(1, PointerPhase.Down, Screen.ToPixels(default));
        host.Step();
        Input.Pointer(1, PointerPhase.Move, Screen.ToPixels(new(0, -100)));
        host.Step();
        view.Object.Active = false;
        host.Step();
        view.Object.Active = true;
        // The finger was never lifted, but its next move must not take up the drag that ended when
        // the list was switched off.
        Input.Pointer(1, PointerPhase.Move, Screen.ToPixels(new(0, 100)));
        host.Step();
        Assert.Equal((false, 0), (view.IsDragged, Top(view)));
    }
}
