namespace Ridar;

/// <summary>
/// Ends the round by one of the rules a room can have. Both enders are there; the one whose rule the room uses holds the
/// playing state until its end is reached.
/// </summary>
public abstract class BingoEnder : Component
{
    protected BingoState _gameState = null!;
    protected BingoGameInfo _bingoGameInfo = null!;
    protected BingoCards _bingoCards = null!;
    protected BingoBallCaller _bingoBallCaller = null!;
    protected bool _isEndPaused;
    Action? _releaseGameThread;

    public abstract bool isActive { get; }
    public bool ended { get; private set; }

    protected override void OnCreate()
    {
        (_gameState, _bingoGameInfo, _bingoCards, _bingoBallCaller) = (Get<BingoState>()!, Get<BingoGameInfo>()!, Get<BingoCards>()!, Get<BingoBallCaller>()!);
        _gameState.onSetStateThreads += () =>
        {
            if (isActive && !ended && _gameState.state is BingoState.StateGame state)
                _releaseGameThread = state.addThread();
        };
        _bingoCards.onAfterBingosClaimed += _ =>
        {
            if (_bingoCards.bingoCards.All(static card => card.complete))
                requestForceEnd();
        };
        Get<BingoGameGenerator>()!.onGameGenerated += () =>
        {
            if (isActive)
                Begin(Get<BingoGameGenerator>()!);
        };
    }

    /// <summary>Begins to count. The generator has planned when the end is to come.</summary>
    protected abstract void Begin(BingoGameGenerator plan);

    /// <summary>Holds the end back while the player is choosing something.</summary>
    public virtual void setEnderPause(bool isPaused) => _isEndPaused = isPaused;

    public void requestForceEnd()
    {
        if (isActive && !ended)
            end();
    }

    /// <summary>The round goes on in the next frame: a daub that ends it still has to be counted, with what lies on its cell.</summary>
    protected void end()
    {
        ended = true;
        Game.WaitOneFrame(_releaseGameThread);
        _releaseGameThread = null;
    }
}
