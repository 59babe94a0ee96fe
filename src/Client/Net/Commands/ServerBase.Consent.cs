/*
 * Sends the player's choices on terms, advertising, analytics and notifications, and the request
 * to delete the account. The analytics choices also change local state: an opt-out stops measuring
 * before the request is made, and AsStored then sets the switch from the player's record once the
 * reply is in. The other commands only send. Some of them choose a send behaviour and batchability
 * explicitly, where the rest leave both to the base class.
 */
namespace Ridar;

public partial class ServerBase
{
    public sealed class TermsAccept(Reply? callback = null) : ServerCommand("TermsAccept", null, callback);

    public sealed class TermsPrompted(Reply? callback = null) : ServerCommand("TermsPrompted", null, callback);

    public sealed class TermsOptOut : ServerCommand
    {
        public TermsOptOut(Reply? callback = null)
        {
            // Has to come before syncRequest, so that nothing is measured while the request is
            // under way.
            AnalyticsManager.setAnalyticsOptOut(true);
            // AsStored goes in the after slot because it reads the player's record, which must
            // already hold what the reply changed.
            syncRequest("TermsOptOut", null, AsStored(callback), null);
        }
    }

    public sealed class VideoAdsPermission(bool optedOut, Reply? callback = null)
        : ServerCommand("VideoAdsPermission", null, callback, ("optedOut", optedOut));

    /// <summary>Measuring ends before the server hears of it, and begins again when it has.</summary>
    public sealed class AnalyticsPermission : ServerCommand
    {
        public AnalyticsPermission(bool optedOut, Reply? callback = null)
        {
            // Only an opt-out acts at once. When optedOut is false the switch stays as it was
            // until AsStored runs, so measuring doesn't resume ahead of the server's answer.
            if (optedOut)
                AnalyticsManager.setAnalyticsOptOut(true);
            syncRequest("AnalyticsPermission", null, AsStored(callback), Form(null, ("optedOut", optedOut)));
        }
    }

    /// <summary>Measures again, if the server hasn't stored that the player doesn't want it.</summary>
    static Reply AsStored(Reply? callback) => request =>
    {
        // A stored 1 sets the opt-out and a stored 0 clears it. Without Game.Me the comparison is
        // null == 1, which is false. The switch is set before the caller's callback, which can
        // therefore rely on it.
        AnalyticsManager.setAnalyticsOptOut(Game.Me?.personal.getInt("analytics_opted_out") == 1);
        callback?.Invoke(request);
    };

    public sealed class NotifOptStatus(int status, Reply? callback = null) : ServerCommand("NotifOptStatus", null, callback, ("optStatus", status));

    public sealed class NotifUnschedule(string notifId, Reply? callback = null)
        : ServerCommand("NotifUnschedule", ServerRequest.SendBehaviour.Immediate, ServerRequest.Batchability.Batchable, callback, ("notifId", notifId));

    /// <summary>
    /// Offers no callback, so a caller can't wait for the answer.
    /// </summary>
    public sealed class InAppMessageSeen(int message) : ServerCommand("InAppMessageSeen", null, null, ("message", message));

    public sealed class IOSNotifViewed(Reply? callback = null) : ServerCommand("IOSNotifViewed", null, callback);

    /// <summary>
    /// Waits its turn in the queue and is kept out of batches, so it travels as a request of its
    /// own after what was queued before it.
    /// </summary>
    public sealed class DeleteAccount(Reply? callback = null)
        : ServerCommand("DeleteAccount", ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.DoNotBatch, callback);

    public sealed class NotifToggle(bool notificationsEnabled, Reply? callback = null)
        : ServerCommand("NotifToggle", ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.Batchable, callback, ("disable", notificationsEnabled));

    public sealed class NotifSchedule(int notifTypeId, int sendTime, Map notifParams, Reply? callback = null)
        : ServerCommand("NotifSchedule", ServerRequest.SendBehaviour.Immediate, ServerRequest.Batchability.Batchable, callback,
            ("notifTypeId", notifTypeId), ("sendTime", sendTime), ("params", notifParams));

    /// <summary>
    /// A lone positional callback runs as after, since the parameters stand in the opposite order
    /// to the base constructor's.
    /// </summary>
    public sealed class IOSNotifBonus(Reply? after = null, Reply? before = null) : ServerCommand("IOSNotifBonus", before, after);
}
