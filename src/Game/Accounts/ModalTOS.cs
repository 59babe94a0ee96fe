/*
 * Shows the terms and opens the whole texts, from buttons or from links within the text; accepting
 * is handled by AbstractModalTOS.
 */
namespace Ridar;

/// <summary>The game's own terms, with links to the whole texts.</summary>
public sealed class ModalTOS : AbstractModalTOS
{
    [Field] TextLinks _bodyText;

    public static Task Make(Action<ModalTOS>? initialization = null, string prefabKey = "modal_tos") => Make<ModalTOS>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _bodyText.Tapped += Open;
    }

    public void tapTOS() => SupportManager.showTOS();

    public void tapPP() => SupportManager.showPrivacyPolicy();

    void Open(string link)
    {
        switch (link)
        {
            // The ids come with the text, so a new link there needs a case here, or tapping it
            // only logs an error.
            case "tos": tapTOS(); break;
            case "pp": tapPP(); break;
            default: Log.Error($"Unknown TOS link with an id: {link}"); break;
        }
    }
}
