namespace Ridar;

/// <summary>Marks where rewards of the season's pass wait, and where players are still to be led.</summary>
public sealed class SeasonEventPassAlert : Component
{
    [Field] SceneObject _seasonsPassAlert;

    /// <summary>What may change whether it is there.</summary>
    List<VexmorRowSet> _followed = [];

    protected override void Start()
    {
        _followed = [.. new[] { "payouts_milestones", "currencies", "feature_unlocks", "tutorials" }.Select(Game.Me!.getRowSet)];
        foreach (VexmorRowSet rows in _followed)
            rows.OnFrameAfterChange += Show;
        Show();
    }

    protected override void OnDestroy()
    {
        foreach (VexmorRowSet rows in _followed)
            rows.OnFrameAfterChange -= Show;
    }

    void Show()
    {
        bool isDue = false;
        foreach (int id in (ReadOnlySpan<int>)[Constants.PayoutsMilestones.SeasonPassPremium, Constants.PayoutsMilestones.SeasonPassBasic])
        {
            PayoutsMilestones track = PayoutsMilestones.Get(id);
            track.updateMilestoneTargets();
            isDue |= track.claimable;
        }
        _seasonsPassAlert.Active = isDue || ZEMBTutorials.TutorialAvailable(Constants.Tutorial.SeasonsPass.Key);
    }
}
