namespace Ridar;

/// <summary>Says that there is something to do in the album: a free pack, a wild card, a full set, or stars enough for a pack.</summary>
public sealed class SeasonsCollectionRedDot : MonoShared
{
    [Field] SceneObject _collectionsRedDot;

    protected override IEnumerable<VexmorRowSet> Followed =>
        new[]
        {
            "currencies", "expirables", "seasons", "feature_unlocks", "event_hyper_collections_rewards",
            CardAlbum.Season.Cards, CardAlbum.Season.Sets, CardAlbum.EventSeason.Cards, CardAlbum.EventSeason.Sets,
        }.Select(static name => Game.Me!.getRowSet(name));

    /// <summary>The free packs of the two kinds.</summary>
    static PayoutsTimed[] Daily => [PayoutsTimed.Get(Constants.PayoutsTimed.SeasonsDailyPack), PayoutsTimed.Get(Constants.PayoutsTimed.DailyPack)];

    static bool HasPack => Seasons.IsNewStyleSeason ? Daily[0].claimable : Daily[1].claimable || SharedDuplicatePackIcon.IsReady;

    static bool HasNews => SharedSeasonsButton.IsOpen &&
        (HasPack || AlbumHelpers.Sets.rootNodes.Any(static set => AlbumHelpers.Due(set).Any()) ||
        SharedExpirableDisplay.Balance(Constants.Expirables.WildCardExpiryId) > 0 && HasGap);

    static bool HasGap => AlbumHelpers.Count() is var (owned, all) && owned < all;

    protected override void addListeners()
    {
        foreach (PayoutsTimed pack in Daily)
            pack.onClaimStateUpdated += setDirtyData;
    }

    protected override void removeListeners()
    {
        if (Game.Me == null)
            return;
        foreach (PayoutsTimed pack in Daily)
            pack.onClaimStateUpdated -= setDirtyData;
    }

    protected override void handleDirtyUpdate() => _collectionsRedDot.Active = HasNews;
}
