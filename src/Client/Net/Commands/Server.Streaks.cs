/*
 * Tells the server what the player has seen, confirmed or claimed in streaks, the pass and the
 * pregame milestones. Creating an object makes the request, and the object isn't needed
 * afterwards. The before callback is for work that must still see the old state, the after
 * callback for work that needs the state the reply brought, so swapping the two changes what a
 * caller reads.
 */
namespace Ridar;

public partial class Server
{
    public sealed class BingoStreaksFtueStart(Reply? before = null, Reply? after = null) : ServerCommand("BingoStreaksFtueStart", before, after);

    public sealed class BingoStreaksFtueEnd(Reply? before = null, Reply? after = null) : ServerCommand("BingoStreaksFtueEnd", before, after);

    public sealed class BingoStreaksConfirm(Reply? before = null, Reply? after = null) : ServerCommand("BingoStreaksConfirm", before, after);

    public sealed class BingoStreaksSeen(Reply? before = null, Reply? after = null) : ServerCommand("BingoStreaksSeen", before, after);

    public sealed class BingoStreaksEducationSeen(Reply? before = null, Reply? after = null)
        : ServerCommand("BingoStreaksEducationSeen", before, after);

    public sealed class BingoStreaksMaxSeen(Reply? before = null, Reply? after = null) : ServerCommand("BingoStreaksMaxSeen", before, after);

    public sealed class ProgressStreaksSeen(Reply? before = null, Reply? after = null) : ServerCommand("ProgressStreaksSeen", before, after);

    public sealed class ProgressStreaksBoostAnimationPlayed(Reply? before = null, Reply? after = null)
        : ServerCommand("ProgressStreaksBoostAnimationPlayed", before, after);

    public sealed class PassConfirmPoints(Reply? before = null, Reply? after = null) : ServerCommand("PassConfirmPoints", before, after);

    /// <summary>
    /// The number travels as milestoneType, not under the parameter's name, so a search for the
    /// form field has to use the quoted string.
    /// </summary>
    public sealed class PassCompleteNextMilestone(int milestoneId, Reply? before = null, Reply? after = null)
        : ServerCommand("PassCompleteNextMilestone", before, after, ("milestoneType", milestoneId));

    public sealed class PassRollover(int passNumberStart, Reply? before = null, Reply? after = null)
        : ServerCommand("PassRollover", before, after, ("passNumberStart", passNumberStart));

    /// <summary>
    /// Null fills the before slot, so the second positional argument is the after callback here,
    /// where the neighbouring commands expect before.
    /// </summary>
    public sealed class PassLeftOverSeen(int payoutMilestonesId, Reply? after = null) : ServerCommand("PassLeftOverSeen", null, after, ("payoutMilestonesId", payoutMilestonesId));

    public sealed class PassNewUserEnd(Reply? before = null, Reply? after = null) : ServerCommand("PassNewUserEnd", before, after);

    public sealed class PregameMilestonesClaim(int claimTarget, Reply? before = null, Reply? after = null)
        : ServerCommand("PregameMilestonesClaim", before, after, ("claimTarget", claimTarget));

    public sealed class PregameMilestonesSetConf(int until, Reply? before = null, Reply? after = null)
        : ServerCommand("PregameMilestonesSetConf", before, after, ("until", until));
}
