/*
 * Slides an offer in and out between two anchors, while subclasses fill it from a wheel's row in
 * initialize. It is inactive from creation until showOffer, and again once hideOffer has finished.
 */
namespace Ridar;

/// <summary>One more spin after the game. It hops in from below.</summary>
public abstract class AbstractGyrvaneOffer : Component
{
    const float SlideTime = 0.5f;

    [Field] SceneObject _offerDisplay, _onScreenAnchor, _offScreenAnchor;

    protected override void OnCreate() => _offerDisplay.Active = false;

    /// <param name="wheel">Of the table "gyrvanes".</param>
    public abstract void initialize(TypeRow wheel);

    public Tween showOffer()
    {
        _offerDisplay.Active = true;
        // Only the height is taken from the anchor, so the offer keeps its place sideways.
        _offerDisplay.WorldPosition = _offerDisplay.WorldPosition with { Y = _offScreenAnchor.WorldPosition.Y };
        return _offerDisplay.FlyYTo(_onScreenAnchor.WorldPosition.Y, SlideTime).Ease(AnimationEase.EaseOutElasticSoft);
    }

    public Tween hideOffer() => _offerDisplay.FlyYTo(_offScreenAnchor.WorldPosition.Y, SlideTime).Ease(Ease.InBack).OnComplete(() => _offerDisplay.Active = false);
}
