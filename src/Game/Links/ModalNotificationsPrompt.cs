/*
 * Turns a tap into the right way of allowing push messages. Where the platform has no prompt of
 * its own, the game's state is set directly; otherwise the system's permission decides between
 * asking, only setting the game's state, and pointing the player to the system settings.
 */
using NotificationPermission = Ridar.NotificationProvider.NotificationPermission;

namespace Ridar;

/// <summary>Switches push messages on, by way of the system where that has a say.</summary>
public sealed class ModalNotificationsPrompt : MonoModal
{
    /// <summary>When the system has them off.</summary>
    [Field] StringLocalized _nativeNotificationDisableMessage, _nativeNotificationDisableButton;

    public static Task Make(Action<ModalNotificationsPrompt>? initialization = null, string prefabKey = "modal_notifications_prompt") =>
        Make<ModalNotificationsPrompt>(initialization, prefabKey);

    public void tapEnableNotifcations()
    {
        if (!isInteractable)
            return;
        if (!Helpers.PlatformSupportsPushPrompt)
        {
            close();
            NotificationWrapper.SetUserPushNotificationState(NotificationPermission.Authorized);
            return;
        }
        // The first two cases never call this, since they end by closing the window; until then a
        // second tap is stopped by the isInteractable check.
        Action release = interactabilityPause(0);
        switch (NotificationWrapper.GetNativeNotificationPermissionState())
        {
            // Closes whatever the player answers.
            case NotificationPermission.NotDetermined: NotificationWrapper.PromptForPushNotificationsWithUserResponse(_ => close()); break;
            case NotificationPermission.Authorized: NotificationWrapper.SetUserPushNotificationState(NotificationPermission.Authorized, close); break;
            default:
                // Here the window stays open beneath a question, so it must take input again.
                release();
                ModalConfirm.Make(_nativeNotificationDisableMessage, () =>
                {
                    NotificationWrapper.OpenNotificationSettings();
                    close();
                }, close, modal => modal.setYesButtonText(_nativeNotificationDisableButton));
                break;
        }
    }
}
