/*
 * Checks buttons and toggles from raw pointer input to their state, their events and the look of
 * their face. Make builds a plate with a control on it and a second plate below it as the face,
 * which moves and grows while the control's own object stays put. Input.Pointer only reports what
 * a finger does, and a step of the host has to follow before the control reacts. Longer runs of
 * the host let the movements of face and knob come to their end.
 */
using System.Numerics;

namespace EngineTests;

public class ControlTests
{
    /// <summary>
    /// The face is assigned before set is called, so a callback can already hang further objects,
    /// such as a knob, below c.Face.
    /// </summary>
    static T Make<T>(string name, float x, float y, SceneObject? parent = null, Action<T>? set = null) where T : Control, new()
    {
        SceneObject o = Plate.At(name, x, y, parent: parent), face = Plate.At("face", 0, 0, parent: o);
        return o.Add<T>(c =>
        {
            c.Face = face;
            set?.Invoke(c);
        });
    }

    static Vector2 Pixels(Control control) => Screen.ToPixels(control.Object.WorldRect.Center);

    [Fact]
    public void A_press_shows_on_the_face_and_a_click_calls()
    {
        using var host = new HeadlessHost();
        int clicks = 0;
        Button button = Make<Button>("button", 0, 0);
        // Clicks must still be 0 here, which pins the order: AnyClicked is raised before the
        // button's own Clicked.
        Control.AnyClicked += c => Assert.Equal((button, 0), (c, clicks));
        button.Clicked += () => clicks++;
        // Without its own plate the button can be hit only through its face, so input has to find
        // its way up from the child.
        button.Object.Get<Plate>()!.Remove();
        host.Point(button.Object);
        Assert.Equal(ControlState.Hover, button.State);
        host.Run(0.5f);
        Assert.True(button.Face!.WorldRect.Width > button.Face.Size.X && button.Face.Sway == default, "a hovered button grows as a whole");
        Input.Pointer(0, PointerPhase.Down, Pixels(button));
        host.Run(0.5f);
        Assert.Equal((ControlState.Pressed, 0), (button.State, clicks));
        // The button stands at the origin, so the centre of its pressed face equals the push
        // itself.
        Assert.Equal(button.Look.Push, button.Face!.WorldRect.Center);
        Assert.Equal(button.Look.Pressed, button.Get<Group>()!.Color);
        // Only the face gives way. The button's own object keeps its place under the finger.
        Assert.Equal(default, button.Object.Offset);
        Input.Pointer(0, PointerPhase.Up, Pixels(button));
        host.Step();
        // Pointer 0 still rests on the button after it is let go, so the state falls back to Hover
        // and not to Normal.
        Assert.Equal((ControlState.Hover, 1), (button.State, clicks));
        // The default position is pixel (0, 0), a corner of the screen and far from the button in
        // its middle.
        Input.Pointer(0, PointerPhase.Move, default);
        host.Run(0.5f);
        Assert.Equal((ControlState.Normal, default), (button.State, button.Face.Sway));
    }

    [Fact]
    public void A_double_tap_leaves_alone_what_its_first_tap_has_opened()
    {
        using var host = new HeadlessHost();
        int later = 0;
        Button first = Make<Button>("first", 0, 0);
        first.Clicked += () =>
        {
            // The click replaces the button with another at the same place, so the second tap
            // lands on something its user has not yet seen.
            first.Object.Destroy();
            Make<Button>("second", 0, 0).Clicked += () => later++;
        };
        host.Tap(Vector2.Zero);
        host.Tap(Vector2.Zero);
        Assert.Equal((false, 0), (Exists(first), later));
        // The new button refuses only taps that come at once; after 0.3 seconds it answers.
        host.Run(0.3f);
        host.Tap(Vector2.Zero);
        Assert.Equal(1, later);
    }

