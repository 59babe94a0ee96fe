/*
 * Declares the mission commands as nested classes of Server, each a thin constructor that passes a
 * command name, the replies and any arguments to ServerCommand. Those that act on one mission name
 * it by missionType, and the rest apply without an argument.
 */
namespace Ridar;

public partial class Server
{
    /// <summary>
    /// In the FTUE commands the class name has capitals and the command string has Ftue, so the one
    /// cannot be derived from the other.
    /// </summary>
    public sealed class FTUEMissionsStart(Reply? before = null, Reply? after = null) : ServerCommand("FtueMissionsStart", before, after);

    public sealed class FTUEMissionsEnd(Reply? before = null, Reply? after = null) : ServerCommand("FtueMissionsEnd", before, after);

    public sealed class FTUEMissionsClaim(int missionType, Reply? before = null, Reply? after = null)
        : ServerCommand("FtueMissionsClaim", before, after, ("missionType", missionType));

    public sealed class FTUEMissionsNext(int missionType, Reply? before = null, Reply? after = null)
        : ServerCommand("FtueMissionsNext", before, after, ("missionType", missionType));

    /// <summary>
    /// Names the mission by both a type and a table, and adds an exchange id, which MissionsClaim
    /// does without.
    /// </summary>
    public sealed class MissionsClaimMission(int missionType, string missionTable, int exchangeId, Reply? before = null, Reply? after = null)
        : ServerCommand("MissionsClaimMission", before, after, ("missionType", missionType), ("missionTable", missionTable), ("exchangeId", exchangeId));

    /// <summary>
    /// Differs from MissionsRefresh by the checkCost flag, which has no default, so each caller has
    /// to decide it.
    /// </summary>
    public sealed class MissionsDailyRefresh(int missionType, bool checkCost, Reply? before = null, Reply? after = null)
        : ServerCommand("MissionsDailyRefresh", before, after, ("missionType", missionType), ("checkCost", checkCost));

    public sealed class MissionsResetAll(Reply? before = null, Reply? after = null) : ServerCommand("MissionsResetAll", before, after);

    public sealed class MissionsClearWeeklyNewFlag(Reply? before = null, Reply? after = null)
        : ServerCommand("MissionsClearWeeklyNewFlag", before, after);

    public sealed class MissionsClearNewFlag(Reply? before = null, Reply? after = null) : ServerCommand("MissionsClearNewFlag", before, after);

    public sealed class MissionsRefresh(int missionType, Reply? before = null, Reply? after = null)
        : ServerCommand("MissionsRefresh", before, after, ("missionType", missionType));

    /// <summary>
    /// The new modifier marks that this class hides an inherited member of the same name on
    /// purpose. Within Server, the plain name MissionsClaim means this class.
    /// </summary>
    public new sealed class MissionsClaim(int missionType, Reply? before = null, Reply? after = null)
        : ServerCommand("MissionsClaim", before, after, ("missionType", missionType));

    public sealed class MissionsReset(Reply? before = null, Reply? after = null) : ServerCommand("MissionsReset", before, after);

    public sealed class MissionsDevComplete(int missionType, Reply? before = null, Reply? after = null)
        : ServerCommand("MissionsDevComplete", before, after, ("missionType", missionType));
}
