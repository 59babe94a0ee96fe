namespace Ridar;

/// <summary>Among the results of a round: what the server has paid for the hat that the player wears.</summary>
public sealed class AnimatedAfterBingoHat : AnimatedAfterBingoFound
{
    protected override VexmorMLNode? Found(BingoGameInfo round) => round.bingoGameEndResult is { } reply ? Helpers.ServerRequestPayout(reply, "hat_paid") : null;
}
