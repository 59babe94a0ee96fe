/*
 * Checks which object hears of a press, click, drag, drop, hover, pinch or key, and in what order.
 * Small components on the plates write what they are told into one shared list, and Heard returns
 * that list as a string and empties it. An expected string therefore covers everything since the
 * last call of Heard, order included. The host's helpers play whole gestures, while Input.Pointer
 * with Step is used where fingers must overlap.
 */
using System.Numerics;

namespace EngineTests;

public class InputTests
{
    /// <summary>
    /// Shared by the components of all objects, so that their entries keep one common order. It is
    /// static, which works because xUnit runs the tests of one class one after another.
    /// </summary>
    static readonly List<string> heard = [];

    static string Heard()
    {
        string all = string.Join(", ", heard);
        heard.Clear();
        return all;
    }

    class Presses : Component, IPointerPress, IPointerClick
    {
        public Action? Pressed;
        /// <summary>
        /// The entry is written before Pressed is invoked, so it is there even if the callback
        /// destroys the object.
        /// </summary>
        public void OnPointerPress(Pointer pointer) { heard.Add($"{Object.Name} pressed"); Pressed?.Invoke(); }
        public void OnPointerRelease(Pointer pointer) => heard.Add($"{Object.Name} released");
        public void OnPointerClick(Pointer pointer) => heard.Add($"{Object.Name} clicked");
    }

    sealed class Drags : Component, IPointerDrag
    {
        public bool Takes = true;
        public Vector2 Way;
        /// <summary>
        /// Asked before a drag begins; an object that answers false is passed over for the next one
        /// above it.
        /// </summary>
        public bool TakesDrag(Pointer pointer) => Takes;
        public void OnDragBegin(Pointer pointer) => heard.Add($"{Object.Name} drag");
        /// <summary>
        /// Sums the steps of the pointer but does not move the object, which therefore stays where
        /// it was during a drag.
        /// </summary>
        public void OnDrag(Pointer pointer) => Way += pointer.Delta;
        public void OnDragEnd(Pointer pointer) => heard.Add($"{Object.Name} drag ended");
    }

    sealed class Drops : Component, IPointerDrop, IPointerHover
    {
        public void OnDrop(Pointer pointer) => heard.Add($"{Object.Name} got {pointer.Dragged!.Name}");
        public void OnPointerEnter(Pointer pointer) => heard.Add($"{Object.Name} entered");
        public void OnPointerLeave(Pointer pointer) => heard.Add($"{Object.Name} left");
    }

    sealed class Pinches : Component, IPointerPinch
    {
        public float Scale = 1;
        /// <summary>
        /// Each call brings the change since the last one, so the factors are multiplied and not
        /// added.
        /// </summary>
        public void OnPinch(Pinch pinch) => Scale *= pinch.Scale;
    }

    /// <summary>
    /// xUnit creates the class anew for every test, so what an earlier one left unread is dropped
    /// here.
    /// </summary>
    public InputTests() => heard.Clear();

    [Fact]
    public void The_topmost_object_or_the_nearest_handler_above_it_gets_the_click()
    {
        using var host = new HeadlessHost();
        SceneObject panel = Plate.At("panel", 0, 0, 400, 400), button = Plate.At("button", 50, 0, parent: panel), icon = Plate.At("icon", 0, 0, 20, 20, button);
        panel.Add<Presses>();
        button.Add<Presses>();
        // The icon has no handler of its own, so its tap climbs to the button and stops there; the
        // panel hears nothing.
        host.Tap(icon);
        Assert.Equal("button pressed, button released, button clicked", Heard());

        // A disabled handler is skipped as if it were absent, and the search goes on to the panel.
        button.Get<Presses>()!.Enabled = false;
        host.Tap(icon);
        Assert.Equal("panel pressed, panel released, panel clicked", Heard());

        SceneObject cover = Plate.At("cover", 0, 0, 1000, 1000);
        Assert.Contains("'cover' takes what hits it", Assert.Throws<InvalidOperationException>(() => host.Tap(icon)).Message);
        // With Shields set and TakesTaps off, the group's own object takes the hit in place of its
        // child. With both off, hits pass through cover and child to the icon.
        Group group = cover.Add<Group>(static group => (group.TakesTaps, group.Shields) = (false, true));
        Plate.At("child", 0, 0, 1000, 1000, cover);
        Assert.Equal(cover, Input.ObjectAt(default));
        group.Shields = false;
        host.Tap(icon);
        Assert.Equal("panel pressed, panel released, panel clicked", Heard());

        cover.Children[0].Destroy();
        group.TakesTaps = true;
        cover.Get<Plate>()!.CatchesPointer = false;
        // A text in front does not catch the pointer by itself, so with the plate no longer
        // catching, the tap reaches the icon below.
        cover.Add<Text>(static text => text.Value = "Tap to continue");
        host.Tap(icon);
        Assert.Equal("panel pressed, panel released, panel clicked", Heard());
    }

