/*
 * Shows a question with two buttons and runs the callback that belongs to the answer. Make stores
 * message and callbacks before the caller's initialization runs, so that can still replace texts
 * or the leave callback; make() then copies the texts to the display. Both taps and any other way
 * of closing end in close().
 */
namespace Ridar;

/// <summary>Asks something that is answered with yes or no.</summary>
public sealed class ModalConfirm : MonoModal
{
    [Field] Text _textMessageDisplay, _yesButtonTextDisplay, _noButtonTextDisplay;
    [Field] StringLocalized _yesButtonText = new("Yes"), _noButtonText = new("No");

    StringLocalized _textMessage = new();
    Action? _yesCallback, _noCallback, _leaveCallback;

    public static Task Make(StringLocalized message, Action? yesCallback, Action? noCallback = null,
        Action<ModalConfirm>? initialization = null, string prefabKey = "modal_confirm") =>
        Make<ModalConfirm>(modal =>
        {
            (modal._textMessage, modal._yesCallback, modal._noCallback, modal._leaveCallback) = (message, yesCallback, noCallback, noCallback);
            initialization?.Invoke(modal);
        }, prefabKey);

    public ModalConfirm setYesButtonText(StringLocalized? text) => setButtonText(text, null);

    public ModalConfirm setNoButtonText(StringLocalized? text) => setButtonText(null, text);

    /// <summary>
    /// Null keeps the present text. Only the fields change, so a call after make() doesn't alter
    /// what is displayed.
    /// </summary>
    public ModalConfirm setButtonText(StringLocalized? yes, StringLocalized? no)
    {
        _yesButtonText = yes ?? _yesButtonText;
        _noButtonText = no ?? _noButtonText;
        return this;
    }

    /// <summary>Whoever closes it without an answer has said no. Where that does something too, this comes instead.</summary>
    public ModalConfirm setLeaveCallback(Action callback)
    {
        _leaveCallback = callback;
        return this;
    }

    public override void make()
    {
        base.make();
        _textMessageDisplay.Value = _textMessage.value;
        _yesButtonTextDisplay.Value = _yesButtonText.value;
        _noButtonTextDisplay.Value = _noButtonText.value;
    }

    public void tapYes() => Answer(_yesCallback);

    public void tapNo() => Answer(_noCallback);

    /// <summary>
    /// The leave callback is dropped first, because close() would run it as well, and a yes would
    /// then also count as a no.
    /// </summary>
    void Answer(Action? callback)
    {
        _leaveCallback = null;
        callback?.Invoke();
        close();
    }

    public override void close()
    {
        // Taken out before closing, so that a second close() finds nothing left to run.
        Action? leave = _leaveCallback;
        _leaveCallback = null;
        base.close();
        leave?.Invoke();
    }
}
