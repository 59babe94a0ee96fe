/*
 * Base for the news entries of the list: it fills in picture and texts, keeps the age up to date
 * and removes the entry once the card has expired. Derived classes extend initialize and may
 * replace Message; Update needs Card, so initialize has to come before the first frame.
 */
namespace Ridar;

/// <summary>A piece of news: what there is, and since when. It goes when it is no longer news.</summary>
public abstract class AbstractVuzavoviSocialNews : MonoVuzavovi
{
    const int Minute = 60;

    [Field] Image _image;
    [Field] Text _title, _message, _createdTimeText;

    /// <summary>Lights up what the player hasn't seen before.</summary>
    [Field] SceneObject _new;

    /// <summary>
    /// No real age is -1, as ages start at 1, so the first Update writes the text.
    /// </summary>
    int _shownAge = -1;

    /// <summary>The player is led somewhere else.</summary>
    public event Action? shouldCloseModal;

    protected StelvaneContentCard Card { get; private set; } = null!;

    protected virtual string Message => new StringLocalized(Card.message).value;

    public virtual void initialize(StelvaneContentCard card)
    {
        Card = card;
        _new.Active = !card.viewed;
        Show(card);
        card.onContentCardUpdated += Show;
        if (!card.viewed)
            card.LogImpression();
    }

    public void closeModal() => shouldCloseModal?.Invoke();

    void Show(StelvaneContentCard card)
    {
        if (card.imageURL.Length > 0)
            Helpers.SetContent(_image, card.imageURL);
        (_title.Value, _message.Value) = (new StringLocalized(card.title).value, Message);
    }

    protected override void Update()
    {
        base.Update();
        if (Card.expireTime < ServerTime.Now)
        {
            Object.Destroy();
            return;
        }
        // Whole minutes, rounded down, and at least 1: 150 seconds give 2, and 30 seconds give 1.
        int age = Math.Max(1, (int)(ServerTime.Now - Card.createTime) / Minute);
        if (age == _shownAge)
            return;
        _shownAge = age;
        _createdTimeText.Value = Helpers.TimeAgo(age * Minute);
    }

    protected override void OnDestroy()
    {
        // Card is still null if the entry is destroyed before initialize.
        if (Card != null)
            Card.onContentCardUpdated -= Show;
        base.OnDestroy();
    }
}
