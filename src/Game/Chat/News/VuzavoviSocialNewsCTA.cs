/*
 * Adds a button to a news entry and carries out the action that the card's extra data names. The
 * row found in initialize by "action_key" steers tapOpen: a few keys have their own case, and the
 * others open the window named in the row or are led on by the row itself.
 */
namespace Ridar;

/// <summary>News with a button that leads to what they are about, by the table "news_call_to_action".</summary>
public sealed class VuzavoviSocialNewsCTA : AbstractVuzavoviSocialNews
{
    [Field] Text _buttonText;
    [Field] StringLocalized _buttonDefaultText = new("Open");

    TypeRow? _actionRow;

    public override void initialize(StelvaneContentCard card)
    {
        // Has to come first, since Said reads Card, which is set there.
        base.initialize(card);
        _actionRow = TypeSelect.Select("news_call_to_action")!.where("action_key", "=", Said("action_key")).rows.FirstOrDefault();
        // A missing or empty label falls back to the default text.
        _buttonText.Value = Said("button_text") is { Length: > 0 } label ? new StringLocalized(label).value : _buttonDefaultText.value;
    }

    string Said(string key) => Values.Text(Card.extraData.GetValueOrDefault(key));

    public void tapOpen()
    {
        // Without a row for the key a tap does nothing: the window stays open and no click is
        // logged.
        if (_actionRow == null)
            return;
        closeModal();
        Card.LogClick();
        switch (_actionRow.getString("action_key"))
        {
            case "open_fb_page":
                if (Helpers.settingString("facebook_page_url") is { Length: > 0 } page)
                    Helpers.OpenUrl(page);
                break;
            case "open_deeplink":
                tapOpenDeepLink();
                break;
            case "notify_about_sale":
                ModalMessage.Make(new("modal_sale_notif_message"));
                AnalyticsManager.LogEvent("notify_about_sale", []);
                break;
            default:
                if (_actionRow.getString("prefab_key") is { Length: > 0 } window)
                    DeepLinkManager.Instance?.invokeParams(new() { [DeepLinkManager.OpenModalKey] = window });
                else
                    IPlaceToGo.Lead(_actionRow);
                break;
        }
    }

    public void tapOpenDeepLink() => RunParameters.DeepLinkActivated(Card.cardURL);
}
