using static Common.Constants.Tutorial;

namespace Ridar;

/// <summary>
/// Shows over the room what a round has brought. Each kind of result is an <see cref="AnimatedAfterBingo"/> in the folder of its feature;
/// here stands who comes when, and what all of them use: counters, the level, the puzzle. Nothing shown here changes what the player has.
/// </summary>
public sealed partial class ModalPostGame : MonoModal, IResultsScreen
{
    const float LowestBoard = 480, AroundBoard = 200, LineRest = 16;
    const float BackgroundTime = 0.5f, CurtainTime = 1, LineTime = 0.3f, NextLine = 0.3f;

    [Field] Group _mainContentCanvas, _background;
    [Field] SharedPlayerLevel _playerLevel;

    /// <summary>Where the level stands, for what flies there.</summary>
    [Field] Image _levelIcon;

    /// <summary>The board, and where steps stand that are no line of it.</summary>
    [Field] ScrollView _steps;
    [Field] SceneObject _front;

    /// <summary>As high as its lines need; more of them scroll.</summary>
    [Field] SceneObject _board;
    [Field] MusicPlayListDefinition? _postGameMusic;

    readonly Queue<Turn> _queue = [];

    /// <summary>What goes on now: lines of the board, or something that wants to be alone.</summary>
    readonly List<Turn> _running = [];
    BingoGameInfo _bingoGameInfo = null!;
    PlayerCachedBalances _playerBalance = null!;
    ModalBingo _modalBingo = null!;
    Action? _callback;
    Sequence _nextLine;
    Tween _growth;
    bool _isOver;

    /// <summary>What is shown in its turn: a step, or something that the window itself has to say.</summary>
    readonly record struct Turn(Action<Action> Play, AnimatedAfterBingo? Step = null)
    {
        public bool CanSkip => Step is not { CanSkip: false };
    }

    bool IsOnBoard(Turn turn) => turn.Step?.Object.Parent == _steps.Content;

    public ModalBingo modalBingo => _modalBingo;
    public PlayerCachedBalances playerBalance => _playerBalance;
    public SharedPlayerLevel playerLevel => _playerLevel;
    public Image levelIcon => _levelIcon;

    /// <summary>All that players see of their very first one.</summary>
    static readonly string[] _firstRound = ["AnimatedAfterBingoSetUp", "AnimatedAfterBingoPlacement"];

    static bool IsMainFtue => ZEMBTutorials.IsActive(MainFtue.Key);

    /// <summary>What doubles coins comes where it can double those of the chests too, unless a setting says that it doesn't.</summary>
    static string[] Order => Helpers.settingBool("streak_doubler_include_items", true)
        ? ["AnimatedAfterBingoSetUp", "AnimatedAfterBingoGameStats", "AnimatedAfterBingoPlacement", "AnimatedAfterBingoChests", "AnimatedAfterBingoStreaks", .. Last]
        : ["AnimatedAfterBingoSetUp", "AnimatedAfterBingoGameStats", "AnimatedAfterBingoPlacement", "AnimatedAfterBingoStreaks", "AnimatedAfterBingoChests", .. Last];

    /// <summary>What needs room or an answer comes when all small lines are there.</summary>
    static string[] Last => ["AnimatedAfterBingoTournaments", "AnimatedAfterBingoCardPacks", "AnimatedAfterBingoCleanUp"];

    /// <summary>Opens it unseen, over a room that waits for its round to be counted.</summary>
    public static Task Make(ModalBingo modalBingo, Action? callback, Action<ModalPostGame>? initialization = null, string prefabKey = "modal_post_game") =>
        Make<ModalPostGame>(modal =>
        {
            modal.setModalBingo(modalBingo, callback);
            initialization?.Invoke(modal);
        }, prefabKey);

    public override void make()
    {
        base.make();
        Interlude.Begin();
        OnModalOpen += Interlude.Count;
        (_background.Alpha, _mainContentCanvas.Alpha) = (0, 0);
        _background.FadeTo(1, BackgroundTime);
        InitializeCounters();
    }

    public void setModalBingo(ModalBingo modalBingo, Action? callback) => (_modalBingo, _callback) = (modalBingo, callback);

    /// <summary>The server has counted the round.</summary>
    public void playPostGame(ModalBingo modalBingo, Action? callback)
    {
        setModalBingo(modalBingo, callback);
        if (_postGameMusic != null)
            Context.Get<ContextMusic>()?.pushContextOverride(_postGameMusic);
        _mainContentCanvas.Alpha = 1;
        (_bingoGameInfo, _playerBalance) = (Context.Get<BingoGameInfo>()!, BingoGameInfo.playerBalancesBeforeGameEnd!);
        afterBingoSetup();
        foreach (AnimatedAfterBingo step in Step.InOrder(Features.Of<AnimatedAfterBingo>(), Order))
            if (IsMainFtue ? _firstRound.Contains(step.GetType().Name) : step.IsDue(_bingoGameInfo))
                addPostGameStep(Find(step));
        _board.Size = new(_board.Size.X, LowestBoard);
        if (IsMainFtue)
            _queue.Enqueue(new(SayGoodbye));
        else if (_bingoGameInfo.bingoRoomExchange.parent?.typeId == HintEpisode && PuzzleProgress == HintProgress &&
                 _playerBalance.Of<PuzzleBalances>().puzzleProgress < HintProgress)
            _queue.Enqueue(new(HintAtPuzzle));
        doNext();
    }

