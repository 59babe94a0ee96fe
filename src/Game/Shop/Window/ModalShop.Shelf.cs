/*
 * Fills the shelf of the open tab and refills it when the tab, the language or a caller asks.
 * updateShopCategory empties the three trays, filters the tab's places with IsShown and starts a
 * routine that makes the offers over several frames. Each made object passes through
 * addShopItemVuzavovi, which picks its template, and initShopItemVuzavovi, which sets it up and
 * hooks it to the purchase handlers. The list of items made here is shared with the code that
 * renews payouts and VIP displays.
 */
using System.Collections;

namespace Ridar;

/// <summary>The offers of the open tab: tall ones at both ends, small ones between them.</summary>
public sealed partial class ModalShop
{
    /// <summary>
    /// Compared with the id of the place, not with that of an offer, so the check in IsShown also
    /// works for a place that sells nothing.
    /// </summary>
    const int LuckyShotInventoryTypeId = 42;
    const float ScrollDelay = 0.5f, ScrollTime = 1;

    /// <summary>Offers that are made in a frame: first those that are seen, then the others.</summary>
    const int FirstAtOnce = 12, ThenAtOnce = 4;

    [Field] ScrollView _scrollRect;
    [Field] MonoTray2 _smallTray, _tallLeftTray, _tallRightTray;
    [Field] Template _defaultAdViewVuzavoviTall, _defaultAdViewVuzavoviSmall, _defaultTimedVuzavoviTall, _defaultTimedVuzavoviSmall;
    [Field] SceneObject _dividerLeftArea, _dividerRightArea, _noItemsTextArea;

    /// <summary>What is seen of a shelf, and the shelf, which stands in the middle when it is the smaller one.</summary>
    [Field] SceneObject _shopItem;
    [Field] LayoutElement _shopContainer;
    [Field] float _shopItemBannerWaveDelay = 0.1f;

    readonly List<VuzavoviShopItem> _shopItemVuzavovis = [];
    int _shopItemsWaveCount;
    Routine? _filling;

    void updateShopCategory(VuzavoviShopTab tab)
    {
        _lastSelectedTab = tab;
        _shopItemVuzavovis.Clear();
        foreach (MonoTray2 tray in (ReadOnlySpan<MonoTray2>)[_tallLeftTray, _smallTray, _tallRightTray])
            tray.clear();
        _scrollRect.Progress = default;
        ShowBalances(tab.tabTypeRow.getVXM("inventory_ml"));

        // Filtered once, before the routine starts: highlights, dividers and the pauses between
        // frames are all reckoned from this array.
        ShopItemData[] offers = [.. tab.shopItems.Where(IsShown)];
        int highlights = tab.tabTypeRow.getInt("num_burst_chicklets");
        bool fromRight = tab.tabTypeRow.getBool("sort_burst_from_right");
        _shopItemsWaveCount = 0;
        // Without the stop, a routine still busy with the previous tab would go on adding its
        // offers to the trays that were just cleared.
        _filling?.Stop();
        _filling = Run(Fill());
        bool Has(ShopItemSize size) => Array.Exists(offers, offer => offer.Size == size);
        bool left = Has(ShopItemSize.TallLeft), small = Has(ShopItemSize.Small), right = Has(ShopItemSize.TallRight);
        _noItemsTextArea.Active = !left && !small && !right;
        // A divider stands between the small offers and a tall neighbour, so a shelf with tall
        // offers at both ends and no small ones has none.
        _dividerLeftArea.Active = small && left;
        _dividerRightArea.Active = small && right;
        (_tallLeftTray.Object.Active, _smallTray.Object.Active, _tallRightTray.Object.Active) = (left, small, right); // an empty part leaves no gap

        IEnumerator Fill()
        {
            for (int i = 0; i < offers.Length; i++)
            {
                // An offer of size Tall has no tray and is passed over, though it still takes up
                // an index. With 10 offers and 3 highlights, indices 0 to 2 get the burst, or 7 to
                // 9 when counted from the right.
                if (TrayOf(offers[i].Size) is { } tray)
                    addShopItemVuzavovi(offers[i], fromRight ? i >= offers.Length - highlights : i < highlights, tray);
                // The pause comes after the making: indices 0 to 12 are made before the first one,
                // then 13 to 16, then 17 to 20.
                if (i >= FirstAtOnce && i % ThenAtOnce == 0)
                    yield return null;
            }
        }
    }

    void ShowBalances(VexmorMLNode things)
    {
        if (_sharedInventories == null)
            return;
        // A tab that names no balances hides the bar and leaves its old content in place; the next
        // tab with balances clears it.
        _sharedInventories.Object.Active = things.tokens.Count > 0;
        if (things.tokens.Count > 0)
            _sharedInventories.initialize(things, animateImmediately: true, clear: true);
    }

    MonoTray2? TrayOf(ShopItemSize size) => size switch
    {
        ShopItemSize.TallLeft => _tallLeftTray,
        ShopItemSize.Small => _smallTray,
        ShopItemSize.TallRight => _tallRightTray,
        _ => null,
    };

