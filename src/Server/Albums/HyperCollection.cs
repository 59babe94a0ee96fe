namespace GameServer;

/// <summary>The collection of event seasons, which the calendar can also hold by itself.</summary>
static class HyperCollection
{
    /// <summary>For all collections, among what there is in exchange for cards.</summary>
    const int FinalReward = 7;

    public static void Begin(Call call)
    {
        CardAlbum.EventSeason.ConvertDuplicates(call);
        foreach (string collected in (string[])["event_hyper_collectables", "event_hyper_collections", "event_hyper_collections_rewards"])
            call.Me[collected].Clear();
        call.Me["event_hyper_shop_items"][FinalReward]["claims"] = 0;
    }

    /// <summary>Pays what was earned and not taken.</summary>
    public static void End(Call call) => LateRewards.Keep(
    [
        .. LateRewards.ClaimAll("event_hyper_collections_rewards", call), .. LateRewards.ClaimAll(CardAlbum.EventSeason.Sets, call),
        .. ExchangeTree.Of("event_hyper_shop_items", call)!.Claim(FinalReward) ?? [],
    ], call);
}
