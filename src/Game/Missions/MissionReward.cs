namespace Ridar;

/// <summary>The looks of a day's reward: on its way, or taken.</summary>
public sealed class MissionReward : MonoStateMachine
{
    public void Show(bool complete) => toState(complete ? typeof(StateRewardComplete) : typeof(StateRewardProgress));

    sealed class StateRewardProgress : MonoState<MissionReward>;
    sealed class StateRewardComplete : MonoState<MissionReward>;
}
