/*
 * Shows a team's join rule and lets those with the right step through the rules. With autoSave
 * each step raises onJoinRulesChanged at once; otherwise the arrows appear after tapEdit and the
 * event waits for tapSave. Storing the rule is left to the listener.
 */
namespace Ridar;

/// <summary>Who may come into a team: seen by all, and chosen by those who lead it.</summary>
public sealed class SharedJoinRulesToggle : Component
{
    public enum JoinRuleTypes { Open = Constants.Teams.JoinRules.Open, InviteOnly = Constants.Teams.JoinRules.InviteOnly, Closed = Constants.Teams.JoinRules.Closed }

    /// <summary>
    /// Indexed by the rule's number, so the order here must match those numbers.
    /// </summary>
    static readonly string[] _names = ["alliance_join_rules_open", "alliance_join_rules_invite_only", "alliance_join_rules_closed"];

    [Field] Text _ruleText;
    [Field] SceneObject _previous, _next, _editButton, _saveButton;
    [Field] Color _colorSaveButtonEnabled;

    (int _joinRules, int _localJoinRules) _joinRulesToggle;
    bool _canEdit, _autoSave;
    Color? _colorSaveButtonDisabled;

    public event Action<int>? onJoinRulesChanged;

    /// <param name="autoSave">Every step counts at once.</param>
    public void initialize(int startingJoinRule, bool canEdit, bool autoSave)
    {
        // The text's own colour is read only on the first call. Later the text may be showing the
        // colour of an unsaved change, which must not be taken for the normal one.
        _ruleText.Color = _colorSaveButtonDisabled ??= _ruleText.Color;
        (_joinRulesToggle, _canEdit, _autoSave) = ((startingJoinRule, startingJoinRule), canEdit, autoSave);
        _previous.Active = _next.Active = canEdit && autoSave;
        _editButton.Active = canEdit && !autoSave;
        Show();
    }

    public void tapEdit()
    {
        _previous.Active = _next.Active = true;
        _editButton.Active = false;
    }

    public void tapNext() => Step(1);

    /// <summary>
    /// One step back, written as a step forward so that the remainder can't go negative: from 0, (0
    /// + 2) % 3 is 2, whereas -1 % 3 would be -1.
    /// </summary>
    public void tapPrevious() => Step(_names.Length - 1);

    public void tapSave()
    {
        _previous.Active = _next.Active = false;
        (_editButton.Active, _saveButton.Active, _ruleText.Color) = (true, false, _colorSaveButtonDisabled!.Value);
        // _joinRules keeps the old rule here; only initialize sets it anew.
        onJoinRulesChanged?.Invoke(_joinRulesToggle._localJoinRules);
    }

    void Step(int by)
    {
        if (!_canEdit)
            return;
        _joinRulesToggle._localJoinRules = (_joinRulesToggle._localJoinRules + by) % _names.Length;
        Show();
        if (_autoSave)
            onJoinRulesChanged?.Invoke(_joinRulesToggle._localJoinRules);
    }

    void Show()
    {
        bool changed = !_autoSave && _joinRulesToggle._localJoinRules != _joinRulesToggle._joinRules;
        // A rule outside the list shows the nearest name instead of failing.
        _ruleText.Value = new StringLocalized(_names[Math.Clamp(_joinRulesToggle._localJoinRules, 0, _names.Length - 1)]).value;
        _ruleText.Color = changed ? _colorSaveButtonEnabled : _colorSaveButtonDisabled!.Value;
        _saveButton.Active = changed;
    }
}
