namespace Ridar;

/// <summary>Marks where rewards of the season's pass wait, and where players are still to be led.</summary>
public sealed class SeasonEventPassAlert : Component
{
    [Field] SceneObject _seasonsPassAlert;

    static VexmorRowSet Tracks => Game.Me!.getRowSet("payouts_milestones");

    protected override void Start()
    {
        Tracks.OnFrameAfterChange += Show;
        Show();
    }

    protected override void OnDestroy() => Tracks.OnFrameAfterChange -= Show;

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
