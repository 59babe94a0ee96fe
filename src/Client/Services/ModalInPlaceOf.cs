namespace Ridar;

/// <summary>
/// Stands in for a service outside the game that there is none of on a desktop, and lets the player choose how it answers.
/// <code>
/// bool paid = await ModalInPlaceOf.Ask(new("Demo store"), new("$4.99"), new("No money is taken."), new("Buy"), new("Cancel")) == 0;
/// </code>
/// </summary>
public sealed class ModalInPlaceOf : MonoModalAnimated
{
    [Field] Text _title, _headline, _message;

    /// <summary>The first leads on, the last steps back, and those between are used as far as there are outcomes.</summary>
    [Field] List<Button> _buttons;

    /// <summary>Where a scene plays, and how much of it is over.</summary>
    [Field] SceneObject? _stage;
    [Field] SharedProgressBar? _timeLeft;

    StringLocalized _titleText = new(), _headlineText = new(), _messageText = new();
    StringLocalized[] _outcomes = [];
    Template? _scene;
    float _seconds;
    Action _seen = static () => { };
    int _chosen;

    /// <summary>Gives the place of the chosen outcome. To close the panel is to choose the last.</summary>
    public static Task<int> Ask(StringLocalized title, StringLocalized headline, StringLocalized message, params StringLocalized[] outcomes) =>
        Choose(outcomes, modal => (modal._titleText, modal._headlineText, modal._messageText) = (title, headline, message), "modal_in_place_of");

    /// <summary>Plays a scene. Whoever has seen it to the end gets the first outcome, however they close the panel. The others can be chosen before that.</summary>
    /// <param name="seen">Called at the end of the scene, when the panel is still open.</param>
    public static Task<int> Watch(StringLocalized title, Template scene, float seconds, Action seen, StringLocalized message, params StringLocalized[] outcomes) =>
        Choose(outcomes, modal =>
        {
            (modal._titleText, modal._messageText) = (title, message);
            (modal._scene, modal._seconds, modal._seen) = (scene, seconds, seen);
        }, "modal_in_place_of_scene");

    static async Task<int> Choose(StringLocalized[] outcomes, Action<ModalInPlaceOf> initialization, string prefabKey)
    {
        ModalInPlaceOf? panel = null;
        await Make<ModalInPlaceOf>(modal =>
        {
            initialization(modal);
            (modal._outcomes, modal._chosen, panel) = (outcomes, outcomes.Length - 1, modal);
        }, prefabKey);
        return panel?._chosen ?? outcomes.Length - 1;
    }

    public override void make()
    {
        base.make();
        _title.Value = _titleText.value;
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
        if (_scene != null)
            Play(_scene);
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

    async void Play(Template scene)
    {
        scene.Create(_stage);
        _buttons[0].Interactable = false;
        await _timeLeft!.DOFillAmount(1, _seconds).Ease(Ease.Linear);
        if (IsClosed)
            return;
        _chosen = 0;
        _seen();
        foreach (Button button in _buttons)
            button.Interactable = button == _buttons[0];
        await _buttons[0].Object.PunchScale(new(0.12f), 0.4f);
    }
}
