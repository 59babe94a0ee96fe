/*
 * Writes a ladder's state as a number with an optional suffix. The base class calls handleProgress
 * when it starts listening and again on each change of progress or last claim; the chosen display
 * mode then decides which targets are read and whether they are measured from the progress or from
 * the last claim.
 */
using BasedOn = Ridar.RewardMilestones.BasedOn;

namespace Ridar;

/// <summary>Counts how far a ladder of rewards is.</summary>
public sealed class RewardMilestonePolishingTextTween : RewardMilestoneDisplay
{
    public enum ProgressDisplay
    {
        Progress = 0, BasedOnProgress = 1, ProgressPercent = 2, ProgressPercentMilestone = 3, TargetNextMilestone = 4, CountNextMilestone = 5,
        BasedOnLastClaim = 6, CountMilestone = 7,
    }

    [Field] public PolishingTextTween text { get; private set; }
    [Field] ProgressDisplay _progressDisplay;

    /// <summary>
    /// Changes the number only and keeps the suffix. The next handleProgress writes over it, unless
    /// the display is paused.
    /// </summary>
    public void overrideProgress(double progress, Action? callback = null) => text.setValue(progress, callback: callback);

    protected override void SetDisplay(int display) => _progressDisplay = (ProgressDisplay)display;

    protected override void handleProgress()
    {
        RewardMilestones track = _rm!;
        double progress = track.currentProgress;
        // A last milestone that comes back gives its next unclaimed target here; once it has none,
        // finalTarget stands in.
        int last = track.getLastMilestone().getNextTarget(BasedOn.LastClaimed) ?? track.finalTarget;
        Milestone? next = track.getNextMilestone(BasedOn.CurrentProgress);
        // The milestone is chosen by progress, but its target is read from the last claim. With no
        // milestone ahead, finalTarget is used.
        int beyond = next?.getNextTarget(BasedOn.LastClaimed) ?? track.finalTarget;
        switch (_progressDisplay)
        {
            case ProgressDisplay.Progress: Show(progress, $" / {Helpers.Number(last)}"); break;
            case ProgressDisplay.BasedOnProgress: ShowWithin(BasedOn.CurrentProgress, " / "); break;
            case ProgressDisplay.BasedOnLastClaim: ShowWithin(BasedOn.LastClaimed, "/"); break;
            // Progress 30 with a last target of 120 shows 25. Max keeps a target of 0 from
            // dividing by zero, and the result may exceed 100.
            case ProgressDisplay.ProgressPercent: Show(progress / Math.Max(1, last) * 100, Localizations2.Numbers.PercentSymbol); break;
            case ProgressDisplay.ProgressPercentMilestone:
                int from = track.getNextTarget(BasedOn.LastClaimed) ?? 0;
                Show((progress - from) / Math.Max(1, beyond - from) * 100, Localizations2.Numbers.PercentSymbol);
                break;
            case ProgressDisplay.TargetNextMilestone: text.setValue(beyond); break;
            // Has to stand before the next two cases, which use next without a null check.
            case ProgressDisplay.CountNextMilestone or ProgressDisplay.CountMilestone when next == null: text.overrideText("∞"); break;
            // The index counts from 0, so the third milestone shows 3 here and 2 under
            // CountMilestone.
            case ProgressDisplay.CountNextMilestone: text.setValue(track.getMilestoneIndex(next!.type.id) + 1); break;
            case ProgressDisplay.CountMilestone: text.setValue(track.getMilestoneIndex(next!.type.id)); break;
        }
    }

    /// <summary>From one target to the next; nothing when there is none.</summary>
    void ShowWithin(BasedOn basedOn, string separator)
    {
        text.Object.Active = _rm!.getNextTarget(basedOn) != null;
        // With targets 100 and 250 and progress 130, this shows 30 / 150. Based on a last claim of
        // 100, progress 300 gives 200/150, since the left number is not capped.
        if (_rm.getNextTarget(basedOn) is { } next && (_rm.getPreviousTarget(basedOn) ?? 0) is var previous)
            Show(_rm.currentProgress - previous, separator + Helpers.Number(next - previous));
    }

    void Show(double value, string suffix)
    {
        text.setText("", suffix);
        text.setValue(value);
    }
}
