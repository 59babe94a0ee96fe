namespace Ridar;

/// <summary>A game that new players find behind the curtain, before their first round.</summary>
public interface IBeforeFirstRound
{
    bool IsReady { get; }

    /// <summary>Ends when it is over.</summary>
    Task Play();
}
