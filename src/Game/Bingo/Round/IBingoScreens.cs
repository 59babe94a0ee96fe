namespace Ridar;

/// <summary>
/// What the round needs from the screen that shows it. Each animation ends by calling back, and the round goes on only then.
/// A round without a screen goes on by itself, which is how tests play thousands of them.
/// </summary>
public interface IBingoScreen
{
    event Action? onReady;
    event Action? onQuitRequested;

    void animatePregame(Action complete);
    void animatePostGameBeforeAdditionalDaubs(Action complete);
    void animatePostGameBeforeBingoEnd(Action complete);
    void animatePostGameAfterbingoGameEnd(Action complete);

    /// <summary>Takes the cards and controls away when no lucky shot is offered.</summary>
    void concealUI();
    void close();
}

/// <summary>What the lucky shot needs from its screen.</summary>
public interface IAdditionalDaubsScreen
{
    /// <summary>0 for the first shot, one more for every further one that was offered.</summary>
    int retryCount { get; }

    /// <summary>
    /// Shows the ball flying and the daubs that it made. What else it does happens when <paramref name="landed"/> is called,
    /// before the bingos are claimed.
    /// </summary>
    void animateShot(BingoAdditionalDaubs.GolfBalls ball, Action landed, Action complete);

    /// <summary>Offers one more basic shot at its new price.</summary>
    void resetBasicGolfBall();

    /// <summary>Nothing came of the tap: the buttons work again.</summary>
    void resetButtons();

    /// <summary>The player has got other balls to choose from.</summary>
    void offerAgain();

    /// <summary>The player can't pay for a shot, and goes on as if none was wanted.</summary>
    void tapSkip();
    void animateDone(Action complete);
}
