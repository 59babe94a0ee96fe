namespace Ridar;

/// <summary>An event season's pass and its shop, side by side in one window.</summary>
public sealed class SharedEventSeason : MonoStateMachine
{
    [Field] SeasonsEventShopAlert _redDot;

    protected override void Start() => toState<StatePass>();

    public void tapTabPass()
    {
        if (state is StateShop)
            toState<StatePass>();
    }

    public void tapTabShop()
    {
        if (state is StatePass)
            toState<StateShop>();
    }

    sealed class StatePass : MonoState;

    sealed class StateShop : MonoState<SharedEventSeason>
    {
        public override void enter(Map? parameters = null) => _m._redDot.openedShop();
    }
}
