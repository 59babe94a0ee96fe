namespace Ridar;

/// <summary>Comes between the tap that begins a round and the round.</summary>
public interface IPrecedesRound
{
    bool IsDue { get; }

    /// <summary>Ends when the round may begin.</summary>
    Task Run();
}
