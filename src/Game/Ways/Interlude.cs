namespace Ridar;

/// <summary>
/// What comes up by itself between two rounds, wherever the player is meanwhile: with the results, at the choice of cards, in the lobby.
/// Whoever has something that can wait looks here whether they have seen enough.
/// </summary>
public static class Interlude
{
    /// <summary>So many windows are enough, rewards included.</summary>
    public const int Enough = 2;

    public static int Windows { get; private set; }

    static Interlude() => Statics.OnReset(Begin);

    /// <summary>A round is over, or the player has come to the game and may look around.</summary>
    public static void Begin() => Windows = 0;

    public static void Count(MonoModal window) => Windows++;
}