    /// <summary>What can't be bought now is left out, if its row doesn't say that it is shown locked.</summary>
    static bool IsShown(ShopItemData data)
    {
        // The bingo pass rule comes first, so a pass that makes way is left out even if its row
        // asks to be shown locked.
        if (data.Offer is { } pass && MakesWay(pass.id))
            return false;
        if (data.Place.id == LuckyShotInventoryTypeId && !PayoutsMilestones.Get(Constants.PayoutsMilestones.LuckyShotMilestone).reqML.canAfford())
            return false;
        // A place without an offer is shown. Otherwise the offer must meet its requirement and be
        // exchangeable, or name a req_fail_action other than the hiding one; an empty action hides
        // it too.
        return data.Offer is not { } offer || offer.getVXM("req_ml").canAfford() && ExchangeNode.Get(offer)?.isExchangeable() == true ||
            offer.hasColumn("req_fail_action") && offer.getString("req_fail_action") is not ("" or VuzavoviShopItem.HiddenWhileUnavailable);
    }

    /// <summary>One bingo pass at a time is on the shelf: the first one, or three in a row before a single one.</summary>
    static bool MakesWay(int offer) => offer switch
    {
        Constants.ExchangeNodeIds.ShopItems.BingoPass => BingoPass.bingoPassPackPurchaseableOrActive || BingoPass.bingoPassFtuePurchaseableOrActive,
        Constants.ExchangeNodeIds.ShopItems.BingoPassPack => BingoPass.hasBundlePass || BingoPass.bingoPassFtuePurchaseableOrActive,
        Constants.ExchangeNodeIds.ShopItems.BingoPassFTUE => BingoPass.bingoPassPackPurchaseableOrActive,
        _ => false,
    };

    void addShopItemVuzavovi(ShopItemData data, bool isHighlighted, MonoTray2 tray)
    {
        if (!data.IsActive)
            return;
        // The place's own template wins, then the default for its type and size, then the tray's.
        // The text is looked up as a key of prefabs first, and taken as a path when no row gives
        // one.
        if (data.Prefab.Length > 0)
            Helpers.CreateSceneObject(Helpers.GetPrefabRow(data.Prefab)?.getString("path") ?? data.Prefab, made => tray.addVuzavoviObject<MonoVuzavovi>(made, Initialize));
        else if (DefaultOf(data) is { } look)
            tray.addVuzavoviObject<MonoVuzavovi>(look.Create(Scene.Root), Initialize);
        else
            tray.addDefaultVuzavovi<MonoVuzavovi>(Initialize);

        void Initialize(MonoVuzavovi made)
        {
            // Other kinds of objects, and places without an offer, stay as their template made
            // them and join neither the list nor the purchase events.
            if (made is VuzavoviShopItem item && data.Offer != null)
                initShopItemVuzavovi(item, data, isHighlighted);
        }
    }

    Template? DefaultOf(ShopItemData data) => (data.Type, data.Size) switch
    {
        (ShopItemType.AdView, ShopItemSize.Small) => _defaultAdViewVuzavoviSmall,
        (ShopItemType.AdView, _) => _defaultAdViewVuzavoviTall,
        (ShopItemType.Timed, ShopItemSize.Small) => _defaultTimedVuzavoviSmall,
        (ShopItemType.Timed, _) => _defaultTimedVuzavoviTall,
        _ => null,
    };

    /// <summary>
    /// Needs an offer, which Initialize has checked.
    /// </summary>
    void initShopItemVuzavovi(VuzavoviShopItem item, ShopItemData data, bool isHighlighted)
    {
        _shopItemVuzavovis.Add(item);
        item.setItem(data.Offer!, data.IsText, data.Size == ShopItemSize.Small);
        item.setIcon(data.Place.getString("sprite"));
        if (data.Place.getString("display_name") is { Length: > 0 } title)
            item.setTitle(new StringLocalized(title).value);
        item.setBurstActive(isHighlighted);
        item.setModalPrefabKey(type!.getString("key"));
        if (_sharedInventories != null)
            item.setShopInventory(_sharedInventories);
        item.setIconOverrides(data.Icons, false);
        item.setItemDiscount(data.Discount);
        item.onPurchaseBegin += handleShopItemPurchaseBegin;
        item.onPurchaseComplete += handleShopItemPurchaseComplete;
        item.afterBuyServerCommand += handleShopItemBought;
        // Banners start one after another: with the default delay at 0, 0.1 and 0.2. Items without
        // a banner don't move the count on, and each new layout begins at 0.
        if (item.hasFirstPurchaseBanner())
            item.initBannerSwitchOnDelay(_shopItemBannerWaveDelay * _shopItemsWaveCount++);
        if (data.Offer!.id == _scrollToItemId)
            Game.DelayedCallback(() =>
            {
                // The window may be closed, or the shelf laid out anew, before the delay is over.
                if (Exists(this) && Exists(item))
                    Helpers.ScrollToObject(item.Object, ScrollPlace.Center, ScrollTime);
            }, ScrollDelay);
    }

    protected override void Update()
    {
        base.Update();
        // Follows the visible width in each frame, so a shelf with few offers is never narrower
        // than what is seen of it.
        _shopContainer.MinWidth = _shopItem.Size.X;
    }
}
