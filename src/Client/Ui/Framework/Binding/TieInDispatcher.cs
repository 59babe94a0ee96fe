namespace Ridar;

/// <summary>
/// Stands on top of a window or an item that data fills, and hands the source on to the receivers below. One that comes later gets
/// the last source at once.
/// </summary>
public sealed class TieInDispatcher : Component
{
    /// <summary>Without any in the template, all those below that no other dispatcher is nearer to.</summary>
    [Field] List<TieInReceiver>? _receivers;

    IDispatchInterceptor? _interceptor;

    public event Action<TieInDataSource?>? targets;

    public TieInDataSource? lastDataSource { get; private set; }

    public void dispatch(TieInDataSource? source)
    {
        _interceptor ??= Get<IDispatchInterceptor>();
        if (_interceptor != null)
            source = _interceptor.process(source);
        _receivers ??= Object.GetAllBelow<TieInReceiver>(inactiveToo: true).FindAll(receiver => receiver.Object.GetAbove<TieInDispatcher>() == this);
        foreach (TieInReceiver receiver in _receivers)
            receiver.addListener(this);
        targets?.Invoke(source);
        lastDataSource = source;
    }

    public void register(Action<TieInDataSource?> listener)
    {
        targets += listener;
        if (lastDataSource != null)
            listener(lastDataSource);
    }

    /// <summary>Sends the last source once more, after something in it has changed.</summary>
    public void redispatch()
    {
        if (_interceptor != null)
            lastDataSource = _interceptor.process(lastDataSource);
        targets?.Invoke(lastDataSource);
    }
}
