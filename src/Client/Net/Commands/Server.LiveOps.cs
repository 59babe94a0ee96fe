/*
 * Declares the commands that start and end scheduled events, as nested classes of Server in
 * matching pairs. Each takes one int and passes it under the key schedulerId, so the two halves of
 * a pair differ in nothing but the command name. The pairs come in two shapes: those from
 * BingoStreaks to LuckyShotMilestone accept a before and an after, while those from EventSeasons
 * to HolidayThemes accept an after and give ServerCommand null for the before. Nothing here checks
 * that a start came before its end; that order is left to the caller.
 */
namespace Ridar;

public partial class Server
{
    /// <summary>
    /// The id is that of the schedule entry, by its key, and its end command takes the same key.
    /// With id 12, both halves of the pair carry schedulerId 12.
    /// </summary>
    public sealed class BingoStreaksStart(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("BingoStreaksStart", before, after, ("schedulerId", schedulerId));

    public sealed class BingoStreaksEnd(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("BingoStreaksEnd", before, after, ("schedulerId", schedulerId));

    public sealed class ProgressStreaksStart(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("ProgressStreaksStart", before, after, ("schedulerId", schedulerId));

    public sealed class ProgressStreaksEnd(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("ProgressStreaksEnd", before, after, ("schedulerId", schedulerId));

    /// <summary>
    /// A lone positional reply after the id is the before in this shape; an after on its own has to
    /// be named or preceded by null.
    /// </summary>
    public sealed class PassEventStart(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("PassEventStart", before, after, ("schedulerId", schedulerId));

    public sealed class PassEventEnd(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("PassEventEnd", before, after, ("schedulerId", schedulerId));

    public sealed class PregameMilestonesStart(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("PregameMilestonesStart", before, after, ("schedulerId", schedulerId));

    public sealed class PregameMilestonesEnd(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("PregameMilestonesEnd", before, after, ("schedulerId", schedulerId));

    /// <summary>
    /// Starts the event by its schedule. EventRoomsVantorelStart is a separate command that goes by
    /// room group, so their ids are not interchangeable.
    /// </summary>
    public sealed class EventRoomsStart(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsStart", before, after, ("schedulerId", schedulerId));

    public sealed class EventRoomsEnd(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("EventRoomsEnd", before, after, ("schedulerId", schedulerId));

    /// <summary>
    /// Has the same arguments as HyperEventsCollectionStart, so mixing up the two classes compiles
    /// and differs only in the command name.
    /// </summary>
    public sealed class TeamsCollectionStart(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("TeamsCollectionStart", before, after, ("schedulerId", schedulerId));

    public sealed class TeamsCollectionEnd(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("TeamsCollectionEnd", before, after, ("schedulerId", schedulerId));

    public sealed class HyperEventsCollectionStart(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("HyperEventsCollectionStart", before, after, ("schedulerId", schedulerId));

    public sealed class HyperEventsCollectionEnd(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("HyperEventsCollectionEnd", before, after, ("schedulerId", schedulerId));

    /// <summary>
    /// Like its neighbours, it forwards the id unchecked, so a zero or an outdated id is passed on
    /// as it is.
    /// </summary>
    public sealed class SkelpinStart(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("SkelpinStart", before, after, ("schedulerId", schedulerId));

    public sealed class SkelpinEnd(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("SkelpinEnd", before, after, ("schedulerId", schedulerId));

    /// <summary>
    /// Needs the scheduler id, while WexlinVantorelStart needs the id of the Wexlin. Both
    /// constructors take a single int first, so the compiler cannot tell them apart.
    /// </summary>
    public sealed class WexlinEventStart(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("WexlinEventStart", before, after, ("schedulerId", schedulerId));

    public sealed class WexlinEventEnd(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("WexlinEventEnd", before, after, ("schedulerId", schedulerId));

    /// <summary>
    /// Goes by the scheduler id as well; the seen command for the starting box takes
    /// paviloQuorventId instead.
    /// </summary>
    public sealed class PaviloQuorventEventStart(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("PaviloQuorventEventStart", before, after, ("schedulerId", schedulerId));

    public sealed class PaviloQuorventEventEnd(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("PaviloQuorventEventEnd", before, after, ("schedulerId", schedulerId));

    /// <summary>
    /// Belongs with LuckyShotMilestoneEnd. LuckyShotMilestoneReset is a separate command that
    /// carries no id.
    /// </summary>
    public sealed class LuckyShotMilestoneStart(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("LuckyShotMilestoneStart", before, after, ("schedulerId", schedulerId));

    public sealed class LuckyShotMilestoneEnd(int schedulerId, Reply? before = null, Reply? after = null)
        : ServerCommand("LuckyShotMilestoneEnd", before, after, ("schedulerId", schedulerId));

    /// <summary>
    /// From here on the parameter is just called id, but the key is still schedulerId. The second
    /// positional argument is now the after, so moving a call here from a class of the first shape
    /// changes the role of its reply.
    /// </summary>
    public sealed class EventSeasonsStart(int id, Reply? after = null) : ServerCommand("EventSeasonsStart", null, after, ("schedulerId", id));

    public sealed class EventSeasonsEnd(int id, Reply? after = null) : ServerCommand("EventSeasonsEnd", null, after, ("schedulerId", id));

    /// <summary>
    /// Takes the scheduler id, whereas SeasonsSeenStart passes an id under seasonsId.
    /// </summary>
    public sealed class SeasonsStart(int id, Reply? after = null) : ServerCommand("SeasonsStart", null, after, ("schedulerId", id));

    public sealed class SeasonsEnd(int id, Reply? after = null) : ServerCommand("SeasonsEnd", null, after, ("schedulerId", id));

    /// <summary>
    /// The id is not the eventShopId that EventShopsLaunchSeen takes, although both parameters are
    /// ints.
    /// </summary>
    public sealed class EventShopsStart(int id, Reply? after = null) : ServerCommand("EventShopsStart", null, after, ("schedulerId", id));

    public sealed class EventShopsEnd(int id, Reply? after = null) : ServerCommand("EventShopsEnd", null, after, ("schedulerId", id));

    /// <summary>
    /// Takes the scheduler id, while the other Mirrendo commands, such as MirrendoClaim, pass a
    /// mirrendoId.
    /// </summary>
    public sealed class MirrendoStart(int id, Reply? after = null) : ServerCommand("MirrendoStart", null, after, ("schedulerId", id));

    public sealed class MirrendoEnd(int id, Reply? after = null) : ServerCommand("MirrendoEnd", null, after, ("schedulerId", id));

    /// <summary>
    /// Anything that must happen on the reply has to go in the after, as there is no place for a
    /// before.
    /// </summary>
    public sealed class SalesStart(int id, Reply? after = null) : ServerCommand("SalesStart", null, after, ("schedulerId", id));

    public sealed class SalesEnd(int id, Reply? after = null) : ServerCommand("SalesEnd", null, after, ("schedulerId", id));

    public sealed class RollCallStart(int id, Reply? after = null) : ServerCommand("RollCallStart", null, after, ("schedulerId", id));

    public sealed class RollCallEnd(int id, Reply? after = null) : ServerCommand("RollCallEnd", null, after, ("schedulerId", id));

    /// <summary>
    /// The after may be left out, in which case both replies are null.
    /// </summary>
    public sealed class HolidayThemesStart(int id, Reply? after = null) : ServerCommand("HolidayThemesStart", null, after, ("schedulerId", id));

    public sealed class HolidayThemesEnd(int id, Reply? after = null) : ServerCommand("HolidayThemesEnd", null, after, ("schedulerId", id));
}
