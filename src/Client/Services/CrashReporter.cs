namespace Ridar;

/// <summary>
/// What a crash report should say beside where it happened. A real service would send the reports; here they are written to
/// the player's own folder.
/// </summary>
public static class CrashReporter
{
    static readonly SortedDictionary<string, string> _keys = [];
    static bool _listening;

    static CrashReporter() => Statics.OnReset(_keys.Clear);

    public static void SetCustomKey(string key, string value)
    {
        lock (_keys)
            _keys[key] = value;
        if (_listening)
            return;
        _listening = true;
        AppDomain.CurrentDomain.UnhandledException += static (_, crash) => Write(crash.ExceptionObject);
    }

    /// <summary>Something that the game goes on after.</summary>
    public static void RecordException(string what) => Write(what);

    static void Write(object error)
    {
        lock (_keys)
            SafeFile.Write(Path.Combine(UserFolder.Path, "crash.txt"),
                System.Text.Encoding.UTF8.GetBytes($"{string.Join('\n', _keys.Select(k => $"{k.Key}: {k.Value}"))}\n\n{error}\n"));
    }
}
