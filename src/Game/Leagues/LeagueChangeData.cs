namespace Ridar;

/// <summary>How many places of a league's room rise or fall.</summary>
public sealed class LeagueChangeData : ISerialized
{
    /// <summary>Below 1 nobody does.</summary>
    public int range { get; private set; } = -1;
    public int toLeagueIndex { get; private set; } = -1;

    /// <param name="column">"promotions" or "demotions".</param>
    public static LeagueChangeData Of(TypeRow league, string column)
    {
        var change = new LeagueChangeData();
        if (league.hasColumn(column) && league.getJsonList(column) is [Map first, ..])
            change.Deserialize(first);
        return change;
    }

    public void Deserialize(Map change) => (range, toLeagueIndex) = (change.GetValueForKey("range", -1), change.GetValueForKey("to", -1));

    public Map Serialize() => new() { ["range"] = range, ["to"] = toLeagueIndex };
}
