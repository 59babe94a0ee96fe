using NotificationPermission = Ridar.NotificationProvider.NotificationPermission;

namespace Ridar;

/// <summary>
/// Push notifications. A desktop gets none, so there is nobody to pass the player's consent to, and a panel stands in for the question
/// that a phone asks.
/// </summary>
public static class NotificationWrapper
{
    /// <summary>The kind of notification that opened the game, 0 for none.</summary>
    public static int LaunchNotifType => 0;

    public static void Initialize(Action callback) => callback();

    public static void UserDidProvideConsent(bool consent) { }

    public static NotificationPermission GetUserPermissionState() => NotificationProvider.getUserNotificationPermission();

    /// <summary>Lets the system ask the player. The callback gets the answer when the server has heard it too.</summary>
    public static async void PromptForPushNotificationsWithUserResponse(Action<bool>? callback = null)
    {
        _ = new ServerBase.IOSNotifViewed();
        bool allowed = await ModalInPlaceOf.Ask(new("In place of {0}", new StringLocalized("your phone")), new("May the game send you messages?"), new("You can change that in the settings at any time."), new("Allow"), new("Don't allow")) == 0;
        SetUserPushNotificationState(allowed ? NotificationPermission.Authorized : NotificationPermission.Denied, () => callback?.Invoke(allowed));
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
}
