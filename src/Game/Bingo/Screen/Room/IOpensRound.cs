namespace Ridar;

/// <summary>What a feature shows in the room between "Let's play!" and the first ball, such as the bonuses that a streak has earned.</summary>
public interface IOpensRound
{
    /// <summary>Ends when the round may go on.</summary>
    Task Open(ModalBingo room);
}
