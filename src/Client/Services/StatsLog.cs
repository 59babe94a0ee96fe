namespace Ridar;

/// <summary>Names of client statistics that wait to travel with the next request.</summary>
public static class StatsLog
{
    static readonly List<object?> _names = [];

    static StatsLog() => Statics.OnReset(_names.Clear);

    public static void Log(string name) => _names.Add(name);

    public static bool HasPendingStats() => _names.Count > 0;

    public static string PopEvents()
    {
        string text = Json.Write(_names);
        _names.Clear();
        return text;
    }
}
