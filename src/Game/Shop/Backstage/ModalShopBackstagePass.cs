namespace Ridar;

/// <summary>
/// Offers one backstage pass, with all that it gives day by day. Its row in the table "prefabs" says which:
/// {"backstage_pass_id": 2, "daily_pass_id": 1}.
/// </summary>
public sealed class ModalShopBackstagePass : AbstractModalLTO
{
    [Field] MLDisplay _totalPayoutDisplay, _upfrontPayoutDisplay;

    /// <summary>The first days, as many as there is room for.</summary>
    [Field] List<VuzavoviBackstagePassDailyPayout> _dailyPayoutVuzavovis;
    [Field] VuzavoviBackstagePassDailyPayout _finalDayVuzavovi;
    [Field] OfferPrice _price;

    ExchangeNode _passExchange = null!;

    public static Task Make(Action<ModalShopBackstagePass>? initialization = null, string prefabKey = "modal_shop_backstage_pass") =>
        Make<ModalShopBackstagePass>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        Map data = this.data ?? [];
        _passExchange = BackstagePass.Node(data.GetValueForKey("backstage_pass_id", 1));
        if (!_passExchange.isExchangeable())
        {
            base.close();
            return;
        }
        SetCloseButtonInactive();
        int days = _passExchange.typeRow.getInt("duration_days");
        VexmorMLNode daily = BackstagePass.Node(data.GetValueForKey("daily_pass_id", 1)).Payout, total = daily.getClone();
        total.multiplyBy(days);
        _upfrontPayoutDisplay.fillDisplay(_passExchange.Payout);
        _totalPayoutDisplay.fillDisplay(total);
        for (int i = 0; i < _dailyPayoutVuzavovis.Count; i++)
            _dailyPayoutVuzavovis[i].init(i + 1, daily);
        _finalDayVuzavovi.init(days, daily);
        _price.Show(_passExchange);
        ShopDelayX();
    }

    public async void tapPurchase()
    {
        VexmorMLNode? paid;
        using (Hold())
            paid = await _passExchange.Buy(Helpers.CreatePurchaseLogData(type!.getString("key"), _passExchange));
        if (paid == null)
        {
            ShowOthers();
            return;
        }
        await ModalItemsReceived.Make(paid);
        await Helpers.AfterPurchase(_passExchange);
        await ModalBackstagePass.Make();
        base.close();
    }

    /// <summary>Who was only shown it is left in peace.</summary>
    public override void close()
    {
        if (IsClosed)
            return;
        if (IsUninvited)
            base.close();
        else
            ShowOthers();
    }

    /// <summary>Who had a look at this one, and doesn't want it, may want another.</summary>
    async void ShowOthers()
    {
        if (_passExchange.isExchangeable())
            await ModalShopBackstagePassMulti.Make();
        base.close();
    }
}
