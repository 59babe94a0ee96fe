/*
 * Wraps the maps that the server sends for a tournament and for the part taken in it. Most
 * properties read their map at each call, so they follow changes made to it. A Tournament also
 * holds its Join, which comes through setJoin or joinTournament, and keeps the last successful
 * info reply for a while. The leaders come from that reply, so they are empty until tournamentInfo
 * has succeeded once.
 */
namespace Ridar;

public sealed partial class TournamentSync
{
    /// <summary>One time that a tournament is held.</summary>
    public sealed class Tournament(Map dictionary)
    {
        /// <summary>
        /// In the unit of ServerTime.Now, with 120 as the fallback, and read once for each
        /// tournament.
        /// </summary>
        readonly int _cacheTime = Helpers.settingInt("tournament_cache_time", 120);
        ServerRequest? _cachedInfo;
        int _cacheLastTime;

        /// <summary>The player has joined it.</summary>
        public event Action<Tournament>? onJoinUpdated;

        public Map dictionary { get; } = dictionary;
        /// <summary>
        /// The map must hold "type" from the start, as this indexes it directly; the columns below
        /// give 0 when missing.
        /// </summary>
        public TypeRow type { get; } = TypeSelect.Select("tournaments", Values.Int(dictionary["type"]))!;
        public Join? join { get; private set; }

        /// <summary>As the server gave them last, the best first.</summary>
        public List<object?> leaders { get; private set; } = [];

        public int id => Int("id");
        public int startTime => Int("start_time");
        public int endTime => Int("end_time");
        public int startedTime => Int("started_time");
        public int endedTime => Int("ended_time");
        public int createdTime => Int("created_time");
        public int paidTime => Int("paid_time");
        /// <summary>
        /// Goes by the recorded start and end, not by the planned times and the clock.
        /// </summary>
        public bool isRunning => startedTime >= 1 && endedTime == 0;

        /// <summary>Who has left the team is no longer in its tournament.</summary>
        public bool hasJoin
        {
            get
            {
                // In a tournament of teams the join belongs to a team's id. When that isn't the
                // player's present team, or they have none, the join is dropped for good, so
                // reading this property can change join.
                if (join != null && type.hasColumn("object") && type.getString("object") == "alliance" && join.joinObjectId != Game.Me!.alliance?.id)
                    join = null;
                return join != null;
            }
        }

        int Int(string column) => Values.IntOrZero(dictionary.GetValueOrDefault(column));

        /// <summary>
        /// Doesn't raise onJoinUpdated; joinTournament does that itself.
        /// </summary>
        public void setJoin(Join join) => this.join = join;

        /// <summary>The leaders, which may be some minutes old.</summary>
        public async Task<ServerRequest> tournamentInfo(bool getFriends = false, bool getGlobalLeaders = false)
        {
            // With a cache time of 120, a reply stored at 1000 is still used at 1119 and asked for
            // anew at 1120.
            if (_cachedInfo != null && ServerTime.Now - _cacheTime < _cacheLastTime)
                return _cachedInfo;
            ServerRequest reply = await getInfo(getFriends, getGlobalLeaders);
            // A failed reply goes to the caller but isn't stored, so the older leaders stay and
            // the next call asks again.
            if (reply.wasSuccessful)
            {
                (_cachedInfo, _cacheLastTime) = (reply, ServerTime.Now);
                leaders = reply.parsed!.GetValueOrDefault("leaders") as List<object?> ?? [];
            }
            return reply;
        }

        /// <summary>The leaders as they are now.</summary>
        public async Task<ServerRequest> getInfo(bool getFriends = false, bool getGlobalLeaders = false) =>
            await new ServerBase.TournamentsInfo(id, type.id, getFriends, getGlobalLeaders);

        /// <summary>True when the player is in it afterwards.</summary>
        public async Task<bool> joinTournament()
        {
            ServerRequest reply = await new ServerBase.TournamentsJoin(id);
            // Having joined before counts as success too, but the reply must also say "joined" is
            // 1 and bring the join's map.
            if (reply.code is not (ReplyCode.Success or AlreadyJoined) || Values.Text(reply.parsed!.GetValueOrDefault("joined")) != "1" || reply.parsed!["join"] is not Map joined)
                return false;
            // Set before the event, so that listeners already find the join.
            setJoin(new(joined, type.id));
            onJoinUpdated?.Invoke(this);
            return true;
        }

        const int AlreadyJoined = -4;
    }

    /// <summary>The player's, or their team's, part in a tournament.</summary>
    public sealed class Join(Map dictionary, int tournamentType)
    {
        public Map dictionary { get; } = dictionary;
        public int tournamentId => Values.IntOrZero(dictionary.GetValueOrDefault("tournament_id"));
        public float score => Values.Float(dictionary.GetValueOrDefault("score"));
        public string joinObjectId => Values.Text(dictionary.GetValueOrDefault("object_id"));
        public int league => Values.IntOrZero(dictionary.GetValueOrDefault("league"));
        public int room => Values.IntOrZero(dictionary.GetValueOrDefault("room"));
        /// <summary>
        /// Parsed from its text at every read, so a caller that needs several values does better to
        /// keep the result.
        /// </summary>
        public Map? objectData => Json.ParseMap(Values.Text(dictionary.GetValueOrDefault("object_data")));
        public TypeRow? leagueType => League(tournamentType, league);
    }
}
