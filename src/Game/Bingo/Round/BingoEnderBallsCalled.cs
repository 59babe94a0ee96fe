/*
 * Counts the called balls against a limit and ends the round one ball interval after the limit is
 * reached. Begin subscribes to the ball caller; from then on each ball passes through Update,
 * which reports what is left and schedules EndTime. The timed end goes through tryEnd, so a pause
 * or added balls can still put it off.
 */
namespace Ridar;

/// <summary>Ends the round after a number of balls.</summary>
public sealed class BingoEnderBallsCalled : BingoEnder
{
    int _ballsCalled, _maxBalls;
    float _gameEndTime;
    bool _isTimeUp;

    public event Action<int>? onBallsRemainingUpdated;

    public override bool isActive => _bingoGameInfo.initialized && _bingoGameInfo.endGameCondition == BingoGameInfo.EndGameCondition.BallsRemaining;
    public int ballsCalled => _ballsCalled;
    public int ballsRemaining => _maxBalls - _ballsCalled;

    protected override void Begin(BingoGameGenerator plan)
    {
        _gameEndTime = _bingoGameInfo.ballCallInterval;
        _maxBalls = plan.ballsCalledBeforeGameEnd;
        _bingoBallCaller.onBallCalled += _ =>
        {
            _ballsCalled++;
            Update(false);
        };
    }

    void Update(bool now)
    {
        if (ended)
            return;
        onBallsRemainingUpdated?.Invoke(ballsRemaining);
        if (ballsRemaining < 1)
            Game.DelayedCallback(EndTime, _gameEndTime); // time to daub the last ball
    }

    void EndTime()
    {
        // Counted again, since addBalls may have raised the limit during the wait: with 30 of 30
        // balls called and 5 added, 5 remain and the round goes on.
        _isTimeUp = ballsRemaining < 1;
        tryEnd();
    }

    void tryEnd()
    {
        if (!ended && !_isEndPaused && _isTimeUp && ballsRemaining <= 0)
            end();
    }

    /// <summary>Lets the round go on for more balls; returns how many are left, 0 once the round has ended.</summary>
    public int addBalls(int ballsToAdd)
    {
        if (ended || !isActive)
            return 0;
        _maxBalls += ballsToAdd;
        onBallsRemainingUpdated?.Invoke(ballsRemaining);
        return ballsRemaining;
    }

    public override void setEnderPause(bool isPaused)
    {
        base.setEnderPause(isPaused);
        // Lifting the pause retries an end that came due meanwhile.
        if (isActive)
            tryEnd();
    }
}
