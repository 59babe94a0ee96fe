using Orientation = Ridar.TooltipBase.Orientation;

namespace Ridar;

/// <summary>What players are led through at the choice of cards: their second round, more cards, new boost levels, and what is collected on the way.</summary>
public sealed class PregameLessons : PregamePart
{
    const float HintTime = 3, PointerDelay = 4;

    static readonly (int Level, string Key, string Tooltip)[] _boostTutorials =
    [
        (Constants.BoostTypes.Super.ID, Constants.Tutorial.BoostSuper.Key, Constants.Tutorial.BoostSuper.ToolTipLocalization),
        (Constants.BoostTypes.Mega.ID, Constants.Tutorial.BoostMega.Key, Constants.Tutorial.BoostMega.ToolTipLocalization),
        (Constants.BoostTypes.Epic.ID, Constants.Tutorial.BoostEpic.Key, Constants.Tutorial.BoostEpic.ToolTipLocalization),
        (Constants.BoostTypes.Legendary.ID, Constants.Tutorial.BoostLegendary.Key, Constants.Tutorial.BoostLegendary.ToolTipLocalization),
        (Constants.BoostTypes.Mythic.ID, Constants.Tutorial.BoostMythic.Key, Constants.Tutorial.BoostMythic.ToolTipLocalization),
    ];

    [Field] TutorialDimAndHighlight _tutorialDimHighlight;
    [Field] SceneObject _mascotAnchor;

    /// <summary>The way to where cards can be laid out in another way.</summary>
    [Field] SceneObject _buttonSettingsTransform;
    [Field] Sound _ftueCardSwitchSFX, _ftuePlayGameSFX, _ftueToolTipSfx;

    Sequence _pointer;
    bool _fourCardTutorialStarted;

    static SharedMascot Mascot => SharedMascot.GetInstance();

    /// <summary>Shows one new thing. Ends when the player is through with it.</summary>
    internal async Task Teach()
    {
        playPregameTutorials();
        if (ZEMBTutorials.ActiveTutorial == null)
            return;
        Pregame.gains.closeIcons();
        Pregame.unpausePostGameInteraction();
        while (Exists(this) && ZEMBTutorials.ActiveTutorial != null)
            await Await.Callback(Game.WaitOneFrame);
        if (Exists(this))
            await Pregame.inFront();
        if (Exists(this) && !Pregame.isInteractable)
            Pregame.clearQueue(); // a round begins
    }

    sealed class TeachStep : PregameStep
    {
        public override string Name => "teach";

        public override Task Run() => Pregame.Lessons.Teach();
    }

    /// <summary>Begins the first that is due; there is one at a time.</summary>
    public void playPregameTutorials()
    {
        if (ZEMBTutorials.TutorialAvailable(Constants.Tutorial.SecondGame.Key))
        {
            ZEMBTutorials.TutorialBegin(Constants.Tutorial.SecondGame.Key);
            MascotIn(playSecondGameDialog);
        }
        else if (ZEMBTutorials.ActiveTutorial == null && ZEMBTutorials.HasTaught)
            return;
        else if (IsDue(Constants.Tutorial.FourCardUnlock.Key))
        {
            ZEMBTutorials.TutorialBeginOrContinue(Constants.Tutorial.FourCardUnlock.Key);
            ShowFourCards();
        }
        else if (Array.Find(_boostTutorials, static one => IsDue(one.Key)) is { Key: not null } boost)
        {
            Action release = Pregame.interactabilityPause();
            if (ZEMBTutorials.IsActive(boost.Key))
                handleBoostTutorialRequest(boost.Level, release);
            else
                ZEMBTutorials.TutorialBegin(boost.Key, afterStartLog: new(_ => handleBoostTutorialRequest(boost.Level, release)));
        }
        else if (ZEMBTutorials.TutorialAvailable(Constants.Tutorial.WildPuzzlePiece.Key))
        {
            ZEMBTutorials.TutorialBegin(Constants.Tutorial.WildPuzzlePiece.Key);
            playWildPuzzlePieceTutorial();
        }
        else if (ZEMBTutorials.IsActive(Constants.Tutorial.WildPuzzlePiece.Key))
        {
            ZEMBTutorials.TutorialBeginOrContinue(Constants.Tutorial.WildPuzzlePiece.Key);
            playWildPuzzlePieceTutorial();
        }
        else if (ZEMBTutorials.IsActive(Constants.Tutorial.PregameMilestones.Key))
            ShowMilestones();
        else if (ZEMBTutorials.TutorialAvailable(Constants.Tutorial.PregameMilestones.Key))
            ZEMBTutorials.TutorialBegin(Constants.Tutorial.PregameMilestones.Key, afterStartLog: new(_ => ShowMilestones()));
        else if (Pregame.gains.iconTutorialController is var icons && icons.checkForAvailableFeatureIconTutorial(null))
            icons.begin(Pregame);
        else if (!Pregame.IsEvent && Features.Of<IFirstEventGame>().Any(static game => game.IsReady) && ZEMBTutorials.TutorialAvailable(Constants.Tutorial.FTUEVantorelsPreGame.Key))
        {
            ZEMBTutorials.TutorialBegin(Constants.Tutorial.FTUEVantorelsPreGame.Key);
            MascotIn(playFTUEVantorelsPregameDialog);
        }
        if (ZEMBTutorials.ActiveTutorial is { } active)
            Helpers.Log($"Active Tutorial: {active.key}");
    }

    /// <summary>The lobby may have sent the player here to go on with it.</summary>
    static bool IsDue(string key) => ZEMBTutorials.IsActive(key) || ZEMBTutorials.TutorialAvailable(key);

