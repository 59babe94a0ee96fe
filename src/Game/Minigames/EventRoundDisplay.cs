namespace Ridar;

/// <summary>One of the rounds of an event's game, beside its board: still locked, being played, or done.</summary>
public sealed class EventRoundDisplay : MonoStateMachine
{
    const float FlipTime = 0.25f;

    /// <summary>Shows where the player is, who is in that round (from 0 on).</summary>
    public void setRound(int index, int round, bool isAnimated = false)
    {
        Type wanted = index < round ? typeof(StateRoundComplete) : index == round ? typeof(StateRoundCurrent) : typeof(StateRoundLocked);
        if (state?.GetType() == wanted)
            return;
        if (isAnimated)
            _ = new Sequence().Owner(this).Append(Object.ScaleTo(0, FlipTime)).Append(() => toState(wanted)).Append(Object.ScaleTo(1, FlipTime).Ease(Ease.OutBack));
        else
            toState(wanted);
    }

    sealed class StateRoundLocked : MonoState<EventRoundDisplay>;

    sealed class StateRoundCurrent : MonoState<EventRoundDisplay>;

    sealed class StateRoundComplete : MonoState<EventRoundDisplay>;
}
