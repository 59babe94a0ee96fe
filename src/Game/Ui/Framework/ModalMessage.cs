/*
 * Shows a text above one button and closes on input while that button is active. Both static Make
 * methods pass a setup to the inherited Make; the setup only stores the texts, and make() copies
 * them to the display. A text set after make() has run therefore doesn't show.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Says something, and goes when the player has read it.</summary>
public sealed class ModalMessage : MonoModalAnimated
{
    [Field] Text _textMessageDisplay, _textButtonDisplay;
    [Field] Button _button;
    [Field] StringLocalized _textButton = new("OK");

    StringLocalized _textMessage = new();

    public static void Make(StringLocalized message, Action<ModalMessage>? initialization = null, string prefabKey = "modal_message") =>
        Make<ModalMessage>(modal =>
        {
            modal.initialize(message);
            initialization?.Invoke(modal);
        }, prefabKey);

    public static void Make(StringLocalized message, StringLocalized buttonText,
        Action<ModalMessage>? initialization = null, string prefabKey = "modal_message") =>
        Make(message, modal =>
        {
            // The caller's setup goes first, so buttonText wins over a text that it set with
            // initButtonText.
            initialization?.Invoke(modal);
            modal.initButtonText(buttonText);
        }, prefabKey);

    public ModalMessage initialize(StringLocalized message)
    {
        _textMessage = message;
        return this;
    }

    public ModalMessage initButtonText(StringLocalized text)
    {
        _textButton = text;
        return this;
    }

    /// <summary>For what can't be answered: nothing takes the message away.</summary>
    public ModalMessage disableButton()
    {
        // A second call must stop here, or the text would grow by the same room again.
        if (!_button.Object.Active)
            return this;
        _button.Object.Active = false;
        SceneObject text = _textMessageDisplay.Object;
        float room = _button.Object.Parent!.Size.Y;
        text.SizeDelta += new Vector2(0, room); // the text has it now
        // With a room of 80 the text grows by 80 and moves by 40, half of it, so a text with a
        // centred pivot grows on one side only.
        text.Offset -= new Vector2(0, room / 2);
        return this;
    }

    // LATER: showML, which lists what a rule gives or asks below the message

    public void emergencyClose() => close();

    public override void make()
    {
        base.make();
        _textMessageDisplay.Value = _textMessage.value;
        _textButtonDisplay.Value = _textButton.value;
    }

    protected override void processInput()
    {
        // After disableButton input does nothing, and emergencyClose still closes.
        if (_button.Object.Active)
            close();
    }
}
