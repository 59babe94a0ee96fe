/*
 * Checks the pointing hand of SharedTapigator and the light of TutorialDimAndHighlight in a
 * HeadlessHost. The constructor starts the features and a CanvasManager, so that there is a UI
 * layer before a test puts buttons on it. Time passes through host.Run and host.Step, and host.Tap
 * throws an InvalidOperationException where a button can't be reached, which is how a test proves
 * that it is blocked.
 */
using System.Numerics;

namespace GameTests;

public sealed class PointerTests : IDisposable
{
    readonly HeadlessHost host = new();

    public PointerTests()
    {
        AllFeatures.Begin();
        Scene.Add("Game").Add<CanvasManager>();
        host.Step();
    }

    public void Dispose() => host.Dispose();

    static SceneObject Thing(float x, float y)
    {
        SceneObject thing = Template.Create("kit/ButtonRound", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        thing.Position = new(x, y, 0);
        return thing;
    }

    static SceneObject Hand => SharedTapigator.GetInstance().Object.Find("hand")!;

    /// <summary>From below, so that it stays in sight.</summary>
    static void AssertPointsAt(SceneObject thing)
    {
        Rect rect = thing.WorldRect;
        Assert.Equal(rect.Center.X, Hand.WorldPosition.X, 0.1);
        Assert.InRange(Hand.WorldPosition.Y, rect.Bottom, rect.Center.Y);
    }

    [Fact]
    public void The_hand_glides_to_a_thing_and_taps_there_until_the_thing_is_gone()
    {
        SceneObject thing = Thing(-500, 300);
        SharedTapigator.GetInstance().pointToTarget(thing);
        host.Run(0.4f);
        AssertPointsAt(thing);
        bool pressed = Hand.Find("pressed")!.Active;
        // It is compared with itself half a second earlier, as either state may come first.
        host.Run(0.5f);
        Assert.NotEqual(pressed, Hand.Find("pressed")!.Active);
        thing.Position = new(200, 100, 0);
        host.Step();
        AssertPointsAt(thing);
        host.Tap(thing); // the hand covers it, and takes no taps
        thing.Destroy();
        host.Run(0.1f);
        Assert.False(Hand.Active);
    }

    [Fact]
    public void Several_things_are_shown_one_after_the_other_and_then_somebody_is_told()
    {
        SceneObject first = Thing(-500, 0), second = Thing(500, 0);
        int told = 0;
        SharedTapigator.GetInstance().pointToTargets([new(first, 0), new(second, 2)], () => told++);
        // Times add up from the call: at 0.8 s the hand is at the second thing, at 2.3 s nobody
        // has been told, and at 3.3 s the callback has run once and the hand is hidden.
        host.Run(0.8f);
        AssertPointsAt(second);
        host.Run(1.5f);
        Assert.Equal(0, told);
        host.Run(1);
        Assert.Equal((1, false), (told, Hand.Active));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_the_lit_thing_can_be_tapped_and_all_is_as_before_then(bool staysInItsPlace)
    {
        SceneObject row = new("row", CanvasManager.GetLayer(CanvasManager.Layer.UI)), thing = Thing(-300, 50), other = Thing(300, 0);
        thing.SetParent(row);
        SceneObject last = new("last", row);
        int taps = 0, own = 0;
        thing.Get<Button>()!.Clicked += () => own++;
        var light = Template.Create("shared/TutorialLight", CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<TutorialDimAndHighlight>()!;
        host.Tap(other);
        light.dimAndHightlight(thing, () => taps++, setCanvasLayerInstead: staysInItsPlace);
        host.Run(1.2f);
        Assert.Throws<InvalidOperationException>(() => host.Tap(other));
        Vector3 place = thing.WorldPosition;
        host.Tap(thing);
        host.Run(0.5f);
        // The tap went to the light's callback and not to the button's own handler, and the thing
        // is back at index 0, before last, with its scale and place unchanged.
        Assert.Equal((1, 0, 0, Vector3.One, place), (taps, own, thing.SiblingIndex, thing.Scale, thing.WorldPosition));
        Assert.Equal((row, row), (thing.Parent, last.Parent));
        host.Tap(other);

        light.dimAndHightlight(thing);
        host.Run(1);
        // Without a callback the button that the light puts on the thing still catches the tap, so
        // own stays 0 until cleanUpHighlight.
        host.Tap(thing.Find("TutorialHighlightButton")!);
        Assert.Equal(0, own);
        light.cleanUpHighlight();
        host.Run(0.5f);
        host.Tap(thing);
        Assert.Equal(1, own);
    }
}
