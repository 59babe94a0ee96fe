namespace Ridar;

/// <summary>Somebody who goes to another league.</summary>
/// <param name="toLeague">The row of that league.</param>
public sealed class TournamentPromotionData(int objectId = 0, int toLeague = 0) : ISerialized
{
    public int objectId { get; private set; } = objectId;
    public int toLeague { get; private set; } = toLeague;

    public void Deserialize(Map move) => (objectId, toLeague) = (move.GetValueForKey("objectId", 0), move.GetValueForKey("toLeague", 0));

    public Map Serialize() => new() { ["objectId"] = objectId, ["toLeague"] = toLeague };
}
