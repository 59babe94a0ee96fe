namespace Ridar;

/// <summary>Push notifications. A desktop gets none, so there is nobody to pass the player's consent to.</summary>
public static class NotificationWrapper
{
    /// <summary>The kind of notification that opened the game, 0 for none.</summary>
    public static int LaunchNotifType => 0;

    public static void Initialize(Action callback) => callback();

    public static void UserDidProvideConsent(bool consent) { }
}
