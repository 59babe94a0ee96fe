using static Ridar.Constants.Tutorial;
using static Ridar.SharedMascot;

namespace Ridar;

/// <summary>Leads players through their first round: what to do with a called number, how power-ups charge, how a bingo is called.</summary>
public sealed class RoomGuide : RoomPart
{
    /// <summary>Players may find out by themselves, before a hand shows them.</summary>
    const float Patience = 3, ChargeLight = 3;

    /// <summary>The first daub of all is enjoyed before anybody explains anything.</summary>
    const float FirstDaub = 0.9f;

    Action? _ftueBallCallPause, _navHelperBallCallPause, _ballPause;
    bool _ftuePowerupChargingDialog, _ftuePowerupReadyDialog, _miniNavHelperActive, _hasCardsBeenSwitched;

    AnimatedBingoCard FirstCard => Cards._animatedBingoCards[0];

    public override void Begin()
    {
        (Cards._daubHighlightColourDefault, Cards._daubHighlightButtonColourDefault) = (getColourFromSettings("daub_highlight_color", Cards._daubHighlightColourDefault), getColourFromSettings("nav_highlight_color", Cards._daubHighlightButtonColourDefault));
        if (bingoGameInfo.bingoRoomExchange.typeId == MainFtue.FTUEBingoGameId)
            ZEMBTutorials.TutorialBeginOrContinue(MainFtue.Key);
        _miniNavHelperActive = Pages.HasPages && Helpers.SettingExists("mini_nav_helper_req") && Helpers.settingVXM("mini_nav_helper_req")!.canAfford();
    }

    /// <summary>Developers may try another one.</summary>
    static Color getColourFromSettings(string colourSettingKey, Color fallbackColour)
    {
        string tried = Game.Me!.personal.getString($"dev_{colourSettingKey}");
        return Color.TryParse(tried is "" or "0" ? Helpers.settingString(colourSettingKey, "") : tried, out Color colour) ? colour.WithAlpha(1) : fallbackColour;
    }

    /// <summary>Points there when the player hasn't found out after a while.</summary>
    void PointLater(Func<SceneObject?> target) => Helpers.DelayedCallback(this, () =>
    {
        if (target() is { } o)
            SharedTapigator.GetInstance().pointToTarget(o);
    }, Patience);

    /// <summary>Balls wait until the player has done it.</summary>
    void HoldBalls(ref Action? held)
    {
        Action? before = held;
        held = bingoBallCaller.ballCallPause();
        before?.Invoke();
    }

    static void Release(ref Action? held)
    {
        Action? release = held;
        held = null;
        release?.Invoke();
    }

    internal void GuideBall(int ball)
    {
        if (IsMainFtue && FirstCard.cellNumberMap.TryGetValue(ball, out AnimatedBingoCardCell? called) && !called.cell.daubed)
        {
            HoldBalls(ref _ftueBallCallPause);
            PointLater(() => called.cell.daubed ? null : called.Object);
        }
        if (!Pages.HasPages)
            return;
        int waiting = 0;
        for (int i = 2; i < Cards._animatedBingoCards.Count; i++)
            waiting += Math.Max(0, Cards._animatedBingoCards[i].bingoCard.availableDaubs);
        if (_miniNavHelperActive && waiting >= Helpers.settingInt("nav_helper_min_daubs", 2))
        {
            HoldBalls(ref _navHelperBallCallPause);
            PointLater(() => _miniNavHelperActive ? Pages._bingoCardNavButton.Object : null);
        }
        if (Cards._animatedBingoCards.Exists(static card => card.bingoCard.cardNum >= 2 && card.bingoCard.getCurrentMissedDaubCount() > 1) && ZEMBTutorials.TutorialAvailable(FourCardSwitch.Key))
            TeachPages();
    }

    /// <summary>Numbers wait on cards that the player doesn't see.</summary>
    void TeachPages()
    {
        ZEMBTutorials.TutorialBegin(FourCardSwitch.Key);
        if (!_hasCardsBeenSwitched && !Pages._paged)
        {
            HoldBalls(ref _ballPause);
            Lessons._tutorialDimAndHighlight.Object.Active = true;
            Lessons._tutorialDimAndHighlight.dimAndHightlight(Pages._bingoCardNavButton.Object, null, setCanvasLayerInstead: true);
            Lessons.Speak(FourCardSwitch.MascotDialog, BlurbIconType.None, "", FourCardSwitch.ID, Lessons.HideMascot);
        }
        ZEMBTutorials.TutorialEnd(FourCardSwitch.Key);
    }

