namespace Ridar;

/// <summary>
/// One prize on the track of an event's game: done, being played for, or still ahead. The game that owns it says when plays arrive
/// and when it is reached.
/// </summary>
public sealed class VuzavoviEventMinigameMilestones : MonoVuzavovi
{
    const float SwapTime = 0.3f, FlashTime = 0.25f, FillTime = 0.5f;

    /// <summary>Shows a prize of several things; a single one has a picture and its amount.</summary>
    [Field] MLDisplay _mlDisplay;
    [Field] Ease _scaleEase = Ease.OutBack;
    [Field] Image _fillBar;
    [Field] Text _rewardAmount;

    /// <summary>Where what fills it flies to.</summary>
    [Field] SceneObject _bombTarget;
    [Field] PolishingTextTween _textTween;
    [Field] Text _progressTextTarget;
    [Field] Sound _completeSfx, _progressSfx, _dialUnlockSfx;
    [Field] Image _rewardIcon, _rewardIconCollected;

    /// <summary>Hits: a large one, and small ones that follow it.</summary>
    [Field] AnimationSequenceSkeleton _mainExplosion;
    [Field] List<AnimationSequenceSkeleton> _subExplosions = [];
    [Field] float _subExplosionInterval = 0.1f;
    [Field] Image _collectIcon;

    /// <summary>How far it was before the plays that this opening is about.</summary>
    int _amountBefore;

    public SceneObject bombTarget => _bombTarget;
    public PayoutsMilestones.PayoutsMilestone milestone { get; private set; } = null!;
    public int amountTarget => milestone.target;
    public bool isCollectedState => state is StateCollected;
    public bool isCurrentState => state is StateCurrent;

    public void initialize(PayoutsMilestones.PayoutsMilestone milestone, int amountGained, float prizeMultiplier)
    {
        this.milestone = milestone;
        determineState();
        _amountBefore = isCurrentState ? Math.Max(0, milestone.progressRelative - amountGained) : 0;
        VexmorMLNode payout = milestone.typeRow.getVXM("payout_ml", prizeMultiplier);
        bool isOne = payout.tokens.Count == 1;
        if (!isOne && !isCollectedState)
            _mlDisplay.fillDisplay(payout);
        _rewardIcon.Object.Active = _rewardAmount.Object.Active = isOne && !isCollectedState;
        _rewardAmount.Value = Helpers.Number(payout.target());
        setRewardIcon(payout);
        _textTween.setValue(_amountBefore, PolishingTextTween.AnimationMode.Never);
        _progressTextTarget.Value = Values.Text(milestone.targetRelative);
        _fillBar.Filled = Share(_amountBefore);
    }

    public void determineState()
    {
        if (milestone.milestones.nextUnclaimedMilestone == milestone)
            toState<StateCurrent>();
        else if (milestone.claimed)
            toState<StateCollected>();
        else
            toState<StateNotCollected>();
    }

    void setRewardIcon(VexmorMLNode payout)
    {
        TypeRow row = milestone.typeRow;
        object? picture = row.hasColumn("sprite") && row.getString("sprite").Length > 0
            ? row.getRaw("sprite") : payout.tokens.OfType<VexmorMLLeaf>().Select(Helpers.GetSprite).FirstOrDefault();
        if (picture == null)
            return;
        Helpers.SetContent(_rewardIcon, picture);
        Helpers.SetContent(_rewardIconCollected, picture);
    }

    public Tween setProgressFill(float duration, float progress) => _fillBar.FillTo(Share(progress), duration);

    public Sequence playExplosionEffect()
    {
        Sequence hits = new Sequence().Owner(this).Append(_mainExplosion.play("secondary"));
        float at = 0;
        AnimationSequenceSkeleton[] small = [.. _subExplosions];
        Rng.Shuffle(small);
        foreach (AnimationSequenceSkeleton hit in small)
            hits.Insert(at += _subExplosionInterval, hit.play("secondary"));
        return hits;
    }

    /// <summary>It is the next one to play for.</summary>
    public Sequence animateToProgressState() => new Sequence().Owner(this)
        .Append(Object.ScaleXTo(0, SwapTime / 2).Ease(Ease.InSine))
        .Append(() => toState<StateCurrent>())
        .AppendSound(_dialUnlockSfx)
        .Append(Object.ScaleXTo(1, SwapTime).Ease(_scaleEase));

    /// <summary>Lights up and is gone, as what has just been taken.</summary>
    public Sequence doCompleteAnimation() => new Sequence().Owner(this)
        .Append(_collectIcon.Object.ScaleTo(1.275f, FlashTime).Ease(Ease.InSine)).Join(_collectIcon.DOFadeToWhite(1, 2 * FlashTime))
        .Append(_collectIcon.Object.ScaleTo(0, FlashTime).Ease(Ease.InSine)).Join(_collectIcon.DOFadeToWhite(0, 2 * FlashTime));

    public Sequence animateToCompleteState() => new Sequence().Owner(this)
        .Append(Object.ScaleXTo(0, SwapTime / 2).Ease(Ease.InSine))
        .Append(() => toState<StateCollected>())
        .Append(Object.ScaleXTo(1, SwapTime).Ease(_scaleEase));

    /// <summary>Counts so many plays in, and gives its prize when that was enough.</summary>
    /// <param name="hadReset">The track has begun anew meanwhile, since this was its last prize.</param>
    public Sequence animateToComplete(int progress, bool hadReset)
    {
        Sequence filling = new Sequence().Owner(this)
            .AppendSound(_progressSfx)
            .Append(_textTween.setValue(progress + _amountBefore, PolishingTextTween.AnimationMode.Always, duration: FlashTime))
            .Join(setProgressFill(FillTime, progress + _amountBefore));
        if (milestone.milestones.progress < amountTarget && !hadReset)
            return filling;
        return filling
            .AppendSound(_completeSfx)
            .Append(() =>
            {
                _rewardIcon.Object.Active = _rewardAmount.Object.Active = false;
                _mlDisplay.clear();
            })
            .Append(ABAnimationZEMB.oneUp(_rewardIcon.Object, _rewardAmount.Object, 0, 100, 0.5f, whiteOutImage: false))
            .Append(animateToCompleteState());
    }

    float Share(float progress) => progress / Math.Max(1, milestone.targetRelative);

    sealed class StateNotCollected : MonoState<VuzavoviEventMinigameMilestones>;

    sealed class StateCurrent : MonoState<VuzavoviEventMinigameMilestones>;

    sealed class StateCollected : MonoState<VuzavoviEventMinigameMilestones>;
}
