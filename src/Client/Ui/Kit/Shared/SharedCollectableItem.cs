namespace Ridar;

/// <summary>Something to collect: checked off, ready to be taken, or not yet, and then a tap says what it will give.</summary>
public sealed class SharedCollectableItem : MonoStateMachine
{
    /// <summary>Draws the eye when it is ready.</summary>
    [Field] bool _hasCallToAction;
    [Field] Image _icon, _checkmark;

    ExchangeNode? _node;

    /// <summary>The player takes it.</summary>
    public Action? onCollect;

    public void initialize(ExchangeNode node)
    {
        _node = node;
        _checkmark.Object.Active = false;
        if (node.claimed)
            toState<StateCollected>();
        else if (node.getReq().canAfford())
            toState<StateReady>();
        else
            toState<StateNotReady>();
    }

    public void tapMe()
    {
        if (_node is not { } node || state is StateCollected)
            return;
        if (node.isExchangeable())
        {
            onCollect?.Invoke();
            toState<StateCollected>();
        }
        else
            ModalMessage.Make(new(node.name), message => message.showML(node.getPayout()));
    }

    sealed class StateCollected : MonoState<SharedCollectableItem>
    {
        public override void enter(Map? parameters = null) => _m._checkmark.Object.Active = true;
    }

    sealed class StateReady : MonoState<SharedCollectableItem>
    {
        Tween _call;

        public override void enter(Map? parameters = null)
        {
            if (_m._hasCallToAction)
                _call = _m._icon.Object.DOGrowAndShrink(1.25f, 1);
        }

        public override void exit()
        {
            base.exit();
            _call.Rewind().Kill();
        }
    }

    sealed class StateNotReady : MonoState<SharedCollectableItem>;
}
