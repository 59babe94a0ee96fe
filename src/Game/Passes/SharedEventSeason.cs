namespace Ridar;

/// <summary>An event season's pass and its shop, side by side in one window.</summary>
public sealed class SharedEventSeason : MonoStateMachine
{
    [Field] SharedEventSeasonPass _seasonPass;
    [Field] SharedEventSeasonShop _seasonShop;
    [Field] SeasonsEventShopAlert _redDot;

    /// <summary>Lets no taps through for so many seconds, or until the action that it gives is called.</summary>
    public event Func<float, Action>? PauseAction;

    protected override void OnCreate()
    {
        base.OnCreate();
        _seasonPass.PauseEvent += Pause;
        _seasonShop.onPauseModal += Pause;
    }

    protected override void Start()
    {
        _seasonPass.initialize();
        _seasonShop.initialize();
        toState<StatePass>();
    }

    Action Pause(float seconds) => PauseAction?.Invoke(seconds) ?? (static () => { });

    public void tapTabPass()
    {
        if (state is StateShop)
            toState<StatePass>();
    }

    public void tapTabShop()
    {
        if (state is not StatePass)
            return;
        toState<StateShop>();
        _seasonShop.checkSections();
    }

    sealed class StatePass : MonoState<SharedEventSeason>
    {
        public override void enter(Map? parameters = null) => _m._seasonPass.passSelected();
    }

    sealed class StateShop : MonoState<SharedEventSeason>
    {
        public override void enter(Map? parameters = null)
        {
            _m._seasonShop.introAnimation();
            _m._redDot.openedShop();
        }
    }
}
