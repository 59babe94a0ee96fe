/*
 * Holds back the balls and points at things while a player learns. GuideBall reacts to a called
 * number, GuideDaub to a daub, EndPageHints to turned cards and GuideClaimed to a called bingo;
 * EndGuide ends whatever is still going on. Each of three pauses has its own field, which
 * HoldBalls fills and Release empties, so one lesson can end without ending another's pause. Hints
 * are delayed, and look again at the state before they point.
 */
using static Common.Constants.Tutorial;
using static Ridar.SharedMascot;

namespace Ridar;

/// <summary>Leads players through their first round: what to do with a called number, how power-ups charge, how a bingo is called.</summary>
public sealed class RoomGuide : RoomPart
{
    /// <summary>Players may find out by themselves, before a hand shows them.</summary>
    const float Patience = 3, ChargeLight = 3;

    /// <summary>The first daub of all is enjoyed before anybody explains anything.</summary>
    const float FirstDaub = 0.9f;

    /// <summary>
    /// Each holds the action that ends its pause, and null means that none is held. GuideDaub and
    /// EndPageHints also read this as a sign that a lesson is waiting.
    /// </summary>
    Action? _ftueBallCallPause, _navHelperBallCallPause, _ballPause;
    /// <summary>
    /// The two dialog flags are set when their lesson starts and are not reset, so each is given
    /// once. _miniNavHelperActive holds from Begin until the cards are first turned.
    /// </summary>
    bool _ftuePowerupChargingDialog, _ftuePowerupReadyDialog, _miniNavHelperActive, _hasCardsBeenSwitched;

    AnimatedBingoCard FirstCard => Cards.animatedBingoCards[0];

    public override void Begin()
    {
        if (bingoGameInfo.bingoRoomExchange.typeId == MainFtue.FTUEBingoGameId)
            ZEMBTutorials.TutorialBeginOrContinue(MainFtue.Key);
        else if (ZEMBTutorials.ActiveTutorial is { } left)
            ZEMBTutorials.TutorialEnd(left.key, TutorialEnding.Dropped); // it belongs elsewhere, and would hold up what is explained here
        // The setting's existence is tested before it is read, because the result is used without
        // a null check.
        _miniNavHelperActive = Pages.HasPages && Helpers.SettingExists("mini_nav_helper_req") && Helpers.settingVXM("mini_nav_helper_req")!.canAfford();
    }

    /// <summary>Points there when the player hasn't found out after a while.</summary>
    void PointLater(Func<SceneObject?> target) => Helpers.DelayedCallback(this, () =>
    {
        // The target is asked for only now, after the delay; null means that the player has
        // already done it, and no hint appears.
        if (target() is { } o)
            SharedTapigator.GetInstance().pointToTarget(o);
    }, Patience);

    /// <summary>Balls wait until the player has done it.</summary>
    void HoldBalls(ref Action? held)
    {
        // The new pause is taken before the old one is released, so that balls can't slip through
        // between the two. Holding twice therefore leaves one pause, not two.
        Action? before = held;
        held = bingoBallCaller.ballCallPause();
        before?.Invoke();
    }

    static void Release(ref Action? held)
    {
        // The field is emptied before the action runs, so code that the action sets off sees no
        // pause and can take a new one without losing it. With nothing held this does nothing.
        Action? release = held;
        held = null;
        release?.Invoke();
    }

