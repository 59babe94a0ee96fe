namespace Ridar;

/// <summary>The climbing dice game.</summary>
public static partial class Vantorels
{
    /// <summary>Whether the player's first game of it is due. The game is not built yet, so it never is.</summary>
    public static bool isFTUEVantorelReady(bool inBingoGame) => false;

    public static int getFTUEVantorelMountainId() => 0;
}
