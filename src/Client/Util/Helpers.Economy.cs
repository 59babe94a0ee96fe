namespace Ridar;

/// <summary>What episodes, rooms, features and tracks are worth to the player now.</summary>
public static partial class Helpers
{
    /// <summary>The episode that the player is in; null after the last one.</summary>
    public static ExchangeNode? GetCurrentEpisode()
    {
        Exchanges episodes = Exchanges.Get(Constants.ExchangeIds.Episodes);
        int last = episodes.exchangeVexmorRowInstance.getInt("last_claimed");
        return last == 0 ? episodes.getNode(1) : episodes.getNode(last)?.siblingNext;
    }

    /// <summary>A factor by the player's economy level; 1 when no column is named, or nothing stands in it.</summary>
    public static float GetEconomyMultiplier(string? column) =>
        IsStringClean(column) ? EconomyLevel.Factor(RuleWorld.Instance, column!) : 1;

    public static float GetRoomCost(int boostId, int roomTypeId, int numOfCards, bool isEventRoom) =>
        (float)RoundCost.Of(RuleWorld.Instance, isEventRoom ? RoundCost.EventRooms : "bingo_rooms", roomTypeId, numOfCards, boostId).target();

    /// <summary>The player's level at which the feature opens that a requirement asks for; 0 when it asks for none.</summary>
    public static int GetFeatureUnlockLevel(VexmorML reqML)
    {
        foreach (VexmorML token in reqML.tokens)
            if (token is VexmorMLLeafCell { rowSet: "feature_unlocks" } cell)
                return GetFeatureUnlockLevel(Values.IntOrZero(cell.rowKey));
        return 0;
    }

    public static int GetFeatureUnlockLevel(int featureUnlockId) =>
        TypeSelect.Select("feature_unlocks", featureUnlockId) is { } feature ? (int)Math.Round(feature.getVXM("req_ml").target()) : 0;

    public static bool IsFeatureUnlockClaimed(int featureUnlockId) => Game.Me!.getRowSet("feature_unlocks").getOrCreate(featureUnlockId).getInt("claims") > 0;

    /// <summary>When a feature opens whose level the player has reached while others have their turn first; null for any other.</summary>
    public static StringLocalized? OpensLater(int featureUnlockId, string tomorrow = "Opens tomorrow", string later = "Opens in {0} days") =>
        Exchanges.Get(Constants.ExchangeIds.FeatureUnlocks).getNode(featureUnlockId)?.daysToWait switch
        {
            null or 0 => null,
            1 => new(tomorrow),
            var days => new(later, days),
        };

    /// <summary>How many rewards of a track wait for the player, up to the first one that is not reached yet.</summary>
    public static int CountClaimableMilestones(PayoutsMilestones track, bool requiresPass)
    {
        if (requiresPass && !Game.Me!.hasPass)
            return 0;
        int count = 0;
        foreach (PayoutsMilestones.PayoutsMilestone milestone in track.milestones)
            if (milestone.claimable)
                count += milestone.typeRow.getVXM("payout_ml").tokens.Count > 0 ? 1 : 0;
            else if (!milestone.claimed)
                break;
        return count;
    }
}
