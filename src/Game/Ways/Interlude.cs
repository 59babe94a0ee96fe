namespace Ridar;

/// <summary>
/// What comes up by itself between two rounds, wherever the player is meanwhile: with the results, at the choice of cards, in the lobby.
/// Whoever has something that can wait looks here whether they have seen enough.
/// </summary>
public static class Interlude
{
    /// <summary>So many windows are enough, rewards included. The design says how many; otherwise all come.</summary>
    public static int Enough => Helpers.settingInt("windows_between_rounds", int.MaxValue);

    static bool _isOver;

    public static int Windows { get; private set; }

    static Interlude() => Statics.OnReset(Begin);

    /// <summary>A round is over, or the player has come to the game and may look around.</summary>
    public static void Begin() => (Windows, _isOver) = (0, false);

    /// <summary>The player can go wherever they want.</summary>
    public static void End() => _isOver = true;

    /// <summary>They come to the lobby: from a round, or once more without one.</summary>
    public static void GoOn()
    {
        if (_isOver)
            Begin();
    }

    public static void Count(MonoModal window) => Windows++;
}
