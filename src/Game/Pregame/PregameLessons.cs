using Orientation = Ridar.TooltipBase.Orientation;

namespace Ridar;

/// <summary>What players are led through at the choice of cards: their second round, more cards, new boost levels, and what is collected on the way.</summary>
public sealed class PregameLessons : PregamePart
{
    const float HintTime = 3, PointerDelay = 4, Glance = 0.3f;

    /// <summary>What is taught here, in this order: the tutorial, what plays it, and when it suits if that isn't always.</summary>
    static readonly Lesson[] _lessons =
    [
        new(Constants.Tutorial.SecondGame.Key, static here => here.MascotIn(here.playSecondGameDialog)),
        new(Constants.Tutorial.FourCardUnlock.Key, static here => here.ShowFourCards()),
        Boost(Constants.BoostTypes.Super.ID, Constants.Tutorial.BoostSuper.Key, Constants.Tutorial.BoostSuper.ToolTipLocalization),
        Boost(Constants.BoostTypes.Mega.ID, Constants.Tutorial.BoostMega.Key, Constants.Tutorial.BoostMega.ToolTipLocalization),
        Boost(Constants.BoostTypes.Epic.ID, Constants.Tutorial.BoostEpic.Key),
        Boost(Constants.BoostTypes.Legendary.ID, Constants.Tutorial.BoostLegendary.Key),
        Boost(Constants.BoostTypes.Mythic.ID, Constants.Tutorial.BoostMythic.Key),
        new(Constants.Tutorial.WildPuzzlePiece.Key, static here => here.playWildPuzzlePieceTutorial(), static here => here.Pregame.canTeachWildPieces),
        new(Constants.Tutorial.PregameMilestones.Key, static here => here.ShowMilestones()),
        new(OfIcon, static here => here.Icons.begin(here.Pregame), static here => here.Icons.checkForAvailableFeatureIconTutorial(null)),
        new(Constants.Tutorial.FTUEVantorelsPreGame.Key, static here => here.MascotIn(here.playFTUEVantorelsPregameDialog),
            static here => !here.Pregame.IsEvent && Features.Of<IFirstEventGame>().Any(static game => game.IsReady)),
    ];

    /// <summary>Each icon has a tutorial of its own, which it begins itself.</summary>
    const string OfIcon = "";

    /// <summary>It is due by the rule that opens the rooms, whichever way the player has come there.</summary>
    static Lesson Boost(int level, string key, string? tooltip = null) =>
        new(key, here => here.ShowBoost(level, key, tooltip), _ => RoundBoost.IsOpen(RuleWorld.Instance, level));

    sealed record Lesson(string Key, Action<PregameLessons> Play, Predicate<PregameLessons>? Suits = null);

    [Field] TutorialDimAndHighlight _tutorialDimHighlight;
    [Field] SceneObject _mascotAnchor;

    /// <summary>The way to where cards can be laid out in another way.</summary>
    [Field] SceneObject _buttonSettingsTransform;
    [Field] Sound _ftueCardSwitchSFX, _ftuePlayGameSFX, _ftueToolTipSfx;

    Sequence _pointer;

    /// <summary>The tutorial that has begun here last.</summary>
    string _begun = "";

    /// <summary>Since when the player can read that there are four cards now.</summary>
    double? _showsFourCards;

    static SharedMascot Mascot => SharedMascot.GetInstance();

    FeatureIconTutorialController Icons => Pregame.gains.iconTutorialController;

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
        if (ZEMBTutorials.ActiveTutorial == null && ZEMBTutorials.HasTaught && !ZEMBTutorials.TutorialAvailable(Constants.Tutorial.SecondGame.Key))
            return;
        if (Array.Find(_lessons, IsDue) is { } due)
            Begin(due);
        if (ZEMBTutorials.ActiveTutorial is { } active)
            Helpers.Log($"Active Tutorial: {active.key}");
    }

    /// <summary>The lobby may have sent the player here to go on with it.</summary>
    bool IsDue(Lesson lesson) => (lesson.Key == OfIcon || ZEMBTutorials.TutorialAvailable(lesson.Key) || ZEMBTutorials.IsActive(lesson.Key) && lesson.Key != _begun) &&
        lesson.Suits?.Invoke(this) != false;

    void Begin(Lesson lesson)
    {
        _begun = lesson.Key;
        if (lesson.Key == OfIcon || ZEMBTutorials.IsActive(lesson.Key))
        {
            lesson.Play(this);
            return;
        }
        Action release = Pregame.interactabilityPause();
        ZEMBTutorials.TutorialBegin(lesson.Key, afterStartLog: new(_ =>
        {
            release();
            if (Exists(this))
                lesson.Play(this);
        }));
    }

    /// <summary>Whoever doesn't want to hear more has seen it. False when nothing is taught.</summary>
    public bool leave()
    {
        if (!ZEMBTutorials.IsActive(_begun))
            return false;
        _pointer.Kill();
        SharedTapigator.ClearInstance();
        _tutorialDimHighlight.cleanUpHighlight();
        ZEMBTutorials.TutorialEnd(_begun);
        Mascot.forceEndDialog(() => Mascot.animateOut());
        return true;
    }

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
        _showsFourCards = Clock.Now;
        VuzavoviPregameCardCount1 four = Pregame.Cards.Choices[3];
        if (Helpers.settingBool("ftue_auto_select_4_card"))
            four.tapSelect();
        SoundPlayer.PlaySoundClip(_ftueToolTipSfx);
        Hint("tooltip_ftue_4card_unlock", four.tutorialTransform, Orientation.NorthWest);
        _pointer = new Sequence().Owner(this).AppendInterval(PointerDelay)
            .Append(() => SharedTapigator.GetInstance().pointToTarget(Pregame.Play.buttonPlay.Object));
    }

    /// <summary>The level is named and its lock opens. The first ones are chosen at once, and say what they are good for.</summary>
    async void ShowBoost(int level, string tutorial, string? tooltip)
    {
        ZEMBTutorials.TutorialEnd(tutorial);
        await ModalBoostUnlock.Make(modal => modal.initBoostLevel(level - 1));
        if (!Exists(this) || Pregame.Rooms.boostBars.FirstOrDefault(bar => bar.boostId == level) is not { } unlocked)
            return;
        await unlocked.playUnlockAnimation();
        if (!Exists(this) || tooltip == null)
            return;
        unlocked.playUnlockToolTip(tooltip);
        Pregame.updateBingoRoom(Pregame.Rooms.Choices.First(room => room.sequenceNumber == level));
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
    protected override void OnDestroy()
    {
        ZEMBTutorials.TutorialEnd(_begun, TutorialEnding.Left);
        base.OnDestroy();
    }

    void MascotIn(Action arrived)
    {
        Mascot.setData(new(_mascotAnchor, CanvasManager.Layer.Modal));
        Mascot.animateOut(immediate: true);
        Mascot.animateIn(arrived);
    }

    internal static void Hint(string key, SceneObject at, Orientation orientation) =>
        TooltipFactory.CreateTooltipText(new StringLocalized(key).value, at, orientation, duration: HintTime);

    static bool MustHear(int tutorial) => TypeSelect.Select("tutorials", tutorial) is { } row && row.hasColumn("disable_skip") && row.getBool("disable_skip");

    /// <summary>Whoever taps has understood it.</summary>
    protected override void Update()
    {
        if (!(Clock.Now - _showsFourCards > Glance) || !ZEMBTutorials.IsActive(Constants.Tutorial.FourCardUnlock.Key))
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