    internal void GuideBall(int ball)
    {
        // A number that is missing from the first card, or already daubed there, doesn't stop the
        // balls.
        if (IsMainFtue && FirstCard.cellNumberMap.TryGetValue(ball, out AnimatedBingoCardCell? called) && !called.cell.daubed)
        {
            HoldBalls(ref _ftueBallCallPause);
            PointLater(() => called.cell.daubed ? null : called.Object);
        }
        if (!Pages.HasPages)
            return;
        // Only cards from the third on are counted, as the first two are in view until the cards
        // are turned. A negative count is taken as 0, so that it can't hide another card's waiting
        // numbers.
        int waiting = 0;
        for (int i = 2; i < Cards.animatedBingoCards.Count; i++)
            waiting += Math.Max(0, Cards.animatedBingoCards[i].bingoCard.availableDaubs);
        // With a limit of 2, one number waiting on the third card and one on the fourth are
        // enough, since the sum counts.
        if (_miniNavHelperActive && waiting >= Helpers.settingInt("nav_helper_min_daubs", 2))
        {
            HoldBalls(ref _navHelperBallCallPause);
            PointLater(() => _miniNavHelperActive ? Pages.bingoCardNavButton.Object : null);
        }
        // Here a single card must have missed at least two; one on each of two cards doesn't
        // count.
        if (Cards.animatedBingoCards.Any(static card => card.bingoCard.cardNum >= 2 && card.bingoCard.getCurrentMissedDaubCount() > 1) &&
            ZEMBTutorials.TutorialAvailable(FourCardSwitch.Key))
            TeachPages();
    }

    /// <summary>Numbers wait on cards that the player doesn't see.</summary>
    void TeachPages()
    {
        ZEMBTutorials.TutorialBegin(FourCardSwitch.Key);
        // A player who has already turned the cards needs no lesson: it is begun and ended at
        // once, with nothing shown.
        if (!_hasCardsBeenSwitched && !Pages.paged)
        {
            HoldBalls(ref _ballPause);
            Lessons.tutorialDimAndHighlight.Object.Active = true;
            Lessons.tutorialDimAndHighlight.dimAndHightlight(Pages.bingoCardNavButton.Object, Pages.tapPageCards, setCanvasLayerInstead: true);
            SharedTapigator.GetInstance().pointToTarget(Pages.bingoCardNavButton.Object);
            Lessons.Speak(FourCardSwitch.MascotDialog, BlurbIconType.None, "", FourCardSwitch.ID, Lessons.HideMascot);
        }
        // Ended here even when the dialog has just opened. The pause and the highlight outlast
        // this call, until EndPageHints or EndGuide removes them.
        ZEMBTutorials.TutorialEnd(FourCardSwitch.Key);
    }

    /// <summary>The player has turned the cards: no more hints.</summary>
    internal void EndPageHints()
    {
        // Remembered even if no hint is showing, so that TeachPages later stays silent.
        _hasCardsBeenSwitched = true;
        if (_miniNavHelperActive)
        {
            _miniNavHelperActive = false;
            SharedTapigator.ClearInstance();
            Release(ref _navHelperBallCallPause);
        }
        // A held pause means that the page lesson is open, so its highlight and mascot are cleared
        // only then.
        if (_ballPause != null)
        {
            Lessons.tutorialDimAndHighlight.cleanUpHighlight();
            Lessons.HideMascot();
            SharedTapigator.ClearInstance();
            Release(ref _ballPause);
        }
    }

    /// <summary>Whatever has daubed a cell, balls go on, or wait for the bingo that it has made.</summary>
    internal void GuideDaub(Daub daub)
    {
        if (!IsMainFtue)
            return;
        if (_ftueBallCallPause != null)
            TeachDaub(daub);
        // Comes after TeachDaub, which may have released the balls: if the daub made a bingo, they
        // are held again.
        GuideClaim();
    }

    /// <summary>After the first daubs: what they charge, and what comes of it.</summary>
    void TeachDaub(Daub daub)
    {
        SharedTapigator.ClearInstance();
        // For the charging lesson the pause is kept, through the delay and the highlight, until
        // handleCleanupFtueChargePowerup releases it. Otherwise the balls go on at once.
        if (!_ftuePowerupChargingDialog && bingoPowerups.powerupSlots.Count > 0)
        {
            _ftuePowerupChargingDialog = true;
            ZEMBTutorials.LogStep(MainFtue.Key, MainFtue.StepFirstDaub);
            Helpers.DelayedCallback(this, TeachCharging, FirstDaub);
        }
        else
            Release(ref _ftueBallCallPause);
        // Asks whether this very cell earned a power-up, which can be so on the first daub too.
        if (!_ftuePowerupReadyDialog && bingoPowerups.powerupsEarnedFromDaubs.ContainsKey(daub.bingoCardCell))
            TeachPowerup();
    }

