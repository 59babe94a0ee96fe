using NotificationPermission = Ridar.NotificationProvider.NotificationPermission;

namespace Ridar;

/// <summary>Push messages and messages in the game, whoever brings them. Without a provider there are none.</summary>
public static class NotificationWrapper
{
    static bool _Initialized;
    static NotificationProvider? _Provider;

    /// <summary>The player has tapped a message, or has seen one arrive.</summary>
    public static event Action<NotificationPayload>? OnNotificationOpened, OnNotificationReceived;

    static NotificationWrapper() => Statics.OnReset(static () =>
    {
        _Initialized = false;
        _Provider = null;
        LaunchNotification = null;
        LaunchNotifType = 0;
        OnNotificationOpened = OnNotificationReceived = null;
    });

    /// <summary>The message or link that launched the game.</summary>
    public static NotificationPayload? LaunchNotification { get; private set; }

    /// <summary>Its kind, 0 for none.</summary>
    public static int LaunchNotifType { get; private set; }

    public static void Initialize(Action completion)
    {
        if (_Initialized)
        {
            completion();
            return;
        }
        _Initialized = true;
        if (Device.Link.Length > 0)
        {
            CrashReporter.SetCustomKey("absolute_url", Device.Link);
            SetLaunchNotif(new(RunParameters.parseDeepLink(Device.Link), Device.Link), 0);
        }
        string provider = Helpers.settingString("notification_provider", "NotifProviderOneSignal")!;
        if (Classes.Find(provider, typeof(NotificationProvider)) is { } found)
        {
            _Provider = (NotificationProvider)Activator.CreateInstance(found, nonPublic: true)!;
            _Provider.initialize(completion);
            return;
        }
        Helpers.Log($"Notifications NOT initialized because the provider {provider} was not found");
        completion();
    }

    /// <summary>Nobody outside hears of it. The server sends nothing to who hasn't agreed.</summary>
    public static void UserDidProvideConsent(bool consent) { }

    /// <summary>What the player has answered.</summary>
    public static NotificationPermission GetUserPermissionState() => NotificationProvider.getUserNotificationPermission();

    /// <summary>What the system allows. A desktop has no switch of its own for it.</summary>
    public static NotificationPermission GetNativeNotificationPermissionState() => GetUserPermissionState();

    /// <summary>Lets the system ask the player. The callback gets the answer when the server has heard it too.</summary>
    public static void PromptForPushNotificationsWithUserResponse(Action<bool>? callback = null)
    {
        AbstractInterOpenAdController.Instance?.disableTillNextResume();
        _ = new ServerBase.IOSNotifViewed();
        if (_Provider == null)
            callback?.Invoke(false);
        else
            _Provider.promptForPushNotificationsWithUserResponse(allowed =>
                SetUserPushNotificationState(allowed ? NotificationPermission.Authorized : NotificationPermission.Denied, () => callback?.Invoke(allowed)));
    }

    public static void SetUserPushNotificationState(NotificationPermission permission, Action? completion = null)
    {
        if (permission != NotificationPermission.NotDetermined)
        {
            _ = new ServerBase.NotifToggle(permission == NotificationPermission.Authorized, _ => completion?.Invoke());
            return;
        }
        Log.Error("Cannot directly set an in game user's account to undetermined.");
        completion?.Invoke();
    }

    /// <summary>A telephone would show its settings of this game. Here the question that they answer comes once more.</summary>
    public static void OpenNotificationSettings() => PromptForPushNotificationsWithUserResponse();

    public static void EnableInAppMessages() => _Provider?.enableInAppMessages();

    public static void DisableUntilLaterIAM() => _Provider?.disableUntilLaterIAM();

    public static void EnableAndDiscardAfterTriggerIAM() => _Provider?.enableAndDiscardAfterTriggerIAM();

    public static Task DisplayNextInAppMessage() => _Provider?.displayNextInAppMessage() ?? Task.CompletedTask;

    internal static void SetLaunchNotif(NotificationPayload payload, int type) => (LaunchNotification, LaunchNotifType) = (payload, type);

    internal static void NotificationOpened(NotificationPayload payload) => OnNotificationOpened?.Invoke(payload);

    internal static void NotificationReceived(NotificationPayload payload) => OnNotificationReceived?.Invoke(payload);
}
