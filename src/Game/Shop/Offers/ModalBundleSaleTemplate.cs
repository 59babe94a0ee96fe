namespace Ridar;

/// <summary>Several things for one price. A roll call opens it, and says which of the shop's items it sells, and how it looks.</summary>
public sealed class ModalBundleSaleTemplate : ModalOffer, IRollCallModal
{
    /// <summary>What a single thing is enlarged by that needs no number.</summary>
    const float SingleScale = 1.2f;

    [Field] Image? _titleImage, _backgroundImage;

    /// <summary>For developers: which offer it is.</summary>
    [Field] Text? _devText;

    RollCallOffer? _offer;

    public static Task Make(Action<ModalBundleSaleTemplate>? initialization, string prefabKey) => Make<ModalBundleSaleTemplate>(initialization, prefabKey);

    /// <summary>Whether the player can buy that item of the shop.</summary>
    public static bool IsAvailable(int id) => Exchanges.Get(Constants.ExchangeIds.ShopItems).getNode(id)?.isExchangeable() == true;

    public void setRollCallData(int rollCallId, Map rollCallData, int triggerLocation) => _offer = new(rollCallId, triggerLocation);

    protected override Dictionary<string, string> getPurchaseAnalyticsData() => new(base.getPurchaseAnalyticsData()) { ["trigger_location"] = _offer?.TriggerLocation ?? "" };

    public override void make()
    {
        base.make();
        if (_offer?.Theme is { id: > 1 } theme) // the first is the template's own look
        {
            if (_titleImage != null)
                Helpers.SetContent(_titleImage, theme.getRaw("title_sprite"));
            if (_backgroundImage != null)
                Helpers.SetContent(_backgroundImage, theme.getRaw("background_sprite"));
        }
        _devText?.Object.Active = Game.Me!.isDev();
        _devText?.Value = _offer?.Label ?? "";
        setEndTime(_offer?.EndTime ?? 0, Ended);
        ExchangeNode? offer = Exchanges.Get(Constants.ExchangeIds.ShopItems).getNode(_offer?.ShopId ?? 0);
        if (offer == null)
            Log.Error("Shop item not found.");
        Show(offer);
    }

    /// <summary>The first thing stands out.</summary>
    protected override void fillTray(VexmorMLNode payout)
    {
        VexmorMLNode premier = VexmorML.Make("[]"), normal = VexmorML.Make("[]");
        foreach (VexmorML token in payout.tokens)
            (premier.tokens.Count == 0 ? premier : normal).merge(token);
        _payoutMLDisplay?.fillDisplay(normal);
        _payoutMlDisplayPremier?.fillDisplay(premier);
        if (premier.target() > 1 || _payoutMlDisplayPremier?.chicklets is not [var single, ..] || single.Get<VuzavoviMLToken>() is not { } large)
            return;
        large.disableAmountText();
        large.icon.Object.Scale = new(SingleScale, SingleScale, 1);
    }
}
