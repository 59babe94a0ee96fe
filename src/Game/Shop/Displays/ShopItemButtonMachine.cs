namespace Ridar;

/// <summary>The button of an offer that data fills: it shows a price, things to pay with, or that an advertisement pays. A tap buys the offer.</summary>
public sealed class ShopItemButtonMachine : MonoStateMachine, ITieInReceiver
{
    [Field] MLDisplay _mlPriceDisplay;
    [Field] Button _button;
    [Field] Text _priceText;

    ShopItem? _item;

    /// <summary>The player has bought it, and seen what they got.</summary>
    public event Action? onBuy;

    /// <summary>Takes the offer that the "shop_item" of a display's item is.</summary>
    void ITieInReceiver.process(object? value)
    {
        _item = value as ShopItem;
        if (_item == null)
            return;
        setState(_item.offeringType);
        setPrice(_item);
    }

    public void setInteractable(bool interactable) => _button.Interactable = interactable;

    public void setState(ShopItem.ItemType type)
    {
        switch (type)
        {
            case ShopItem.ItemType.Sale or ShopItem.ItemType.IAP: toState<StatePrice>(); break;
            case ShopItem.ItemType.AdView: toState<StateAdView>(); break;
            case ShopItem.ItemType.VXM: toState<StateDisplayML>(); break;
        }
    }

    public void setPrice(ShopItem item)
    {
        if (item.cost is { tokens.Count: > 0 } cost)
        {
            toState<StateDisplayML>();
            _mlPriceDisplay.fillDisplay(cost);
        }
        else if (state is StatePrice)
            _priceText.SetTextProperties(item.price);
    }

    public async void tapBuy()
    {
        if (_item is not { } item)
            return;
        setInteractable(false);
        VexmorMLNode? paid = await item.buy();
        if (paid != null)
            await ModalItemsReceived.Make(paid);
        if (Exists(this))
            setInteractable(true);
        if (paid != null)
            onBuy?.Invoke(); // also when that was the last one, and the offer is gone
    }

    sealed class StatePrice : MonoState;

    sealed class StateDisplayML : MonoState;

    sealed class StateAdView : MonoState;
}
