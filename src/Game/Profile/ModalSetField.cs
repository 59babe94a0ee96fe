/*
 * Edits one value in one of three inputs and hands the result to the caller as text. Make stores
 * the settings; make() enters the state for the edit type, wires the input and puts the original
 * text in. Saving, by button or by submitting, trims the text and asks Refusal about it. A refused
 * text leaves the window open for another try, while an accepted one goes to the save action
 * before the window closes.
 */
namespace Ridar;

/// <summary>
/// Lets players change one text or number of anything: <c>ModalSetField.Make(team.name, new("Team name"), Save, characterLimit: 20, characterMin: 3)</c>.
/// What won't do is said, and they can mend it.
/// </summary>
public sealed class ModalSetField : MonoModalAnimated
{
    public enum EditType { SingleLine = 0, MultiLine = 1, Integer = 2 }

    /// <summary>No bound.</summary>
    const int None = -1;

    /// <summary>
    /// Only the one that Input picks is wired, filled and read.
    /// </summary>
    [Field] TextField _inputSingle, _inputMulti, _inputInteger;
    [Field] Text _titleBarText, _characterLimitText;
    [Field] SceneObject _characterLimitObject;

    Action<string> _saveAction = null!;
    string _original = "";
    StringLocalized _title = null!;
    int _characterLimit, _characterMin;
    EditType _editType;

    /// <param name="characterLimit">Most characters, or the highest number; -1 for no bound.</param>
    /// <param name="characterMin">Fewest characters, or the lowest number; -1 for no bound.</param>
    public static Task Make(string original, StringLocalized title, Action<string> saveAction, EditType editType = EditType.SingleLine,
        int characterLimit = None, int characterMin = None,
        Action<ModalSetField>? initialization = null, string prefabKey = "modal_set_field") => Make<ModalSetField>(modal =>
    {
        (modal._original, modal._title, modal._saveAction) = (original, title, saveAction);
        (modal._editType, modal._characterLimit, modal._characterMin) = (editType, characterLimit, characterMin);
        // Runs after the settings are stored, so a caller can still change the window here.
        initialization?.Invoke(modal);
    }, prefabKey);

    TextField Input => _editType switch { EditType.SingleLine => _inputSingle, EditType.MultiLine => _inputMulti, _ => _inputInteger };

    public override void make()
    {
        base.make();
        _titleBarText.Value = _title.value;
        toState(_editType switch { EditType.SingleLine => typeof(StateSingleLine), EditType.MultiLine => typeof(StateMultiLine), _ => typeof(StateInteger) });
        // For an integer the limit is a highest value, not a length, so there are no characters to
        // count down.
        _characterLimitObject.Active = _editType != EditType.Integer && _characterLimit > 0;
        Input.Changed += textChanged;
        Input.Submitted += _ => tapSave();
        Input.Value = _original;
        // Shows the count for the original text at once, not only after the first edit.
        textChanged(_original);
        Input.Focus();
    }

    public void tapSave()
    {
        string text = Input.Value.Trim();
        if (Refusal(text) is { } refusal)
        {
            ModalMessage.Refuse(refusal, static message => message.setLayer(CanvasManager.Layer.DoNotDestroy)); // where this window may be as well
            return;
        }
        // Parsing can't fail here: Refusal gave null only because the same text had parsed. Going
        // through the number also tidies it, so "007" is saved as 7.
        _saveAction(_editType == EditType.Integer ? Values.Text(int.Parse(text)) : text);
        close();
    }

    void textChanged(string text)
    {
        if (!_characterLimitObject.Active)
            return;
        Helpers.updateInputLimit(Input, _characterLimit);
        // Shows what is left, not what is used: with a limit of 20 and 17 characters typed it
        // reads 3.
        _characterLimitText.Value = Helpers.Number(_characterLimit - Helpers.getTextLength(text));
    }

    /// <summary>Why that can't be saved; null when it can.</summary>
    bool IsWithin(int number) => (_characterMin == None || number >= _characterMin) && (_characterLimit == None || number <= _characterLimit);

    StringLocalized? Refusal(string text)
    {
        // Text that is no number, or too big for an int, gets the same message as a number out of
        // bounds. The message depends on which bounds are set: with 1 and 50, both "abc" and "60"
        // get the "between" one.
        if (_editType == EditType.Integer)
            return int.TryParse(text, out int number) && IsWithin(number) ? null : (_characterMin, _characterLimit) switch
            {
                (None, None) => new StringLocalized("Please enter a number."),
                (None, _) => Between("modal_set_field_invalid_number_lower"),
                (_, None) => Between("modal_set_field_invalid_number_greater"),
                _ => Between("modal_set_field_invalid_number_between"),
            };
        // No length is below -1, so an unset minimum lets everything through. A maximum of 0 or
        // less is no bound here, whereas for integers only -1 is none. With 3 and 20, "ab" is
        // refused with the message that takes both bounds.
        int length = Helpers.getTextLength(text);
        if (length < _characterMin || _characterLimit > 0 && length > _characterLimit)
            return (_characterMin > 0, _characterLimit > 0) switch
            {
                (true, true) => Between("modal_set_field_char_length"),
                (true, false) => new("A few more letters, please."),
                _ => new("Please use no more than {0} characters.", _characterLimit),
            };
        // Reached only when the length is right, so a text with both faults is told of its length
        // first.
        return !Text.CanShow(text) || ProfanityFilters.hasProfanity(text, RuleWorld.Instance) ? new("alliance_create_name_filter") : null;
    }

    /// <summary>
    /// Both bounds are passed for every key, even when one of them is -1.
    /// </summary>
    StringLocalized Between(string key) => new(key, _characterMin, _characterLimit);

    sealed class StateSingleLine : MonoState<ModalSetField>;

    sealed class StateMultiLine : MonoState<ModalSetField>;

    sealed class StateInteger : MonoState<ModalSetField>;
}
