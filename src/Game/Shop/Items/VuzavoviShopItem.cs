using System.Numerics;

namespace Ridar;

/// <summary>
/// An offer of the shop, and the way to buy it. Any window may place one and hand it a row of "shop_items":
/// <code>
/// item.setItem(TypeSelect.Select("shop_items", 12)!, displayIconText: false, small: false);
/// item.onPurchaseComplete += (_, success) => …;
/// </code>
/// What is special in a template, such as a sign for more value, can be left out of it.
/// </summary>
public partial class VuzavoviShopItem : MonoVuzavovi
{
    public delegate void ShopItemBeginPurchaseDelgate(VuzavoviShopItem item);
    public delegate void ShopItemPurchaseDelegate(VuzavoviShopItem item, bool success);

    internal const string HiddenWhileUnavailable = "Hide";
    const int LineLength = 24;

    [Field] Text _price;

    /// <summary>What it would cost without its discount, and the price while it is locked.</summary>
    [Field] Text? _ogValueText, _priceLocked;
    [Field] Text? _title, _descriptionText, _discountText, _payoutTokenAmountText, _vipText;
    [Field] SceneObject? _titleArea, _noTitleArea, _discountArea, _burst, _vipArea;
    [Field] Image? _icon, _saleIcon, _checkmarkPulse;
    [Field] List<Image> _iconList = [];
    [Field] List<Image> _dimWhenLocked = [], _dimWhenClaimed = [];
    [Field] Color _dimColor = Color.White;

    [Field] MLDisplayBase _payoutDisplay;
    [Field] MLDisplay? _upperPayoutDisplayClaimable, _lowerPayoutDisplayClaimable, _costMLDisplay;

    /// <summary>Further displays of what is in it.</summary>
    [Field] List<MLDisplayBase> _mlDisplays = [];
    [Field] ShopItemPayoutDisplay? _shopItemPayoutDisplay;
    [Field] bool _pusleOnIdle;

    TypeRow? _saleShopItemType, _iapType;
    string _modalPrefabKey = "";
    InventoryBar? _inventoryBar;
    bool _displayIconText, _small;

    /// <summary>The player wants to buy it.</summary>
    public event ShopItemBeginPurchaseDelgate? onPurchaseBegin;

    /// <summary>That has ended, well or not, and all it brought was seen.</summary>
    public event ShopItemPurchaseDelegate? onPurchaseComplete;

    /// <summary>The server has answered.</summary>
    public event Action? afterBuyServerCommand;

    public ExchangeNode shopItemExchange { get; private set; } = null!;
    public bool isIAPPurchase => _iapType != null;
    public bool isClaimed => state is StateClaimed;

    /// <summary>The server had it no more, or not for this player, when it was to be bought.</summary>
    public bool wasRefused { get; private set; }

    TypeRow Offer => shopItemExchange.typeRow;
    bool IsOnSale => Sales.IsItemOnSale(_saleShopItemType);

    public void setItem(TypeRow shopItem, bool displayIconText, bool small)
    {
        (_displayIconText, _small) = (displayIconText, small);
        shopItemExchange = ExchangeNode.Get(shopItem) ?? throw new ArgumentException($"Nothing of '{shopItem.table.name}' can be claimed.");
        _saleShopItemType = shopItemExchange.exchange.exchangesId == ShopPayout.ShopItems ? (TypeRow?)ShopPayout.Sale(RuleWorld.Instance, shopItem.id) : null;
        ShowPrice(shopItemExchange.getCost());
        _shopItemPayoutDisplay?.init(_saleShopItemType, shopItemExchange);
        ShowPayout();
        if (shopItem.hasColumn("sprite"))
            setIcon(shopItem.getString("sprite"));
        _title?.Value = new StringLocalized(shopItem.getString("name")).value;
        _descriptionText?.Value = new StringLocalized(shopItem.getString("description")).value;
        _discountArea?.Active = false;
        updateVIPDisplay();
        determinePayoutState();
        determineState();
    }

    /// <summary>Shows what is in it by now, such as more in a higher VIP tier.</summary>
    public void updatePayout()
    {
        ShowPayout();
        determinePayoutState();
    }

    /// <summary>Says what it is good for.</summary>
    public void tapPicture()
    {
        if (Offer.hasColumn("description") && Offer.getString("description") is { Length: > 0 } text)
            Explain(new(text));
        else if (state is StateLocked)
            Explain(new(WhyLocked));
    }

    void Explain(StringLocalized text) => TooltipFactory.CreateTooltipText(text.value, _icon!.Object, TooltipBase.Orientation.South, LineLength);

    string WhyLocked => shopItemExchange.getReq() is var asked && asked.canAfford() ? "Get the one before it first!"
        : asked.tokens.Any(static token => token is VexmorMLLeafCell { column: "offer_end" } && !token.canAfford()) ? "This offer is over." : "Not open yet";

    public void setTitle(string title)
    {
        _noTitleArea?.Active = title.Length == 0;
        _titleArea?.Active = title.Length > 0;
        if (title.Length > 0)
            _title?.Value = title;
    }

    public void setIcon(string sprite)
    {
        if (sprite.Length == 0)
            return;
        foreach (Image? image in (ReadOnlySpan<Image?>)[_icon, _saleIcon])
            if (image != null)
                Helpers.SetContent(image, ValueLookup.Lookup(sprite));
    }

