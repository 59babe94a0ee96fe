/*
 * Declares the commands of the event rooms and of the Vantorel, Wexlin and Pavilo Quorvent
 * features as nested classes of Server. Each constructor forwards a literal command name, the
 * replies and the arguments to ServerCommand, with nothing checked or changed on the way. Commands
 * that act on a single item pass its row id together with exchangesTypeId and exchangeTypeId,
 * whereas the resets take no arguments besides the replies. The same kind of id can go under
 * different keys in different commands, so copy a key from the command itself and not from its
 * neighbour.
 */
namespace Ridar;

public partial class Server
{
    /// <summary>
    /// Has no before, so null is passed for it and a second positional argument is the after.
    /// </summary>
    public sealed class EventRoomsEducationSeen(int eventBingoGroupId, Reply? after = null)
        : ServerCommand("EventRoomsEducationSeen", null, after, ("eventBingoGroupId", eventBingoGroupId));

    /// <summary>
    /// Shares its key and shape with EventRoomsEducationSeen, so the command name alone tells the
    /// two apart.
    /// </summary>
    public sealed class EventRoomsLaunchSeen(int eventBingoGroupId, Reply? after = null)
        : ServerCommand("EventRoomsLaunchSeen", null, after, ("eventBingoGroupId", eventBingoGroupId));

