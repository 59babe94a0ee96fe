namespace Ridar;

/// <summary>Whether the player wants push messages. Only some systems leave that to the game to ask.</summary>
public static class NotificationProvider
{
    public enum NotificationPermission { NotDetermined = 0, Denied = 1, Authorized = 2 }

    const string Answer = "notifs_disabled";

    /// <summary>The player has answered, or can't be asked.</summary>
    public static bool hasRespondedToLocalNotifPrompt => !Helpers.PlatformSupportsPushPrompt || Game.Me?.personal.nativeData.ContainsKey(Answer) == true;

    public static NotificationPermission getUserNotificationPermission() => !hasRespondedToLocalNotifPrompt ? NotificationPermission.NotDetermined
        : Game.Me?.personal.getBool(Answer) == true ? NotificationPermission.Denied : NotificationPermission.Authorized;
}
