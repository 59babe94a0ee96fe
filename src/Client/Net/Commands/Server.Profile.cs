/*
 * Declares the commands for level milestones, payouts, profiles, blocking and the logging of
 * prompts as nested classes of Server. Each passes its literal command name, its replies and its
 * arguments to ServerCommand, so the class serves as a typed signature for one command. Those
 * without arguments carry no more than their name, and the type of a user id is not the same
 * throughout.
 */
namespace Ridar;

public partial class Server
{
    /// <summary>
    /// Carries the milestone it resets, unlike LuckyShotMilestoneReset, which carries no id.
    /// </summary>
    public sealed class LevelUpChallengeMilestoneReset(int milestoneId, Reply? before = null, Reply? after = null)
        : ServerCommand("LevelUpChallengeMilestoneReset", before, after, ("milestoneId", milestoneId));

    public sealed class LevelUpChallengeSeen(int milestoneId, Reply? before = null, Reply? after = null)
        : ServerCommand("LevelUpChallengeSeen", before, after, ("milestoneId", milestoneId));

    /// <summary>
    /// Takes the level that was claimed, while PayoutsMilestonesLogSeen takes a milestone type.
    /// Both are ints and easily confused.
    /// </summary>
    public sealed class PayoutsMilestonesPaviloLevelClaimed(int levelClaimed, Reply? before = null, Reply? after = null)
        : ServerCommand("PayoutsMilestonesPaviloLevelClaimed", before, after, ("levelClaimed", levelClaimed));

    public sealed class PayoutsMilestonesLogSeen(int payoutsMilestonesType, Reply? before = null, Reply? after = null)
        : ServerCommand("PayoutsMilestonesLogSeen", before, after, ("payoutsMilestonesType", payoutsMilestonesType));

    public sealed class LuckyShotMilestoneReset(Reply? before = null, Reply? after = null) : ServerCommand("LuckyShotMilestoneReset", before, after);

    public sealed class StatesEconomySetState(Reply? before = null, Reply? after = null) : ServerCommand("StatesEconomySetState", before, after);

    public sealed class StatesEconomySetStateBlock(Reply? before = null, Reply? after = null)
        : ServerCommand("StatesEconomySetStateBlock", before, after);

    /// <summary>
    /// Passes the chosen children as a list beside the parent, so one claim covers a whole
    /// selection. An empty list is not rejected here.
    /// </summary>
    public sealed class ShopDIYClaim(int parentId, List<int> childrenIds, Reply? before = null, Reply? after = null)
        : ServerCommand("ShopDIYClaim", before, after, ("parentId", parentId), ("childrenIds", childrenIds));

    public sealed class AvatarFrameSet(int frameType, Reply? before = null, Reply? after = null)
        : ServerCommand("AvatarFrameSet", before, after, ("frameType", frameType));

    /// <summary>
    /// The user id is a string here and goes under userId, the same key that BlockUser fills with
    /// an int.
    /// </summary>
    public sealed class ProfileQuickView(string targetUserId, Reply? before = null, Reply? after = null)
        : ServerCommand("ProfileQuickView", before, after, ("userId", targetUserId));

    /// <summary>
    /// Takes several ids under the plural key userIds, so a single user still needs a list of one.
    /// </summary>
    public sealed class UserDataSync(List<string> userIds, Reply? before = null, Reply? after = null)
        : ServerCommand("UserDataSync", before, after, ("userIds", userIds));

    /// <summary>
    /// The id is an int, so a caller that holds it as a string, as ProfileQuickView does, has to
    /// convert it first.
    /// </summary>
    public sealed class BlockUser(int userId, Reply? before = null, Reply? after = null)
        : ServerCommand("BlockUser", before, after, ("userId", userId));

    public sealed class UnBlockUser(int userId, Reply? before = null, Reply? after = null)
        : ServerCommand("UnBlockUser", before, after, ("userId", userId));

    /// <summary>
    /// Identified by a string key instead of an id, and without a before, for which null is passed.
    /// </summary>
    public sealed class EducationSeen(string educationPrefabKey, Reply? after = null)
        : ServerCommand("EducationSeen", null, after, ("educationPrefabKey", educationPrefabKey));

    public sealed class LogRated(Reply? before = null, Reply? after = null) : ServerCommand("LogRated", before, after);

    public sealed class LogRateAttempt(Reply? before = null, Reply? after = null) : ServerCommand("LogRateAttempt", before, after);

    public sealed class LogFacebookLikeUsTapped(Reply? before = null, Reply? after = null) : ServerCommand("LogFacebookLikeUsTapped", before, after);

    public sealed class LogFacebookLikeUsPopped(Reply? before = null, Reply? after = null) : ServerCommand("LogFacebookLikeUsPopped", before, after);

    public sealed class LogGiftboxOffersSeen(Reply? before = null, Reply? after = null) : ServerCommand("LogGiftboxOffersSeen", before, after);
}
