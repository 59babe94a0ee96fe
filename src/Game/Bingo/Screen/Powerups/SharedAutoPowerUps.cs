/*
 * Shows the toggle for automatic power-ups and decides in initialize whether the player may move
 * it. The answer is kept as a state, StateEnabled or StateDisabled, which handleToggled checks
 * before it tells the server, raises the event and shows a short message over the caption.
 */
using static Ridar.BingoPowerups;

namespace Ridar;

/// <summary>Lets players choose whether power-ups are used by themselves. In some rooms it is not for them to choose.</summary>
public sealed class SharedAutoPowerUps : MonoStateMachine
{
    public delegate void AutoPowerupsToggled(bool on);

    [Field] ToggleStateButton _toggle;

    /// <summary>Its name, and what it has become for a moment, in the same place.</summary>
    [Field] Group _caption;
    [Field] Text _alertText;
    [Field] StringLocalized _autoPowerUpAlertText = new(""), _autoPowerUpOnText = new(""), _autoPowerUpOffText = new("");

    Sequence _alertSequence;

    public event AutoPowerupsToggled? afterAutoPowerupsToggled;

    /// <summary>
    /// Without the setting the result is null, which is not false, so the toggle is open; only a
    /// requirement that can't be afforded closes it.
    /// </summary>
    static bool IsOpenToPlayer => Helpers.settingVXM("auto_power_ups_req")?.canAfford() != false;

    protected override void OnCreate()
    {
        base.OnCreate();
        _toggle.onToggleStateChanged += handleToggled;
        _alertText.Color = _alertText.Color.WithAlpha(0);
    }

    public void initialize(BingoGameInfo gameInfo)
    {
        var behaviour = (TriggerBehaviours)gameInfo.bingoRoomRules.getInt("power_up_trigger_behaviour");
        if (IsOpenToPlayer && behaviour == TriggerBehaviours.UserToggle)
            toState<StateEnabled>();
        else
            toState<StateDisabled>();
        // Reads the state, so it has to follow the choice above.
        _toggle.setInteractiveState(state is StateEnabled);
        _toggle.toggleStateSilent(gameInfo.usesPowerups);
    }

    void handleToggled(bool on, ToggleStateButton button)
    {
        if (state is not StateEnabled)
            return;
        _ = new Server.ToggleAutoPowerUps(on);
        afterAutoPowerupsToggled?.Invoke(on);
        _alertText.Value = _autoPowerUpAlertText.value + (on ? _autoPowerUpOnText : _autoPowerUpOffText).value;
        // A quick second toggle cuts off the first message, which otherwise takes 1.6 seconds in
        // all.
        _alertSequence.Kill();
        _alertSequence = new Sequence().Owner(this).Append(_alertText.FadeTo(1, 0.1f)).Join(_caption.FadeTo(0, 0.1f))
            .AppendInterval(1).Append(_alertText.FadeTo(0, 0.5f)).Join(_caption.FadeTo(1, 0.5f));
    }

    sealed class StateEnabled : MonoState;

    sealed class StateDisabled : MonoState;
}