    [Fact]
    public void Let_go_of_beside_the_button_is_no_click()
    {
        using var host = new HeadlessHost();
        SceneObject button = Plate.At("button", 0, 0);
        button.Add<Presses>();
        // 300 ends beside the button and gives a release without a click. 30 ends still on it, and
        // since nothing here takes drags, the movement does no harm.
        host.Drag(button, new Vector2(300, 0));
        Assert.Equal("button pressed, button released", Heard());
        host.Drag(button, new Vector2(30, 0));
        Assert.Equal("button pressed, button released, button clicked", Heard());
    }

    [Fact]
    public void A_drag_goes_to_whoever_takes_it_and_ends_the_press()
    {
        using var host = new HeadlessHost();
        SceneObject list = Plate.At("list", 0, 0, 800, 800), row = Plate.At("row", 0, 0, 700, 200, list), button = Plate.At("button", 0, 0, parent: row);
        Drags outer = list.Add<Drags>();
        row.Add<Drags>().Takes = false;
        button.Add<Presses>();
        host.Drag(button, new Vector2(40, 10));
        // The row declines, so the drag goes to the list. It begins before the button is released,
        // and that release brings no click.
        Assert.Equal("button pressed, list drag, button released, list drag ended", Heard());
        // The way moved before the drag starts may be lost, so the sum can fall short of 40 by up
        // to the threshold.
        Assert.InRange(outer.Way.X, 40 - Input.DragThreshold, 40);

        // Too short to become a drag, so the same press ends as a click.
        host.Drag(button, new Vector2(8, 0));
        Assert.Equal("button pressed, button released, button clicked", Heard());
    }

    [Fact]
    public void What_is_dragged_can_be_dropped_on_something()
    {
        using var host = new HeadlessHost();
        SceneObject hole = Plate.At("hole", 300, 0), chip = Plate.At("chip", 0, 0);
        chip.Add<Drags>();
        hole.Add<Drops>();
        host.Drag(chip, hole);
        // The drop comes before the end of the drag, so OnDrop can still read Dragged. The hole is
        // left last.
        Assert.Equal("chip drag, hole entered, hole got chip, chip drag ended, hole left", Heard());
    }

    [Fact]
    public void Each_finger_has_its_own_press()
    {
        using var host = new HeadlessHost();
        SceneObject a = Plate.At("a", -200, 0), b = Plate.At("b", 200, 0);
        a.Add<Presses>();
        b.Add<Presses>();
        Vector2 onA = Screen.ToPixels(new(-200, 0)), onB = Screen.ToPixels(new(200, 0));
        Input.Pointer(1, PointerPhase.Down, onA);
        Input.Pointer(2, PointerPhase.Down, onB);
        host.Step();
        // Both fingers went down within one step, and each must be reported as its own pointer.
        Assert.Equal(2, Input.Pointers.Count(p => p.WentDown));
        Input.Pointer(2, PointerPhase.Up, onB);
        host.Step();
        // A cancelled finger releases what it pressed without clicking, although it is still on
        // the object.
        Input.Pointer(1, PointerPhase.Cancel, onA);
        host.Step();
        Assert.Equal("a pressed, b pressed, b released, b clicked, a released", Heard());
        host.Step();
        // Fingers that were lifted or cancelled are gone from Pointers after one more step.
        Assert.Empty(Input.Pointers);
    }

    public enum End { Destroyed, SwitchedOff, SwitchedOffAndOn, ParentDestroyed }

