namespace Ridar;

/// <summary>Stands beside the shop's offer of what a backstage pass gives today: how many days it goes on, and when the next one comes.</summary>
public sealed class VuzavoviShopItemBackstagePassFree : Component
{
    [Field] VuzavoviShopItem _vuzavovi;
    [Field] Text _textDaysRemaining, _textTimeTillNextClaim;

    /// <summary>There while the next one is awaited.</summary>
    [Field] SceneObject _untilNext;

    /// <summary>There while one is due.</summary>
    [Field] SceneObject _button;

    TickingTimer? _t;

    ExchangeNode Offer => _vuzavovi.shopItemExchange;

    protected override void Start()
    {
        if (!Offer.getReq().canAfford() && (Offer.siblingPrevious?.getReq().canAfford() == true || DaysLeft < 1))
        {
            Object.Destroy(); // the player has no pass; there is one to buy, or there will be
            return;
        }
        _vuzavovi.afterBuyServerCommand += updateTimers;
        _t = new(1, updateTimers);
        updateTimers();
    }

    static int Today => ServerTime.Now / Seconds.Day;

    /// <summary>Today included.</summary>
    int DaysLeft => Offer.vexmorRow.getInt("expire_day") - Today;

    void updateTimers()
    {
        int left = DaysLeft;
        bool isDue = Offer.getReq().canAfford();
        _textDaysRemaining.SetTextProperties(Helpers.Number(Math.Max(0, isDue ? left : left - 1)));
        _untilNext.Active = !isDue && left > 1;
        _button.Active = isDue; // on the last day nothing comes after it
        if (!isDue)
            _textTimeTillNextClaim.SetTextProperties(Helpers.TimeLeft((Today + 1) * Seconds.Day + Offset - ServerTime.Now));
    }

    /// <summary>Days may begin so many seconds after midnight: the offer's own rule says so.</summary>
    int Offset => Offer.getReq().tokens.OfType<VexmorMLLeafCell>().LastOrDefault(static token => token.column == "last_claim_day")?.data.GetValueOrDefault("target") is Map day
        ? day.GetValueForKey("time_offset", 0) : 0;

    protected override void OnDestroy()
    {
        _t?.dispose();
        if (Exists(_vuzavovi))
            _vuzavovi.afterBuyServerCommand -= updateTimers;
    }
}
