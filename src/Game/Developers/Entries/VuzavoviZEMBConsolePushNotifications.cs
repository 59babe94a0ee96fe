/*
 * Shows the player's own permission for push messages beside that of the system, and lets a
 * developer change the first or prompt for the second. The actions hand updateUI to
 * NotificationWrapper, so the labels are read anew once it calls back instead of being guessed
 * from the button pressed.
 */
using NotificationPermission = Ridar.NotificationProvider.NotificationPermission;

namespace Ridar;

/// <summary>Whether push messages are allowed, by the player and by the system.</summary>
public sealed class VuzavoviZEMBConsolePushNotifications : VuzavoviDebug
{
    [Field] Text _userNotificationState, _nativeNotificationState;

    public override void initialize(Map? data) { }

    public override void onOpen()
    {
        base.onOpen();
        updateUI();
    }

    public void openNativeNotificationPrompt() => NotificationWrapper.PromptForPushNotificationsWithUserResponse(allowed =>
    {
        Helpers.Log($"Push Notification State? {allowed}");
        updateUI();
    });

    public void enableUserNotifications() => NotificationWrapper.SetUserPushNotificationState(NotificationPermission.Authorized, updateUI);

    public void disableUserNotifications() => NotificationWrapper.SetUserPushNotificationState(NotificationPermission.Denied, updateUI);

    void updateUI()
    {
        // The callback may come after this entry was destroyed, when there are no labels left to
        // write to.
        if (!Exists(this))
            return;
        _userNotificationState.Value = NotificationWrapper.GetUserPermissionState().ToString();
        _nativeNotificationState.Value = NotificationWrapper.GetNativeNotificationPermissionState().ToString();
    }
}
