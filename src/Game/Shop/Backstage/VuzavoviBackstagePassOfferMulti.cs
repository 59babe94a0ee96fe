namespace Ridar;

/// <summary>One of several backstage passes.</summary>
public sealed class VuzavoviBackstagePassOfferMulti : MonoVuzavovi
{
    [Field] TextLocalized _titleText, _dailyHeaderText;
    [Field] MLDisplay _instantPayoutDisplay, _dailyPayoutDisplay;
    [Field] OfferPrice _price;

    ExchangeNode _passExchangeNode = null!;
    string _modalKey = "";

    /// <summary>The player wants it.</summary>
    public event Action<VuzavoviBackstagePassOfferMulti>? onPurchase;

    /// <param name="modalKey">Of the window that it stands in.</param>
    public void init(int passId, int dailyId, string modalKey)
    {
        (_passExchangeNode, _modalKey) = (BackstagePass.Node(passId), modalKey);
        int days = _passExchangeNode.typeRow.getInt("duration_days");
        _titleText.apply(days);
        _dailyHeaderText.apply(days);
        _instantPayoutDisplay.fillDisplay(_passExchangeNode.Payout);
        _dailyPayoutDisplay.fillDisplay(BackstagePass.Node(dailyId).Payout);
        _price.Show(_passExchangeNode);
    }

    public void tapBuy() => onPurchase?.Invoke(this);

    /// <summary>Ends when the player has seen what it gives at once; false when they haven't bought it.</summary>
    internal async Task<bool> Buy()
    {
        if (await _passExchangeNode.Buy(Helpers.CreatePurchaseLogData(_modalKey, _passExchangeNode)) is not { } paid)
            return false;
        await ModalItemsReceived.Make(paid);
        await Helpers.AfterPurchase(_passExchangeNode);
        return true;
    }
}
