namespace Ridar;

/// <summary>How an offer's tile shows what is in it: as things or as a number, and with a tag while that is more than usual.</summary>
public sealed class ShopItemPayoutDisplay : MonoStateMachine
{
    [Field] Text? _saleTagText, _saleAmountText, _originalAmountText;
    [Field] SceneObject? _saleTagArea;

    TypeRow? _saleShopItem;
    ExchangeNode _shopItem = null!;
    TickingTimer? _saleTimer;

    /// <param name="saleShopItem">The sale that the offer is in, if it is in one.</param>
    public void init(TypeRow? saleShopItem, ExchangeNode shopItem)
    {
        (_saleShopItem, _shopItem) = (saleShopItem, shopItem);
        _saleTagArea?.Active = false;
    }

    protected override void OnDestroy()
    {
        _saleTimer?.dispose();
        base.OnDestroy();
    }

    void ShowTag()
    {
        string tag = _saleShopItem!.getString("sale_tag_text");
        _saleTagText?.Value = new StringLocalized(tag).value;
        _saleTagArea?.Active = tag.Length > 0;
        _saleTimer?.dispose();
        _saleTimer = new(1, saleTimerTick);
    }

    void saleTimerTick()
    {
        if (Sales.IsItemOnSale(_saleShopItem))
            return;
        _saleTagArea?.Active = false;
        _saleTimer?.dispose();
        if (state is StatePayoutDisplaySale)
            toState<StatePayoutDisplayText>();
    }

    public abstract class ParentState : MonoState<ShopItemPayoutDisplay>
    {
        public override void exit()
        {
            _m._saleTimer?.dispose();
            base.exit();
        }
    }

    /// <summary>As things, one beside the other.</summary>
    public sealed class StatePayoutDisplayML : ParentState
    {
        public void enableSaleDisplay() => _m.ShowTag();
    }

    /// <summary>Smaller, below what comes on top for the first purchase.</summary>
    public sealed class StatePayoutFirstPurchase : ParentState;

    /// <summary>As a number.</summary>
    public sealed class StatePayoutDisplayText : ParentState;

    /// <summary>As a number, over the one that it is usually.</summary>
    public sealed class StatePayoutDisplaySale : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            _m._saleAmountText?.Value = Helpers.Number(ShopPayout.Payout(RuleWorld.Instance, _m._saleShopItem!).target());
            _m._originalAmountText?.Value = Helpers.Number(ShopPayout.Regular(RuleWorld.Instance, _m._shopItem.typeRow).target());
            _m.ShowTag();
        }
    }
}