    void ShowMilestones()
    {
        Pregame.milestones.playUnlockAnimation();
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.PregameMilestones.Key);
    }

    /// <summary>The second round is played with two cards.</summary>
    void playSecondGameDialog()
    {
        SceneObject two = Pregame.Cards.Choices[1].tutorialTransform, play = Pregame.Play.buttonPlay.Object;
        Mascot.playLocalizationHigh(Constants.Tutorial.SecondGame.Localization2CardGame, stayOnScreen: true, disableSkip: MustHear(Constants.Tutorial.SecondGame.ID));
        SharedTapigator hand = SharedTapigator.GetInstance();
        hand.startPosition = SharedTapigator.StartPosition.BottomRight;
        _tutorialDimHighlight.dimAndHightlight(two, () =>
        {
            SoundPlayer.PlaySoundClip(_ftueCardSwitchSFX);
            Pregame.Cards.Choices[1].tapSelect();
            hand.clear();
            _tutorialDimHighlight.dimAndHightlight(play, () =>
            {
                SoundPlayer.PlaySoundClip(_ftuePlayGameSFX);
                hand.clear();
                ZEMBTutorials.TutorialEnd(Constants.Tutorial.SecondGame.Key);
                Pregame.Play.tapPlay();
            }, setCanvasLayerInstead: true);
            hand.pointToTarget(play);
            Mascot.forceEndDialog(() => Mascot.animateOut());
        }, setCanvasLayerInstead: true);
        hand.pointToTarget(two);
    }

    void ShowFourCards()
    {
        if (_fourCardTutorialStarted)
            return;
        _fourCardTutorialStarted = true;
        VuzavoviPregameCardCount1 four = Pregame.Cards.Choices[3];
        bool isChosen = Helpers.settingBool("ftue_auto_select_4_card");
        if (isChosen)
            four.tapSelect();
        SoundPlayer.PlaySoundClip(_ftueToolTipSfx);
        Hint("tooltip_ftue_4card_unlock", four.tutorialTransform, Orientation.NorthWest);
        _pointer = new Sequence().Owner(this).AppendInterval(PointerDelay)
            .Append(() => SharedTapigator.GetInstance().pointToTarget(isChosen ? Pregame.Play.buttonPlay.Object : four.tutorialTransform));
    }

    /// <summary>The level is named and its lock opens. It costs more, so the player chooses it or doesn't.</summary>
    async void handleBoostTutorialRequest(int sequenceNumber, Action release)
    {
        (int Level, string Key, string Tooltip) tutorial = Array.Find(_boostTutorials, one => one.Level == sequenceNumber);
        release();
        ZEMBTutorials.TutorialEnd(tutorial.Key);
        await ModalBoostUnlock.Make(modal => modal.initBoostLevel(sequenceNumber - 1));
        if (!Exists(this) || Pregame.Rooms.boostBars.FirstOrDefault(bar => bar.boostId == sequenceNumber) is not { } unlocked)
            return;
        await unlocked.playUnlockAnimation();
        if (!Exists(this) || sequenceNumber > Constants.BoostTypes.Mega.ID)
            return;
        unlocked.playUnlockToolTip(tutorial.Tooltip);
    }

    public void playWildPuzzlePieceTutorial() => MascotIn(() => Mascot.playLocalizationHigh("modal_profile_wild_puzzle_piece_ftue", () =>
    {
        Mascot.animateOut();
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.WildPuzzlePiece.Key);
    }, disableSkip: MustHear(Constants.Tutorial.WildPuzzlePiece.ID)));

    /// <summary>This round leads to an event's game, which the player doesn't know yet.</summary>
    void playFTUEVantorelsPregameDialog() => Mascot.playLocalizationHigh(Constants.Tutorial.FTUEVantorelsPreGame.MascotDialog1, () =>
    {
        Mascot.animateOut();
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.FTUEVantorelsPreGame.Key);
        if (Exists(this))
            Pregame.playQueue();
    }, disableSkip: MustHear(Constants.Tutorial.FTUEVantorelsPreGame.ID));

    public void playFourCardSettingsToolTip() => Hint("You can change that in the settings, in the lobby.", _buttonSettingsTransform, Orientation.SouthWest);

    /// <summary>Nobody else goes on with what was left in the middle, and it would hold up all others.</summary>
    public static void cleanUpTutorials()
    {
        ZEMBTutorials.TutorialCancel(Constants.Tutorial.SecondGame.Key);
        ZEMBTutorials.TutorialCancel(Constants.Tutorial.FourCardUnlock.Key);
        ZEMBTutorials.TutorialCancel(Constants.Tutorial.FTUEVantorelsPreGame.Key);
    }

    void MascotIn(Action arrived)
    {
        Mascot.setData(new(_mascotAnchor, CanvasManager.Layer.Modal));
        Mascot.animateOut(immediate: true);
        Mascot.animateIn(arrived);
    }

    static void Hint(string key, SceneObject at, Orientation orientation) => TooltipFactory.CreateTooltipText(new StringLocalized(key).value, at, orientation, duration: HintTime);

    static bool MustHear(int tutorial) => TypeSelect.Select("tutorials", tutorial) is { } row && row.hasColumn("disable_skip") && row.getBool("disable_skip");

    /// <summary>Whoever taps has understood it.</summary>
    protected override void Update()
    {
        if (!_fourCardTutorialStarted || !ZEMBTutorials.IsActive(Constants.Tutorial.FourCardUnlock.Key))
            return;
        foreach (Pointer pointer in Input.Pointers)
            if (pointer.WentDown)
            {
                _pointer.Kill();
                SharedTapigator.ClearInstance();
                ZEMBTutorials.TutorialEnd(Constants.Tutorial.FourCardUnlock.Key);
                return;
            }
    }
}
