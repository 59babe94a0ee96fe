/*
 * Declares the bonus commands, such as piggy banks, pinatas and the VIP payouts, as nested classes
 * of Server. Each one hands its literal command name, its replies and its arguments to the
 * ServerCommand constructor and adds no logic of its own. The keys in the pairs are independent of
 * the parameter names, so both have to be checked when an argument changes.
 */
namespace Ridar;

public partial class Server
{
    public sealed class PiggyBankActivate(int piggyBankTypeId, Reply? before = null, Reply? after = null)
        : ServerCommand("PiggyBankActivate", before, after, ("piggyBankTypeId", piggyBankTypeId));

    public sealed class PiggyBankActivateBonus(int piggyBankTypeId, Reply? before = null, Reply? after = null)
        : ServerCommand("PiggyBankActivateBonus", before, after, ("piggyBankTypeId", piggyBankTypeId));

    public sealed class PiggyBankBreak(int piggyBankTypeId, Reply? before = null, Reply? after = null)
        : ServerCommand("PiggyBankBreak", before, after, ("piggyBankTypeId", piggyBankTypeId));

    public sealed class PiggyBankSeenStart(int piggyBankTypeId, Reply? before = null, Reply? after = null)
        : ServerCommand("PiggyBankSeenStart", before, after, ("piggyBankTypeId", piggyBankTypeId));

    public sealed class PiggyBankSeenBonus(int piggyBankTypeId, Reply? before = null, Reply? after = null)
        : ServerCommand("PiggyBankSeenBonus", before, after, ("piggyBankTypeId", piggyBankTypeId));

    /// <summary>
    /// The pinata commands shorten the key to pinataId, while the piggy bank commands keep
    /// piggyBankTypeId in full.
    /// </summary>
    public sealed class PinataStart(int pinataTypeId, Reply? before = null, Reply? after = null)
        : ServerCommand("PinataStart", before, after, ("pinataId", pinataTypeId));

    public sealed class PinataForceStart(int pinataTypeId, Reply? before = null, Reply? after = null)
        : ServerCommand("PinataForceStart", before, after, ("pinataId", pinataTypeId));

    /// <summary>
    /// Carries the progress as a number next to the id, so the caller has to supply the value that
    /// it confirms.
    /// </summary>
    public sealed class PinataConfirmProgress(int pinataTypeId, int progress, Reply? before = null, Reply? after = null)
        : ServerCommand("PinataConfirmProgress", before, after, ("pinataId", pinataTypeId), ("progress", progress));

    /// <summary>
    /// The id goes under bingoWheelId, as it does in GyrvaneEnd, so a start and its end can be
    /// matched by that key.
    /// </summary>
    public sealed class GyrvaneBegin(int gyrvaneId, Reply? before = null, Reply? after = null)
        : ServerCommand("GyrvaneBegin", before, after, ("bingoWheelId", gyrvaneId));

    /// <summary>
    /// The count of spins has the snake case key times_spun, unlike the id beside it.
    /// </summary>
    public sealed class GyrvaneEnd(int gyrvaneId, int timesSpun, Reply? before = null, Reply? after = null)
        : ServerCommand("GyrvaneEnd", before, after, ("bingoWheelId", gyrvaneId), ("times_spun", timesSpun));

    /// <summary>
    /// Takes no before and passes null for it. A single positional reply is therefore the after
    /// here, while in KrandelEnd it would be the before.
    /// </summary>
    public sealed class KrandelStart(Reply? after = null) : ServerCommand("KrandelStart", null, after);

    public sealed class KrandelEnd(Reply? before = null, Reply? after = null) : ServerCommand("KrandelEnd", before, after);

    /// <summary>
    /// The flag is passed under the longer key payRizudAvevJoinReward.
    /// </summary>
    public sealed class RizudAvevJoin(bool payBaseJoinReward, Reply? before = null, Reply? after = null)
        : ServerCommand("RizudAvevJoin", before, after, ("payRizudAvevJoinReward", payBaseJoinReward));

    public sealed class RizudAvevHourlyFarm(Reply? before = null, Reply? after = null) : ServerCommand("RizudAvevHourlyFarm", before, after);

    public sealed class RizudAvevTournamentTagDouble(Reply? before = null, Reply? after = null)
        : ServerCommand("RizudAvevTournamentTagDouble", before, after);

    public sealed class VipTierUp(Reply? before = null, Reply? after = null) : ServerCommand("VipTierUp", before, after);

    public sealed class VipMonthlyPay(Reply? before = null, Reply? after = null) : ServerCommand("VipMonthlyPay", before, after);
}
