/*
 * Queues client events until PopEvents gives them as one JSON list and empties the queue.
 */
namespace Ridar;

/// <summary>Events of the client that wait to travel with the next request.</summary>
public static class BigData
{
    public enum Log_type { QA = 0, Metrics = 1, Client = 2, Spins = 3, Modals = 4 }

    static readonly List<object?> _events = [];

    static BigData() => Statics.OnReset(_events.Clear);

    /// <summary>
    /// The data becomes text here, so later changes to the object don't count, and it travels as a
    /// JSON string inside the JSON list.
    /// </summary>
    public static void Log(string eventType, object? data) => _events.Add(new Map { ["_type"] = eventType, ["data"] = Json.Write(data) });

    public static bool HasPendingEvents() => _events.Count > 0;

    public static string PopEvents()
    {
        string text = Json.Write(_events);
        _events.Clear();
        return text;
    }
}
