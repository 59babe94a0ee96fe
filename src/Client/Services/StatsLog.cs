namespace Ridar;

/// <summary>Names of client statistics that wait to travel with the next request.</summary>
public static class StatsLog
{
    static readonly List<object?> names = [];

    static StatsLog() => Statics.OnReset(names.Clear);

    public static void Log(string name) => names.Add(name);

    public static bool HasPendingStats() => names.Count > 0;

    public static string PopEvents()
    {
        string text = Json.Write(names);
        names.Clear();
        return text;
    }
}