    void TeachCharging()
    {
        // The game may have left the playing state during the delay, and the lesson must not open
        // then.
        if (gameState.state is not BingoState.StateGame)
            return;
        Intro.ShowPuzzleDim(true);
        Lessons.Speak(MainFtue.LocalizationPowerupCharge, BlurbIconType.None, "", MainFtue.ID, null, stays: true);
        Lessons.tutorialDimAndHighlight.Object.Active = true;
        Lessons.tutorialDimAndHighlight.dimAndHightlight(Powerups.powerupSelector.primarySlot, ChargeLight, handleCleanupFtueChargePowerup, setCanvasLayerInstead: true);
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
        // The daub may just have released the balls, so they are held anew until the power-up is
        // used.
        HoldBalls(ref _ftueBallCallPause);
        Lessons.tutorialDimAndHighlight.Object.Active = true;
        Lessons.tutorialDimAndHighlight.dimAndHightlight(Powerups.powerupSelector.primarySlot, handleFtuePowerupSelected, growShrink: false, setCanvasLayerInstead: true);
        // After the delay the hand shows only if exactly one power-up is still banked in the first
        // slot.
        PointLater(() => bingoPowerups.powerupSlots[0].bankedPowerups == 1 ? Powerups.powerupSelector.primarySlot : null);
    }

    void handleFtuePowerupSelected()
    {
        SharedTapigator.ClearInstance();
        Release(ref _ftueBallCallPause);
        // The highlight calls this handler in place of the slot, so the power-up is used from
        // here.
        Powerups.powerupSelector.useFirstSlotPowerup();
        Lessons.HideMascot();
    }

    /// <summary>A bingo is there: the button that calls it.</summary>
    void GuideClaim()
    {
        if (!FirstCard.bingoCard.hasPendingBingos || FirstCard.claim.claimBingosButton is not { } button)
            return;
        ZEMBTutorials.LogStep(MainFtue.Key, MainFtue.StepBingoAvailable);
        // Runs at each daub while a bingo is pending; HoldBalls swaps the pause, so repeated calls
        // don't pile up.
        HoldBalls(ref _ftueBallCallPause);
        PointLater(() => FirstCard.bingoCard.hasPendingBingos ? button : null);
    }

    /// <summary>It was called: balls go on, also when nothing is left to daub.</summary>
    internal void GuideClaimed()
    {
        if (!IsMainFtue)
            return;
        if (FirstCard.bingoCard.bingosClaimed > 0 && Intro.puzzlePieceToolTipArea.Active)
        {
            Intro.puzzlePieceToolTipText.Value = new StringLocalized("It's yours!").value;
            Intro.puzzlePieceToolTipArea.PunchScale(new(0.15f), 0.5f, 3);
        }
        // With no pause of this kind held, the pointer is left alone, as it may belong to a page
        // hint.
        if (_ftueBallCallPause == null)
            return;
        SharedTapigator.ClearInstance();
        Release(ref _ftueBallCallPause);
    }

    /// <summary>Nothing that teaches goes on beyond the playing.</summary>
    internal void EndGuide()
    {
        // Release does nothing for a pause that isn't held, so this can be called at any stage,
        // and more than once.
        SharedTapigator.ClearInstance();
        Release(ref _ftueBallCallPause);
        Release(ref _navHelperBallCallPause);
        Release(ref _ballPause);
        Lessons.HideMascot();
        Lessons.tutorialDimAndHighlight.cleanUpHighlight();
        if (ZEMBTutorials.IsActive(FourCardSwitch.Key))
            ZEMBTutorials.TutorialEnd(FourCardSwitch.Key);
    }
}
