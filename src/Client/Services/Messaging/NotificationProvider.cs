namespace Ridar;

/// <summary>
/// A service that brings push messages, and messages in the game. The setting "notification_provider" names its class. What players have
/// answered when they were asked for push messages is the server's to remember.
/// </summary>
public abstract class NotificationProvider
{
    public enum NotificationPermission { NotDetermined = 0, Denied = 1, Authorized = 2 }

    const string Answer = "notifs_disabled";

    /// <summary>Seconds after the launch in which an opened message is what launched the game.</summary>
    const double LaunchTime = 3;

    double _initTime;

    /// <summary>The player has answered, or can't be asked.</summary>
    public static bool hasRespondedToLocalNotifPrompt => !Helpers.PlatformSupportsPushPrompt || Game.Me?.personal.nativeData.ContainsKey(Answer) == true;

    public static NotificationPermission getUserNotificationPermission() => !hasRespondedToLocalNotifPrompt ? NotificationPermission.NotDetermined
        : Game.Me?.personal.getBool(Answer) == true ? NotificationPermission.Denied : NotificationPermission.Authorized;

    public virtual void initialize(Action completion)
    {
        _initTime = Clock.Real;
        completion();
    }

    public void notificationOpened(NotificationPayload payload)
    {
        if (NotificationWrapper.LaunchNotification == null && Clock.Real - _initTime <= LaunchTime)
        {
            Helpers.Log("Is launch notification");
            NotificationWrapper.SetLaunchNotif(payload, Values.IntOrZero(payload.data?.GetValueOrDefault("notifType")));
        }
        else
            Helpers.Log("Is NOT launch notification");
        NotificationWrapper.NotificationOpened(payload);
    }

    public void notificationReceived(NotificationPayload payload) => NotificationWrapper.NotificationReceived(payload);

    /// <summary>Lets the system ask the player.</summary>
    public abstract void promptForPushNotificationsWithUserResponse(Action<bool> answered);

    /// <summary>Messages in the game come as soon as they are due.</summary>
    public virtual void enableInAppMessages() { }

    /// <summary>They wait until the others are wanted again.</summary>
    public virtual void disableUntilLaterIAM() { }

    /// <summary>Those that fall due now are lost.</summary>
    public virtual void enableAndDiscardAfterTriggerIAM() { }

    /// <summary>Ends when the player has seen it, and at once where none is due.</summary>
    public virtual Task displayNextInAppMessage() => Task.CompletedTask;
}
