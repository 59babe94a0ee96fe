namespace Ridar;

/// <summary>Changes one text or number: <c>ModalSetField.Make(team.name, new("Your team's name"), Save, characterLimit: 20)</c>.</summary>
public sealed class ModalSetField : MonoModalAnimated
{
    public enum EditType { SingleLine = 0, MultiLine = 1, Integer = 2 }

    [Field] TextField _inputSingle, _inputMulti, _inputInteger;
    [Field] Text _titleBarText, _characterLimitText;
    [Field] SceneObject _characterLimitObject;

    Action<string>? _saveAction;
    string _original = "";
    StringLocalized _title = new();
    int _characterLimit = -1, _characterMin = -1;
    EditType _editType;

    TextField Input => _editType switch { EditType.SingleLine => _inputSingle, EditType.MultiLine => _inputMulti, _ => _inputInteger };

    /// <param name="characterLimit">The longest text or the highest number; -1 for none.</param>
    /// <param name="characterMin">The shortest text or the lowest number; -1 for none.</param>
    public static Task Make(string original, StringLocalized title, Action<string> saveAction, EditType editType = EditType.SingleLine, int characterLimit = -1, int characterMin = -1,
        Action<ModalSetField>? initialization = null, string prefabKey = "modal_set_field") => Make<ModalSetField>(modal =>
    {
        (modal._original, modal._title, modal._saveAction, modal._editType) = (original, title, saveAction, editType);
        (modal._characterLimit, modal._characterMin) = (characterLimit, characterMin);
        initialization?.Invoke(modal);
    }, prefabKey);

    public override void make()
    {
        base.make();
        _titleBarText.Value = _title.value;
        toState(_editType switch { EditType.SingleLine => typeof(StateSingleLine), EditType.MultiLine => typeof(StateMultiLine), _ => typeof(StateInteger) });
        _characterLimitObject.Active = _editType != EditType.Integer && _characterLimit > 0;
        Input.Value = _original;
        Input.Changed += textChanged;
        textChanged(_original);
        Input.Focus();
    }

    void textChanged(string text)
    {
        if (!_characterLimitObject.Active)
            return;
        Helpers.updateInputLimit(Input, _characterLimit);
        _characterLimitText.Value = Values.Text(_characterLimit - Helpers.getTextLength(text));
    }

    public void tapSave()
    {
        string text = Input.Value;
        StringLocalized? refusal = _editType == EditType.Integer ? CheckNumber(text) : CheckText(text);
        if (refusal != null)
            ModalMessage.Make(refusal, static modal => modal.setLayer(CanvasManager.Layer.DoNotDestroy));
        else if (_editType != EditType.Integer)
            _saveAction?.Invoke(text);
        else if (Values.TryInt(text, out int number))
            _saveAction?.Invoke(Values.Text(number));
        close();
    }

    StringLocalized? CheckText(string text)
    {
        int length = Helpers.getTextLength(text);
        return _characterMin > 0 && length < _characterMin || _characterLimit > 0 && length > _characterLimit ? new("modal_set_field_char_length", Math.Max(0, _characterMin), _characterLimit)
            : PlayerNames.IsOffensive(text, RuleWorld.Instance) ? new("alliance_create_name_filter") : null;
    }

    StringLocalized? CheckNumber(string text)
    {
        if (_characterMin == -1 && _characterLimit == -1 || Values.TryInt(text, out int number) && (_characterMin == -1 || number >= _characterMin) && (_characterLimit == -1 || number <= _characterLimit))
            return null;
        return new(_characterMin == -1 ? "modal_set_field_invalid_number_lower" : _characterLimit == -1 ? "modal_set_field_invalid_number_greater" : "modal_set_field_invalid_number_between", _characterMin, _characterLimit);
    }

    sealed class StateSingleLine : MonoState<ModalSetField>;

    sealed class StateMultiLine : MonoState<ModalSetField>;

    sealed class StateInteger : MonoState<ModalSetField>;
}
