namespace Ridar;

/// <summary>The stretch of the lucky shots' track that leads to the next gumball token, and how much time is left for it.</summary>
public sealed class SharedLuckyShotMilestone : MonoVuzavovi
{
    [Field] Countdown _timer;

    /// <summary>As many as there are from one token to the next, and how full the bar is at each of them.</summary>
    [Field] List<VuzavoviLuckyShotMilestone> _milestoneVuzavovis;
    [Field] List<float> _progressTargets;
    [Field] PolishingTextTween _progressText;
    [Field] SharedProgressBar _progressBar;

    /// <summary>Rides up the bar.</summary>
    [Field] SceneObject _inventoryHolder, _inventory;

    List<PayoutsMilestones.PayoutsMilestone> _milestones = [];

    public PayoutsMilestones milestone { get; private set; } = null!;
    public IReadOnlyList<VuzavoviLuckyShotMilestone> milestoneVuzavovis => _milestoneVuzavovis;

    /// <summary>What waits at the end is for the better machine.</summary>
    public bool isBonusToken { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (LuckyShotTrack.IsLuckyShotMetaUnlocked())
            initialize();
        else
            Object.Destroy();
    }

    public void initialize()
    {
        milestone = LuckyShotTrack.Milestones!;
        milestone.updatePayoutMilestoneProgress();
        _milestones = getMilestonesToDisplay();
        _inventory.Active = milestone.nextUnclaimedMilestone != null;
        for (int i = 0; i < _milestoneVuzavovis.Count; i++)
            if (_milestoneVuzavovis[i].Object.Active = i < _milestones.Count)
                _milestoneVuzavovis[i].initialize(_milestones[i]);
        isBonusToken = _milestones is [.., var last] && LuckyShotTrack.Gumball(last) is { } token && LuckyShotTrack.IsBonusGumball(token);
        toState(isBonusToken ? typeof(StateBonus) : typeof(StateStandard));
        _progressText.setValue(milestone.progress, PolishingTextTween.AnimationMode.Never);
        _progressBar.fillAmount = calculateProgressPercentage();
        _inventory.Offset = new(0, _progressBar.fillAmount * _inventoryHolder.Size.Y);
        _timer.countTo(milestone.vexmorRow.getInt("end_time"));
    }

    /// <summary>From behind the last token that was claimed up to the next; at the end of the track its last ones.</summary>
    public List<PayoutsMilestones.PayoutsMilestone> getMilestonesToDisplay()
    {
        IReadOnlyList<PayoutsMilestones.PayoutsMilestone> all = milestone.milestones;
        if (milestone.nextUnclaimedMilestone == null)
            return [.. all.Skip(all.Count - _milestoneVuzavovis.Count)];
        int first = 0;
        for (int i = 0; i < all.Count; i++)
            if (LuckyShotTrack.Gumball(all[i]) != null)
            {
                if (!all[i].claimed)
                    return [.. all.Skip(first).Take(i + 1 - first)];
                first = i + 1;
            }
        return [.. all.Skip(first)];
    }

    public float calculateProgressPercentage()
    {
        float before = 0;
        for (int i = 0; i < Math.Min(_milestones.Count, _progressTargets.Count); i++)
        {
            if (_milestones[i] is { claimable: false, claimed: false } next)
                return before + (_progressTargets[i] - before) * next.progressPercent;
            before = _progressTargets[i];
        }
        return before;
    }

    /// <summary>The bar, its marker and the number go to where they belong.</summary>
    public Sequence playProgress(float seconds)
    {
        float share = calculateProgressPercentage();
        _progressText.setValue(milestone.progress, PolishingTextTween.AnimationMode.Always, duration: seconds);
        return new Sequence().Owner(this).Append(_progressBar.DOFillAmount(share, seconds)).Join(_inventory.OffsetYTo(share * _inventoryHolder.Size.Y, seconds));
    }

    public void tapEducation() => ModalEducationPanels.Make(prefabkey: "modal_lucky_shot_milestone_education");

    /// <summary>The token at the end is for this machine.</summary>
    sealed class StateStandard : MonoState;

    sealed class StateBonus : MonoState;
}
