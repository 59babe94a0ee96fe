/*
 * Checks buttons, tabs and switches by sending pointer input to objects made from templates and
 * reading scales, colours and calls. Templates name their handlers as text, and the Listener on
 * the top object notes each call in Heard, so order and number can be compared. The constructor
 * registers this assembly's classes so that a template can name ButtonTests.Listener. Most tests
 * let 0.4 s pass before the first touch.
 */
namespace GameTests;

public sealed class ButtonTests : KitTest
{
    /// <summary>What buttons and tabs of these tests call.</summary>
    public sealed class Listener : Component
    {
        public readonly List<string> Heard = [];

        public void hearClick() => Heard.Add("click");
        public void hearAfter() => Heard.Add("after");
        public void hearHold() => Heard.Add("hold");
        public void hearTab() => Heard.Add("tab");
    }

    public ButtonTests() => Classes.Add(typeof(Listener).Assembly, "GameTests");

    /// <summary>
    /// Presses or releases one pointer at the scene's origin, where the centred buttons lie; unlike
    /// a tap, it lets a test look in between.
    /// </summary>
    static void Finger(PointerPhase phase) => Input.Pointer(1, phase, Screen.ToPixels(default));

    [Fact]
    public void A_held_button_does_one_thing_and_a_clicked_one_another()
    {
        SceneObject top = Make("""
            <object name="top"><ButtonTests.Listener/>
              <object name="button" rect="center 200 100" click="hearClick">
                <AnimButton _pointerHold="hearHold" _afterClick="hearAfter" flip="true"/><object name="face"/>
              </object></object>
            """);
        SceneObject face = top.Find("button/face")!;
        List<string> heard = top.Get<Listener>()!.Heard;
        host.Run(0.4f);
        Assert.Equal(-1, face.Scale.X);
        Finger(PointerPhase.Down);
        host.Run(0.2f);
        // A flipped face rests at -1, and pressing shrinks its size while the sign stays.
        Assert.InRange(face.Scale.X, -0.95f, -0.86f);
        Finger(PointerPhase.Up);
        host.Run(1.2f);
        Assert.Equal(["click", "after"], heard);
        Assert.Equal(-1, face.Scale.X);
        host.Hold(face, 0.7f);
        // Holding for 0.7 s calls the hold handler and no click, whereas the 0.2 s press above
        // counted as a click.
        Assert.Equal(["click", "after", "hold"], heard);
    }

    [Fact]
    public void Buttons_that_wait_pulse_in_step()
    {
        const string button = """<object name="b" rect="center 200 100"><AnimButton animateScale="true"/><object name="face"/></object>""";
        SceneObject first = Make(button).Find("face")!;
        host.Run(0.7f);
        SceneObject second = Make(button).Find("face")!;
        host.Run(2.4f);
        // The range makes sure that the pulse is away from its rest size; two faces resting at 1
        // would be equal without being in step. The buttons were made 0.7 s apart, so the phase
        // cannot depend on when a button was made.
        Assert.InRange(first.Scale.X, 1.01f, 1.1f);
        Assert.Equal(first.Scale.X, second.Scale.X, 1e-3f);
    }

    [Fact]
    public void A_button_colours_all_that_belongs_to_it()
    {
        SceneObject button = Make("""
            <object name="b" rect="center 200 100"><ButtonMultiTarget/><MultiImageTarget targets="picture" pressedColor="#ff0000"/><image name="picture"/></object>
            """);
        host.Run(0.4f);
        Finger(PointerPhase.Down);
        host.Run(0.2f);
        // The picture is coloured because targets names it, although it is a child and not the
        // button itself.
        Assert.Equal(new Color(1, 0, 0), button.Find("picture")!.Get<Image>()!.Color);
        Finger(PointerPhase.Up);
        host.Run(0.2f);
        Assert.NotEqual(new Color(1, 0, 0), button.Find("picture")!.Get<Image>()!.Color);
    }

    [Fact]
    public void One_tab_is_open_and_tells_whenever_it_is_chosen()
    {
        SceneObject tabs = Make("""
            <object name="tabs" rect="center 900 100"><ButtonTests.Listener/><SharedTabGroup/>
              <object name="a" rect="left 300 100"><SharedTab/><object name="on"/></object>
              <object name="b" rect="center 300 100"><SharedTab isOn="true" _onSelected="hearTab"/><object name="on"/></object>
              <object name="c" rect="right 300 100"><SharedTab/><object name="on"/></object></object>
            """);
        string Open() => string.Concat(tabs.Children.Where(static tab => tab.Find("on")!.Active).Select(static tab => tab.Name));
        List<string> heard = tabs.Get<Listener>()!.Heard;
        host.Run(0.4f);
        // The tab that the template opens calls its handler at the start, without a tap.
        Assert.Equal(("b", 1), (Open(), heard.Count));
        TabController controller = tabs.Get<SharedTabGroup>()!.controller!;
        controller.OnTabSelected += tab => heard.Add(((SharedTab)tab).Object.Name);
        host.Tap(tabs.Find("b")!);
        host.Tap(tabs.Find("c")!);
        // Tapping the open tab b calls its own handler again but not OnTabSelected, or a b would
        // stand in the list. Tab c has no handler of its own, so its tap adds just the name from
        // the controller.
        Assert.Equal(("c", "tab tab c"), (Open(), string.Join(' ', heard)));

        SharedTab late = Make("""<object name="d"><SharedTab/><object name="on"/></object>""", tabs).Get<SharedTab>()!;
        controller.addTab(late, selectTab: true);
        Assert.Equal("d", Open());
        controller.addTab(late);
        // Adding a tab that is already in the group reports one error and does not throw.
        Assert.Single(host.TakeErrors());
    }

    [Fact]
    public void A_switch_tells_unless_it_is_set_silently_and_one_of_a_choice_stays_on()
    {
        SceneObject group = Make("""
            <object name="g" rect="center 900 100"><ToggleStateGroup/>
              <object name="a" rect="left 300 100"><ToggleStateButton/></object><object name="b" rect="center 300 100"><ToggleStateButton/></object></object>
            """);
        ToggleStateButton[] all = [.. group.GetAllBelow<ToggleStateButton>()];
        List<string> heard = [];
        ToggleStateGroup choice = group.Get<ToggleStateGroup>()!;
        choice.onToggleChanged += chosen => heard.Add(chosen.Object.Name);
        choice.setToggle("b");
        host.Run(0.4f);
        host.Tap(all[1].Object);
        // Heard holds b once, from setToggle: tapping the switch that is on neither turns it off
        // nor tells anybody.
        Assert.Equal((false, true, "b"), (all[0].toggleState, all[1].toggleState, string.Join(' ', heard)));
        host.Tap(all[0].Object);
        // The group tells who was chosen and not who was switched off by that.
        Assert.Equal((true, false, "b a"), (all[0].toggleState, all[1].toggleState, string.Join(' ', heard)));

        ToggleStateButton alone = Make<ToggleStateButton>("""<object name="s" rect="center 300 100 0 300"><ToggleStateButton/></object>""");
        alone.onToggleStateChanged += (on, _) => heard.Add($"{on}");
        alone.toggleStateSilent(true);
        host.Run(0.4f);
        host.Tap(alone.Object);
        // The silent change to true left no entry, and the tap that follows turns the switch off
        // and does tell.
        Assert.Equal("b a False", string.Join(' ', heard));
    }
}
