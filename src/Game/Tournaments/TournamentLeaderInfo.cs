namespace Ridar;

/// <summary>One place of a ranking: a player, or a team.</summary>
public sealed class TournamentLeaderInfo : ISerialized
{
    /// <summary>The score of who has none yet.</summary>
    public const int NoScore = -1;

    public TournamentLeaderInfo() { }

    public TournamentLeaderInfo(TournamentLeaderInfo other)
        : this(other.name, other.score, other.objectId, other.scoreTime, other.displayRank, other.absoluteRank, other.isMe, other.objectData) =>
        totalJoinedUsers = other.totalJoinedUsers;

    public TournamentLeaderInfo(string name, int score, int objectId, int scoreTime, int displayRank, int absoluteRank, bool isMe, Map? objectData = null) =>
        (this.name, this.score, this.objectId, this.scoreTime, this.displayRank, this.absoluteRank, this.isMe, this.objectData) =
        (name, score, objectId, scoreTime, displayRank, absoluteRank, isMe, new(objectData ?? []));

    /// <summary>What else is known of the player or the team, such as the picture.</summary>
    public Map? objectData { get; private set; }
    public string name { get; private set; } = "";

    /// <summary>Of a player; whatever <see cref="Helpers.SetContent"/> takes.</summary>
    public object? picture => isMe ? Helpers.imageURL(Game.Me) : objectData?.GetValueOrDefault("image");
    public int score { get; private set; }
    public int objectId { get; private set; }

    /// <summary>When it last changed; who had a score first stands before others who have the same.</summary>
    public int scoreTime { get; private set; }

    /// <summary>The place that is shown: those without a score share one.</summary>
    public int displayRank { get; private set; }
    public int absoluteRank { get; private set; }
    public int totalJoinedUsers { get; private set; }
    public bool isMe { get; private set; }

    public void updateScore(int newScore) => (score, scoreTime) = (newScore, ServerTime.Now);

    public void updateRank(int absolute, int display) => (absoluteRank, displayRank) = (absolute, display);

    public void Deserialize(Map entry)
    {
        objectData = entry.GetValueOrDefault("object_data") switch { Map map => map, string text => Json.ParseMap(text), _ => null };
        name = entry.GetValueForKey("name", "");
        if (name.Length == 0)
            name = objectData?.GetValueForKey("name", "") ?? "";
        (score, scoreTime, objectId) = (entry.GetValueForKey("score", NoScore), entry.GetValueForKey("score_time", -1), entry.GetValueForKey("object_id", 0));
        (displayRank, absoluteRank, totalJoinedUsers) = (entry.GetValueForKey("rank", 0), entry.GetValueForKey("absoluteRank", 0), entry.GetValueForKey("totalJoinedUsers", 0));
        isMe = entry.GetValueForKey("me", 0) == 1;
    }

    public Map Serialize() => new()
    {
        ["object_data"] = objectData, ["object_id"] = objectId, ["name"] = name, ["score"] = score, ["score_time"] = scoreTime,
        ["rank"] = displayRank, ["absoluteRank"] = absoluteRank, ["totalJoinedUsers"] = totalJoinedUsers, ["me"] = isMe ? 1 : 0,
    };
}