    /// <summary>
    /// The button ends its own life inside its press callback, and the finger then moves on by 30.
    /// Neither release, click nor drag may reach it, not even if it was switched on again at once,
    /// and the plate behind must not inherit the press.
    /// </summary>
    [Theory]
    [InlineData(End.Destroyed)]
    [InlineData(End.SwitchedOff)]
    [InlineData(End.SwitchedOffAndOn)]
    [InlineData(End.ParentDestroyed)]
    public void Nothing_reaches_an_object_that_went_away_while_pressed(End end)
    {
        using var host = new HeadlessHost();
        SceneObject panel = Plate.At("panel", 0, 0, 500, 500), button = Plate.At("button", 0, 0, parent: panel);
        SceneObject behind = Plate.At("behind", 0, 0);
        behind.MoveToBack();
        behind.Add<Presses>();
        button.Add<Drags>();
        button.Add<Presses>().Pressed = () =>
        {
            switch (end)
            {
                case End.Destroyed: button.Destroy(); break;
                case End.ParentDestroyed: panel.Destroy(); break;
                default: button.Active = false; break;
            }
            if (end is End.SwitchedOffAndOn)
                button.Active = true;
        };
        host.Drag(Vector2.Zero, new(30, 0));
        Assert.Equal("button pressed", Heard());
        // Only without the panel does the back plate lie open to a tap at the centre. In the other
        // cases the panel covers it, so the tap goes far outside and nothing is heard.
        host.Tap(behind.IsLive && end is End.ParentDestroyed ? Vector2.Zero : new(0, 2000));
        Assert.Equal(end is End.ParentDestroyed ? "behind pressed, behind released, behind clicked" : "", Heard());
    }

    [Fact]
    public void Objects_that_move_under_a_still_mouse_are_entered_and_left()
    {
        using var host = new HeadlessHost();
        SceneObject hole = Plate.At("hole", 0, 0), inner = Plate.At("inner", 0, 0, 10, 10, hole);
        hole.Add<Drops>();
        inner.Add<Drops>();
        host.Point(hole);
        // Entering reaches the inner object first and then its parent, and both count as entered
        // at the same time.
        Assert.Equal("inner entered, hole entered", Heard());
        // Moved by 40, the inner plate of width 10 no longer lies under the mouse, while the hole
        // still does. The pointer itself gets no new input, so the step alone has to notice.
        inner.Offset = new(40, 0);
        host.Step();
        Assert.Equal("inner left", Heard());
        hole.Offset = new(400, 0);
        host.Step();
        Assert.Equal("hole left", Heard());
    }

    [Fact]
    public void Two_fingers_pinch_and_do_not_click()
    {
        using var host = new HeadlessHost();
        SceneObject map = Plate.At("map", 0, 0, 1000, 1000), house = Plate.At("house", 0, 0, 900, 100, map);
        Pinches pinches = map.Add<Pinches>();
        house.Add<Presses>();
        host.Pinch(Vector2.Zero, 200, 300);
        // Fingers going from 200 to 300 apart give 300 / 200 = 1.5, in however many steps they get
        // there.
        Assert.Equal(1.5, pinches.Scale, 0.001);
        Assert.DoesNotContain("clicked", Heard());
    }

    [Fact]
    public void Tab_goes_from_one_control_to_the_next_and_space_taps_it()
    {
        using var host = new HeadlessHost();
        List<string> clicked = [];
        // Made in an order unlike the one expected, so Tab has to go by place: the upper row from
        // left to right, then the lower one.
        foreach ((string name, float x, float y) in (ReadOnlySpan<(string, float, float)>)[("lower", 0, -200), ("right", 200, 100), ("left", -200, 100), ("covered", 0, 300)])
            Plate.At(name, x, y).Add<Button>().Clicked += () => clicked.Add(name);
        // Lies over the fourth button, which Tab must therefore leave out.
        Plate.At("cover", 0, 300, 200, 200);
        host.Run(1);
        host.Press(Key.Space);
        // Before the first Tab no control is chosen, so Space has nothing to tap.
        Assert.Empty(clicked);
        // Three steps visit the three open buttons and the fourth wraps round to the left one.
        // Shift goes back from there, which wraps to the lower one.
        foreach (bool back in (ReadOnlySpan<bool>)[false, false, false, false, true])
        {
            host.Press(Key.Tab, shift: back);
            host.Press(Key.Space);
            host.Run(0.5f);
        }
        Assert.Equal(["left", "right", "lower", "left", "lower"], clicked);
    }

    [Fact]
    public void Escape_is_the_back_key()
    {
        using var host = new HeadlessHost();
        int backs = 0;
        Key other = Key.None;
        Input.Back += () => backs++;
        Input.KeyPressed += k => other = k.Key;
        host.Press(Key.Escape);
        host.Press(Key.Space);
        // Escape raises Back once and Space does not raise it. The variable other keeps just the
        // last key, here Space.
        Assert.Equal((1, Key.Space), (backs, other));
    }
}
