namespace Ridar;

/// <summary>
/// What the windows of missions share: missions that are claimed, and a track of rewards that they fill. A claim there takes all that are due
/// before it along.
/// </summary>
public abstract class MissionWindow : MonoModalAnimated
{
    [Field] MonoTray2 _milestoneTray;
    [Field] SceneObject _atobBurstParent;
    [Field] SceneObject _mascotAnchor;

    readonly List<VuzavoviPayoutsMilestonesBar> _milestones = [], _ready = [];
    Action? _pause;

    protected void Pause() => _pause = interactabilityPause();

    protected void Resume() => _pause?.Invoke();

    /// <summary>The highest reward stands at the top.</summary>
    protected void FillMilestones(PayoutsMilestones track)
    {
        track.updateMilestoneTargets();
        _milestones.Clear();
        _milestones.AddRange(_milestoneTray.refillWith<VuzavoviPayoutsMilestonesBar, PayoutsMilestones.PayoutsMilestone>(track.milestones.Reverse(), (bar, milestone) =>
        {
            bar.setMilestone(milestone);
            bar.setAtoBParent(_atobBurstParent, InventoryBar.GetInstance());
            bar.OnTap += CollectReady;
            bar.OnAnimatePayout += ShowPayout;
            bar.OnRefused += Refused;
        }));
        _milestones.Reverse();
    }

    protected void UpdateMilestones()
    {
        if (_milestones is [var first, ..])
            first.milestone.milestones.updateMilestoneTargets();
        foreach (VuzavoviPayoutsMilestonesBar bar in _milestones)
        {
            bar.updateProgress();
            bar.detectState(true);
        }
    }

    protected virtual void Listen(VuzavoviPlayerMissions mission)
    {
        mission.BeforeClaim += Pause;
        mission.OnClaim += ShowClaim;
        mission.OnRefused += Resume;
        mission.OnGoAction += close;
    }

    /// <summary>A mission was paid. The action is to be called when that was seen.</summary>
    protected abstract void ShowClaim(VuzavoviPlayerMissions mission, Action toBottom);

    /// <summary>Rewards of the track have landed, and were seen.</summary>
    protected virtual void AfterPayout() { }

    /// <summary>Ridar comes, says something, and leaves. Nothing else happens meanwhile.</summary>
    protected void Say(string key, Action then)
    {
        SharedMascot ridar = SharedMascot.GetInstance();
        ridar.setData(new(_mascotAnchor, CanvasManager.Layer.Modal, 1, SharedMascot.Facing.Left));
        ridar.animateOut(immediate: true);
        ridar.animateIn(() => ridar.playLocalizationHigh(key, () => ridar.animateOut(() =>
        {
            ridar.resetMascot();
            then();
        }), disableSkip: false));
    }

    void Refused(VuzavoviPayoutsMilestonesBar bar) => Resume();

    void CollectReady(VuzavoviPayoutsMilestonesBar tapped)
    {
        _ready.Clear();
        _ready.AddRange(_milestones.TakeWhile(bar => bar != tapped).Append(tapped).Where(static bar => bar.milestone.claimable));
        Pause();
    }

    void ShowPayout(VuzavoviPayoutsMilestonesBar claimed)
    {
        VexmorMLNode paid = VexmorML.Make("[]"), highlights = VexmorML.Make("[]");
        Sequence flights = new Sequence().Owner(this);
        foreach (VuzavoviPayoutsMilestonesBar bar in _ready)
        {
            paid.merge(bar.milestone.typeRow.getVXM("payout_ml"));
            flights.Append(bar.animateToInventory);
        }
        flights.Append(async () =>
        {
            Resume();
            if (Helpers.filterHighlightPayouts(paid, highlights))
                await ModalItemsReceived.Make(highlights);
            if (!IsClosed)
                AfterPayout();
        });
    }
}