    public sealed class EventRoomsLobbyUnlockSeen(Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsLobbyUnlockSeen", before, after);

    /// <summary>
    /// Takes the id of a room, not of a group, under eventBingoRoomId. Both are ints, so a group id
    /// would compile here too.
    /// </summary>
    public sealed class EventRoomsAmountLog(int eventBingoRoomId, Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsAmountLog", before, after, ("eventBingoRoomId", eventBingoRoomId));

    /// <summary>
    /// Goes by group like EventRoomsEducationSeen, but accepts a before as well, which moves the
    /// after to third place for positional callers.
    /// </summary>
    public sealed class EventRoomsPrestigeUpSeen(int eventBingoGroupId, Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsPrestigeUpSeen", before, after, ("eventBingoGroupId", eventBingoGroupId));

    public sealed class EventRoomsHyperBurn(Reply? before = null, Reply? after = null) : ServerCommand("EventRoomsHyperBurn", before, after);

    public sealed class EventRoomsThimselReset(Reply? before = null, Reply? after = null) : ServerCommand("EventRoomsThimselReset", before, after);

    public sealed class EventRoomsPelmarReset(Reply? before = null, Reply? after = null) : ServerCommand("EventRoomsPelmarReset", before, after);

    public sealed class EventRoomsQuaddleReset(Reply? before = null, Reply? after = null) : ServerCommand("EventRoomsQuaddleReset", before, after);

    /// <summary>
    /// The last two parameters differ by one letter and are both ints. Named arguments keep
    /// exchangesTypeId and exchangeTypeId from being swapped unnoticed.
    /// </summary>
    public sealed class EventRoomsOskerinUnlock(int lockRowId, int exchangesTypeId, int exchangeTypeId, Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsOskerinUnlock", before, after, ("lockRowId", lockRowId), ("exchangesTypeId", exchangesTypeId), ("exchangeTypeId", exchangeTypeId));

    public sealed class EventRoomsOskerinReset(Reply? before = null, Reply? after = null) : ServerCommand("EventRoomsOskerinReset", before, after);

    public sealed class EventRoomsOskerinSetPattern(Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsOskerinSetPattern", before, after);

    /// <summary>
    /// The parameter is called lockRowId as in EventRoomsOskerinUnlock, but its key is pocketId.
    /// </summary>
    public sealed class EventRoomsBrimletOpen(int lockRowId, int exchangesTypeId, int exchangeTypeId, Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsBrimletOpen", before, after, ("pocketId", lockRowId), ("exchangesTypeId", exchangesTypeId), ("exchangeTypeId", exchangeTypeId));

    public sealed class EventRoomsBrimletReset(Reply? before = null, Reply? after = null) : ServerCommand("EventRoomsBrimletReset", before, after);

    public sealed class EventRoomsBrimletSetPattern(Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsBrimletSetPattern", before, after);

    /// <summary>The server knows what lies under the cup.</summary>
    public sealed class EventRoomsCorvadiPayout(Reply? before = null, Reply? after = null) : ServerCommand("EventRoomsCorvadiPayout", before, after);

    public sealed class EventRoomsCorvadiReset(Reply? before = null, Reply? after = null) : ServerCommand("EventRoomsCorvadiReset", before, after);

    /// <summary>
    /// The row id goes under slotId, without the word Row that the parameter has.
    /// </summary>
    public sealed class EventRoomsFennowtapPunch(int slotRowId, int exchangesTypeId, int exchangeTypeId, Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsFennowtapPunch", before, after, ("slotId", slotRowId), ("exchangesTypeId", exchangesTypeId), ("exchangeTypeId", exchangeTypeId));

    public sealed class EventRoomsFennowtapReset(Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsFennowtapReset", before, after);

    public sealed class EventRoomsLunnetCacheLayout(Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsLunnetCacheLayout", before, after);

    /// <summary>
    /// Follows the same pattern as EventRoomsFennowtapPunch, with the row id under tagId.
    /// </summary>
    public sealed class EventRoomsLunnetReveal(int tagRowId, int exchangesTypeId, int exchangeTypeId, Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsLunnetReveal", before, after, ("tagId", tagRowId), ("exchangesTypeId", exchangesTypeId), ("exchangeTypeId", exchangeTypeId));

    public sealed class EventRoomsLunnetReset(Reply? before = null, Reply? after = null) : ServerCommand("EventRoomsLunnetReset", before, after);

    /// <summary>
    /// Passes no dice values, so the caller has no throw of its own to report here.
    /// </summary>
    public sealed class EventRoomsDuvessaThrowDice(Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsDuvessaThrowDice", before, after);

    /// <summary>
    /// The number of bingos comes from the caller, under numOfBingos; the Vantorel commands below
    /// use bingoCount for theirs.
    /// </summary>
    public sealed class EventRoomsDuvessaPayout(int numOfBingos, Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsDuvessaPayout", before, after, ("numOfBingos", numOfBingos));

    /// <summary>
    /// The key is eventRoomGroupId, not the eventBingoGroupId of the seen commands above.
    /// EventRoomsVantorelEnd uses the same key.
    /// </summary>
    public sealed class EventRoomsVantorelStart(int eventRoomGroupId, Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsVantorelStart", before, after, ("eventRoomGroupId", eventRoomGroupId));

    public sealed class EventRoomsVantorelEnd(int eventRoomGroupId, Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsVantorelEnd", before, after, ("eventRoomGroupId", eventRoomGroupId));

    /// <summary>
    /// The group goes under mountainGroup here, but VantorelsEnd passes it under mountainId. A
    /// group of 3 gives mountainGroup 3 at the start and mountainId 3 at the end.
    /// </summary>
    public sealed class VantorelsStart(int mountainGroup, int boostLevel, int bingoCount, Reply? before = null, Reply? after = null)
        : ServerCommand("VantorelsStart", before, after, ("mountainGroup", mountainGroup), ("boostLevel", boostLevel), ("bingoCount", bingoCount));

    /// <summary>
    /// Leaves out the boost level, which is given at the start.
    /// </summary>
    public sealed class VantorelsEnd(int mountainGroup, int bingoCount, Reply? before = null, Reply? after = null)
        : ServerCommand("VantorelsEnd", before, after, ("mountainId", mountainGroup), ("bingoCount", bingoCount));

    /// <summary>
    /// Accepts an after but no before, and passes null in its place.
    /// </summary>
    public sealed class VantorelsGemRoll(Reply? after = null) : ServerCommand("VantorelsGemRoll", null, after);

    /// <summary>
    /// The command name is spelled FtueVantorelsClaim, so a search for the class name does not find
    /// the string.
    /// </summary>
    public sealed class FTUEVantorelsClaim(int ftueVantorelTypeID, Reply? before = null, Reply? after = null)
        : ServerCommand("FtueVantorelsClaim", before, after, ("ftueVantorelType", ftueVantorelTypeID));

    /// <summary>
    /// Takes the id of the Wexlin itself, unlike WexlinEventStart, which takes a scheduler id.
    /// </summary>
    public sealed class WexlinVantorelStart(int wexlinId, Reply? before = null, Reply? after = null)
        : ServerCommand("WexlinVantorelStart", before, after, ("wexlinId", wexlinId));

    public sealed class WexlinVantorelEnd(int wexlinId, Reply? before = null, Reply? after = null)
        : ServerCommand("WexlinVantorelEnd", before, after, ("wexlinId", wexlinId));

    /// <summary>
    /// Carries paviloQuorventId, whereas PaviloQuorventEventStart and its end carry a scheduler id.
    /// </summary>
    public sealed class PaviloQuorventStartingBoxSeen(int paviloQuorventId, Reply? before = null, Reply? after = null)
        : ServerCommand("PaviloQuorventStartingBoxSeen", before, after, ("paviloQuorventId", paviloQuorventId));
}
