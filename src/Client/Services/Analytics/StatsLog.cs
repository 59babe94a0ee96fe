/*
 * Keeps the statistic names that the setting lists until a request takes them with PopEvents; ask
 * HasPendingStats first, as only that checks the player and their consent.
 */
namespace Ridar;

/// <summary>Names of client statistics that wait to travel with the next request. The setting "client_stats_allowed" lists them.</summary>
public static class StatsLog
{
    static readonly PendingReports _Stats = new();
    static List<string>? _StatValues;

    static StatsLog() => Statics.OnReset(static () =>
    {
        _Stats.Clear();
        _StatValues = null;
    });

    public static void Log(string statName)
    {
        // Found once, the list is kept until a reset. Without a "Stat" list this stays null, so
        // nothing is logged and the next call looks again.
        _StatValues ??= Helpers.settingDictionary("client_stats_allowed") is { } allowed && allowed.ContainsKey("Stat") ? allowed.GetList<string>("Stat") : null;
        if (_StatValues?.Contains(statName) != true || !AnalyticsManager.IsAllowed)
            return;
        _Stats.Add(statName);
        MeasurementFile.Write("Game server", statName);
    }

    public static bool HasPendingStats() => _Stats.Any;

    public static string PopEvents() => _Stats.Pop();

    internal static void Forget() => _Stats.Clear();
}
