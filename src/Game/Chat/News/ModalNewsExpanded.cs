/*
 * Shows the picture, title and whole message of one news card in a window.
 */
namespace Ridar;

/// <summary>A piece of news in full.</summary>
public sealed class ModalNewsExpanded : MonoModalAnimated
{
    [Field] Image? _image;
    [Field] Text _title, _message;

    StelvaneContentCard _card;

    public static Task Make(StelvaneContentCard card, Action<ModalNewsExpanded>? initialization = null,
        string prefabKey = "modal_news_expanded") => Make<ModalNewsExpanded>(modal =>
    {
        // Set before the caller's initialization runs, so that whatever it calls on the window
        // finds the card.
        modal._card = card;
        initialization?.Invoke(modal);
    }, prefabKey);

    public override void make()
    {
        base.make();
        // The window may have no place for a picture, and the card may have none.
        if (_image != null && _card.imageURL.Length > 0)
            Helpers.SetContent(_image, _card.imageURL);
        _title.SetTextProperties(new StringLocalized(_card.title).value);
        _message.SetTextProperties(new StringLocalized(_card.message).value);
    }
}