    void afterBingoSetup()
    {
        _playerLevel.setProgressCustom(_playerBalance.playerLevel, _playerBalance.playerLevelProgress, animate: false);
        InitializePurse();
        setBonusCheeseAmount();
        InitializePuzzle();
        setFastForward(Game.Me!.personal.getInt("fast_forward_enabled") == 1);
        setFastForwardButtonVisibile(true);
    }

    /// <summary>Those that are about this window stand in its template.</summary>
    AnimatedAfterBingo Find(AnimatedAfterBingo step) => Object.GetAllBelow<AnimatedAfterBingo>(inactiveToo: true).FirstOrDefault(here => here.GetType() == step.GetType()) ??
        Template.Create(Assets.Names<Template>().First(name => name.EndsWith($"/{step.GetType().Name}")), step.IsLine ? _steps.Content : _front).Get<AnimatedAfterBingo>()!;

    public void addPostGameStep(AnimatedAfterBingo step)
    {
        step.Object.Active = true;
        step.init(this, _bingoGameInfo);
        if (step.Object.Parent == _steps.Content)
            step.Object.GetOrAdd<Group>().Alpha = 0;
        _queue.Enqueue(new(step.play, step));
    }

    /// <summary>A line comes up in its place.</summary>
    public void Reveal(AnimatedAfterBingo step)
    {
        SceneObject line = step.Object;
        if (line.Parent != _steps.Content)
            return;
        MakeRoom(line);
        _ = line.GetOrAdd<Group>().FadeTo(1, LineTime / 2);
        _ = line.ScaleTo(0.9f, LineTime).From().Ease(Ease.OutBack);
    }

    /// <summary>The board grows with its lines. When the window is full, they scroll.</summary>
    void MakeRoom(SceneObject line)
    {
        Layout.Now();
        float needed = HeightFor(_steps.Content, line);
        _growth.Kill();
        if (needed > Highest)
        {
            _board.Size = new(_board.Size.X, Highest);
            _ = _steps.ScrollTo(line, ScrollPlace.End, LineTime);
        }
        else if (needed > _board.Size.Y)
            _growth = Tween.To(_board, static board => board.Size.Y, static (board, height) => board.Size = new(board.Size.X, height), needed, LineTime).Ease(Ease.OutBack);
    }

    float Highest => Object.Size.Y - AroundBoard;

    /// <summary>How high the board is that shows all from the top of the one to the foot of the other.</summary>
    float HeightFor(SceneObject first, SceneObject last) => _board.Size.Y - _steps.Content.Parent!.Size.Y + first.WorldRect.Top - last.WorldRect.Bottom + LineRest;

    /// <summary>Lines come in side by side as long as all that move can be seen. Everything else waits for them, and is alone.</summary>
    public void doNext()
    {
        if (Helpers.settingBool("skip_post_game_on_feature_unlock") && (ZEMBTutorials.IsActive(BoostMega.Key) || ZEMBTutorials.IsActive(BoostSuper.Key)))
            _queue.Clear();
        if (_running.Count > 0 && !(_queue.TryPeek(out Turn next) && FitsBeside(next)))
            return;
        EndRush();
        if (_queue.TryDequeue(out Turn turn))
            Begin(turn);
        else
            completeQueue();
    }

    bool FitsBeside(Turn next) => IsOnBoard(next) && !next.Step!.Asks && _running.TrueForAll(IsOnBoard) && HeightFor(_running[0].Step!.Object, next.Step.Object) <= Highest;

    void Begin(Turn turn)
    {
        _running.Add(turn);
        _nextLine.Kill();
        if (IsOnBoard(turn))
            _nextLine = new Sequence().Owner(this).AppendInterval(NextLine).Append(doNext);
        turn.Play(() =>
        {
            if (_running.Remove(turn))
                doNext();
        });
    }

    void completeQueue()
    {
        _isOver = true;
        _nextLine.Kill();
        setFastForwardTimeScale(false);
        _callback?.Invoke();
        Helpers.DelayedCallback(this, close, CurtainTime); // the room isn't seen again before it is left
    }

    public override void close()
    {
        setFastForwardTimeScale(false);
        base.close();
    }

    protected override void OnDestroy()
    {
        OnModalOpen -= Interlude.Count;
        Tweens.Kill(this);
        setFastForwardTimeScale(false);
        base.OnDestroy();
    }
}
