/*
 * Lets the player type a name and moves the window between states as they do. Every change runs
 * checkInputName, which picks the valid state or one of the invalid ones, and the submit button
 * works only in StateValid. setName sends the name from that state alone, waits in StateLoading,
 * and then closes or turns the reply's code into a state. Subclasses can replace the command
 * through Save and add a step before closing through Saved.
 */
namespace Ridar;

/// <summary>Players choose their name. What would not do is said at once.</summary>
public class ModalSetName : MonoModalAnimated
{
    /// <summary>
    /// The negative ones are reply codes, which setName turns into the same states that the check
    /// while typing uses.
    /// </summary>
    const int ChosenByPlayer = 2, TooShort = -2, TooLong = -3, NotAllowed = -6;

    [Field] TextField _inputField;
    [Field] Button _buttonSubmit;
    [Field] Text _characterLimitText, _placeHolderNameField;
    [Field] Color _tooLongColor = new(1, 0, 0);

    Color _countColor;

    readonly int _characterCountMin = Helpers.settingInt("username_min"), _characterCountMax = Helpers.settingInt("username_max");

    public static Task Make(Action<ModalSetName>? initialization = null, string prefabKey = "modal_set_name") => Make<ModalSetName>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _placeHolderNameField.Value = Game.Me!.name;
        // Kept so that the count can return to its usual colour once the name is short enough
        // again.
        _countColor = _characterLimitText.Color;
        ShowCount("");
        _inputField.Changed += checkInputName;
        _inputField.Submitted += _ => setName();
        _inputField.Focus();
    }

    public async void setName()
    {
        // Submitting from the text field doesn't pass the button, so the state is checked here.
        // This also stops a second request during StateLoading.
        if (state is not StateValid)
            return;
        toState<StateLoading>();
        ServerRequest reply = await Save(_inputField.Value);
        // Comes before the check for a closed window, so the follow-up to a saved name runs even
        // if the player has closed it meanwhile.
        if (reply.wasSuccessful)
            await Saved(reply);
        if (IsClosed)
            return;
        if (reply.wasSuccessful)
        {
            close();
            return;
        }
        // A code that isn't about the name leads back to StateValid, which makes the button work
        // again for another try.
        toState(reply.code switch
        {
            TooShort => typeof(StateInvalidLengthFew),
            TooLong => typeof(StateInvalidLengthMany),
            NotAllowed => typeof(StateInvalid),
            _ => typeof(StateValid),
        });
        if (state is StateValid)
            _ = ModalMessage.Refuse(new("That didn't work. Please try again."));
    }

    protected virtual ServerBase.ServerCommand Save(string name) => new ServerBase.SetName(name, ChosenByPlayer);

    /// <summary>The name is theirs; ends when the window may close.</summary>
    protected virtual Task Saved(ServerRequest reply) => Task.CompletedTask;

    void checkInputName(string text)
    {
        string name = text.TrimStart();
        // Leading spaces are taken out of the field itself. Setting " Bob" to "Bob" runs this
        // method again with the clean text, so this pass stops.
        if (name != text)
        {
            _inputField.Value = name; // which comes here again
            return;
        }
        if (_characterCountMax > 0)
            Helpers.updateInputLimit(_inputField, _characterCountMax);
        ShowCount(name);
        // Trailing spaces don't count here, though they do in the count shown: with a minimum of
        // 3, "Al " shows 3 but is too short. Length is judged before content, and a maximum of 0
        // means none.
        int length = Helpers.getTextLength(name.TrimEnd());
        toState(length < _characterCountMin ? typeof(StateInvalidLengthFew) : _characterCountMax > 0 && length > _characterCountMax ? typeof(StateInvalidLengthMany) :
            !Text.CanShow(name) || ProfanityFilters.hasProfanity(name, RuleWorld.Instance) ? typeof(StateInvalid) : typeof(StateValid));
    }

    void ShowCount(string name)
    {
        int length = Helpers.getTextLength(name);
        _characterLimitText.Value = _characterCountMax > 0 ? $"{length}/{_characterCountMax}" : "";
        // Without a maximum the text is empty, so its colour doesn't matter.
        _characterLimitText.Color = length > _characterCountMax ? _tooLongColor : _countColor;
    }

    sealed class StateValid : MonoState<ModalSetName>
    {
        public override void enter(Map? parameters = null) => _m._buttonSubmit.Interactable = true;

        public override void exit()
        {
            base.exit();
            _m._buttonSubmit.Interactable = false;
        }
    }

    sealed class StateInvalid : MonoState<ModalSetName>;

    sealed class StateInvalidLengthFew : MonoState<ModalSetName>;

    sealed class StateInvalidLengthMany : MonoState<ModalSetName>;

    sealed class StateLoading : MonoState<ModalSetName>;
}
