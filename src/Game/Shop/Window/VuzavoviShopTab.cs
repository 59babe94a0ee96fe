/*
 * Holds what one tab of the shop knows: its row, its places and the advertisements that pay for
 * them. initialize reads these once and starts a timer that keeps the sale tag and the
 * advertisement mark up to date. A tap goes to the controller, which is set from outside, and then
 * to the listeners of onTabSelected.
 */
namespace Ridar;

/// <summary>A tab of the shop. It says when something there is on sale, or free for an advertisement.</summary>
public sealed class VuzavoviShopTab : MonoVuzavovi, ITab
{
    /// <summary>A long name makes a wide tab, so that all are written in one size.</summary>
    const float IconAndMargins = 112;

    [Field] List<Text> _tabName = [];
    [Field] Image _tabIcon;
    [Field] SceneObject _saleTagArea, _avaliableVideoAdAlert;

    readonly List<ModalShop.ShopItemData> _shopItems = [];
    readonly List<AdPlacement> _tabAds = [];
    TabController? _controller;
    TickingTimer? _timer;

    public event Action<VuzavoviShopTab>? onTabSelected;

    public TypeRow tabTypeRow { get; private set; } = null!;
    public IReadOnlyList<ModalShop.ShopItemData> shopItems => _shopItems;

    public void initialize(TypeRow tab)
    {
        tabTypeRow = tab;
        string name = new StringLocalized(tab.getString("display_name")).value;
        foreach (Text text in _tabName)
        {
            text.Object.Active = name.Length > 0;
            text.Value = name;
        }
        // The widest name counts: a text of 180 gives a tab of 292. With a LayoutElement, the list
        // needs at least one text.
        Object.Get<LayoutElement>()?.PreferredWidth = IconAndMargins + _tabName.Max(static text => text.LayoutWidth.Preferred);
        Helpers.SetContent(_tabIcon, tab.getString("sprite"));
        foreach (TypeRow place in TypeSelect.Select("modal_shop_items")!.where("tab", "=", tab.id).sort("sort_order", false))
            _shopItems.Add(new(place));
        foreach (ModalShop.ShopItemData item in _shopItems)
            foreach (VexmorML token in item.Offer?.getVXM("cost_ml").tokens ?? [])
                if (token is VexmorMLLeafCell { rowSet: "ad_placements" } ad && AdPlayer.GetPlacement(Values.IntOrZero(ad.rowKey)) is { } placement)
                    _tabAds.Add(placement);
        // Looks once without delay, so the marks are right from the start.
        _timer = new(1, Look, startDelayed: false);
    }

    /// <summary>Also a tap on the open tab lays out its shelf anew.</summary>
    public void selectTab()
    {
        _controller?.selectTab(this);
        onTabSelected?.Invoke(this);
    }

    public void setActive() => toState<StateOn>();

    public void setInactive() => toState<StateOff>();

    public void setController(TabController controller) => _controller = controller;

    void Look()
    {
        // Goes through all places of the tab, also those that the shelf leaves out.
        _saleTagArea.Active = _shopItems.Exists(static item => item.Offer is { } offer && ShopPayout.Sale(RuleWorld.Instance, offer.id) != null);
        _avaliableVideoAdAlert.Active = _tabAds.Exists(static placement => placement.isAvailable());
    }

    protected override void OnDestroy()
    {
        // The timer would otherwise go on calling Look for a tab that is gone.
        _timer?.dispose();
        base.OnDestroy();
    }

    public abstract class ParentState : MonoState<VuzavoviShopTab>;
    public sealed class StateOn : ParentState;
    public sealed class StateOff : ParentState;
}
