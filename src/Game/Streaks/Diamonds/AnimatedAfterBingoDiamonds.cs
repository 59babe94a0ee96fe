namespace Ridar;

/// <summary>A prize on the way to diamond daubs that the round has brought the player to.</summary>
public sealed class AnimatedAfterBingoDiamonds : AnimatedAfterBingoFound
{
    protected override VexmorMLNode? Found(BingoGameInfo round) => round.bingoGameEndResult is { } reply ? Helpers.ServerRequestPayout(reply, "progress_streak_paid") : null;
}
