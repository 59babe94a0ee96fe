/*
 * Turns typed arguments into named server requests for a scheduled feature. Creating a command is
 * the whole call: its constructor hands the request name, the two optional callbacks and the form
 * fields to ServerCommand. The quoted names are what the server receives, so they must stay as
 * they are even if a class or parameter is renamed.
 */
namespace Ridar;

public partial class Server
{
    public sealed class SkelpinLaunchSeen(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("SkelpinLaunchSeen", before, after, ("schedulerId", schedulerId));

    public sealed class SkelpinRatNumberSelection(int schedulerId, int ratId, string ballIds, Reply? before = null, Reply? after = null)
        : ServerCommand("SkelpinRatNumberSelection", before, after, ("schedulerId", schedulerId), ("ratId", ratId), ("ballIds", ballIds));

    public sealed class SkelpinCacheRank(int schedulerId, int currentRank, Reply? before = null, Reply? after = null)
        : ServerCommand("SkelpinCacheRank", before, after, ("schedulerId", schedulerId), ("currentRank", currentRank));

    public sealed class SkelpinGetRefund(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("SkelpinGetRefund", before, after, ("schedulerId", schedulerId));

    public sealed class SkelpinRewardClaim(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("SkelpinRewardClaim", before, after, ("schedulerId", schedulerId));

    /// <summary>
    /// Carries no schedulerId, unlike its neighbours, so the request itself doesn't tell the server
    /// which schedule is meant.
    /// </summary>
    public sealed class SkelpinRemoveFromCup(Reply? before = null, Reply? after = null) : ServerCommand("SkelpinRemoveFromCup", before, after);
}
