namespace Ridar;

public static partial class Helpers
{
    /// <summary>Longer messages are written in pieces.</summary>
    const int PieceLength = 1023;

    /// <summary>Whether this player's log is written at all.</summary>
    public static bool IsVerbose => Game.Me?.getInt("verbose") == 1;

    /// <summary>Writes to the engine log, for players whose record says so and, with a category, has that category on.</summary>
    public static void Log(string message, string category = "") => Write(Engine.Log.Info, message, category);

    public static void LogWarning(string message, string category = "") => Write(Engine.Log.Warning, message, category);

    public static void LogError(string message, string category = "") => Write(Engine.Log.Error, message, category);

    static void Write(Action<string> output, string message, string? category)
    {
        if (!IsVerbose || !string.IsNullOrEmpty(category) && Game.Me?.getInt($"log_{category}") == 0)
            return;
        for (int at = 0; at == 0 || at < message.Length; at += PieceLength)
            output(message.Substring(at, Math.Min(PieceLength, message.Length - at)));
    }
}
