namespace GameServer;

/// <summary>Its time is over. What was earned is paid, and stays until the next one begins.</summary>
sealed class EventSeasonsEnd() : OccasionEnd("event_season")
{
    /// <summary>For all collections, among what there is in exchange for cards.</summary>
    public const int FinalReward = 7;

    protected override void Settle(Occasion occasion) => LateRewards.Keep(
    [
        .. LateRewards.ClaimAll("event_hyper_collections_rewards", Call), .. LateRewards.ClaimAll(CardAlbum.EventSeason.Sets, Call),
        .. ExchangeTree.Of("event_hyper_shop_items", Call)!.Claim(FinalReward) ?? [],
    ], Call);
}
