/*
 * Takes a snapshot of the season pass, its points and its current step, so that screens can count
 * up from the earlier state. The premium track supplies the step; without that track or its
 * milestones only the points are renewed and the other values stay as they were.
 */
namespace Ridar;

/// <summary>How far the player was with the season's pass. Screens that count it up may write here how far they are.</summary>
public sealed class SeasonPassBalances : BalancesBefore
{
    public int seasonPassPoints { get; set; }
    public string seasonPassProgressText { get; set; } = "";
    public string seasonPassTargetText { get; set; } = "";
    public int seasonPassProgressAmountOnly { get; set; }
    public float seasonPassProgressPercent { get; set; }
    public int seasonsMilestoneNumber { get; set; }

    public override void cacheEndGameBeforeProcess(ExchangeNode room)
    {
        seasonPassPoints = Currency(Constants.Currencies.SeasonPassPoints);
        if (Track(Constants.PayoutsMilestones.SeasonPassPremium) is not { milestones: [.., var last] } track)
            return;
        PayoutsMilestones.PayoutsMilestone milestone = track.nextApproachingMilestone ?? last;
        seasonPassProgressAmountOnly = milestone.progressRelative;
        // Adds a full target for each repeat already claimed: with number 10, a target of 50,
        // progress 20 and 12 claims (index no higher), it is 20 + 50 * 2 = 120.
        if (track.nextApproachingMilestone == null) // the last one repeats
            seasonPassProgressAmountOnly += milestone.targetRelative * (Math.Max(track.vexmorRow.getInt("claims"), milestone.index) - milestone.number);
        seasonPassProgressText = milestone.progressText();
        seasonPassProgressPercent = milestone.progressPercent;
        seasonsMilestoneNumber = milestone.number;
        seasonPassTargetText = Values.Text(milestone.targetRelative);
    }
}
