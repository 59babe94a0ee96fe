/*
 * Watches balls, daubs and claims, and holds the ball calls while a player is being taught. In the
 * first round GuideBall stops at a number on the first card, GuideDaub goes on to charging and
 * power-ups, and GuideClaim points at the bingo button. With paged cards, GuideBall also hints at
 * the cards on the other page until EndPageHints. Each kind of hint keeps its own pause, and
 * EndGuide lets go of them all.
 */
using static Ridar.Constants.Tutorial;
using static Ridar.SharedMascot;

namespace Ridar;

/// <summary>Leads players through their first round: what to do with a called number, how power-ups charge, how a bingo is called.</summary>
public sealed partial class ModalBingo
{
    /// <summary>Players may find out by themselves, before a hand shows them.</summary>
    const float Patience = 3, ChargeLight = 3;

    /// <summary>The first daub of all is enjoyed before anybody explains anything.</summary>
    const float FirstDaub = 0.9f;

    /// <summary>
    /// Each holds the action that ends its pause, or null when it holds none. They are apart so
    /// that ending one hint doesn't end the pause of another.
    /// </summary>
    Action? _ftueBallCallPause, _navHelperBallCallPause, _ballPause;
    bool _ftuePowerupChargingDialog, _ftuePowerupReadyDialog, _miniNavHelperActive, _hasCardsBeenSwitched;

    AnimatedBingoCard FirstCard => _animatedBingoCards[0];

    void InitializeGuide()
    {
        (_daubHighlightColourDefault, _daubHighlightButtonColourDefault) = (getColourFromSettings("daub_highlight_color", _daubHighlightColourDefault), getColourFromSettings("nav_highlight_color", _daubHighlightButtonColourDefault));
        if (_bingoGameInfo.bingoRoomExchange.typeId == MainFtue.FTUEBingoGameId)
            ZEMBTutorials.TutorialBeginOrContinue(MainFtue.Key);
        // The setting is optional, so its presence is tested before its cost is read.
        _miniNavHelperActive = HasPages && Helpers.SettingExists("mini_nav_helper_req") && Helpers.settingVXM("mini_nav_helper_req")!.canAfford();
    }

    /// <summary>Developers may try another one.</summary>
    static Color getColourFromSettings(string colourSettingKey, Color fallbackColour)
    {
        // A developer value of "" or "0" counts as not set. The colour is made fully opaque, and
        // text that can't be parsed gives the fallback.
        string tried = Game.Me!.personal.getString($"dev_{colourSettingKey}");
        return Color.TryParse(tried is "" or "0" ? Helpers.settingString(colourSettingKey, "") : tried, out Color colour) ? colour.WithAlpha(1) : fallbackColour;
    }

    /// <summary>Points there when the player hasn't found out after a while.</summary>
    void PointLater(Func<SceneObject?> target) => Helpers.DelayedCallback(this, () =>
    {
        // The target is asked for after the wait, not before; null means that the player has done
        // it meanwhile, and no hand appears.
        if (target() is { } o)
            SharedTapigator.GetInstance().pointToTarget(o);
    }, Patience);

    /// <summary>Balls wait until the player has done it.</summary>
    void HoldBalls(ref Action? held)
    {
        // Takes the new pause before ending the old one, so balls can't slip through between them,
        // and a field never holds more than one.
        Action? before = held;
        held = _bingoBallCaller.ballCallPause();
        before?.Invoke();
    }

    static void Release(ref Action? held)
    {
        // Clears the field before the call, so a release that leads back here finds nothing to do.
        // An empty field is simply skipped.
        Action? release = held;
        held = null;
        release?.Invoke();
    }

    void GuideBall(int ball)
    {
        if (IsMainFtue && FirstCard.cellNumberMap.TryGetValue(ball, out AnimatedBingoCardCell? called) && !called.cell.daubed)
        {
            HoldBalls(ref _ftueBallCallPause);
            PointLater(() => called.cell.daubed ? null : called.Object);
        }
        if (!HasPages)
            return;
        // Adds up the open daubs from the third card on. Negative counts are taken as 0, so 3 and
        // -1 give 3, not 2.
        int waiting = 0;
        for (int i = 2; i < _animatedBingoCards.Count; i++)
            waiting += Math.Max(0, _animatedBingoCards[i].bingoCard.availableDaubs);
        if (_miniNavHelperActive && waiting >= Helpers.settingInt("nav_helper_min_daubs", 2))
        {
            HoldBalls(ref _navHelperBallCallPause);
            PointLater(() => _miniNavHelperActive ? _bingoCardNavButton.Object : null);
        }
        // Paging is taught once a card with cardNum 2 or higher has missed more than one daub and
        // the tutorial is still available.
        if (_animatedBingoCards.Exists(static card => card.bingoCard.cardNum >= 2 && card.bingoCard.getCurrentMissedDaubCount() > 1) && ZEMBTutorials.TutorialAvailable(FourCardSwitch.Key))
            TeachPages();
    }

    /// <summary>Numbers wait on cards that the player doesn't see.</summary>
    void TeachPages()
    {
        ZEMBTutorials.TutorialBegin(FourCardSwitch.Key);
        // A player who has turned the cards already gets no lesson, but the tutorial is still
        // begun and ended, as for the others. The dim and the pause outlast TutorialEnd:
        // EndPageHints or EndGuide removes them.
        if (!_hasCardsBeenSwitched && !_paged)
        {
            HoldBalls(ref _ballPause);
            _tutorialDimAndHighlight.Object.Active = true;
            _tutorialDimAndHighlight.dimAndHightlight(_bingoCardNavButton.Object, null, setCanvasLayerInstead: true);
            Speak(FourCardSwitch.MascotDialog, BlurbIconType.None, "", FourCardSwitch.ID, HideMascot);
        }
        ZEMBTutorials.TutorialEnd(FourCardSwitch.Key);
    }

