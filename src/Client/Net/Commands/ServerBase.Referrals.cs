/*
 * Commands for referrals and install attribution, each a thin class that gives ServerCommand a
 * command name, its form entries and an optional callback for the reply. They keep no state and
 * don't look at the reply, so what it means is up to the callback.
 */
namespace Ridar;

public partial class ServerBase
{
    public sealed class InstallAttributionMap(string attributionId, Reply? callback = null)
        : ServerCommand("InstallAttributionMap", null, callback, ("attributionId", attributionId));

    public sealed class AttributionReferralCheck(Reply? callback = null) : ServerCommand("AttributionReferralCheck", null, callback);

    public sealed class ReferralScan(Reply? callback = null) : ServerCommand("ReferralScan", null, callback);

    public sealed class ReferralSet(int who, Reply? callback = null) : ServerCommand("ReferralSet", null, callback, ("who", who));

    public sealed class ReferralsCreateLink(Reply? callback = null) : ServerCommand("ReferralsCreateLink", null, callback);

    public sealed class ReferralsNames(Reply? callback = null) : ServerCommand("ReferralsNames", null, callback);

    public sealed class ReferralsRewardReached(int referralRewardType, Reply? callback = null)
        : ServerCommand("ReferralsRewardReached", null, callback, ("referralRewardType", referralRewardType));

    /// <summary>
    /// Takes both the referred user and the reward type, where ReferralsRewardReached takes the
    /// type alone. Both arguments are ints, so swapping them still compiles.
    /// </summary>
    public sealed class ReferralsRewardClaim(int referredUserId, int referralRewardType, Reply? callback = null)
        : ServerCommand("ReferralsRewardClaim", null, callback, ("referredUserId", referredUserId), ("referralRewardType", referralRewardType));
}
