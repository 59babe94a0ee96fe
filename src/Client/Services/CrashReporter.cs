namespace Ridar;

/// <summary>
/// What a crash report should say beside where it happened. A real service would send the reports; here they are written to
/// the player's own folder.
/// </summary>
public static class CrashReporter
{
    static readonly SortedDictionary<string, string> keys = [];
    static bool listening;

    static CrashReporter() => Statics.OnReset(keys.Clear);

    public static void SetCustomKey(string key, string value)
    {
        lock (keys)
            keys[key] = value;
        if (listening)
            return;
        listening = true;
        AppDomain.CurrentDomain.UnhandledException += static (_, crash) => Write(crash.ExceptionObject);
    }

    static void Write(object error)
    {
        lock (keys)
            SafeFile.Write(Path.Combine(UserFolder.Path, "crash.txt"),
                System.Text.Encoding.UTF8.GetBytes($"{string.Join('\n', keys.Select(k => $"{k.Key}: {k.Value}"))}\n\n{error}\n"));
    }
}
