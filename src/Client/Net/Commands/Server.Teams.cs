/*
 * Sends the requests for team invitations, symbol trading, boosters and timed team play through
 * ServerCommand. Some commands offer both callbacks and others only after, with null passed in the
 * before slot. The order of the callback parameters also differs between classes, so name the
 * argument when passing just one.
 */
namespace Ridar;

public partial class Server
{
    public sealed class TeamsInvite(int receiverId, Reply? after = null) : ServerCommand("TeamsInvite", null, after, ("receiverId", receiverId));

    public sealed class TeamsQuickView(string allianceId, Reply? before = null, Reply? after = null)
        : ServerCommand("TeamsQuickView", before, after, ("allianceId", allianceId));

    public sealed class TeamsSyncRequests(Reply? before = null, Reply? after = null) : ServerCommand("TeamsSyncRequests", before, after);

    public sealed class TeamsCollectionRequestSymbol(int teamsCollectionSymbolId, int teamsCollectionWeeklyId, Reply? before = null, Reply? after = null)
        : ServerCommand("TeamsCollectionRequestSymbol", before, after, ("teamsCollectionSymbolId", teamsCollectionSymbolId), ("teamsCollectionWeeklyId", teamsCollectionWeeklyId));

    /// <summary>
    /// Needs the same symbol and weekly ids as TeamsCollectionRequestSymbol, and adds the recipient
    /// and the requestId that the gift answers.
    /// </summary>
    public sealed class TeamsCollectionSendSymbol(string targetUserId, int teamsCollectionSymbolId, int teamsCollectionWeeklyId, int requestId,
        Reply? before = null, Reply? after = null)
        : ServerCommand("TeamsCollectionSendSymbol", before, after, ("targetUserId", targetUserId), ("teamsCollectionSymbolId", teamsCollectionSymbolId),
            ("teamsCollectionWeeklyId", teamsCollectionWeeklyId), ("requestId", requestId));

    public sealed class TeamsBoosterUpgrade(Reply? before = null, Reply? after = null) : ServerCommand("TeamsBoosterUpgrade", before, after);

    public sealed class TeamsUpdateBoosterLastSeen(Reply? after = null) : ServerCommand("TeamsUpdateBoosterLastSeen", null, after);

    public sealed class TeamsZobrikStart(Reply? after = null) : ServerCommand("TeamsZobrikStart", null, after);

    /// <summary>
    /// Here after comes first in the parameter list, but the base still gets before, then after. A
    /// lone positional callback therefore runs as after.
    /// </summary>
    public sealed class TeamsZobrikEnd(int dropAmount, Reply? after = null, Reply? before = null)
        : ServerCommand("TeamsZobrikEnd", before, after, ("dropAmount", dropAmount));
}
