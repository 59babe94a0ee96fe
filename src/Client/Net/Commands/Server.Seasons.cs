/*
 * Declares the commands for seasons, event seasons, wild expirables and event shops as nested
 * classes of Server. Each passes a literal command name, the replies and its arguments to
 * ServerCommand. Seasons and event seasons have parallel commands, but their keys differ, so an
 * argument list cannot be carried over from one to the other unchanged.
 */
namespace Ridar;

public partial class Server
{
    /// <summary>
    /// The id goes under seasonsId, and under eventSeasonsId in EventSeasonsSeenStart.
    /// </summary>
    public sealed class SeasonsSeenStart(int id, Reply? before = null, Reply? after = null)
        : ServerCommand("SeasonsSeenStart", before, after, ("seasonsId", id));

    public sealed class SeasonsShopOpened(Reply? before = null, Reply? after = null) : ServerCommand("SeasonsShopOpened", before, after);

    public sealed class SeasonsCollectionProgressSync(int setId, Reply? before = null, Reply? after = null)
        : ServerCommand("SeasonsCollectionProgressSync", before, after, ("setId", setId));

    public sealed class SeasonsConvertDupes(Reply? before = null, Reply? after = null) : ServerCommand("SeasonsConvertDupes", before, after);

    /// <summary>
    /// The milestone id is passed under the key milestoneType.
    /// </summary>
    public sealed class SeasonsCompleteNextMilestone(int milestoneId, Reply? before = null, Reply? after = null)
        : ServerCommand("SeasonsCompleteNextMilestone", before, after, ("milestoneType", milestoneId));

    public sealed class SeasonsCompleteReward(Reply? before = null, Reply? after = null) : ServerCommand("SeasonsCompleteReward", before, after);

    public sealed class SeasonsConfirmProgress(Reply? before = null, Reply? after = null) : ServerCommand("SeasonsConfirmProgress", before, after);

    /// <summary>
    /// Carries the pass number at the start of the rollover and accepts no before.
    /// </summary>
    public sealed class SeasonsPassRollover(int passNumberStart, Reply? after = null)
        : ServerCommand("SeasonsPassRollover", null, after, ("passNumberStart", passNumberStart));

    public sealed class EventSeasonsSeenStart(int id, Reply? before = null, Reply? after = null)
        : ServerCommand("EventSeasonsSeenStart", before, after, ("eventSeasonsId", id));

    public sealed class EventSeasonsShopOpened(Reply? before = null, Reply? after = null) : ServerCommand("EventSeasonsShopOpened", before, after);

    /// <summary>
    /// Works by collectionId, while its counterpart SeasonsCollectionProgressSync works by setId.
    /// </summary>
    public sealed class EventSeasonsCollectionProgressSync(int collectionId, Reply? before = null, Reply? after = null)
        : ServerCommand("EventSeasonsCollectionProgressSync", before, after, ("collectionId", collectionId));

    public sealed class EventSeasonsPassRollover(int passNumberStart, Reply? after = null)
        : ServerCommand("EventSeasonsPassRollover", null, after, ("passNumberStart", passNumberStart));

    /// <summary>
    /// The id is given together with the name of its table, so the pair has to match: the same
    /// number in another table would mean another piece.
    /// </summary>
    public sealed class ExpirablesWildPuzzlePiece(string puzzleTypeTable, int puzzleTypeId, Reply? before = null, Reply? after = null)
        : ServerCommand("ExpirablesWildPuzzlePiece", before, after, ("puzzleTypeTable", puzzleTypeTable), ("puzzleTypeId", puzzleTypeId));

    /// <summary>
    /// Follows the same table and id pattern as ExpirablesWildPuzzlePiece, under collectible keys.
    /// </summary>
    public sealed class ExpirablesWildCard(string collectibleTypeTable, int collectibleTypeId, Reply? before = null, Reply? after = null)
        : ServerCommand("ExpirablesWildCard", before, after, ("collectibleTypeTable", collectibleTypeTable), ("collectibleTypeId", collectibleTypeId));

    /// <summary>
    /// Takes the shop's own id, not the scheduler id that EventShopsStart takes.
    /// </summary>
    public sealed class EventShopsEducationSeen(int eventShopId, Reply? after = null)
        : ServerCommand("EventShopsEducationSeen", null, after, ("eventShopId", eventShopId));

    public sealed class EventShopsLaunchSeen(int eventShopId, Reply? after = null)
        : ServerCommand("EventShopsLaunchSeen", null, after, ("eventShopId", eventShopId));

    /// <summary>
    /// Says nothing about which shop was opened, unlike the two seen commands above.
    /// </summary>
    public sealed class EventShopsOpened(Reply? before = null, Reply? after = null) : ServerCommand("EventShopsOpened", before, after);
}
