namespace Ridar;

/// <summary>Leads to one offer of the shop from where it is wanted. It is there for who can have it and pay for it at once.</summary>
public sealed class OfferWay : Component
{
    [Field] int _offer;
    [Field] SceneObject _button;
    [Field] MLDisplay _price;

    /// <summary>What stands there for everybody else.</summary>
    [Field] SceneObject? _otherwise;

    ExchangeNode? _node;

    protected override void Start()
    {
        _node = TypeSelect.Select("shop_items", _offer) is { } row ? ExchangeNode.Get(row) : null;
        if (_node != null)
            _price.fillDisplay(_node.getCost());
        Game.Me!.getRowSet("currencies").OnFrameAfterChange += Show;
        Show();
    }

    void Show()
    {
        _button.Active = _node != null && _node.getReq().canAfford() && _node.getCost().canAfford();
        _otherwise?.Active = !_button.Active;
    }

    public void tapOffer() => ModalShop.Make(shop =>
    {
        shop.initStartTab(TypeSelect.Select("modal_shop_items")!.firstWith("shop_items", $"{_offer}")!.getInt("tab"), _offer);
        shop.onItemPurchased += shop.close;
    });

    protected override void OnDestroy() => Game.Me?.getRowSet("currencies").OnFrameAfterChange -= Show;
}
