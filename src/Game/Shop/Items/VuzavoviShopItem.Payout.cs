/*
 * Fills the displays of what an offer gives and chooses how _shopItemPayoutDisplay presents it.
 * ShowPayout hands Regular to the plain displays; determinePayoutState then picks the
 * first-purchase bonus, an amount as text or the things themselves, with the look of a sale where
 * one runs. Separately, SwitchBanner lets the two signs of a first purchase alternate on a timer,
 * which initBannerSwitchOnDelay starts and OnDestroy disposes of.
 */
namespace Ridar;

/// <summary>What is in it: as things or as a number, and what comes on top for the first purchase.</summary>
public partial class VuzavoviShopItem
{
    const float Leave = 0.3f, Arrive = 0.5f;

    /// <summary>Two signs for the first purchase take turns: a text, and what there is.</summary>
    [Field] SceneObject? _firstPurchaseArea, _firstPurchaseText, _firstPurchaseML;
    [Field] Group? _firstPurchasTextCanvasGroup, _firstPurchasMLCanvasGroup;
    [Field] MLDisplayBase? _firstPurchaseDisplay;
    [Field] MLDisplay? _purchaseBonusDisplay;
    [Field] float _firstPurchaseBannerSwitchTime = 3;

    /// <summary>
    /// Tells which sign leaves at the next turn: the text when false, the things when true.
    /// </summary>
    bool _firstPurchaseSwitch;
    TickingTimer? _firstPurchaseSwitcher;

    /// <summary>Ten balls are one thing.</summary>
    VexmorMLNode Regular => Helpers.ParseExpirableTokens(ShopPayout.Regular(RuleWorld.Instance, Offer));

    void ShowPayout()
    {
        VexmorMLNode payout = Regular;
        foreach (MLDisplayBase display in _mlDisplays)
            Show(display);
        Show(_firstPurchaseDisplay);
        Show(_payoutDisplay);

        void Show(MLDisplayBase? display)
        {
            display?.fillDisplay(payout);
            // setItem finds _saleShopItemType before it calls ShowPayout, so IsOnSale already
            // holds for the new offer here.
            if (display is MLDisplay things && IsOnSale)
                foreach (SceneObject thing in things.chicklets)
                    thing.GetBelow<TokenShopSaleChecker>()?.initSale(_saleShopItemType!);
        }
    }

    /// <summary>Whether the player would get something on top, because it is their first purchase of it.</summary>
    public bool hasFirstPurchaseBanner() => _firstPurchaseArea != null && ShopPayout.FirstPurchase(RuleWorld.Instance, Offer) != null;

    /// <summary>Lets the two signs take turns, after a while.</summary>
    public void initBannerSwitchOnDelay(float delay) => Game.DelayedCallback(() =>
    {
        // The object may be gone when the delay ends, and a second call must not start a second
        // timer beside the first.
        if (Exists(this))
            _firstPurchaseSwitcher ??= new(_firstPurchaseBannerSwitchTime, SwitchBanner);
    }, delay);

    void SwitchBanner()
    {
        if (_firstPurchaseText == null || _firstPurchaseML == null)
            return;
        (SceneObject, Group?) text = (_firstPurchaseText, _firstPurchasTextCanvasGroup), things = (_firstPurchaseML, _firstPurchasMLCanvasGroup);
        ((SceneObject leaving, Group? fading), (SceneObject coming, Group? appearing)) = _firstPurchaseSwitch ? (things, text) : (text, things);
        // One turn takes 0.3 + 0.5 = 0.8 seconds: the old sign shrinks, then the new one grows.
        // The fades run beside the scaling, so the new sign is opaque 0.3 seconds into its 0.5.
        Sequence turn = new Sequence().Owner(this).Append(leaving.ScaleTo(0, Leave));
        if (fading != null)
            turn.Join(fading.FadeTo(0, Leave));
        turn.Append(coming.ScaleTo(1, Arrive).Ease(AnimationEase.EaseOutElasticSoft));
        if (appearing != null)
            turn.Join(appearing.FadeTo(1, Leave));
        _firstPurchaseSwitch = !_firstPurchaseSwitch;
    }

    /// <summary>
    /// Also runs whenever StateIdle is entered, so it has to give the same result when repeated.
    /// </summary>
    void determinePayoutState()
    {
        if (_shopItemPayoutDisplay == null)
            return;
        // Without an area for it the bonus isn't looked up, and the regular payout is shown.
        VexmorMLNode? bonus = _firstPurchaseArea == null ? null : ShopPayout.FirstPurchase(RuleWorld.Instance, Offer);
        _firstPurchaseArea?.Active = bonus != null;
        if (bonus != null)
        {
            _purchaseBonusDisplay?.fillDisplay(bonus);
            // A small item has the bonus take the place of the regular payout and hides the
            // discount sign. A larger one fills the bonus display and goes on to the regular
            // payout below.
            if (_small)
            {
                _discountArea?.Active = false;
                _shopItemPayoutDisplay.toState<ShopItemPayoutDisplay.StatePayoutFirstPurchase>();
                return;
            }
        }
        if (_displayIconText)
            setPayoutText();
        else if (_shopItemPayoutDisplay.toState<ShopItemPayoutDisplay.StatePayoutDisplayML>() is { } things && IsOnSale)
            things.enableSaleDisplay();
    }

    void setPayoutText()
    {
        if (_payoutTokenAmountText != null)
        {
            VexmorMLNode payout = Regular;
            // The first token decides, and special cases stand before the general ones, so that a
            // time isn't printed as a plain amount. An empty payout ends in the default, which
            // shows the target of the whole.
            switch (payout.tokens)
            {
                case [VexmorMLLeafCell time, ..] when time.data.GetValueOrDefault("operator") is "time_extend":
                    ShowTime(time.target());
                    break;
                case [VexmorMLLeafAbstract doubler, ..]:
                    // The seconds are the first element of "construct": [600] shows the time for
                    // 600. An abstract token that doesn't match leaves text and icon as they were.
                    if (Values.Text(doubler.data.GetValueOrDefault("class")) == nameof(MLTokenPregameDoublerTimeExtend) &&
                        doubler.data.GetValueOrDefault("construct") is List<object?> and [var seconds, ..])
                    {
                        // setIcon ignores an empty text, so the picture stays when no name is
                        // found.
                        setIcon(Values.Text(Helpers.NamingService("pregame_doubler") ?? ""));
                        ShowTime(Values.Double(seconds));
                    }
                    break;
                case [VexmorMLLeaf thing, ..] when thing.data.GetValueForKey("hideAmount", false):
                    _payoutTokenAmountText.Value = "";
                    break;
                case [VexmorMLLeaf thing, ..]:
                    _payoutTokenAmountText.Value = Helpers.Number(thing.target());
                    break;
                default:
                    _payoutTokenAmountText.Value = Helpers.Number(payout.target());
                    break;
            }
        }
        // determinePayoutState has already returned if _shopItemPayoutDisplay is null, which is
        // what the "!" relies on.
        if (IsOnSale)
            _shopItemPayoutDisplay!.toState<ShopItemPayoutDisplay.StatePayoutDisplaySale>();
        else
            _shopItemPayoutDisplay!.toState<ShopItemPayoutDisplay.StatePayoutDisplayText>();
    }

    /// <summary>
    /// The cast cuts off fractions, so 90.9 is formatted as 90 seconds. Callers have to make sure
    /// that _payoutTokenAmountText is there.
    /// </summary>
    void ShowTime(double seconds) => _payoutTokenAmountText!.Value = $"+{Helpers.TimeToHuman((int)seconds, 2, false)}";
}