    [Fact]
    public void A_second_finger_and_a_slip_click_nothing_more()
    {
        using var host = new HeadlessHost();
        int clicks = 0;
        Button button = Make<Button>("button", 0, 0);
        button.Clicked += () => clicks++;
        Input.Pointer(1, PointerPhase.Down, Pixels(button));
        Input.Pointer(2, PointerPhase.Down, Pixels(button));
        // Finger 1 holds the button, so the whole tap of finger 2 is ignored and the state stays
        // Pressed.
        Input.Pointer(2, PointerPhase.Up, Pixels(button));
        host.Step();
        Assert.Equal((0, ControlState.Pressed), (clicks, button.State));
        Input.Pointer(1, PointerPhase.Up, Pixels(button));
        Input.Pointer(1, PointerPhase.Down, Pixels(button));
        // Up, down and up arrive within one step. The first ends the held press and clicks, and
        // the quick press after it must not click again.
        Input.Pointer(1, PointerPhase.Up, Pixels(button));
        host.Step();
        Assert.Equal(1, clicks);
        host.Run(0.1f);
        host.Tap(button.Object);
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void Disabled_buttons_cover_what_lies_behind_and_do_nothing()
    {
        using var host = new HeadlessHost();
        var panel = new SceneObject("panel", Scene.Root);
        Group group = panel.Add<Group>();
        int clicks = 0;
        Button behind = Make<Button>("behind", 0, 0, panel), button = Make<Button>("button", 0, 0, panel);
        // Adding 100 tells the two buttons apart: a tap that falls through would show as 100, not
        // 1.
        behind.Clicked += () => clicks += 100;
        button.Clicked += () => clicks++;

        group.Interactable = false;
        // The state follows the group of the parent at once, without a step in between.
        Assert.Equal(ControlState.Disabled, button.State);
        host.Tap(button.Object);
        group.Interactable = true;
        button.Interactable = false;
        host.Tap(button.Object);
        Assert.Equal(0, clicks);

        Input.Pointer(1, PointerPhase.Down, Pixels(button));
        host.Step();
        button.Interactable = true; // comes to life under the finger
        Input.Pointer(1, PointerPhase.Up, Pixels(button));
        host.Step();
        // A press counts only if the button was enabled when it began; being enabled at the
        // release is not enough.
        Assert.Equal(0, clicks);
        host.Tap(button.Object);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_button_switched_off_while_pressed_comes_back_at_rest()
    {
        using var host = new HeadlessHost();
        Button button = Make<Button>("button", 0, 0);
        Input.Pointer(1, PointerPhase.Down, Pixels(button));
        host.Run(0.2f);
        button.Object.Active = false;
        host.Step();
        button.Object.Active = true;
        // Checked without another step and with the finger never lifted: switching off alone has
        // to drop the press and set the face back.
        Assert.Equal((ControlState.Normal, default), (button.State, button.Face!.Sway));
    }

    [Fact]
    public void A_switch_turns_on_and_off()
    {
        using var host = new HeadlessHost();
        Toggle toggle = Make<Toggle>("switch", 0, 0, set: t => (t.Knob, t.KnobWay) = (new("knob", t.Face), 40));
        List<bool> seen = [];
        toggle.Changed += seen.Add;
        host.Tap(toggle.Object);
        host.Run(0.5f);
        // KnobWay is how far the knob stands to the right when on, and 0.5 seconds are enough for
        // it to slide there.
        Assert.Equal(40, toggle.Knob!.Offset.X);
        host.Tap(toggle.Object);
        host.Run(0.5f);
        Assert.Equal(0, toggle.Knob.Offset.X);
        Assert.Equal([true, false], seen);
    }

    [Fact]
    public void Copies_stand_as_their_originals_would()
    {
        using var host = new HeadlessHost();
        Toggle toggle = Make<Toggle>("switch", 0, 0, set: t => (t.Knob, t.KnobWay, t.IsOn) = (new("knob", t.Face), 40, true));
        Input.Pointer(1, PointerPhase.Down, Pixels(toggle));
        host.Run(0.2f);
        Assert.Equal(toggle.Look.Push, toggle.Face!.WorldRect.Center);
        // The original is copied while its face is pushed in and its knob is out. The copy keeps
        // what IsOn demands, a knob at 40, but not the passing press.
        Toggle copy = toggle.Object.Copy(Scene.Root).Get<Toggle>()!;
        host.Step();
        Assert.Equal((true, 40, default), (copy.IsOn, copy.Knob!.Offset.X, copy.Face!.Sway));
    }
}
