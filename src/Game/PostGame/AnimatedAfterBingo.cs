namespace Ridar;

/// <summary>
/// One kind of result that is shown after a round, in the folder of its feature. It has a template that is called like its class, usually
/// a line of the board that stays when it is filled, and a place in the order of <see cref="ModalPostGame"/>; one that isn't named there says whom it follows.
/// </summary>
public abstract class AnimatedAfterBingo : Component, IInTurn
{
    const float BurstTime = 0.5f, BurstInterval = 0.1f, BurstRadius = 5, BurstOffset = 15;
    const int MostIcons = 15;

    protected ModalPostGame _modalPostGame = null!;
    protected BingoGameInfo _bingoGameInfo = null!;

    string IInTurn.Name => GetType().Name;

    public virtual string? After => null;

    /// <summary>Whether the round has such a result. It is asked before the step is made.</summary>
    public virtual bool IsDue(BingoGameInfo round) => true;

    /// <summary>A line of the board; or something that goes on in front of it.</summary>
    public virtual bool IsLine => true;

    /// <summary>A line that asks something comes when all others are at rest.</summary>
    public virtual bool Asks => false;

    /// <summary>Whether players in a hurry may leave it out.</summary>
    public virtual bool CanSkip => true;

    /// <summary>It waits for an answer now: a tap beside its buttons is none.</summary>
    public virtual bool IsAsking => false;

    /// <summary>All steps of a round get ready before the first one is shown.</summary>
    public virtual void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo) => (_modalPostGame, _bingoGameInfo) = (modalPostGame, bingoGameInfo);

    /// <summary>Shows it, and goes on in any case.</summary>
    public async void play(Action doNext)
    {
        try
        {
            _modalPostGame.Reveal(this);
            await Show();
        }
        catch (Exception error)
        {
            Log.Error(error, GetType().Name);
        }
        doNext();
    }

    /// <summary>Ends when all was shown; at once when there is nothing to show. Other lines come in meanwhile.</summary>
    protected abstract Task Show();

    /// <summary>Ends with the sequence. When the player skips what is left, nothing comes after it.</summary>
    protected static Task Seen(Sequence sequence) => Await.Callback(done => sequence.Append(done));

    /// <summary>Copies of the target's picture burst out and fly on, as many as there is of it.</summary>
    /// <param name="disableOrigin">The target fades meanwhile.</param>
    /// <param name="OnFirstAction">The first has arrived.</param>
    protected Sequence animateCurrencies(Image animationTarget, object tweenPositionStart, object tweenPositionEnd, int amount, Sound? burstSfx = null, Sound? tweenSfx = null,
        bool disableOrigin = false, Action? OnFirstAction = null)
    {
        Sequence sequence = new Sequence().Owner(this);
        if (disableOrigin && animationTarget.Get<Group>() is { } group)
            sequence.Insert(1, group.FadeTo(0, 1));
        if (burstSfx != null)
            sequence.InsertSound(0, burstSfx);
        if (tweenSfx != null)
            sequence.InsertSound(0.25f, tweenSfx);
        return sequence.Insert(0, ABAnimation.BurstArc(new(), animationTarget.Picture, tweenPositionStart, tweenPositionEnd, Math.Min(amount, MostIcons),
            BurstTime, BurstInterval, 1,
            BurstRadius, BurstOffset, onDestroy: ABAnimation.Ringing(), onFirst: OnFirstAction));
    }

    protected override void OnDestroy() => Tweens.Kill(this);
}
