namespace Ridar;

/// <summary>
/// The server's tournaments, and those that the player has joined. They are asked for at the start, when a feature wants to know,
/// and, where this stands on the root of a context, on arrival there. Each answer makes them anew: look a tournament up again
/// after <see cref="SyncTournaments()"/>.
/// </summary>
public sealed partial class TournamentSync : Component
{
    /// <summary>Seconds for which an answer is good enough on arrival.</summary>
    const int Fresh = 60;

    static readonly OrderedDictionary<int, Tournament> _Tournaments = [];
    static string? _KnownID;
    static int _NextSyncAvailableTime;
    static Task? _syncing;

    static TournamentSync() => Statics.OnReset(static () =>
    {
        _Tournaments.Clear();
        _KnownID = null;
        _NextSyncAvailableTime = 0;
        _syncing = null;
    });

    /// <summary>Where somebody plays this week; null for residents, who play in several.</summary>
    public static TypeRow? LeagueOf(User who) =>
        who.getInt("resident") > 0 ? null : League(Constants.Tournaments.Vellicorn, Math.Max(1, who.getInt("tournament_1_league")));

    static TypeRow? League(int tournamentType, int league) =>
        TypeSelect.Select("tournament_leagues")?.where("tournament_id", "=", tournamentType).where("league_id", "=", league).rows.FirstOrDefault();

    /// <summary>Ends with the answer. A call while one is under way waits for the same.</summary>
    public static Task SyncTournaments()
    {
        _KnownID = Game.Me?.id;
        if (_syncing is not { IsCompleted: false })
            _syncing = Sync();
        return _syncing;
    }

    static async Task Sync()
    {
        ServerRequest reply = await new ServerBase.TournamentsSync();
        if (!reply.wasSuccessful || reply.parsed!.GetValueOrDefault("tournaments") is not List<object?> tournaments)
            return;
        _Tournaments.Clear();
        foreach (Map tournament in tournaments.OfType<Map>())
            _Tournaments[Values.Int(tournament["id"])] = new(tournament);
        foreach (Map join in (reply.parsed!.GetValueOrDefault("joins") as List<object?> ?? []).OfType<Map>())
            if (_Tournaments.TryGetValue(Values.IntOrZero(join.GetValueOrDefault("tournament_id")), out Tournament? joined) && !joined.hasJoin)
                joined.setJoin(new(join, joined.type.id));
        _NextSyncAvailableTime = ServerTime.Now + Fresh;
    }

    public static Tournament? FindCurrentTournamentWithId(int id) => _Tournaments.GetValueOrDefault(id);

    /// <summary>The one of that type that is open now.</summary>
    public static Tournament? FindCurrentTournamentByType(int typeId) => FindCurrentTournamentsByType(typeId).FirstOrDefault();

    public static IEnumerable<Tournament> FindCurrentTournamentsByType(int typeId) =>
        _Tournaments.Values.Where(tournament => tournament.type.id == typeId && tournament.startedTime >= 0 && tournament.endedTime == 0);

    /// <summary>Those that the player has joined and that are neither open nor settled.</summary>
    public static IEnumerable<Tournament> GetJoinedTournaments() =>
        _Tournaments.Values.Where(static tournament => tournament.hasJoin && tournament.startedTime >= 0 && tournament.endedTime == -1);

    protected override void OnCreate()
    {
        if (Game.Me != null && TypeSelect.Select("tournaments")?.count > 0 && (ServerTime.Now >= _NextSyncAvailableTime || _KnownID != Game.Me.id))
            SyncTournaments();
    }
}
