namespace Ridar;

/// <summary>A track's numbers without the progress that the server has counted but the screen has not shown yet.</summary>
public sealed class PayoutsMilestonesProgressTracker(PayoutsMilestones milestones)
{
    public double unconfirmedProgress { get; private set; }

    double Shown => milestones.progress - unconfirmedProgress;

    public PayoutsMilestones.PayoutsMilestone? nextApproachingMilestone => milestones.milestones.FirstOrDefault(milestone => milestone.target > Shown);

    public double targetNextUnclaimedRelative => Math.Max(0, milestones.nextUnclaimedMilestone?.targetRelative ?? 0);
    public double progressNextUnclaimedRelative => Within(milestones.nextUnclaimedMilestone);
    public float percentNextUnclaimedRelative => targetNextUnclaimedRelative == 0 ? 0 : (float)(progressNextUnclaimedRelative / targetNextUnclaimedRelative);

    public double targetNextApproachingRelative => Math.Max(0, nextApproachingMilestone?.targetRelative ?? 0);
    public double progressNextApproachingRelative => Within(nextApproachingMilestone);

    /// <summary>How far the screen may count before a claim is due.</summary>
    public double confirmUntil => milestones.nextUnclaimedMilestone is { } next ? Math.Min(next.target, milestones.progress) : 0;

    public void setUnconfirmedProgress(double progress) => unconfirmedProgress = progress;

    double Within(PayoutsMilestones.PayoutsMilestone? milestone) =>
        milestone == null ? 0 : Math.Clamp(Shown - (milestone.milestonePrevious?.target ?? 0), 0, Math.Max(0, milestone.targetRelative));
}
