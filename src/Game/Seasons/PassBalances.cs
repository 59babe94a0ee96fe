/*
 * Remembers, before a round is processed, how far the player was on the premium track and how many
 * rewards waited on both tracks. Without a premium track, all values keep their defaults.
 */
namespace Ridar;

/// <summary>How far the player was with the bingo pass.</summary>
public sealed class PassBalances : BalancesBefore
{
    public bool hasNextPassMilestone { get; private set; }
    public float passProgress { get; private set; }
    public int passIndex { get; private set; }
    public int passCurrency { get; private set; }

    /// <summary>Rewards that wait to be taken.</summary>
    public int passMilestoneClaimableCount { get; private set; }

    public override void cacheEndGameBeforeProcess(ExchangeNode room)
    {
        if (BingoPass.PremiumMilestones is not { } premium)
            return;
        premium.updateMilestoneTargets();
        // With no milestone ahead, only the index is set, to the last one: 10 milestones give 9,
        // and none give 0. Progress and currency then stay 0.
        if (premium.nextApproachingMilestone is { } next)
            (hasNextPassMilestone, passProgress, passIndex, passCurrency) = (true, next.progressPercent, next.index, Currency(Constants.Currencies.BingoPassPoints));
        else
            passIndex = Math.Max(0, premium.milestones.Count - 1);
        passMilestoneClaimableCount = Helpers.CountClaimableMilestones(premium, requiresPass: true);
        if (BingoPass.BasicMilestones is { } basic)
            passMilestoneClaimableCount += Helpers.CountClaimableMilestones(basic, requiresPass: false);
    }
}
