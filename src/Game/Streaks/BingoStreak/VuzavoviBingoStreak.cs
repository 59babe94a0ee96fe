/*
 * Shows a single game of the streak as a banner that is either active and rolled down, or locked
 * and rolled up. initialize sets the content and enters the matching state. The two animations
 * move the banner with Roll and only then change state, whose Lay sets the same end position at
 * once along with the fitting picture. Length gives both of them their measure, so rolling and
 * laying have to keep using it together.
 */
using System.Numerics;

namespace Ridar;

/// <summary>One game of a streak as a banner, which rolls down when it is won and up again when the streak is lost.</summary>
public sealed class VuzavoviBingoStreak : MonoVuzavovi
{
    const float Rolling = 0.4f, Flash = 0.5f;

    [Field] SceneObject? _vuzavoviRectTransform;

    /// <summary>The cloth, its end, and what hangs there.</summary>
    [Field] SceneObject _top, _middle, _bottom;
    [Field] Picture _middleOffSprite, _middleOnSprite;
    [Field] Image _levelArrow, _powerUpIcon;
    [Field] Text _bingoStreakText;
    [Field] SceneObject _checkmark;
    [Field] Particles _daisyBurstEffect;
    [Field] QuickAnimation _godRays;
    [Field] TooltipBase.Orientation _tooltipOrientation = TooltipBase.Orientation.South;

    TypeRow _streakBonusTypeRow = null!;

    float Height => _vuzavoviRectTransform!.Size.Y;

    public void initialize(int streakNumber, bool locked, TypeRow bonus)
    {
        _streakBonusTypeRow = bonus;
        _bingoStreakText.Value = Values.Text(streakNumber);
        Helpers.SetContent(_powerUpIcon, bonus.getRaw("sprite"));
        // The state is entered a frame later, so Lay reads the banner's height then and not now.
        // The banner may be destroyed in between.
        Game.WaitOneFrame(() =>
        {
            if (Exists(this))
                toState(locked ? typeof(StateLocked) : typeof(StateActive));
        });
    }

    public Sequence streakActivateAnimation()
    {
        if (_vuzavoviRectTransform == null)
            return new();
        // The state changes after the roll, so the checkmark, the rays and the other picture
        // appear once the cloth is down. Entering it earlier would put the cloth at its end
        // position before it had moved.
        return new Sequence().Owner(this).Append(Roll(isDown: true, Ease.InCubic)).Append(() =>
        {
            toState<StateActive>();
            _daisyBurstEffect.Restart();
            _levelArrow.Color = Color.White;
            _levelArrow.FadeTo(0, 1);
            _powerUpIcon.Object.PunchScale(new(0.1f), 0.5f, vibrations: 0).Ease(Ease.OutBack);
            _powerUpIcon.DOFlashWhite(Flash).Ease(Ease.OutBack);
        });
    }

    public Sequence streakLossAnimation(float delay)
    {
        if (_vuzavoviRectTransform == null)
            return new();
        return new Sequence().Owner(this).AppendInterval(delay).Append(() =>
        {
            _levelArrow.Color = new(1, 0, 0);
            // The fade takes as long as the roll. Afterwards the arrow is left white and
            // invisible, so the red doesn't stay on it.
            _levelArrow.FadeTo(0, Rolling).OnComplete(() => _levelArrow.Color = Color.White.WithAlpha(0));
        }).Append(Roll(isDown: false, Ease.InOutCubic)).Join(_godRays.Object.Get<Image>()!.FadeTo(0, 0.2f)).Append(() => toState<StateLocked>());
    }

    public void tapStreakBonus() => TooltipFactory.CreateTooltipText(_streakBonusTypeRow.getStringLocalized("localized_tooltip"), _powerUpIcon.Object, _tooltipOrientation);

    Sequence Roll(bool isDown, Ease ease)
    {
        // Worked out when the sequence is built, whereas the cloth's width is read when the roll
        // starts.
        float length = Length(isDown);
        // The two tweens are started from a callback and are not part of the sequence, so the
        // interval after them makes whatever follows wait until the roll is over.
        return new Sequence().Append(() =>
        {
            _top.SizeTo(_top.Size with { Y = length }, Rolling).Ease(ease);
            _middle.OffsetYTo(-length, Rolling).Ease(ease);
        }).AppendInterval(Rolling);
    }

    /// <summary>
    /// Two thirds of the height when down, one third when up: a banner 300 high has a cloth of 200
    /// or 100.
    /// </summary>
    float Length(bool isDown) => Height * (isDown ? 2 : 1) / 3;

    void Lay(bool isDown)
    {
        _top.Size = _top.Size with { Y = Length(isDown) };
        // The end sits as far below as the cloth is long, the same place to which Roll moves it.
        _middle.Offset = new Vector2(0, -Length(isDown));
        _middle.Get<Image>()!.Picture = isDown ? _middleOnSprite : _middleOffSprite;
    }

    abstract class ParentState : MonoState<VuzavoviBingoStreak>
    {
        /// <summary>
        /// The checkmark and the game's number take turns: a won game shows the mark, one still to
        /// come its number.
        /// </summary>
        protected void Show(bool isActive)
        {
            _m._checkmark.Active = isActive;
            _m._bingoStreakText.Object.Active = !isActive;
            _m._godRays.Object.Active = isActive;
            _m.Lay(isActive);
        }
    }

    sealed class StateActive : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            Show(isActive: true);
            _m._godRays.playQuickAnimation();
        }
    }

    sealed class StateLocked : ParentState
    {
        public override void enter(Map? parameters = null) => Show(isActive: false);
    }
}
