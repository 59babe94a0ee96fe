/*
 * Reads a tournament reply into a ranked list, an index by object id, the league moves and the
 * player's own entry. Make builds it from a reply, and Deserialize can fill the same object again.
 * A later score change goes through updateLeaderScore, which sorts the list and numbers it anew.
 * The raw reply is kept beside all this and is what Serialize gives back.
 */
namespace Ridar;

/// <summary>A tournament as the player sees it: the answer to "TournamentsInfo". Scores that are changed here rank anew.</summary>
public sealed class TournamentInfoData : ISerialized
{
    /// <summary>
    /// Holds the same objects as the list, so a score changed through one shows in the other.
    /// </summary>
    readonly Dictionary<int, TournamentLeaderInfo> _byId = [];
    List<TournamentLeaderInfo> _leaders = [];

    public int tournamentId { get; private set; }
    public TypeRow? tournamentTypeRow { get; private set; }

    /// <summary>The player's league; null where there are none.</summary>
    public TypeRow? leagueTypeRow { get; private set; }

    /// <summary>The best first.</summary>
    public IReadOnlyList<TournamentLeaderInfo> leaders => _leaders;
    public TournamentPromotionInfo promotions { get; } = new();

    /// <summary>The player's, or their team's, own place.</summary>
    public TournamentLeaderInfo? me { get; private set; }
    public bool hasMe => me != null;

    /// <summary>As it was received.</summary>
    public Map rawInfo { get; private set; } = [];

    /// <summary>The group of prizes: that of the league, if it has one.</summary>
    public int tournamentRewardsId =>
        leagueTypeRow?.getInt("reward_id") is >= 1 and var league ? league : tournamentTypeRow?.getInt("reward_id") ?? 0;

    public static TournamentInfoData Make(Map reply)
    {
        var info = new TournamentInfoData();
        info.Deserialize(reply);
        return info;
    }

    public void Deserialize(Map reply)
    {
        rawInfo = reply;
        int type = reply.GetValueForKey("tournament_type", 0), league = reply.GetValueForKey("league", 0);
        (tournamentId, tournamentTypeRow) = (reply.GetValueForKey("tournament_id", 0), TypeSelect.Select("tournaments", type));
        leagueTypeRow = TypeSelect.Select("tournament_leagues")?.rows.Find(row => row.getInt("tournament_id") == type && row.getInt("league_id") == league);
        // Elements that aren't maps are dropped, and a missing list gives no leaders.
        _leaders = [.. (reply.GetValueOrDefault("leaders") as List<object?> ?? []).OfType<Map>().Select(Entry)];
        _byId.Clear();
        // If an id comes twice, both entries stay in the list, but the index finds only the later
        // one.
        foreach (TournamentLeaderInfo leader in _leaders)
            _byId[leader.objectId] = leader;
        promotions.Deserialize(reply.GetValueOrDefault("promotions") as Map ?? []);
        // An object of its own, apart from the player's entry in the list. That is why each update
        // below is made to both.
        me = reply.GetValueOrDefault("me") is Map mine ? Entry(mine) : null;
    }

    /// <summary>
    /// Scores and ranks changed since the reply aren't in it.
    /// </summary>
    public Map Serialize() => rawInfo;

    public TournamentLeaderInfo? getLeaderInfo(int objectId) => _byId.GetValueOrDefault(objectId);

    /// <summary>
    /// Does nothing for an id that isn't among the leaders.
    /// </summary>
    public void updateLeaderScore(int objectId, int newScore)
    {
        if (getLeaderInfo(objectId) is not { } changed)
            return;
        // This also sets the score's time to now, so whoever draws level ranks behind those who
        // had that score earlier.
        changed.updateScore(newScore);
        if (changed.isMe)
            me?.updateScore(newScore);
        _leaders = [.. _leaders.OrderByDescending(static one => one.score).ThenBy(static one => one.scoreTime).ThenBy(static one => one.absoluteRank)];
        int shown = 1;
        for (int i = 0; i < _leaders.Count; i++)
        {
            // Entries without a score keep the last number shown: scores 50, 30, -1, -1 get the
            // places 1, 2, 3, 4 but show 1, 2, 2, 2.
            if (_leaders[i].score != TournamentLeaderInfo.NoScore)
                shown = i + 1;
            _leaders[i].updateRank(i + 1, shown);
            if (_leaders[i].isMe)
                me?.updateRank(i + 1, shown);
        }
    }

    static TournamentLeaderInfo Entry(Map entry)
    {
        var leader = new TournamentLeaderInfo();
        leader.Deserialize(entry);
        return leader;
    }
}
