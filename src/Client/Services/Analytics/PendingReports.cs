namespace Ridar;

/// <summary>
/// Records that wait to travel to the game server with the next request. They are of one player: who signs in next takes none along, and
/// neither does who no longer wants to be measured.
/// </summary>
sealed class PendingReports
{
    readonly List<object?> _records = [];
    User? _of;

    public bool Any => _records.Count > 0 && _of == Game.Me && AnalyticsManager.IsAllowed;

    public void Add(object record)
    {
        if (_of != Game.Me)
            _records.Clear();
        _of = Game.Me;
        _records.Add(record);
    }

    /// <summary>Gives them as a JSON list.</summary>
    public string Pop()
    {
        string text = Json.Write(_records);
        _records.Clear();
        return text;
    }

    public void Clear() => _records.Clear();
}
