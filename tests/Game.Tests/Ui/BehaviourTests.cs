/*
 * Builds small trees from template XML, drives them through the headless host and reads what the
 * components did to their objects. The constructor starts the features and adds a canvas manager
 * before any template is made, and Dispose ends the host. The test on levels and countdowns starts
 * a Play as well and steps that one's host, because it needs a player with row sets.
 */
using System.Numerics;
using System.Text;

namespace GameTests;

/// <summary>Small components that templates carry.</summary>
public sealed class BehaviourTests : IDisposable
{
    readonly HeadlessHost host = new();

    public BehaviourTests()
    {
        AllFeatures.Begin();
        Scene.Add("Game").Add<CanvasManager>();
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Wraps the fragment in a template element, parses it from memory and creates it under the
    /// scene root, so that a test spells out only the object it is about.
    /// </summary>
    static SceneObject Make(string xml) => Template.Load("templates/test.xml", new MemoryStream(Encoding.UTF8.GetBytes($"<template>{xml}</template>"))).Create(Scene.Root);

    /// <summary>
    /// The radius is 100 without being set. A full circle is divided by the count, so four things
    /// stand 90 degrees apart. A narrower spread has a thing at both ends and is divided by the
    /// count less one: three things over 180 degrees from the left stand at 180, 90 and 0.
    /// </summary>
    [Theory]
    [InlineData("_startPostion='Top' _placementDirection='CounterClockswise'", 4, "0,100 -100,0 0,-100 100,0")]
    [InlineData("_startPostion='Left' _objectSpread='SemiCircle'", 3, "-100,0 0,100 100,0")]
    [InlineData("_objectSpread='SemiCircle'", 1, "100,0")]
    [InlineData("_startPostion='Custom' _customStartAngle='180' _objectSpread='Custom' _maxSpreadAngle='180'", 2, "-100,0 100,0")]
    public void Things_stand_in_a_circle(string settings, int count, string places)
    {
        SceneObject circle = Make($"<object><RadialLayoutGroup {settings}/></object>");
        for (int i = 0; i < count; i++)
            new SceneObject("thing", circle);
        // Rounding can leave a negative zero, which would be written as -0. Adding zero makes it
        // positive, so that the texts can be compared.
        IEnumerable<string> shown = circle.Children.Select(static child => $"{MathF.Round(child.Position.X) + 0:0},{MathF.Round(child.Position.Y) + 0:0}");
        Assert.Equal(places, string.Join(' ', shown).Replace("-0", "0"));
    }

    [Fact]
    public void Data_fills_a_picture_at_once_or_bit_by_bit()
    {
        SceneObject bar = Make("<image picture='kit/star'><ProgressFillReceiver _duration='1'/></image>");
        Image image = bar.Get<Image>()!;
        ProgressFillReceiver receiver = bar.Get<ProgressFillReceiver>()!;
        // The duration of 0 in the data goes before the template's 1, so the picture is filled
        // without a step of the host.
        receiver.process(new Map { ["_fill"] = "0.5", ["_duration"] = "0" });
        Assert.Equal(0.5f, image.Filled);
        // The value 1 comes half a second after this one, when a fill of one second would still be
        // under way. The 1.1 seconds after it are enough for a whole fill, wherever it starts
        // from.
        receiver.process("0.25");
        host.Run(0.5f);
        receiver.process(1);
        host.Run(1.1f);
        Assert.Equal(1, image.Filled);
    }

    [Fact]
    public void A_shared_piece_takes_the_place_that_was_kept_for_it()
    {
        SceneObject row = Make("""
            <object><object name="a"/>
              <image name="b" picture="kit/star"><SharedItemSwapper sharedPrefab="kit/Badge" _invokeOn="Start"/></image>
              <image name="c" picture="kit/star"><SharedItemSwapper sharedPrefab="kit/Badge" replacementStrategy="Child"/></image>
            </object>
            """);
        // Gives the swappers a frame to do their work. After it the badge stands where b was among
        // its siblings, while c keeps its object, loses its own image and has the badge as its
        // only child.
        host.Step();
        Assert.Equal(["a", "Badge", "c"], row.Children.Select(static child => child.Name));
        Assert.Equal((null, "Badge"), (row.Children[2].Get<Image>(), row.Children[2].Children.Single().Name));
    }

    [Fact]
    public void Places_are_told_by_whatever_is_at_hand()
    {
        // With the pivot at zero the square reaches from 200 to 300 across and from 0 to 100
        // upwards, which puts its middle at 250, 50.
        SceneObject corner = new("corner", Scene.Root) { Size = new(100), Pivot = default, Position = new(200, 0, 0) };
        Vector3 middle = new(250, 50, 0);
        var place = new ScreenPosition(new Vector3(1, 2, 3));
        (object? From, Vector3 At)[] cases =
        [
            (place, new(1, 2, 3)), (corner, middle), (corner.Add<Group>(), middle), ("corner", middle), ("""["nowhere", "corner"]""", middle),
            (null, default), ("nowhere", default),
        ];
        // A place, an object, a component, a name or a JSON list of names will do. In a list a
        // name that isn't found is passed over for the next; null or an unknown name alone gives
        // the zero vector.
        foreach ((object? from, Vector3 at) in cases)
            Assert.Equal(at, ScreenPosition.Create(from).position);
        Assert.Same(place, ScreenPosition.Create(place));
        // Made before the corner moves, yet it tells the middle of where the corner is afterwards,
        // 50, 50. It holds on to the object and not to a position worked out at the start.
        ScreenPosition followed = ScreenPosition.Create(corner);
        corner.Position = default;
        Assert.Equal(new(50, 50, 0), followed.position);
    }

    [Fact]
    public void Other_texts_say_what_one_says()
    {
        SceneObject made = Make("<text name='a' value='1'><TextSyncComponent _textFollowers='b'/><text name='b'/></text>");
        // The follower is read only after a step, here for the starting value and below for the
        // changed one.
        host.Step();
        string first = made.Find("b")!.Get<Text>()!.Value;
        made.Get<Text>()!.Value = "2";
        host.Step();
        Assert.Equal(("1", "2"), (first, made.Find("b")!.Get<Text>()!.Value));
    }

    [Fact]
    public void One_arrow_of_four_is_shown_between_its_neighbours()
    {
        SceneObject made = Make("""
            <object>
              <AnimatedChainedArrow _arrowUp="up" _arrowDown="down" _arrowLeft="left" _arrowRight="right"
                _arrowBackgroundUp="up2" _arrowBackgroundDown="down2" _arrowBackgroundLeft="left2" _arrowBackgroundRight="right2"/>
              <object name="up"/><object name="down"/><object name="left"/><object name="right"/>
              <object name="up2"/><object name="down2"/><object name="left2"/><object name="right2"/>
            </object>
            """);
        // The arrow of the given direction and its background stay active, and the other six
        // objects are switched off. The same object serves as both neighbours, since only the
        // direction is looked at here.
        made.Get<AnimatedChainedArrow>()!.setArrowDirection(AnimatedChainedArrow.ArrowDirection.Left, made, made);
        Assert.Equal(["left", "left2"], made.Children.Where(static child => child.Active).Select(static child => child.Name));
    }

    [Fact]
    public void Swipes_and_pinches_are_followed()
    {
        SceneObject area = Make("<shape rect='center 600 600'><SwipeDetector/></shape>");
        // Sits on the same object as the detector, so one gesture is followed by both and their
        // accounts can be compared.
        var touches = area.Add<Touches>();
        SwipeDetector detector = area.Get<SwipeDetector>()!;
        List<float> ways = [];
        int ended = 0;
        // Measured from where the press began, so the last entry is the whole drag of -200 and not
        // the way of a single frame.
        detector.onSwipe += pointer => ways.Add(pointer.Position.X - pointer.PressedAt.X);
        detector.onPointerExit += _ => ended++;
        host.Drag(area, new Vector2(-200, 0));
        host.Step();
        Assert.Equal((-200, 1), (MathF.Round(ways[^1]), ended));
        Assert.Equal((-200, BaseTouchManager.Touch.TouchType.Drag), (MathF.Round(touches.Last!.delta.X), touches.Last.touchType));

        // The fingers go from 100 apart to 300 apart, and the zoom speeds summed over the frames
        // must come to the 200 gained.
        host.Pinch(default, 100, 300);
        Assert.Equal(200, touches.Zoomed, 1.0);
        host.Tap(area);
        host.Step();
        Assert.Equal(BaseTouchManager.Touch.TouchType.Tap, touches.Last!.touchType);
    }

    /// <summary>
    /// Lets the test see what the base class keeps protected: the last touch, and the zoom speed,
    /// which is summed because one reading tells of one round only.
    /// </summary>
    sealed class Touches : BaseTouchManager
    {
        public float Zoomed;
        public Touch? Last => _lastTouch;

        protected override void service()
        {
            // The base goes first, so that the speed added below is the one it leaves behind in
            // this round.
            base.service();
            Zoomed += zoomSpeed;
        }
    }

    [Fact]
    public void Features_appear_with_the_players_level_and_countdowns_end()
    {
        using var play = new Play();
        SceneObject gate = Make("<object><HideUntilLevelController _objectToHide='it' _levelToHideUntil='5'/><object name='it'/></object>");
        VexmorRow level = Game.Me!.getRowSet("payouts_milestones").getOrCreate(Constants.PayoutsMilestones.PlayerLevel);
        // The first entry is taken before any level is set, and the loop adds one for each level.
        // Hidden until 5 means that 4 still hides the object and 5 itself shows it.
        List<bool> seen = [gate.Find("it")!.Active];
        foreach (int reached in new[] { 4, 5 })
        {
            level["claims"] = reached;
            play.Host.Step();
            play.Host.Step();
            seen.Add(gate.Find("it")!.Active);
        }
        Assert.Equal([false, false, true], seen);

        // 62 seconds ahead read as 1m 2s. After 30 seconds about half a minute is left, still
        // ending in s; after 70 the time is past and the text is empty.
        level["end_time"] = ServerTime.Now + 62;
        SceneObject clock = Make($"""
            <text><VexmorRowTickingTimer _timerText="." rowSetName="payouts_milestones" rowSetKey="{Constants.PayoutsMilestones.PlayerLevel}" columnName="end_time"/></text>
            """);
        play.Host.Step();
        string begun = clock.Get<Text>()!.Value;
        play.Host.Run(30);
        string later = clock.Get<Text>()!.Value;
        play.Host.Run(40);
        Assert.Equal(("1m 2s", "", true), (begun, clock.Get<Text>()!.Value, later.EndsWith('s')));
    }
}
