using static Ridar.BingoAdditionalDaubs;

namespace Ridar;

/// <summary>
/// The lucky shot after the last ball: Ridar as a golfer, the balls to choose from, and what can still be won. It holds no rules.
/// What happens with a shot is decided by the round, and shown here once the server has agreed.
/// </summary>
public sealed partial class ModalAdditionalDaubs : MonoModal, IAdditionalDaubsScreen
{
    const string ClubIntro = "club_intro", ClubIdle = "club_idle", ClubSwing = "club_swing", ClubPass = "club_pass", ClubExitIdle = "club_exit_idle", Grass = "grass",
        Intro = "intro", Outro = "outro";

    /// <summary>The news that the last ball has come is read first.</summary>
    const float News = 1.4f;

    /// <summary>In the order of the balls.</summary>
    [Field] List<LuckyShotPanel> _panels;
    [Field] Button _skipButton, _leftArrowButton, _rightArrowButton;
    [Field] SceneObject _skipButtonArea;

    /// <summary>Everything at the foot of the screen, which leaves together.</summary>
    [Field] SceneObject _container;
    [Field] RigPlayer _luckyShotSkeleton;
    [Field] int _golfClubAnimationTrack, _grassAnimationTrack = 1;
    [Field] Group _glowCanvas;
    [Field] AnimationSequenceSkeleton _introAnimation;
    [Field] Sound _introSfx, _introAnimationSfx;

    BingoAdditionalDaubs _round = null!;
    Action<GolfBalls> _fire = null!;
    Action _skip = null!;
    SoundSource? _switchAudio;

    /// <summary>The items that cards without a bingo hint at.</summary>
    readonly List<int> _cardItemsToAnimate = [];
    bool _isIntro = true;

    public BingoGameInfo bingoGameInfo { get; private set; } = null!;
    public LuckyShotFlight flight => field ??= Get<LuckyShotFlight>()!;
    public LuckyShotProgress progress => field ??= Get<LuckyShotProgress>()!;
    public int retryCount { get; private set; }
    public float cardNumberCostMultiplier => bingoGameInfo.additionalDaubsCardNumberMultiplier;

    public ModalBingo Room => (ModalBingo)_round.Get<BingoAnimator>()!.modal!;
    public IReadOnlyList<AnimatedBingoCard> Cards => Room.animatedBingoCards;
    GolfBalls CurrentBall => state is StateCosmic ? GolfBalls.Cosmic : state is StateMagnet ? GolfBalls.Magnet : GolfBalls.Basic;
    public LuckyShotPanel Panel => _panels[(int)CurrentBall];

    /// <summary>The player has never shot before.</summary>
    bool IsFreeOffer => retryCount == 0 && IsFree;

    public static void Open(BingoAdditionalDaubs round, Action<GolfBalls> fire, Action skip, Action<IAdditionalDaubsScreen> opened) =>
        Make<ModalAdditionalDaubs>(modal =>
        {
            modal._round = round;
            modal.setCallbacks(fire, skip);
        }, "modal_additional_daubs", opened);

    /// <param name="fire">The player shoots a ball of that kind.</param>
    /// <param name="skip">The player goes on without.</param>
    public void setCallbacks(Action<GolfBalls> fire, Action skip) => (_fire, _skip) = (fire, skip);

    public override void make()
    {
        base.make();
        Hurry.BetweenTurns(this, () => _offered);
        bingoGameInfo = _round.Get<BingoGameInfo>()!;
        begin();
    }

    void begin()
    {
        ChooseHints();
        foreach (LuckyShotPanel panel in _panels)
            panel.initialize(bingoGameInfo.bingoRoomRules);
        ShowOffer(takesTaps: false);
        _container.Active = false;
        bool choice = LuckyShotTrack.IsLuckyShotMetaUnlocked();
        _leftArrowButton.Object.Active = _rightArrowButton.Object.Active = choice;
        ToState(choice && Balance(GolfBalls.Cosmic) > 0 ? GolfBalls.Cosmic : choice && Balance(GolfBalls.Magnet) > 0 ? GolfBalls.Magnet : GolfBalls.Basic);
        progress.initialize();
        _isIntro = false;
        Helpers.DelayedCallback(this, () => Room.Get<ModalBingoAnimationHelper>()!.concealUI(Enter, _container.Size.Y), News);
    }

    void Enter()
    {
        if (IsClosed)
            return;
        TurnOnHighlights();
        RidarVoice.Say("lucky-shot");
        if (ZEMBTutorials.TutorialAvailable(Constants.Tutorial.LuckyShot.Key))
            playFtueDialog1();
        else
            playIntro();
    }

