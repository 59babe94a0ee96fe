/*
 * Tests a state machine whose states are nested classes, shown by child objects of the same names.
 * The constructor builds the machine o with Lights on it, and the tests move it with toState,
 * toStateByName or toStateByIndex. Told collects what onStateChanged and the states report, and
 * Shown lists the active children, so both order and visibility can be checked.
 */
namespace GameTests;

public sealed class StateMachineTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly SceneObject o = new("machine");
    readonly Lights lights;

    public StateMachineTests()
    {
        // label matches no state, so it stays visible whatever state is entered.
        foreach (string name in new[] { "StateRed", "StateGreen", "label" })
            _ = new SceneObject(name, o);
        lights = new Lights();
        o.Add(lights);
        lights.FillDefaults();
        // Joining the scene comes last, when the children and the defaults are in place; the test
        // with RoadLights keeps the same order.
        o.SetParent(Scene.Root);
    }

    public void Dispose() => host.Dispose();

    class Lights : MonoStateMachine
    {
        public readonly List<string> Told = [];

        protected override void OnCreate()
        {
            base.OnCreate();
            onStateChanged += (now, before) => Told.Add($"{before?.GetType().Name ?? "nothing"} to {now.GetType().Name}");
        }

        public sealed class StateRed : MonoState<Lights>
        {
            public override void exit()
            {
                base.exit();
                _m.Told.Add("red off");
            }
        }

        public sealed class StateGreen : MonoState<Lights>;

        /// <summary>Goes on to green at once.</summary>
        public sealed class StateAmber : MonoState<Lights>
        {
            public override void enter(Map? parameters = null)
            {
                _m.Told.Add($"amber for {Values.Int(parameters!["seconds"])}");
                // Changes state from within enter, before the change to amber has finished, so the
                // caller that asked for StateAmber gets null.
                toState<StateGreen>();
            }
        }
    }

    /// <summary>Has a state more than the lights that it is made from.</summary>
    sealed class RoadLights : Lights
    {
        public sealed class StateDark : MonoState<RoadLights>;
    }

    string Shown => string.Join(' ', o.Children.Where(static child => child.Active).Select(static child => child.Name));

    [Fact]
    public void A_state_shows_its_child_and_may_go_on_while_it_is_entered()
    {
        Assert.Equal("label", Shown);
        Lights.StateRed? red = lights.toState<Lights.StateRed>();
        Assert.Equal("StateRed label", Shown);
        Assert.Null(lights.toState<Lights.StateAmber>(new() { ["seconds"] = 3 }));
        Assert.True(red!.exited);
        Assert.Equal("StateGreen label", Shown);
        // The inner change is announced first; the outer one then reports from StateRed to the
        // state reached in the end, StateGreen, not StateAmber.
        Assert.Equal(["nothing to StateRed", "red off", "amber for 3", "StateAmber to StateGreen", "StateRed to StateGreen"], lights.Told);
    }

    [Fact]
    public void Inherited_states_have_their_children_and_names_too()
    {
        SceneObject road = new("road");
        foreach (string name in new[] { "StateRed", "StateDark", "label" })
            _ = new SceneObject(name, road);
        RoadLights machine = road.Add<RoadLights>();
        machine.FillDefaults();
        road.SetParent(Scene.Root);
        foreach (string state in new[] { "StateRed", "StateDark" })
        {
            // StateRed is declared in the base class and StateDark in RoadLights; both are found
            // by name.
            machine.toStateByName(state);
            Assert.Equal([state, "label"], road.Children.Where(static child => child.Active).Select(static child => child.Name));
        }
    }

    [Fact]
    public void A_gate_can_hold_a_change_back_and_refuse_it()
    {
        lights.toState<Lights.StateRed>();
        Hook? asked = null;
        lights.hookBeforeStateChange.add(hook => asked = hook, 0);
        Assert.Null(lights.toStateByName("StateGreen"));
        Assert.IsType<Lights.StateRed>(lights.state);
        asked!.halt();
        Assert.IsType<Lights.StateRed>(lights.state);
        // The halted change is dropped. This call asks again and puts a new hook into asked, which
        // resume lets through to index 1, StateGreen.
        lights.toStateByIndex(1);
        asked.resume();
        Assert.IsType<Lights.StateGreen>(lights.state);
        // An index out of range gives null, while an unknown name throws.
        Assert.Null(lights.toStateByIndex(7));
        Assert.Throws<ArgumentException>(() => lights.toStateByName("StateBlue"));
    }

    [Fact]
    public void A_machine_that_is_gone_leaves_its_state_silently_and_enters_no_other()
    {
        Lights.StateRed red = lights.toState<Lights.StateRed>()!;
        lights.Told.Clear();
        o.Destroy();
        host.Step();
        Assert.True(red.exited);
        Assert.Null(lights.toState<Lights.StateGreen>());
        Assert.Null(lights.state);
        // Leaving by destruction runs exit but not onStateChanged, hence the single line in Told.
        Assert.Equal(["red off"], lights.Told);
    }
}
