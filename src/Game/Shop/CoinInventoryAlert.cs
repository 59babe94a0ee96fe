namespace Ridar;

/// <summary>Marks the way to the shop while something waits there: a gift, a word about VIPs, or, with a picture of its own, something for watching an advertisement.</summary>
public sealed class CoinInventoryAlert : Component
{
    const int Giftbox = 5, GiftboxPlace = 46, RoundsBeforeVip = 4;

    /// <summary>The player has been there since the game was started.</summary>
    static bool _hasOpenedShop;

    [Field] SceneObject _exclaimationAlert, _videoAdAlert;

    readonly List<AdPlacement> _shopAdPlacements = [];
    TickingTimer? _alertTimer;

    static CoinInventoryAlert() => Statics.OnReset(static () => _hasOpenedShop = false);

    public static bool IsGiftReady => TypeSelect.Select("modal_shop_items", GiftboxPlace)?.getBool("active") == true && PayoutsTimed.Get(Giftbox).claimable;

    protected override void Start()
    {
        foreach (TypeRow offer in TypeSelect.Select("shop_items")?.rows ?? [])
            foreach (VexmorML token in offer.getVXM("cost_ml").tokens)
                if (token is VexmorMLLeafCell { rowSet: "ad_placements" } ad && AdPlayer.GetPlacement(Values.IntOrZero(ad.rowKey)) is { } placement)
                    _shopAdPlacements.Add(placement);
        _alertTimer = new(1, updateAlert, startDelayed: false);
    }

    protected override void OnDestroy() => _alertTimer?.dispose();

    void updateAlert()
    {
        User me = Game.Me!;
        _hasOpenedShop |= MonoModal.OpenModals.OfType<ModalShop>().Any();
        bool waits = IsGiftReady ||
            Helpers.GetPrefabRow("modal_vip") != null && me.getRowSet("educations").getOrCreate("modal_education_vip").getInt("seen") == 0 &&
            me.getRowSet("stats").getOrCreate("games_played").getInt("c") > RoundsBeforeVip;
        _exclaimationAlert.Active = waits;
        _videoAdAlert.Active = !waits && !_hasOpenedShop && _shopAdPlacements.Exists(static placement => placement.isAvailable());
    }
}