    /// <summary>The player has turned the cards: no more hints.</summary>
    void EndPageHints()
    {
        _hasCardsBeenSwitched = true;
        if (_miniNavHelperActive)
        {
            _miniNavHelperActive = false;
            SharedTapigator.ClearInstance();
            Release(ref _navHelperBallCallPause);
        }
        // A held _ballPause means that TeachPages has put up its highlight, so only then is there
        // one to remove.
        if (_ballPause != null)
        {
            _tutorialDimAndHighlight.cleanUpHighlight();
            Release(ref _ballPause);
        }
    }

    /// <summary>After the first daubs: what they charge, and what comes of it.</summary>
    void GuideDaub(Daub daub)
    {
        // Without a pause from GuideBall or a later step, no lesson is waiting for this daub.
        if (!IsMainFtue || _ftueBallCallPause == null)
            return;
        SharedTapigator.ClearInstance();
        // On the first daub the balls stay held: TeachCharging follows after 0.9, and its cleanup
        // releases them. Later daubs, or a round without slots, release them at once.
        if (!_ftuePowerupChargingDialog && _bingoPowerups.powerupSlots.Count > 0)
        {
            _ftuePowerupChargingDialog = true;
            ZEMBTutorials.LogStep(MainFtue.Key, MainFtue.StepFirstDaub);
            Helpers.DelayedCallback(this, TeachCharging, FirstDaub);
        }
        else
            Release(ref _ftueBallCallPause);
        // Comes after the release above, as TeachPowerup takes a pause of its own for a daub that
        // has earned a power-up.
        if (!_ftuePowerupReadyDialog && _bingoPowerups.powerupsEarnedFromDaubs.ContainsKey(daub.bingoCardCell))
            TeachPowerup();
    }

    void TeachCharging()
    {
        // The round may have left the playing state during the delay.
        if (_gameState.state is not BingoState.StateGame)
            return;
        ShowPuzzleDim(true);
        Speak(MainFtue.LocalizationPowerupCharge, BlurbIconType.None, "", MainFtue.ID, null, stays: true);
        _tutorialDimAndHighlight.Object.Active = true;
        _tutorialDimAndHighlight.dimAndHightlight(_powerupSelector.primarySlot, ChargeLight, handleCleanupFtueChargePowerup, setCanvasLayerInstead: true);
    }

    /// <summary>
    /// Called back by the highlight of TeachCharging; this is where the pause that began with the
    /// first called number ends.
    /// </summary>
    void handleCleanupFtueChargePowerup()
    {
        Release(ref _ftueBallCallPause);
        ShowPuzzleDim(false);
        HideMascot();
    }

    void TeachPowerup()
    {
        _ftuePowerupReadyDialog = true;
        ZEMBTutorials.LogStep(MainFtue.Key, MainFtue.StepPowerupCharged);
        Speak(MainFtue.LocalizationPowerupReady, BlurbIconType.None, "", MainFtue.ID, null, stays: true);
        HoldBalls(ref _ftueBallCallPause);
        _tutorialDimAndHighlight.Object.Active = true;
        _tutorialDimAndHighlight.dimAndHightlight(_powerupSelector.primarySlot, handleFtuePowerupSelected, growShrink: false, setCanvasLayerInstead: true);
        // One power-up still banked after the wait means that it hasn't been used, so the hand
        // points at the slot.
        PointLater(() => _bingoPowerups.powerupSlots[0].bankedPowerups == 1 ? _powerupSelector.primarySlot : null);
    }

    void handleFtuePowerupSelected()
    {
        SharedTapigator.ClearInstance();
        Release(ref _ftueBallCallPause);
        // The highlight reports the choice, and the power-up is used from here.
        _powerupSelector.useFirstSlotPowerup();
        HideMascot();
    }

    /// <summary>A bingo is there: the button that calls it.</summary>
    void GuideClaim()
    {
        // Only the first card is guided, and only while it has a bingo to claim and a button to
        // claim it with.
        if (!IsMainFtue || !FirstCard.bingoCard.hasPendingBingos || FirstCard.claimBingosButton is not { } button)
            return;
        ZEMBTutorials.LogStep(MainFtue.Key, MainFtue.StepBingoAvailable);
        HoldBalls(ref _ftueBallCallPause);
        PointLater(() => FirstCard.bingoCard.hasPendingBingos ? button : null);
    }

    /// <summary>It was called: balls go on, also when nothing is left to daub.</summary>
    void GuideClaimed()
    {
        if (!IsMainFtue)
            return;
        if (FirstCard.bingoCard.bingosClaimed > 0 && _puzzlePieceToolTipArea.Active)
        {
            _puzzlePieceToolTipText.Value = new StringLocalized("It is yours!").value;
            _puzzlePieceToolTipArea.PunchScale(new(0.15f), 0.5f, 3);
        }
        // Claims can come without a guide pause; then there is no hand or pause to clear.
        if (_ftueBallCallPause == null)
            return;
        SharedTapigator.ClearInstance();
        Release(ref _ftueBallCallPause);
    }

    /// <summary>Nothing that teaches goes on beyond the playing.</summary>
    void EndGuide()
    {
        // Can run from any stage of the lessons, since Release skips pauses that aren't held.
        SharedTapigator.ClearInstance();
        Release(ref _ftueBallCallPause);
        Release(ref _navHelperBallCallPause);
        Release(ref _ballPause);
        HideMascot();
        _tutorialDimAndHighlight.cleanUpHighlight();
        if (ZEMBTutorials.IsActive(FourCardSwitch.Key))
            ZEMBTutorials.TutorialEnd(FourCardSwitch.Key);
    }
}