    /// <summary>Prizes that the room wants to be hinted at; chests only when there is nothing else.</summary>
    void ChooseHints()
    {
        List<int> chests = [];
        foreach (int id in bingoGameInfo.availableCardItems)
            if (TypeSelect.Select("bingo_card_items", id) is { } item && item.hasColumn("animate_lucky_shot_postgame") && item.getBool("animate_lucky_shot_postgame"))
                (item.getString("item_type") is "Chest" or "StreakChest" ? chests : _cardItemsToAnimate).Add(id);
        if (_cardItemsToAnimate.Count == 0)
            _cardItemsToAnimate.AddRange(chests);
    }

    /// <summary>Ridar comes to the tee. The first time ever, the lucky ball introduces itself before.</summary>
    Sequence playIntro()
    {
        Sequence intro = new Sequence().Owner(this);
        float start = 0;
        if (!Game.Me!.personal.getBool("seen_lucky_shot_intro"))
        {
            _ = new Server.SetLuckyShotIntroFlag();
            _introAnimation.Object.Active = true;
            Sequence leaving = _introAnimation.play(Outro);
            intro.AppendSound(_introAnimationSfx).Append(_introAnimation.play(Intro));
            start = intro.Length;
            intro.Append(leaving);
            start += 0.25f;
        }
        return intro.Insert(start, IdleStart).Insert(start, progress.playOpen()).Append(() =>
        {
            Helpers.DelayedCallback(this, () =>
            {
                ShowOffer(takesTaps: true);
                startCountdown(1);
            }, LateTaps);
            foreach (AnimatedBingoCard card in Cards)
                if (card.bingoCard.bingosClaimed == 0)
                {
                    card.puzzle.playLuckyShotPostgamePuzzleAnim();
                    card.playLuckyShotPostgameItemAnim(_cardItemsToAnimate);
                }
        });
    }

    void IdleStart()
    {
        if (!_container.Active)
        {
            _container.Active = true;
            _container.OffsetYTo(-_container.Size.Y, 0.35f).From().Ease(Ease.OutBack, 1.1f);
        }
        SoundPlayer.PlaySoundClip(_introSfx);
        _glowCanvas.FadeTo(1, 0.5f);
        _luckyShotSkeleton.Play(ClubIntro, layer: _golfClubAnimationTrack);
        _luckyShotSkeleton.Queue(ClubIdle, loop: true, layer: _golfClubAnimationTrack);
        _luckyShotSkeleton.Play(Grass, loop: true, layer: _grassAnimationTrack);
    }

    public void Swing() => _luckyShotSkeleton.Play(ClubSwing, layer: _golfClubAnimationTrack);

    public void animateShot(GolfBalls ball, Action landed, Action complete) => flight.animateShot(ball, landed, complete);

    public void tapLeft() => Choose(1);

    public void tapRight() => Choose(-1);

    void Choose(int step)
    {
        ToState((GolfBalls)(((int)CurrentBall - step + _panels.Count) % _panels.Count));
        TurnOffHighlights();
        TurnOnHighlights();
        startCountdown(0);
    }

    void ToState(GolfBalls ball)
    {
        switch (ball)
        {
            case GolfBalls.Basic: toState<StateBasic>(); break;
            case GolfBalls.Magnet: toState<StateMagnet>(); break;
            default: toState<StateCosmic>(); break;
        }
    }

    /// <summary>The cosmic ball goes to all cards, the others to those without a bingo.</summary>
    IEnumerable<AnimatedBingoCard> CardsInReach => Cards.Where(card => CurrentBall == GolfBalls.Cosmic || card.bingoCard.takesShots);

    /// <summary>Cells that would win a bingo shine.</summary>
    void TurnOnHighlights()
    {
        foreach (AnimatedBingoCard card in CardsInReach)
            card.turnOnAllBlockingCells();
    }

    void TurnOffHighlights()
    {
        if (!Exists(Room))
            return;
        foreach (AnimatedBingoCard card in Cards)
            card.turnOffAllBlockingCells();
    }

    protected override void processInput()
    {
        if (_offered)
            tapSkip();
    }

    /// <summary>The ball that lies on the grass.</summary>
    public abstract class ParentState : MonoState<ModalAdditionalDaubs>
    {
        public override void enter(Map? parameters = null)
        {
            base.enter(parameters);
            _m._switchAudio?.Stop();
            _m.Panel.PutOnTee(_m._isIntro);
            if (!_m._isIntro && _m.Panel.isUsable)
                _m._switchAudio = SoundPlayer.PlaySoundClip(_m.Panel.switchSfx);
        }

        public override void exit()
        {
            _m.Panel.TakeFromTee();
            base.exit();
        }
    }

    public sealed class StateBasic : ParentState;
    public sealed class StateMagnet : ParentState;
    public sealed class StateCosmic : ParentState;
}
