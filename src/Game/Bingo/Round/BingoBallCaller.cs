/*
 * Takes balls from a queue at a fixed interval while the round is in StateGame. The generator
 * fills the queue, the game info sets the interval, and changes of the round's state start or hold
 * the calling. Holds are counted, and Resume moves from StatePaused to StateCallingBalls only when
 * none is left and the round still has balls to give.
 */
namespace Ridar;

/// <summary>Calls the balls of the round, one after another, unless somebody holds them back.</summary>
public sealed class BingoBallCaller : MonoStateMachine
{
    readonly HashSet<int> _ballsCalled = [];
    Queue<int> _balls = [];
    /// <summary>
    /// The elapsed time is kept over a pause: held 2 seconds into an interval of 5, the next ball
    /// comes 3 seconds after resuming.
    /// </summary>
    float _elapsed, _ballCallInterval;
    /// <summary>
    /// With two holders, the first release leaves 1 and the balls stay held.
    /// </summary>
    int _ballCallPauseCount;

    public event Action<int>? onBallCalled;

    /// <summary>Once everybody who counts balls has heard of it.</summary>
    public event Action<int>? onAfterBallCalled;

    public int numBallsCalled => _ballsCalled.Count;

    public bool wasBallCalled(int ball) => _ballsCalled.Contains(ball);

    public void setup(Queue<int> balls) => _balls = balls;

    protected override void OnCreate()
    {
        base.OnCreate();
        toState<StatePaused>();
        Get<BingoGameInfo>()!.onGameInfoReady += HandleInfoReady;
        // Copied into a new queue, so calling balls doesn't use up the generator's own numbers.
        Get<BingoGameGenerator>()!.onGameGenerated += () => setup(new(Get<BingoGameGenerator>()!.ballNumbers));
        Get<BingoState>()!.onSetStateThreads += FollowRound;
        ModalConnectionError.OnOpen += WaitFor;
    }

    protected override void OnDestroy()
    {
        // The event is static and would otherwise keep calling a destroyed component.
        ModalConnectionError.OnOpen -= WaitFor;
        base.OnDestroy();
    }

    /// <summary>Nobody sees the cards below it.</summary>
    void WaitFor(ModalConnectionError window) => window.onClose += ballCallPause();

    void HandleInfoReady()
    {
        var info = Get<BingoGameInfo>()!;
        _ballCallInterval = info.ballCallInterval;
        if (info.endGameCondition == BingoGameInfo.EndGameCondition.BallsRemaining)
            Get<BingoEnderBallsCalled>()!.onBallsRemainingUpdated += remaining =>
            {
                // Pauses without adding a hold, so that Resume works as soon as balls are added.
                if (remaining <= 0)
                    toState<StatePaused>();
                else
                    Resume(); // balls were added after the last one
            };
    }

    void FollowRound()
    {
        switch (Get<BingoState>()!.state)
        {
            case BingoState.StateGame: Resume(); break;
            // The release is dropped on purpose of the count: this hold remains when other holders
            // release theirs.
            case BingoState.StateAdditionalDaubs or BingoState.StateWaitingBingoEnd or BingoState.StateQuit: ballCallPause(); break;
        }
    }

    public void callBall()
    {
        // Throws on an empty queue, so check first. The ball is recorded before the events, whose
        // listeners already find it in numBallsCalled.
        int ball = _balls.Dequeue();
        _ballsCalled.Add(ball);
        onBallCalled?.Invoke(ball);
        onAfterBallCalled?.Invoke(ball);
        Helpers.Log($"Called ball: {ball}. balls called: {numBallsCalled}");
    }

    /// <summary>Holds the balls back until the returned action is called, or so many seconds have passed.</summary>
    public Action ballCallPause(float autoRelease = 0)
    {
        if (_ballCallPauseCount++ == 0)
            toState<StatePaused>();
        return Release.Once(ballCallResume, autoRelease);
    }

    public void ballCallResume()
    {
        if (!Exists(this))
            return;
        // Kept from going below 0, or the next pause would miss its test for the first hold.
        _ballCallPauseCount = Math.Max(0, _ballCallPauseCount - 1);
        Resume();
    }

    void Resume()
    {
        // A missing or inactive ender doesn't block; an active one does at 0 balls remaining.
        if (_ballCallPauseCount == 0 && state is StatePaused && Get<BingoState>()!.state is BingoState.StateGame &&
            Get<BingoEnderBallsCalled>() is not { isActive: true, ballsRemaining: <= 0 })
            toState<StateCallingBalls>();
    }

    public sealed class StatePaused : MonoState<BingoBallCaller>;

    public sealed class StateCallingBalls : MonoState<BingoBallCaller>
    {
        public override void frameUpdate()
        {
            _m._elapsed += Clock.Delta;
            // The first ball doesn't wait for the interval.
            if (_m._elapsed < _m._ballCallInterval && _m.numBallsCalled > 0)
                return;
            _m._elapsed = 0;
            if (_m._balls.Count > 0)
                _m.callBall();
            else
                toState<StateOutOfBalls>();
        }
    }

    public sealed class StateOutOfBalls : MonoState<BingoBallCaller>;
}
