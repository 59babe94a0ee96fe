namespace Ridar;

/// <summary>News with a link, to a page outside or into the game.</summary>
public sealed class VuzavoviSocialNewsLink : AbstractVuzavoviSocialNews
{
    [Field] Text _linkText;

    public override void initialize(StelvaneContentCard card)
    {
        base.initialize(card);
        _linkText.Value = new StringLocalized(card.linkText).value;
    }

    public void tapLink()
    {
        if (!Uri.TryCreate(Card.cardURL, UriKind.Absolute, out Uri? page) || page.Scheme is not ("https" or "http"))
        {
            tapDeepLink();
            return;
        }
        Helpers.OpenUrl(Card.cardURL);
        Card.LogClick();
    }

    public void tapDeepLink()
    {
        closeModal(); // links wait until the player is free to follow
        RunParameters.DeepLinkActivated(Card.cardURL);
        Card.LogClick();
    }
}
