/*
 * Runs the shop window from opening to purchase. make builds the tabs from their rows and hands
 * them to a TabController; a selected tab raises an event that lays out its shelf. The items on
 * the shelf report purchases back to the handlers here, which hold input during a purchase and
 * then renew payouts and the VIP display. The start tab must be set before make, because setUpTabs
 * reads it there.
 */
namespace Ridar;

/// <summary>
/// The shop: tabs, each with a shelf of offers and the balances that matter there. Rows of "modal_shop_tabs" and "modal_shop_items" say
/// what stands where. <code>ModalShop.Make(shop => shop.initStartTab(tab, offer));</code>
/// </summary>
public sealed partial class ModalShop : MonoModalAnimated, ILocalized
{
    const float MinVIPBonusForDisplay = 1, TabsIn = 0.5f, TabsOut = 0.25f;
    const string VipWindow = "modal_vip";

    [Field] MonoTray2 _tabTray;

    /// <summary>The outer tabs have a shape of their own.</summary>
    [Field] Template _firstTab, _lastTab;
    [Field] Group _tabsCanvasGroup;
    [Field] InventoryBar? _sharedInventories;
    [Field] Text? _vipText;
    [Field] SceneObject? _vipTokenSprite, _vipAlert, _vipButton;

    readonly List<VuzavoviShopTab> _tabs = [];
    int _startTabId = 2, _scrollToItemId;
    VuzavoviShopTab? _lastSelectedTab;
    Action? _purchasePause;

    /// <summary>The player has bought something.</summary>
    public event Action? onItemPurchased;

    /// <summary>How much more VIP players get in the shop.</summary>
    public float percentBonus { get; private set; }

    public static Task Make(Action<ModalShop>? initialization = null, string prefabKey = "modal_shop") => Make<ModalShop>(initialization, prefabKey);

    /// <summary>Before it opens: at which tab, and which offer comes to the middle.</summary>
    public void initStartTab(int tabId, int scrollToItemId) => (_startTabId, _scrollToItemId) = (tabId, scrollToItemId);

    public override void make()
    {
        base.make();
        _tabsCanvasGroup.Alpha = 0;
        // The balance bar is made before the tabs, because a selected tab fills it through
        // ShowBalances.
        _sharedInventories?.make();
        setUpTabs();
        updateVIP();
        StatsLog.Log("shop_opened");
        _ = new ServerBase.EmptyRequest();
    }

    protected override Sequence intro() => base.intro().Insert(0, _tabsCanvasGroup.FadeTo(1, TabsIn));

    protected override Sequence outro() => base.outro().Insert(0, _tabsCanvasGroup.FadeTo(0, TabsOut));

    /// <summary>Lays out the open shelf anew.</summary>
    public void refreshCategory()
    {
        if (_lastSelectedTab != null)
            updateShopCategory(_lastSelectedTab);
    }

    /// <summary>
    /// Titles are translated when an item is set up, so the shelf has to be made again to change
    /// them.
    /// </summary>
    public void updateLanguage()
    {
        updateVIP();
        refreshCategory();
    }

    public void tapVip()
    {
        // Hides the mark for now; updateVIP works it out again from the "seen" value of the
        // education row.
        _vipAlert?.Active = false;
        MonoModal.Make(null, VipWindow);
    }

    void setUpTabs()
    {
        TypeRow[] rows = [.. TypeSelect.Select("modal_shop_tabs")!.sort("sort_order", false)];
        // The last row is tested before the first, so a single tab gets the last shape. Tabs in
        // between have no template given here.
        _tabs.AddRange(_tabTray.fillWith<VuzavoviShopTab, TypeRow>(rows, (tab, row) =>
        {
            tab.initialize(row);
            tab.onTabSelected += updateShopCategory;
        }, row => (row == rows[^1] ? _lastTab : row == rows[0] ? _firstTab : null)?.Create(_tabTray.Object).Get<VuzavoviShopTab>()));
        VuzavoviShopTab? start = _tabs.Find(tab => tab.tabTypeRow.id == _startTabId);
        if (start == null)
            Log.Warning("ModalShop: Invalid category key for start tab");
        // An unknown start id falls back to the first tab, so there must be at least one row.
        TabController.Make(_tabs, start ?? _tabs[0]);
    }

    void updateVIP()
    {
        foreach (VuzavoviShopItem item in _shopItemVuzavovis)
            item.updateVIPDisplay();
        // A factor of 1.25 becomes 25 percent. A factor of 1.004 gives 0.4, which is under the
        // minimum, and the general VIP text is shown instead.
        percentBonus = (ShopPayout.TierFactor(RuleWorld.Instance, "token_bonus_shop") - 1) * 100;
        bool hasBonus = percentBonus >= MinVIPBonusForDisplay;
        _vipTokenSprite?.Active = hasBonus;
        _vipText?.Value = (hasBonus ? new StringLocalized("VIP: {0}% more in regular packs of coins and gems", Helpers.Number(Math.Round(percentBonus)))
            : new StringLocalized("Purchases make you a VIP")).value;
        User me = Game.Me!;
        // The mark needs both: the VIP lesson not yet seen, and enough games played.
        _vipAlert?.Active = me.getRowSet("educations").getOrCreate("modal_education_vip").getInt("seen") == 0 &&
            me.getRowSet("stats").getOrCreate("games_played").getInt("c") >= Helpers.settingInt("vip_shop_alert_games");
        _vipButton?.Active = Helpers.GetPrefabRow(VipWindow) != null;
    }

    /// <summary>
    /// Keeps the pause it already has, so a second begin can't overwrite the action that releases
    /// the first.
    /// </summary>
    void handleShopItemPurchaseBegin(VuzavoviShopItem item) => _purchasePause ??= interactabilityPause(0);

    void handleShopItemPurchaseComplete(VuzavoviShopItem item, bool success)
    {
        // Released before success is looked at, so a failed purchase gives input back too.
        _purchasePause?.Invoke();
        _purchasePause = null;
        if (!success)
            return;
        // A purchase can raise the VIP tier, and with it what the other offers pay. Items that are
        // gone by now are passed over.
        foreach (VuzavoviShopItem other in _shopItemVuzavovis.Where(static other => Exists(other)))
            other.updatePayout();
        updateVIP();
        onItemPurchased?.Invoke();
    }

    void handleShopItemBought() => updateVIP();
}
