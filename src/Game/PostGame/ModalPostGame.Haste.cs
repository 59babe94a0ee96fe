using static Common.Constants;

namespace Ridar;

/// <summary>
/// For players in a hurry. The button lets everything run faster, now and after the next rounds. A tap beside it does so for this once,
/// and another one leaves out what is still to come.
/// </summary>
public sealed partial class ModalPostGame
{
    const float LeaveTime = 0.2f, Rush = 10;

    [Field] SceneObject _buttonFastForward;
    [Field] Text _alertText;

    bool _fastForwardEnabled, _skipped;
    Action? _slowDown, _endRush;
    Sequence _alertSequence;

    public bool fastForwardEnabled => _fastForwardEnabled;

    public void setFastForward(bool on)
    {
        _fastForwardEnabled = on;
        _ = new Server.BingoSetFastForwardSetting(on);
        setFastForwardTimeScale(on);
        if (on)
            toState<StateFastForwardOn>();
        else
            toState<StateFastForwardOff>();
    }

    public void tapFastForwardOn() => tapFastForward(true);

    public void tapFastForwardOff() => tapFastForward(false);

    void tapFastForward(bool on)
    {
        setFastForward(on);
        Say(new(on ? "Fast forward is on" : "Fast forward is off"));
    }

    /// <summary>Steps that nobody should hurry through take the button away. Some players don't have it yet.</summary>
    public void setFastForwardButtonVisibile(bool visible) => _buttonFastForward.Active = visible && Helpers.settingVXM(SettingsTypeRowIds.FastForwardReq)?.canAfford() != false;

    /// <summary>Anywhere but on the button.</summary>
    public void tapHurry()
    {
        if (_isOver || _running.Count == 0 || _skipped || IsMainFtue || _running.Exists(static one => one.Step is { IsAsking: true }))
            return;
        if (_slowDown != null)
            Skip();
        else
        {
            setFastForwardTimeScale(true);
            Say(new("Tap again to skip"));
        }
    }

    protected override void processInput() => tapHurry();

    /// <summary>What is on the board comes to its end at once, and what isn't there yet doesn't come.</summary>
    void Skip()
    {
        _skipped = true;
        Turn[] kept = [.. _queue.Where(static one => !one.CanSkip)];
        _queue.Clear();
        foreach (Turn one in kept)
            _queue.Enqueue(one);
        if (_running.TrueForAll(IsOnBoard))
            _endRush = TweenSpeed.Set(Rush);
        else if (_running is [{ CanSkip: true } alone])
            Leave(alone);
    }

    async void Leave(Turn turn)
    {
        _running.Remove(turn);
        if (turn.Step is { } step)
        {
            await step.Object.GetOrAdd<Group>().FadeTo(0, LeaveTime);
            step.Object.Destroy();
        }
        else
            _ = Mascot.animateOut();
        doNext();
    }

    void EndRush()
    {
        _endRush?.Invoke();
        _endRush = null;
    }

    void Say(StringLocalized text)
    {
        _alertText.Value = text.value;
        _alertSequence.Kill();
        float scale = Tweens.Speed; // it can be read at any speed
        _alertSequence = new Sequence().Owner(this).Append(_alertText.FadeTo(1, 0.1f * scale)).AppendInterval(scale).Append(_alertText.FadeTo(0, 0.5f * scale));
    }

    void setFastForwardTimeScale(bool on)
    {
        EndRush();
        _slowDown?.Invoke();
        _slowDown = on ? TweenSpeed.Set(MathF.Max(1, Helpers.settingFloat(SettingsTypeRowIds.FasfForwardValue))) : null;
    }

    /// <summary>The two looks of the button.</summary>
    public sealed class StateFastForwardOn : MonoState;
    public sealed class StateFastForwardOff : MonoState;
}
