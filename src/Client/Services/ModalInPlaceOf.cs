namespace Ridar;

/// <summary>
/// Stands in for a service outside the game that there is none of on a desktop, and lets the player choose how it answers.
/// <code>
/// bool paid = await ModalInPlaceOf.Ask(new("the store"), new("$4.99"), new("No money is taken."), new("Buy"), new("Cancel")) == 0;
/// </code>
/// </summary>
public sealed class ModalInPlaceOf : MonoModalAnimated
{
    [Field] Text _title, _headline, _message;

    /// <summary>The first leads on, the last steps back, and those between are used as far as there are outcomes.</summary>
    [Field] List<Button> _buttons;

    StringLocalized _service = new(), _headlineText = new(), _messageText = new();
    StringLocalized[] _outcomes = [];
    int _chosen;

    /// <summary>Gives the place of the chosen outcome. To close the panel is to choose the last.</summary>
    public static async Task<int> Ask(StringLocalized service, StringLocalized headline, StringLocalized message, params StringLocalized[] outcomes)
    {
        ModalInPlaceOf? panel = null;
        await Make<ModalInPlaceOf>(modal =>
        {
            (modal._service, modal._headlineText, modal._messageText, modal._outcomes, modal._chosen) = (service, headline, message, outcomes, outcomes.Length - 1);
            panel = modal;
        }, "modal_in_place_of");
        return panel?._chosen ?? outcomes.Length - 1;
    }

    public override void make()
    {
        base.make();
        _title.Value = new StringLocalized("In place of {0}", _service.value).value;
        _headline.Value = _headlineText.value;
        _message.Value = _messageText.value;
        for (int i = 0; i < _buttons.Count; i++)
        {
            bool isLast = i == _buttons.Count - 1;
            int outcome = isLast ? _outcomes.Length - 1 : i;
            _buttons[i].Object.Active = isLast || outcome < _outcomes.Length - 1;
            if (_buttons[i].Object.Active)
                Offer(_buttons[i], outcome);
        }
    }

    void Offer(Button button, int outcome)
    {
        button.Object.GetBelow<Text>()!.Value = _outcomes[outcome].value;
        button.Clicked += () =>
        {
            _chosen = outcome;
            close();
        };
    }
}