    /// <summary>Pictures in place of those that the template has.</summary>
    public void setIconOverrides(IReadOnlyList<string> overrides, bool disableOriginals)
    {
        for (int i = 0; i < _iconList.Count; i++)
            if (i < overrides.Count && overrides[i].Length > 0)
                Helpers.SetContent(_iconList[i], ValueLookup.Lookup(overrides[i]));
            else if (i >= overrides.Count && disableOriginals)
                _iconList[i].Object.Active = false;
    }

    /// <summary>A sign such as "20% more", which makes way for those of a sale.</summary>
    public void setItemDiscount(string text)
    {
        if (_discountArea == null || text.Length == 0 || IsOnSale || hasFirstPurchaseBanner())
            return;
        _discountArea.Active = true;
        _discountText?.Value = text;
    }

    public void setBurstActive(bool active) => _burst?.Active = active;

    /// <summary>The window that it is in, for records of purchases.</summary>
    public void setModalPrefabKey(string prefabKey) => _modalPrefabKey = prefabKey;

    /// <summary>The counters that slide away while something of this is shown.</summary>
    public void setShopInventory(InventoryBar inventoryBar) => _inventoryBar = inventoryBar;

    public void updateVIPDisplay()
    {
        if (_vipArea == null)
            return;
        double points = _iapType == null ? 0 : ShopPayout.VipPoints(RuleWorld.Instance, _iapType).target();
        _vipArea.Active = points > 0;
        _vipText?.Value = $"+{Helpers.Number(points)}";
    }

    public void determineState()
    {
        if (!shopItemExchange.getReq().canAfford())
            Lock();
        else if (!shopItemExchange.isLockedByRules())
            toState<StateIdle>();
        else if (shopItemExchange.claimed)
        {
            HideClaimable();
            toState<StateClaimed>();
        }
        else
            toState<StateLocked>();
    }

    /// <summary>For windows that claim several offers at once.</summary>
    public void toStateClaimed()
    {
        if (!shopItemExchange.getReq().canAfford())
        {
            Lock();
            return;
        }
        toState<StateClaimed>();
        HideClaimable();
    }

    /// <summary>The time of its window is over. What can't be had any more loses its colours, and says why when it is tapped.</summary>
    public void Expire()
    {
        if (isClaimed || shopItemExchange.getReq().canAfford())
            return;
        Lock();
        Object.GetOrAdd<Group>().Grey = 1;
    }

    void Lock()
    {
        if (Offer.hasColumn("req_fail_action") && Offer.getString("req_fail_action") == HiddenWhileUnavailable)
            Object.Active = false;
        else
            toState<StateLocked>();
    }

    void HideClaimable()
    {
        if (_upperPayoutDisplayClaimable == null || _lowerPayoutDisplayClaimable == null)
            return;
        _upperPayoutDisplayClaimable.Object.Active = false;
        _lowerPayoutDisplayClaimable.Object.Active = false;
    }

    void ShowPrice(VexmorMLNode cost)
    {
        _iapType = cost.tokens is [VexmorMLLeafIAP product, ..] ? TypeSelect.Select("iaps", product.typeId) : null;
        _ogValueText?.Object.Active = _iapType != null && _iapType.getFloat("value_usd") != 0;
        if (_iapType != null)
        {
            ShowPrice(PublishingIAP.FormattedPrice(_iapType.id));
            _ogValueText?.Value = PublishingIAP.LocalizedValue(_iapType.id, _iapType.getFloat("value_usd"));
        }
        else if (cost.tokens is [] or [VexmorMLLeafCell { rowSet: "ad_placements" }, ..])
            ShowPrice(new StringLocalized("shop_item_free_text").value);
        else if (_costMLDisplay != null)
        {
            ShowPrice("");
            _costMLDisplay.fillDisplay(cost);
        }
    }

    void ShowPrice(string price)
    {
        _price.Value = price;
        _priceLocked?.Value = price;
    }

    protected override void OnDestroy()
    {
        _firstPurchaseSwitcher?.dispose();
        Tweens.Kill(this);
        base.OnDestroy();
    }

    static void Tint(List<Image> images, Color color)
    {
        foreach (Image image in images)
            image.Color = color;
    }

    public abstract class ParentState : MonoState<VuzavoviShopItem>;

    public sealed class StateIdle : ParentState
    {
        const float Pulse = 0.04f;

        Tween _pulse;

        public override void enter(Map? parameters = null)
        {
            _m.determinePayoutState();
            if (_m._pusleOnIdle)
                _pulse = _m.Object.PunchScale(new Vector3(Pulse), 1, 0).Ease(Ease.InOutSine).Loops(-1).Owner(_m);
        }

        public override void exit()
        {
            if (_m._pusleOnIdle)
            {
                _pulse.Kill();
                _m.Object.Scale = Vector3.One;
            }
            base.exit();
        }
    }

    /// <summary>It is being paid for.</summary>
    public sealed class StateProcessing : ParentState;

    public sealed class StateLocked : ParentState
    {
        public override void enter(Map? parameters = null) => Tint(_m._dimWhenLocked, _m._dimColor);

        public override void exit()
        {
            Tint(_m._dimWhenLocked, Color.White);
            base.exit();
        }
    }

    public sealed class StateClaimed : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            _m._vipArea?.Active = false;
            Tint(_m._dimWhenClaimed, _m._dimColor);
        }

        public override void exit()
        {
            _m.updateVIPDisplay();
            Tint(_m._dimWhenClaimed, Color.White);
            base.exit();
        }
    }
}
