namespace Ridar;

/// <summary>The backstage pass on a shelf of the shop: what it gives while there is one to buy, and what it gives today while it runs.</summary>
public sealed class VuzavoviBackstagePassShopItem : MonoVuzavovi
{
    const int secondsInDay = Seconds.Day;

    /// <summary>Of the table "backstage_passes": the pass that is praised here, and what each of its days gives.</summary>
    [Field] int _backstagePassId, _dailyPassId;
    [Field] MLDisplay topMLDisplay, bottomMLDisplay;
    [Field] TextLocalized dailyPayoutHeader;
    [Field] Text daysRemainingText;
    [Field] Countdown timeRemainingText;
    [Field] SceneObject _days;

    ExchangeNode backstagePassNode = null!, dailyPassNode = null!;

    protected override void Start() => init(_backstagePassId, _dailyPassId);

    public void init(int backstagePass, int dailyPass)
    {
        (backstagePassNode, dailyPassNode) = (BackstagePass.Node(backstagePass), BackstagePass.Node(dailyPass));
        dailyPayoutHeader.apply(backstagePassNode.typeRow.getInt("duration_days"));
        detectState();
    }

    public async void tapBuy()
    {
        await ModalShopBackstagePassMulti.Make();
        if (Exists(this))
            detectState();
    }

    public async void tapClaim()
    {
        if (state is not StateClaimable)
            return;
        toState<StateLoading>();
        using Held numbers = Held.By(this, MonoShared.PauseUpdates(-1));
        ServerRequest reply = await dailyPassNode.claim();
        if (!ModalMessage.TellsRefusal(reply))
            await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), numbers.HandOver());
        if (Exists(this))
            detectState();
    }

    void detectState()
    {
        int left = BackstagePass.DaysLeft(dailyPassNode);
        bool isDue = dailyPassNode.isClaimable(), isSold = !isDue && backstagePassNode.getReq().canAfford(); // today's reward comes first
        _days.Active = !isSold;
        topMLDisplay.fillDisplay((isSold ? backstagePassNode : dailyPassNode).Payout);
        bottomMLDisplay.fillDisplay(dailyPassNode.Payout);
        daysRemainingText.Value = Helpers.Number(Math.Max(0, isDue ? left : left - 1));
        toState(isSold ? typeof(StateBuyPass) : isDue ? typeof(StateClaimable) : typeof(StateWaiting));
    }

    sealed class StateLoading : MonoState;

    sealed class StateBuyPass : MonoState;

    sealed class StateClaimable : MonoState;

    /// <summary>Today's reward was taken.</summary>
    sealed class StateWaiting : MonoState<VuzavoviBackstagePassShopItem>
    {
        public override void enter(Map? parameters = null) =>
            _m.timeRemainingText.countTo((ServerTime.Now / secondsInDay + 1) * secondsInDay + Helpers.settingInt("server_offset"), _m.detectState);
    }
}
