namespace Ridar;

public sealed partial class AnimatedBingoCard
{
    /// <summary>Flames behind all cards, with a frame in front of this one; a small copy has the frame alone.</summary>
    [Field] Template? _fireCardFrame;
    [Field] SceneObject? _fireCardFrameSmall;

    CardFlames? _fire;

    /// <summary>What lies behind all cards of the room.</summary>
    public SceneObject? ground { get; set; }

    public void showFireCardBorder()
    {
        if (_fireCardFrame == null || ground == null)
        {
            showFireCardBorderSmall();
            return;
        }
        if (Exists(_fire))
            return;
        _fire = _fireCardFrame.Create(ground).Get<CardFlames>()!;
        _fire.Follow(Object);
        showFireCardBorderSmall();
    }

    public void showFireCardBorderSmall() => _fireCardFrameSmall?.Active = true;

    public Sequence fireCardScaleReaction() => new Sequence().Owner(this)
        .Append(Object.ScaleTo(Object.Scale.X * 0.98f, 0.35f)).Append(Object.ScaleTo(Object.Scale.X, 0.35f)).Ease(Ease.InOutElastic);
}
