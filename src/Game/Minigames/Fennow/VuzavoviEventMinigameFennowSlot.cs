/*
 * Animates one flower cell: how it looks on entering, and what happens when it is opened. An
 * opened flower either sends a star to the target or lets its payout rise and fade. The target
 * comes from setStar, which has to be called before a flower with the star opens.
 */
namespace Ridar;

/// <summary>A flower of the meadow.</summary>
public sealed class VuzavoviEventMinigameFennowSlot : VuzavoviEventMinigameCell
{
    const float Rise = 50;

    /// <summary>Open ones step back.</summary>
    [Field] Color _usedColor;
    [Field] Sound _openSound, _finalPrizeSound;
    [Field] Picture _star;

    /// <summary>Looks that take turns.</summary>
    [Field] List<string> _skins = [];

    SceneObject _starTarget = null!;
    object? _flyingStar;

    /// <param name="star">What flies there in place of the flower's own.</param>
    public void setStar(object? star, SceneObject target) => (_flyingStar, _starTarget) = (star, target);

    protected override Sequence enter()
    {
        RigPlayer flower = _animation.skeleton;
        // The remainder spreads the skins by id: with 3 skins, id 7 takes the one at index 1. The
        // list must hold at least one.
        flower.Skin = _skins[id % _skins.Count];
        flower.Color = isUnlocked ? _usedColor : Color.White;
        return _animation.play(isUnlocked ? "new_used" : "new_idle", AnimationSequenceSkeleton.PlayType.PlayLoop);
    }

    /// <summary>The board goes as a whole.</summary>
    public override Sequence playExit() => new();

    protected override Sequence open(VexmorML paid, bool isStar)
    {
        Sequence opening = new Sequence().Owner(this)
            .AppendSound(isStar ? _finalPrizeSound : _openSound)
            .Append(_animation.play("fennow_meta"))
            .Append(_animation.play("new_used", AnimationSequenceSkeleton.PlayType.PlayLoop));
        if (isStar)
            return ABAnimation.BurstArc(opening.AppendInterval(0), _flyingStar ?? _star, _animation.Object, _starTarget, amount: 1, duration: 1, radius: 15, offset: 5);
        // The times below count from the start of the sequence, so the payout shows while the
        // flower still plays. It rises from 0.3 to 0.9 and has faded by 0.95.
        _payoutDisplay.fillDisplay(ModalEventMinigameBase.stripHyperBoxFromPayout(paid, onlyHyperBox: false));
        return opening
            .Insert(0.3f, _payoutGroup.FadeTo(1, 0.1f))
            .Insert(0.3f, _payoutGroup.Object.MoveTo(new(0, Rise, 0), 0.6f).Relative())
            .Insert(0.75f, _payoutGroup.FadeTo(0, 0.2f))
            .Insert(0.75f, _animation.skeleton.ColorTo(_usedColor, 0.2f));
    }
}
