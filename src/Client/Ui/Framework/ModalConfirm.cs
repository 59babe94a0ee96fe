namespace Ridar;

/// <summary>Asks something that is answered with yes or no.</summary>
public sealed class ModalConfirm : MonoModal
{
    [Field] Text _textMessageDisplay, _yesButtonTextDisplay, _noButtonTextDisplay;
    [Field] StringLocalized _yesButtonText = new("Yes"), _noButtonText = new("No");

    StringLocalized _textMessage = new();
    Action? _yesCallback, _noCallback;

    public static Task Make(StringLocalized message, Action? yesCallback, Action? noCallback = null,
        Action<ModalConfirm>? initialization = null, string prefabKey = "modal_confirm") =>
        Make<ModalConfirm>(modal =>
        {
            (modal._textMessage, modal._yesCallback, modal._noCallback) = (message, yesCallback, noCallback);
            initialization?.Invoke(modal);
        }, prefabKey);

    public ModalConfirm setYesButtonText(StringLocalized? text) => setButtonText(text, null);

    public ModalConfirm setNoButtonText(StringLocalized? text) => setButtonText(null, text);

    public ModalConfirm setButtonText(StringLocalized? yes, StringLocalized? no)
    {
        _yesButtonText = yes ?? _yesButtonText;
        _noButtonText = no ?? _noButtonText;
        return this;
    }

    public override void make()
    {
        base.make();
        _textMessageDisplay.Value = _textMessage.value;
        _yesButtonTextDisplay.Value = _yesButtonText.value;
        _noButtonTextDisplay.Value = _noButtonText.value;
    }

    public void tapYes()
    {
        _yesCallback?.Invoke();
        close();
    }

    public void tapNo()
    {
        _noCallback?.Invoke();
        close();
    }
}
