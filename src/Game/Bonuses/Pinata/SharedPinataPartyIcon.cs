/*
 * Shows the day's piñata as a lobby icon that is locked, off or active. detectState looks the
 * piñata up, keeps it in _pinataTRow and then picks the state, so StateActive can rely on that
 * field being set. While active, the player's row for the piñata is watched; while off, the whole
 * row set is. Both only mark the state dirty, which leads back to detectState. setUpProgressCached
 * separately prepares the fill animation, from the balances loaded earlier to the present
 * progress.
 */
namespace Ridar;

/// <summary>The way to the piñata of the day: how full it is, and how long it hangs there.</summary>
public sealed class SharedPinataPartyIcon : SharedFeatureIconProgress
{
    [Field] SceneObject _content, _timeRemainingArea, _readySign;
    [Field] Countdown _timer;
    [Field] List<Image> _pinataImages;

    TypeRow? _pinataTRow;

    public override SceneObject? alert => _readySign;

    public override void tapOpenModal()
    {
        if ((_pinataTRow ??= Helpers.findPinata()) is { } pinata)
            _ = ModalPinataParty.Make(pinata.id);
    }

    public override void detectState()
    {
        _pinataTRow = Helpers.findPinata();
        bool isActive = !isIconLocked() && _pinataTRow != null;
        _timeRemainingArea.Active = isActive;
        if (isActive)
            setPinataSprite();
        // Without a piñata, an unlocked icon still shows its content while its tutorial is
        // available; a locked one hides it.
        _content.Active = isActive || !isIconLocked() && ZEMBTutorials.TutorialAvailable(getTutorialKey());
        toState(isActive ? typeof(StateActive) : isIconLocked() ? typeof(StateLocked) : typeof(StateOff));
    }

    public override bool hasUpdate() => base.hasUpdate() && Helpers.findPinata() != null;

    public override void setUpProgressCached()
    {
        cacheLoadData();
        // Without earlier balances, a piñata or a first token in its requirement there is nothing
        // to animate, and the tray stays as it is.
        if (_loadData?.playerBalance is not { } balances || Helpers.findPinata()?.getVXM("req_ml") is not { tokens: [var cards, ..] } required)
            return;
        PinataBalances before = balances.Of<PinataBalances>();
        _progressFill?.Filled = before.pinanataProgressBefore;
        _progressTextTween?.setValue(before.pinanataProgressBefore * 100, PolishingTextTween.AnimationMode.Never);
        // The present progress is a fraction: 0.65 gives an end amount of 65, and 1.2 is capped at
        // 100. Only the amount is capped, not _endPercent.
        _endPercent = (float)cards.progressPercentHuman();
        _endProgressAmount = (int)Math.Round(Math.Min(_endPercent * 100, 100));
        _unconfirmedPoints = (int)Math.Round(cards.progressHuman() - before.pinanataProgressHumanBefore);
        // The level goes from 0 to 1 only if the piñata has become affordable since the earlier
        // balances were taken.
        if (required.canAfford() && !before.pinataReady)
            (_startLevel, _endLevel) = (0, 1);
        openTrayIfAble();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        setStateDirty();
        setUpProgressCached();
    }

    void setPinataSprite()
    {
        foreach (Image image in _pinataImages)
            Helpers.SetContent(image, _pinataTRow!.getRaw("sprite"));
    }

    void Updated(VexmorRow row) => setStateDirty();

    sealed class StateLocked : MonoState;

    /// <summary>None hangs there.</summary>
    sealed class StateOff : MonoState<SharedPinataPartyIcon>
    {
        public override void enter(Map? parameters = null)
        {
            // Hidden content must not take up room in the layout; exit gives the room back for the
            // other states.
            _m._layoutElement?.Ignore = !_m._content.Active;
            Game.Me!.getRowSet("pinatas").OnFrameAfterChange += _m.setStateDirty;
        }

        public override void exit()
        {
            base.exit();
            _m._layoutElement?.Ignore = false;
            Game.Me!.getRowSet("pinatas").OnFrameAfterChange -= _m.setStateDirty;
        }
    }

    sealed class StateActive : MonoState<SharedPinataPartyIcon>
    {
        VexmorRow _row = null!;

        public override void enter(Map? parameters = null)
        {
            TypeRow pinata = _m._pinataTRow!;
            // The row is kept because detectState may already have put another piñata into
            // _pinataTRow when exit runs, and the handler must come off the same row.
            _row = Game.Me!.getRowSet("pinatas").getOrCreate(pinata.id);
            _row.onUpdate += _m.Updated;
            VexmorMLNode required = pinata.getVXM("req_ml");
            int progress = (int)Math.Round(required.tokens[0].progressHuman());
            // Only progress beyond what was last confirmed is sent: 12.6 rounds to 13 and is
            // reported if the row says 12, but not if it says 13.
            if (progress > _row.getInt("last_confirmed"))
                _ = new Server.PinataConfirmProgress(pinata.id, progress);
            _m._readySign.Active = required.canAfford();
            // The countdown stops ahead of the real expiry by the grace period: expiry at 10000
            // with 300 of grace ends at 9700, and the state is then detected again.
            _m._timer.countTo(_row.getInt("expire_time") - Helpers.settingInt("daily_pinata_grace_period"), _m.setStateDirty);
        }

        public override void exit()
        {
            base.exit();
            _row.onUpdate -= _m.Updated;
        }
    }
}
