namespace Ridar;

/// <summary>
/// For who would like news of the game by e-mail. A service that sends them would get the address here; there is none, so it goes nowhere,
/// and the server only learns of the wish.
/// </summary>
public sealed class ModalEmailOptIn : MonoModal
{
    [Field] TextField _emailField;

    public static Task Make(Action<ModalEmailOptIn>? initialization = null, string prefabKey = "modal_email_opt_in") => Make<ModalEmailOptIn>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        toState<StateDefault>();
        _emailField.Submitted += _ => handleSubmitSelected();
        _emailField.Focus();
    }

    public async void handleSubmitSelected()
    {
        if (!Helpers.isEmailValid(_emailField.Value.Trim()))
        {
            _ = ModalMessage.Refuse(new("modal_email_malformed_email_error"));
            return;
        }
        ServerRequest reply;
        using (Hold(atMost: 10))
            reply = await new ServerBase.OptInEmail();
        if (IsClosed)
            return;
        if (ModalMessage.TellsRefusal(reply))
            return;
        toState<StateThanks>();
    }

    sealed class StateDefault : MonoState;

    sealed class StateThanks : MonoState;
}