    /// <summary>The player has turned the cards: no more hints.</summary>
    internal void EndPageHints()
    {
        _hasCardsBeenSwitched = true;
        if (_miniNavHelperActive)
        {
            _miniNavHelperActive = false;
            SharedTapigator.ClearInstance();
            Release(ref _navHelperBallCallPause);
        }
        if (_ballPause != null)
        {
            Lessons._tutorialDimAndHighlight.cleanUpHighlight();
            Release(ref _ballPause);
        }
    }

    /// <summary>After the first daubs: what they charge, and what comes of it.</summary>
    internal void GuideDaub(Daub daub)
    {
        if (!IsMainFtue || _ftueBallCallPause == null)
            return;
        SharedTapigator.ClearInstance();
        if (!_ftuePowerupChargingDialog && bingoPowerups.powerupSlots.Count > 0)
        {
            _ftuePowerupChargingDialog = true;
            ZEMBTutorials.LogStep(MainFtue.Key, MainFtue.StepFirstDaub);
            Helpers.DelayedCallback(this, TeachCharging, FirstDaub);
        }
        else
            Release(ref _ftueBallCallPause);
        if (!_ftuePowerupReadyDialog && bingoPowerups.powerupsEarnedFromDaubs.ContainsKey(daub.bingoCardCell))
            TeachPowerup();
    }

    void TeachCharging()
    {
        if (gameState.state is not BingoState.StateGame)
            return;
        Intro.ShowPuzzleDim(true);
        Lessons.Speak(MainFtue.LocalizationPowerupCharge, BlurbIconType.None, "", MainFtue.ID, null, stays: true);
        Lessons._tutorialDimAndHighlight.Object.Active = true;
        Lessons._tutorialDimAndHighlight.dimAndHightlight(Powerups._powerupSelector.primarySlot, ChargeLight, handleCleanupFtueChargePowerup, setCanvasLayerInstead: true);
    }

    void handleCleanupFtueChargePowerup()
    {
        Release(ref _ftueBallCallPause);
        Intro.ShowPuzzleDim(false);
        Lessons.HideMascot();
    }

    void TeachPowerup()
    {
        _ftuePowerupReadyDialog = true;
        ZEMBTutorials.LogStep(MainFtue.Key, MainFtue.StepPowerupCharged);
        Lessons.Speak(MainFtue.LocalizationPowerupReady, BlurbIconType.None, "", MainFtue.ID, null, stays: true);
        HoldBalls(ref _ftueBallCallPause);
        Lessons._tutorialDimAndHighlight.Object.Active = true;
        Lessons._tutorialDimAndHighlight.dimAndHightlight(Powerups._powerupSelector.primarySlot, handleFtuePowerupSelected, growShrink: false, setCanvasLayerInstead: true);
        PointLater(() => bingoPowerups.powerupSlots[0].bankedPowerups == 1 ? Powerups._powerupSelector.primarySlot : null);
    }

    void handleFtuePowerupSelected()
    {
        SharedTapigator.ClearInstance();
        Release(ref _ftueBallCallPause);
        Powerups._powerupSelector.useFirstSlotPowerup();
        Lessons.HideMascot();
    }

    /// <summary>A bingo is there: the button that calls it.</summary>
    internal void GuideClaim()
    {
        if (!IsMainFtue || !FirstCard.bingoCard.hasPendingBingos || FirstCard.claimBingosButton is not { } button)
            return;
        ZEMBTutorials.LogStep(MainFtue.Key, MainFtue.StepBingoAvailable);
        HoldBalls(ref _ftueBallCallPause);
        PointLater(() => FirstCard.bingoCard.hasPendingBingos ? button : null);
    }

    /// <summary>It was called: balls go on, also when nothing is left to daub.</summary>
    internal void GuideClaimed()
    {
        if (!IsMainFtue)
            return;
        if (FirstCard.bingoCard.bingosClaimed > 0 && Intro._puzzlePieceToolTipArea.Active)
        {
            Intro._puzzlePieceToolTipText.Value = new StringLocalized("It is yours!").value;
            Intro._puzzlePieceToolTipArea.PunchScale(new(0.15f), 0.5f, 3);
        }
        if (_ftueBallCallPause == null)
            return;
        SharedTapigator.ClearInstance();
        Release(ref _ftueBallCallPause);
    }

    /// <summary>Nothing that teaches goes on beyond the playing.</summary>
    internal void EndGuide()
    {
        SharedTapigator.ClearInstance();
        Release(ref _ftueBallCallPause);
        Release(ref _navHelperBallCallPause);
        Release(ref _ballPause);
        Lessons.HideMascot();
        Lessons._tutorialDimAndHighlight.cleanUpHighlight();
        if (ZEMBTutorials.IsActive(FourCardSwitch.Key))
            ZEMBTutorials.TutorialEnd(FourCardSwitch.Key);
    }
}
