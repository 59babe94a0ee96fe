/*
 * Shows one table row as a message and reports to BrazeNotificationReceiver: a tap on the button
 * passes on the row's extras and then closes the window, and close reports the dismissal.
 */
namespace Ridar;

/// <summary>A message of the messaging service, whose button leads somewhere.</summary>
public sealed class ModalInAppMessage : MonoModalAnimated
{
    [Field] Text _message, _buttonText;

    TypeRow _row;

    public static Task Make(TypeRow message, string prefabKey = "modal_in_app_message") => Make<ModalInAppMessage>(modal => modal._row = message, prefabKey);

    public override void make()
    {
        base.make();
        _message.Value = new StringLocalized(_row.getString("message")).value;
        _buttonText.Value = new StringLocalized(_row.getString("button")).value;
    }

    public void tapButton()
    {
        if (!isInteractable)
            return;
        interactabilityPause(0);
        // Comes before close, so listeners hear of the button before the dismissal. A row without
        // extras gives an empty map.
        BrazeNotificationReceiver.Instance?.iAMButtonCallback(_row.getJsonDictionary("extras") ?? []);
        close();
    }

    public override void close()
    {
        base.close();
        BrazeNotificationReceiver.Instance?.iAMDismissedCallback();
    }
}
