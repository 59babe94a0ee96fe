namespace Ridar;

/// <summary>
/// Ends the round after a number of bingos in the whole room. The other players take theirs at the balls that the generator
/// planned, leave those that were planned for the player, and take what is still open once the planned balls are called.
/// </summary>
public sealed class BingoEnderBingosCalled : BingoEnder
{
    public delegate void BingosRemaingingUpdated(int bingosRemaining, bool areBingosFromActiveUser, bool fireBingo);

    /// <summary>Seconds that the player has for the last planned ball.</summary>
    const float LastCall = 3;

    BingoGameGenerator _bingoGenerator = null!;
    int _bingosClaimed, _bingosMax;
    float _shortestDelay, _longestDelay;
    bool _lastCall, _isTimeUp;

    public event BingosRemaingingUpdated? onBingosRemainingUpdated;

    public override bool isActive => _bingoGameInfo.initialized && _bingoGameInfo.endGameCondition == BingoGameInfo.EndGameCondition.BingosRemaining;
    public int bingosRemaining => _bingosMax - _bingosClaimed;
    public int bingosClaimed => _bingosClaimed;
    public int otherPlayers { get; private set; }

    protected override void Begin(BingoGameGenerator plan)
    {
        _bingoGenerator = plan;
        if (!BingoGameInfo.FastMode && Helpers.settingJson("bingos_called_delay") is List<object?> and [var shortest, var longest])
            (_shortestDelay, _longestDelay) = (Values.Float(shortest), Values.Float(longest));
        (otherPlayers, _bingosMax) = (plan.otherPlayers, plan.bingosMax);
        _bingoBallCaller.onAfterBallCalled += handleBallCalled;
        foreach (BingoCard card in _bingoCards.bingoCards)
            card.onBingosClaimed += bingos =>
            {
                _bingosClaimed += bingos.Count;
                Update(true, bingos.Any(static bingo => bingo.bingoCard.isFireCard));
            };
    }

    void handleBallCalled(int ball)
    {
        int called = _bingoBallCaller.numBallsCalled;
        for (int left = _bingoGenerator.bingosPerBall.GetValueOrDefault(called); left > 0; left--)
            Game.DelayedCallback(() => TakeForOthers(false), Rng.Float(_shortestDelay, _longestDelay));
        if (called < _bingoGenerator.ballsCalledBeforeGameEnd || _lastCall)
            return;
        _lastCall = true;
        _bingoBallCaller.ballCallPause();
        Game.DelayedCallback(EndTime, BingoGameInfo.FastMode ? _bingoGameInfo.ballCallInterval : Math.Max(LastCall, _longestDelay));
    }

    /// <summary>A simulated bingo. Those that the player can still make are not touched before the last call.</summary>
    void TakeForOthers(bool last)
    {
        if (ended || !Exists(this) || !last && bingosRemaining <= PlannedForPlayer())
            return;
        _bingosClaimed++;
        Update(false, StreakBonuses.HasFireCard(_bingoGameInfo.rules) && Rng.Float() < Helpers.settingFloat("fire_card_other_bingo_chance"));
    }

    int PlannedForPlayer() => _bingoCards.bingoCards.Sum(static card => Math.Max(0, card.desiredBingoTotal - card.bingosClaimed));

    void EndTime()
    {
        _isTimeUp = true;
        TakeRest();
    }

    void TakeRest()
    {
        if (_isEndPaused || !Exists(this))
            return; // a pause asks again when it ends
        while (!ended && bingosRemaining > 0)
            TakeForOthers(true);
        tryEnd();
    }

    void Update(bool fromPlayer, bool fireBingo)
    {
        if (ended)
            return;
        if (bingosRemaining >= 0)
            onBingosRemainingUpdated?.Invoke(bingosRemaining, fromPlayer, fireBingo);
        tryEnd();
    }

    void tryEnd()
    {
        if (!ended && !_isEndPaused && bingosRemaining <= 0)
            end();
    }

    public override void setEnderPause(bool isPaused)
    {
        base.setEnderPause(isPaused);
        if (!isActive || isPaused)
            return;
        if (_isTimeUp)
            TakeRest();
        else
            tryEnd();
    }
}
