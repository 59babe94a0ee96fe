namespace Ridar;

/// <summary>Events of the client that wait to travel with the next request, which is made for them when there is none.</summary>
public static class BigData
{
    public enum Log_type { QA = 0, Metrics = 1, Client = 2, Spins = 3, Modals = 4 }

    static readonly PendingReports _Events = new();

    static BigData() => Statics.OnReset(_Events.Clear);

    public static void Log(string eventType, Map? data = null)
    {
        if (!AnalyticsManager.IsAllowed)
            return;
        _Events.Add(new Map { ["_type"] = eventType, ["data"] = Json.Write(data ?? []) });
        MeasurementFile.Write("Game server", eventType, data);
        if (!ServerRequest.IsAnyQueued)
            _ = new ServerBase.EmptyRequest();
    }

    public static bool HasPendingEvents() => _Events.Any;

    public static string PopEvents() => _Events.Pop();

    internal static void Forget() => _Events.Clear();
}
