/*
 * Holds two one-off effects of a slot, each returned as a sequence for the caller to chain. Fast
 * charge only plays an animation, whereas diamond daubs change the slot's pictures and leave them
 * changed.
 */
namespace Ridar;

/// <summary>How it looks while it charges faster, and while daubs are diamonds.</summary>
public sealed partial class VuzavoviPowerUpProgressDaub
{
    const float Switch = 0.2f, Shrunk = 0.82f;

    [Field] RigPlayer _fastChargeAnim;
    [Field] Image _slotBackground, _slotFrame, _diamondDaubGlow;
    [Field] Picture _diamondDaubBackgroundSprite, _diamondDaubFrameSprite, _diamondDaubCenterIcon;
    [Field] Text _diamondDaubText;
    [Field] Sound? _fastChargeSfx, _diamondDaubsSfx;

    public Sequence animateFastCharge() => new Sequence().Owner(this).AppendSound(_fastChargeSfx).Append(() =>
    {
        _fastChargeAnim.Play("start");
        _fastChargeAnim.Queue("idle", loop: true);
    });

    /// <summary>
    /// The pictures are swapped while the slot is at its smallest, which hides the change.
    /// Shrinking takes 0.2 seconds, the label grows for 0.9 and fades for 0.4, so the whole lasts
    /// 1.5.
    /// </summary>
    public Sequence animateDiamondDaubs() => new Sequence().Owner(this).AppendSound(_diamondDaubsSfx).Append(_slotBackground.Object.ScaleTo(Shrunk, Switch)).Append(() =>
    {
        (_slotBackground.Picture, _slotFrame.Picture, _star.Picture) = (_diamondDaubBackgroundSprite, _diamondDaubFrameSprite, _diamondDaubCenterIcon);
        _diamondDaubGlow.Object.Active = _diamondDaubText.Object.Active = true;
        // Both start from nothing, so the joined tweens can grow them to 1.
        _diamondDaubGlow.Object.Scale = _diamondDaubText.Object.Scale = default;
    }).Append(_slotBackground.Object.ScaleTo(1, Switch)).Join(_slotBackground.DOFlashWhite(Switch)).Join(_slotFrame.DOFlashWhite(Switch))
        .Join(_diamondDaubGlow.Object.ScaleTo(1, Switch).Ease(Ease.OutBack)).Join(_diamondDaubText.Object.ScaleTo(1, 0.9f).Ease(Ease.OutCubic))
        .Append(_diamondDaubText.FadeTo(0, 0.4f));
}
