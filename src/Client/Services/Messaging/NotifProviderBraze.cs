/*
 * Carries messages from BrazeNotificationReceiver to the notification methods of the base class,
 * and hands requests about messages in the game to Service. Push texts are first turned into
 * payloads by createPayload, while the extras of a button are wrapped directly. The listeners have
 * to be in place before the receiver starts to dispatch, which initialize sees to.
 */
namespace Ridar;

/// <summary>Connects the messaging service with the game.</summary>
public sealed class NotifProviderBraze : NotificationProvider
{
    const string BrazeRecieverGOName = "BrazeNotificationReceiver";

    static NotifProviderBraze() => Statics.OnReset(static () => Service = new MessagesOfTheGame());

    public static IMessagingService Service { get; set; } = new MessagesOfTheGame();

    public override void initialize(Action completion)
    {
        // A receiver that exists already is used again, since it may hold messages that came
        // before this provider.
        BrazeNotificationReceiver receiver = BrazeNotificationReceiver.Instance ?? Scene.Add(BrazeRecieverGOName).Add<BrazeNotificationReceiver>();
        receiver.onPushNotifReceived += pushNotificationReceivedCallback;
        receiver.onPushNotifOpened += pushNotificationOpenedCallback;
        receiver.inAppMessageButtonCallback += inAppMessageButtonCallback;
        receiver.inAppMessageDismissedCallback += RunParameters.CheckForDeepLink;
        // Has to follow the subscriptions: setting Dispatch empties both queues at once, opened
        // messages first, and without listeners those texts would be lost.
        receiver.monitoringMode = BrazeNotificationReceiver.MonitoringMode.Dispatch;
        disableUntilLaterIAM();
        base.initialize(completion);
    }

    public override void promptForPushNotificationsWithUserResponse(Action<bool> answered) => Service.AskForPush(answered);

    public override void enableInAppMessages() => Service.InAppMessages = IMessagingService.Display.Now;

    public override void disableUntilLaterIAM() => Service.InAppMessages = IMessagingService.Display.Later;

    public override void enableAndDiscardAfterTriggerIAM() => Service.InAppMessages = IMessagingService.Display.Never;

    public override Task displayNextInAppMessage() => Service.ShowNext();

    /// <summary>What the message says beside its text. A link in it adds what isn't named there.</summary>
    static NotificationPayload? createPayload(string text)
    {
        if (Json.ParseMap(text) is not { } message)
            return null;
        Map data = new(message.GetValueOrDefault("extras") as Map ?? []);
        // Extras win over the link: with a=1 in the extras and a=2 and b=3 in the link, the
        // payload has a=1 and b=3.
        if (data.TryGetValue("uri", out object? link))
            foreach ((string key, object? value) in RunParameters.parseDeepLink(Values.Text(link)))
                data.TryAdd(key, value);
        return new(data, text);
    }

    void pushNotificationReceivedCallback(string text)
    {
        if (createPayload(text) is { } payload)
            notificationReceived(payload);
        BrazeContentCardController.triggerContentCardRefresh();
    }

    void pushNotificationOpenedCallback(string text)
    {
        // Text that isn't a JSON map gives no payload and opens nothing, but the content cards are
        // refreshed all the same.
        if (createPayload(text) is { } payload)
            notificationOpened(payload);
        BrazeContentCardController.triggerContentCardRefresh();
    }

    void inAppMessageButtonCallback(Map extras) => notificationOpened(new(new(extras), "in app button"));
}
