namespace Ridar;

public sealed partial class AnimatedBingoCard
{
    /// <summary>Flames behind the card, with a frame in front; a small copy has the frame alone.</summary>
    [Field] Template? _fireCardFrame;
    [Field] SceneObject? _fireCardFrameSmall;

    SceneObject? _fire;

    public void showFireCardBorder()
    {
        if (_fireCardFrame == null)
        {
            showFireCardBorderSmall();
            return;
        }
        if (Exists(_fire))
            return;
        _fire = _fireCardFrame.Create(Object);
        _fire.MoveToBack();
        showFireCardBorderSmall();
    }

    public void showFireCardBorderSmall() => _fireCardFrameSmall?.Active = true;

    public Sequence fireCardScaleReaction() => new Sequence().Owner(this).Append(Object.ScaleTo(Object.Scale.X * 0.98f, 0.35f)).Append(Object.ScaleTo(Object.Scale.X, 0.35f)).Ease(Ease.InOutElastic);
}
