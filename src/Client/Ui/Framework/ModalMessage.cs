using System.Numerics;

namespace Ridar;

/// <summary>Says something, and goes when the player has read it.</summary>
public sealed class ModalMessage : MonoModalAnimated
{
    [Field] Text _textMessageDisplay, _textButtonDisplay;
    [Field] Button _button;
    [Field] StringLocalized _textButton = new("OK");
    [Field] SceneObject _vxmDisplay;
    [Field] MLDisplay _mlDisplay;

    StringLocalized _textMessage = new();

    SceneObject Buttons => _button.Object.Parent!;

    public static Task Make(StringLocalized message, Action<ModalMessage>? initialization = null, string prefabKey = "modal_message") =>
        Make<ModalMessage>(modal =>
        {
            modal.initialize(message);
            initialization?.Invoke(modal);
        }, prefabKey);

    public static Task Make(StringLocalized message, StringLocalized buttonText,
        Action<ModalMessage>? initialization = null, string prefabKey = "modal_message") =>
        Make(message, modal =>
        {
            initialization?.Invoke(modal);
            modal.initButtonText(buttonText);
        }, prefabKey);

    /// <summary>Says why the player can't have what they wanted, which is heard as well.</summary>
    public static Task Refuse(StringLocalized why, Action<ModalMessage>? initialization = null) =>
        Make(why, modal =>
        {
            modal._introSFX = Assets.Get<Sound>("kit/error");
            initialization?.Invoke(modal);
        });

    /// <summary>Whether the server has refused what the player wanted. They read so, and can go on.</summary>
    public static bool TellsRefusal(ServerRequest reply)
    {
        if (!reply.wasSuccessful && reply.code != ReplyCode.NoSession) // that one has a window of its own
            _ = Refuse(new("That didn't work. Please try again."));
        return !reply.wasSuccessful;
    }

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
        _textMessageDisplay.Object.GrowInto(Buttons);
        return this;
    }

    /// <summary>Shows below the message what a rule gives or asks. The window grows by as much.</summary>
    public ModalMessage showML(VexmorML rule)
    {
        if (!_vxmDisplay.Active)
        {
            _vxmDisplay.Active = true;
            var room = new Vector2(0, _vxmDisplay.Size.Y);
            _modal!.SizeDelta += room;
            _textMessageDisplay.Object.SizeDelta -= room;
            _textMessageDisplay.Object.Offset += room / 2;
        }
        _mlDisplay.fillDisplay(rule);
        return this;
    }

    public void emergencyClose() => close();

    public override void make()
    {
        base.make();
        _textMessageDisplay.Value = _textMessage.value;
        _textButtonDisplay.Value = _textButton.value;
    }

    protected override void processInput()
    {
        if (Buttons.Active)
            close();
        else
            Helpers.AskToQuit(layer);
    }
}
