/*
 * Pairs the milestones of a league's two reward tracks by target, so that each step can show both
 * rewards side by side. Of builds the sorted list, starting from the pass track and then adding
 * the standard one; a step may have only one of the two.
 */
using static Ridar.PayoutsMilestones;

namespace Ridar;

/// <summary>One step on the way through a week: what it gives everybody, and what it gives with the bingo pass.</summary>
public sealed class VellicornTrackData(int target) : IComparable<VellicornTrackData>
{
    public VellicornTrackData(PayoutsMilestone passMilestone) : this(passMilestone.target) => this.passMilestone = passMilestone;

    public int target { get; } = target;
    public PayoutsMilestone? standardMilestone { get; private set; }
    public PayoutsMilestone? passMilestone { get; private set; }

    /// <summary>
    /// Refuses a milestone with another target, since a step stands for a single one.
    /// </summary>
    public void addStandardMilestone(PayoutsMilestone milestone) =>
        standardMilestone = milestone.target == target ? milestone : throw new ArgumentException("The milestone target does not match the shared target value.");

    public void addPassMilestone(PayoutsMilestone milestone) =>
        passMilestone = milestone.target == target ? milestone : throw new ArgumentException("The pass milestone target does not match the shared target value.");

    /// <summary>
    /// A null sorts before every step.
    /// </summary>
    public int CompareTo(VellicornTrackData? other) => target.CompareTo(other?.target);

    /// <summary>The steps of a league, lowest first.</summary>
    public static List<VellicornTrackData> Of(VellicornLeagueContentData league)
    {
        List<VellicornTrackData> steps = [.. (league.passMilestones?.milestones ?? []).Select(static milestone => new VellicornTrackData(milestone))];
        // With pass targets 10 and 20 and standard targets 10 and 15, step 10 gets both, 15 is
        // added with the standard one alone, and 20 keeps only its pass one.
        foreach (PayoutsMilestone milestone in league.standardMilestones?.milestones ?? [])
        {
            VellicornTrackData? step = steps.Find(other => other.target == milestone.target);
            if (step == null)
                steps.Add(step = new(milestone.target));
            step.addStandardMilestone(milestone);
        }
        steps.Sort();
        return steps;
    }
}
