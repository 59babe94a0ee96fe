namespace Ridar;

/// <summary>The terms of service, which the player has to accept before playing.</summary>
public abstract class AbstractModalTOS : MonoModal
{
    /// <summary>The server knows that the player has accepted.</summary>
    public event Action? onTOSAccept;

    /// <summary>Opens the terms that the settings name, and goes on once they are accepted.</summary>
    public static void Ask(Action accepted) =>
        Make<AbstractModalTOS>(modal => modal.onTOSAccept += accepted, Helpers.settingString("tos_modal_key", "modal_tos")!);

    public async void handleAcceptTOS()
    {
        NotificationWrapper.UserDidProvideConsent(true);
        ServerRequest reply;
        using (Hold(atMost: 10))
            reply = await new ServerBase.TermsAccept();
        if (ModalMessage.TellsRefusal(reply))
            return;
        Helpers.SetMaxSDKPrivacyValues();
        close();
        onTOSAccept?.Invoke();
    }

    /// <summary>There is no way around them but out of the game.</summary>
    protected override void processInput() => Helpers.AskToQuit();
}
