using static Ridar.BingoPowerups;

namespace Ridar;

/// <summary>Lets players choose whether power-ups are used by themselves. In some rooms it is not for them to choose.</summary>
public sealed class SharedAutoPowerUps : MonoStateMachine
{
    public delegate void AutoPowerupsToggled(bool on);

    [Field] ToggleStateButton _toggle;
    [Field] Text _alertText;
    [Field] StringLocalized _autoPowerUpAlertText = new(""), _autoPowerUpOnText = new(""), _autoPowerUpOffText = new("");

    TriggerBehaviours? _triggerBehaviours;
    Sequence _alertSequence;

    public event AutoPowerupsToggled? afterAutoPowerupsToggled;

    static bool IsOpenToPlayer => Helpers.settingVXM("auto_power_ups_req")?.canAfford() != false;

    protected override void OnCreate()
    {
        base.OnCreate();
        _toggle.toggleStateSilent(Game.Me!.personal.getBool("auto_power_ups"));
        _toggle.onToggleStateChanged += handleToggled;
        _alertText.Color = _alertText.Color.WithAlpha(0);
        DetectState();
    }

    public void initialize(BingoGameInfo gameInfo)
    {
        _triggerBehaviours = (TriggerBehaviours)gameInfo.bingoRoomRules.getInt("power_up_trigger_behaviour");
        DetectState();
        if (_triggerBehaviours != TriggerBehaviours.UserToggle)
            _toggle.toggleStateSilent(_triggerBehaviours == TriggerBehaviours.Auto);
    }

    /// <summary>Who doesn't have it yet isn't bothered with it.</summary>
    void DetectState()
    {
        Object.Active = IsOpenToPlayer;
        if (IsOpenToPlayer && _triggerBehaviours is null or TriggerBehaviours.UserToggle)
            toState<StateEnabled>();
        else
            toState<StateDisabled>();
        _toggle.setInteractiveState(state is StateEnabled);
    }

    void handleToggled(bool on, ToggleStateButton button)
    {
        if (state is not StateEnabled)
            return;
        _ = new Server.ToggleAutoPowerUps(on);
        afterAutoPowerupsToggled?.Invoke(on);
        _alertText.Value = _autoPowerUpAlertText.value + (on ? _autoPowerUpOnText : _autoPowerUpOffText).value;
        _alertSequence.Kill();
        _alertSequence = new Sequence().Owner(this).Append(_alertText.FadeTo(1, 0.1f)).AppendInterval(1).Append(_alertText.FadeTo(0, 0.5f));
    }

    sealed class StateEnabled : MonoState;

    sealed class StateDisabled : MonoState;
}
