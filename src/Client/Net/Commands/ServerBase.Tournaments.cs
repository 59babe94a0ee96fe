/*
 * Commands to list, inspect, join and leave tournaments, which pass their arguments to
 * ServerCommand and the reply to the callback.
 */
namespace Ridar;

public partial class ServerBase
{
    public sealed class TournamentsSync(Reply? callback = null) : ServerCommand("TournamentsSync", null, callback);

    /// <summary>
    /// Two flags ask for friends and for global leaders separately. Keys mix styles, tournament_id
    /// beside typeId, and must stay exactly so for the server.
    /// </summary>
    public sealed class TournamentsInfo(int tournamentId, int typeId, bool getFriends, bool getGlobalLeaders, Reply? callback = null)
        : ServerCommand("TournamentsInfo", null, callback, ("tournament_id", tournamentId), ("typeId", typeId), ("getFriends", getFriends), ("getGlobalLeaders", getGlobalLeaders));

    public sealed class TournamentsJoin(int tournamentId, Reply? callback = null)
        : ServerCommand("TournamentsJoin", null, callback, ("tournament_id", tournamentId));

    /// <summary>
    /// Leaving takes an objectId besides the tournament, which joining doesn't.
    /// </summary>
    public sealed class TournamentsLeave(int tournamentId, int objectId, Reply? callback = null)
        : ServerCommand("TournamentsLeave", null, callback, ("tournament_id", tournamentId), ("object_id", objectId));

    public sealed class TournamentsLeaders(Reply? callback = null) : ServerCommand("TournamentsLeaders", null, callback);
}
