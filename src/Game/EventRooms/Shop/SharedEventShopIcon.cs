/*
 * Lobby icon that shows the event currency, an alert and the time left, and opens the shop.
 * Changes to the currency or personal row go through setAmount, which refreshes the number and
 * marks the state dirty; detectState then picks StateOff or StateActive from the lock and the
 * active shop. StateActive loads the shop's pictures and starts the countdown, whose end leads
 * back through StateOff. After a round, setUpProgressCached puts the number back to what it was
 * before, so that the gain can count up.
 */
namespace Ridar;

/// <summary>The way to the event shop, with what the player has to spend there. After a round, that counts up.</summary>
public sealed class SharedEventShopIcon : SharedFeatureIconProgress
{
    [Field] Image _eventShopIcon, _currencyIcon;
    [Field] Countdown _timerText;
    [Field] SceneObject _alert;

    static VexmorRow Balance => Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.EventShopCurrency);

    public override SceneObject? alert => _alert;

    protected override void OnCreate()
    {
        base.OnCreate();
        Follow(Game.Me!.getRowSet(EventShops.RowSet));
        Follow(Game.Me.getRowSet("event_shop_items")); // it closes when all of them are bought
        Balance.OnFrameAfterChange += setAmount;
        Game.Me.personal.OnFrameAfterChange += setAmount;
        setAmount(Balance);
        setUpProgressCached();
        setStateDirty();
    }

    /// <summary>
    /// Serves both the currency row and the personal row, so it reads the balance anew and not from
    /// its argument.
    /// </summary>
    void setAmount(VexmorRow row)
    {
        updateBalanceCount();
        setStateDirty();
    }

    public override void updateBalanceCount()
    {
        // While the icon is behind, the number stays at the earlier amount and the new balance
        // doesn't jump in.
        if (!isBehind)
            _progressTextTween!.setValue(Balance.getInt("amount"), PolishingTextTween.AnimationMode.Never);
    }

    public override void detectState()
    {
        _alert.Active = Game.Me!.personal.getInt("event_shop_alert") > 0 && !isIconLocked() && EventShops.GetActiveShop != null;
        // StateActive is entered only from another state; otherwise each change of the balance
        // would load the pictures and start the countdown again.
        if (isIconLocked() || EventShops.GetActiveShop == null)
            toState<StateOff>();
        else if (state is not StateActive)
            toState<StateActive>();
    }

    public override void tapOpenModal() => ModalEventShop.Make();

    public override void setUpProgressCached()
    {
        // With 120 now and 90 before the round, the number starts at 90 and 30 are unconfirmed.
        // Without cached balances both are 120, and nothing is left to count.
        _endProgressAmount = Balance.getInt("amount");
        int before = _loadData?.playerBalance?.Of<EventShopBalances>().eventShopCurrencyAmountBefore ?? _endProgressAmount;
        _unconfirmedPoints = _endProgressAmount - before;
        _progressTextTween!.setValue(before, PolishingTextTween.AnimationMode.Never);
        openTrayIfAble();
    }

    public override bool hasUpdate() => base.hasUpdate() && !isIconLocked() && EventShops.GetActiveShop != null;

    protected override void OnDestroy()
    {
        // Balance reads Game.Me, which can be null by the time the icon goes.
        if (Game.Me is { } me)
        {
            Balance.OnFrameAfterChange -= setAmount;
            me.personal.OnFrameAfterChange -= setAmount;
        }
        base.OnDestroy();
    }

    sealed class StateOff : MonoState<SharedEventShopIcon>
    {
        public override void enter(Map? parameters = null) => _m.ShowIn(false);
    }

    sealed class StateActive : MonoState<SharedEventShopIcon>
    {
        public override void enter(Map? parameters = null)
        {
            _m.ShowIn(true);
            TypeRow shop = EventShops.ActiveShopTypeRow!;
            Helpers.SetContent(_m._eventShopIcon, shop.getString("lobby_icon"));
            Helpers.SetContent(_m._currencyIcon, shop.getRaw("currency_sprite"));
            _m._progressSprite = Helpers.Create<Picture>(shop.getRaw("currency_sprite"));
            // StateOff has to come first: detectState enters StateActive only from another state,
            // and only that loads the next shop's pictures and time.
            _m._timerText.countTo(EventShops.GetActiveShop!.getInt("end_time") + 1, () =>
            {
                _m.toState<StateOff>();
                _m.setStateDirty(); // the next one may have begun
            });
        }
    }
}
