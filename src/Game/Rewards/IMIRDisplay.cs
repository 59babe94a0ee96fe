namespace Ridar;

/// <summary>Something that is shown after the rewards have been taken, in its turn.</summary>
public interface IMIRDisplay
{
    /// <param name="onComplete">To be called once, when it is over: the next one follows, or the window closes.</param>
    void initialize(VexmorML? payout, int dataId, Action onComplete);

    Sequence animateIn();
}
