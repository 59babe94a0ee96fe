using System.Diagnostics;

namespace Ridar;

public static partial class Helpers
{
    /// <summary>Longer messages are written in pieces.</summary>
    const int PieceLength = 1023;

    static readonly Dictionary<string, Stopwatch> _StopWatches = [];

    /// <summary>Whether this player's log is written at all.</summary>
    public static bool IsVerbose => Game.Me?.getInt("verbose") == 1;

    /// <summary>Writes to the engine log, for players whose record says so and, with a category, has that category on.</summary>
    public static void Log(string message, string category = "") => LogFormat(LogKind.Info, message, category);

    public static void LogWarning(string message, string category = "") => LogFormat(LogKind.Warning, message, category);

    public static void LogError(string message, string category = "") => LogFormat(LogKind.Error, message, category);

    /// <summary>Writes a line for each entry.</summary>
    public static void Dump<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>> dictionary)
    {
        foreach ((TKey key, TValue value) in dictionary)
            Log($"{key} :: {value}");
    }

    /// <summary>Starts measuring under a name, or goes on with it.</summary>
    public static void StartStopWatch(string stopWatchName)
    {
        if (!_StopWatches.TryGetValue(stopWatchName, out Stopwatch? watch))
            _StopWatches[stopWatchName] = watch = new();
        watch.Start();
    }

    public static void StopStopWatch(string stopWatchName, bool output = true)
    {
        _StopWatches.GetValueOrDefault(stopWatchName)?.Stop();
        if (output)
            DisplayStopWatchStats(stopWatchName);
    }

    public static void DisplayStopWatchStats(string stopWatchName)
    {
        if (_StopWatches.TryGetValue(stopWatchName, out Stopwatch? watch))
            Log($"StopWatch {stopWatchName} Execution Time: {watch.ElapsedMilliseconds} ms");
    }

    public static void LogFormat(LogKind logType, string message, string? category = "")
    {
        Action<string> output = logType switch
        {
            LogKind.Info => Engine.Log.Info,
            LogKind.Warning => Engine.Log.Warning,
            _ => Engine.Log.Error,
        };
        if (!IsVerbose || !string.IsNullOrEmpty(category) && Game.Me?.getInt($"log_{category}") == 0)
            return;
        for (int at = 0; at == 0 || at < message.Length; at += PieceLength)
            output(message.Substring(at, Math.Min(PieceLength, message.Length - at)));
    }
}
