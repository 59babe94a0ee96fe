/*
 * Fills a bar with a share from 0 to 1 of a ladder, of the stretch between two targets, or of one
 * milestone. The base class triggers handleProgress on changes, and the display mode picks the
 * formula. The override methods write to the bar directly, and their value lasts until the next
 * update or call.
 */
using BasedOn = Ridar.RewardMilestones.BasedOn;

namespace Ridar;

/// <summary>A bar that shows how far a ladder of rewards is, or one milestone's part of it.</summary>
public sealed class RewardMilestoneProgressBar : RewardMilestoneDisplay
{
    public enum ProgressDisplay { None = 0, MilestonesProgress = 1, BasedOnLastClaim = 2, BasedOnCurrentProgress = 3, MilestoneClaimed = 4 }

    [Field] PolishingImageFill? _fillBar;
    [Field] ProgressDisplay _progressDisplay;

    /// <summary>
    /// Null stands for the whole ladder. Only the BasedOnCurrentProgress and MilestoneClaimed modes
    /// look at it.
    /// </summary>
    Milestone? _milestone;

    /// <param name="milestoneTypeId">The milestone whose part it is; -1 for the whole.</param>
    public void init(int id, int milestoneTypeId, bool listenForChanges)
    {
        RewardMilestones track = RewardMilestones.GetRewardMilestones(id);
        // Has to be set before init, which may draw the bar at once. An id that the track doesn't
        // know also gives null.
        _milestone = milestoneTypeId == -1 ? null : track.getMilestone(milestoneTypeId);
        init(track, listenForChanges);
    }

    public void animateToFull(Action? callback = null) => overrideFill(1, callback);

    /// <summary>
    /// Without a bar nothing happens and the callback is not called, so don't let a needed step
    /// depend on it.
    /// </summary>
    public void overrideFill(float fill, Action? callback = null) => _fillBar?.setValue(fill, callback);

    public void resetFill(Action? callback = null) => _fillBar?.resetFill(callback);

    protected override void SetDisplay(int display) => _progressDisplay = (ProgressDisplay)display;

    /// <summary>
    /// Max guards against a last target of 0. None and unknown modes leave the bar empty, as does
    /// MilestoneClaimed without a milestone.
    /// </summary>
    protected override void handleProgress() => _fillBar?.setValue(_progressDisplay switch
    {
        ProgressDisplay.MilestonesProgress => _rm!.currentProgress / Math.Max(1, _rm.getLastMilestone().getNextTarget(BasedOn.LastClaimed) ?? _rm.finalTarget),
        ProgressDisplay.BasedOnLastClaim => Within(BasedOn.LastClaimed),
        ProgressDisplay.BasedOnCurrentProgress => _milestone == null ? Within(BasedOn.CurrentProgress) : OfMilestone(_milestone),
        ProgressDisplay.MilestoneClaimed => _milestone?.getClaimCount(BasedOn.LastClaimed) > 0 ? 1 : 0,
        _ => 0,
    });

    /// <summary>
    /// With targets 100 and 250 and progress 130 the share is 30 / 150, or 0.2. When no target is
    /// left the bar is full if one was reached, and empty if the ladder has none.
    /// </summary>
    float Within(BasedOn basedOn) => _rm!.getNextTarget(basedOn) is { } next ? Share(_rm.currentProgress, _rm.getPreviousTarget(basedOn), next)
        : _rm.getPreviousTarget(basedOn) != null ? 1 : 0;

    /// <summary>Full when it is reached, empty while another one comes first.</summary>
    float OfMilestone(Milestone milestone) =>
        _rm!.getNextTarget(BasedOn.CurrentProgress) is not { } next || milestone.getNextTarget(BasedOn.CurrentProgress) is not { } own ? 1
        : milestone.getPreviousTarget(BasedOn.CurrentProgress) != null ? 0
        : milestone.type.getInt("loop_target") is not 0 and var step ? (int)_rm.currentProgress + step >= milestone.target ? 1 : 0
        : next == own ? Share(_rm.currentProgress, _rm.getPreviousTarget(BasedOn.CurrentProgress), next)
        : 0;
}
