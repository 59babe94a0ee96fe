/*
 * Shows one news card and takes the player where it points. The fields that initialize derives
 * from the card's address decide both whether the button shows and which way tapOpen goes: to a
 * page outside, by a link into the game, or by a row of the table "news_call_to_action" when there
 * is no address.
 */
namespace Ridar;

/// <summary>A piece of news: what there is, since when, and a button that leads there, into the game or to a page outside.</summary>
public sealed class VuzavoviSocialNews : MonoVuzavovi
{
    [Field] Image _image;
    [Field] Text _title, _message, _createdTimeText, _buttonText;
    [Field] SceneObject _button;

    StelvaneContentCard _card = null!;
    bool _leadsOutside, _isLink;

    public void initialize(StelvaneContentCard card)
    {
        _card = card;
        if (card.imageURL.Length > 0)
            Helpers.SetContent(_image, card.imageURL);
        (_title.Value, _message.Value) = (new StringLocalized(card.title).value, new StringLocalized(card.message).value);
        // Less than a minute counts as one: a card 20 seconds old is shown with an age of 60.
        _createdTimeText.Value = new StringLocalized("{0} ago", Helpers.TimeToHuman(Math.Max(60, (int)(ServerTime.Now - card.createTime)), 1, false)).value;
        // An address that is empty or not absolute leaves page null. One that parses but is
        // neither http nor https counts as a link into the game.
        _leadsOutside = Uri.TryCreate(card.cardURL, UriKind.Absolute, out Uri? page) && page.Scheme is "https" or "http";
        _isLink = !_leadsOutside && page != null;
        _button.Active = page != null || Action != null;
        _buttonText.Value = new StringLocalized(page != null ? card.linkText : Values.Text(card.extraData.GetValueOrDefault("button_text"))).value;
        if (card.viewed)
            toState<StateRead>();
        else
            toState<StateNew>();
        if (!card.viewed)
            card.LogImpression();
    }

    TypeRow? Action => TypeSelect.Select("news_call_to_action")?.where("action_key", "=", Values.Text(_card.extraData.GetValueOrDefault("action_key"))).rows.FirstOrDefault();

    public void tapOpen()
    {
        _card.LogClick();
        if (_leadsOutside)
        {
            Device.Show(new(_card.cardURL));
            return;
        }
        Object.GetAbove<ModalSocial>()?.close();
        // Action can be taken as present here, because the button is hidden when there is neither
        // an address nor a row.
        if (_isLink)
            RunParameters.DeepLinkActivated(_card.cardURL);
        else if (Action!.getString("prefab_key") is { Length: > 0 } window)
            DeepLinkManager.Instance?.invokeParams(new() { [DeepLinkManager.OpenModalKey] = window });
        else
            IPlaceToGo.Lead(Action);
    }

    sealed class StateNew : MonoState<VuzavoviSocialNews>;

    sealed class StateRead : MonoState<VuzavoviSocialNews>;
}
