namespace Ridar;

public partial class ServerBase
{
    public sealed class TermsAccept(Reply? callback = null) : ServerCommand("TermsAccept", null, callback);

    public sealed class TermsPrompted(Reply? callback = null) : ServerCommand("TermsPrompted", null, callback);

    public sealed class TermsOptOut(Reply? callback = null) : ServerCommand("TermsOptOut", null, callback);

    public sealed class VideoAdsPermission(bool optedOut, Reply? callback = null)
        : ServerCommand("VideoAdsPermission", null, callback, ("optedOut", optedOut));

    /// <summary>Measuring ends before the server hears of it, and begins again when it has.</summary>
    public sealed class AnalyticsPermission : ServerCommand
    {
        public AnalyticsPermission(bool optedOut, Reply? callback = null)
        {
            if (optedOut)
                AnalyticsManager.setAnalyticsOptOut(true);
            syncRequest("AnalyticsPermission", null, request =>
            {
                AnalyticsManager.setAnalyticsOptOut(Game.Me?.personal.getInt("analytics_opted_out") == 1);
                callback?.Invoke(request);
            }, Form(null, ("optedOut", optedOut)));
        }
    }

    public sealed class NotifOptStatus(int status, Reply? callback = null) : ServerCommand("NotifOptStatus", null, callback, ("optStatus", status));

    public sealed class NotifUnschedule(string notifId, Reply? callback = null)
        : ServerCommand("NotifUnschedule", ServerRequest.SendBehaviour.Immediate, ServerRequest.Batchability.Batchable, callback, ("notifId", notifId));

    public sealed class InAppMessageSeen(int message) : ServerCommand("InAppMessageSeen", null, null, ("message", message));

    public sealed class IOSNotifViewed(Reply? callback = null) : ServerCommand("IOSNotifViewed", null, callback);

    public sealed class DeleteAccount(Reply? callback = null) : ServerCommand("DeleteAccount", ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.DoNotBatch, callback);

    public sealed class NotifToggle(bool notificationsEnabled, Reply? callback = null)
        : ServerCommand("NotifToggle", ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.Batchable, callback, ("disable", notificationsEnabled));

    public sealed class NotifSchedule(int notifTypeId, int sendTime, Map notifParams, Reply? callback = null)
        : ServerCommand("NotifSchedule", ServerRequest.SendBehaviour.Immediate, ServerRequest.Batchability.Batchable, callback,
            ("notifTypeId", notifTypeId), ("sendTime", sendTime), ("params", notifParams));

    public sealed class IOSNotifBonus(Reply? after = null, Reply? before = null) : ServerCommand("IOSNotifBonus", before, after);
}
