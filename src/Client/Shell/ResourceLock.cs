namespace Ridar;

/// <summary>
/// Something that only so many may use at once. Whoever asks with the same or a higher priority takes the place of the least
/// important holder, who is told; everybody else can wait for a free place.
/// </summary>
public sealed class ResourceLock(int maxKeys = 1)
{
    readonly List<Key> _keys = [];
    readonly List<KeyWaiter> _waiters = [];

    public readonly record struct KeyWaiter(float priority, Action<Key> callback);

    /// <summary>A place, until it is released or taken away.</summary>
    public sealed class Key
    {
        readonly ResourceLock _lock;

        internal Key(ResourceLock owner, float priority) => (_lock, this.priority) = (owner, priority);

        /// <summary>Somebody more important has taken the place.</summary>
        public event Action? onInvalidated;

        public float priority { get; }

        public void release() => _lock.release(this);

        internal void becameInvalid() => onInvalidated?.Invoke();
    }

    /// <summary>A place now, or null.</summary>
    public Key? obtainImmediate(float priority = 0)
    {
        Key? least = _keys.Count < maxKeys ? null : _keys.MinBy(static key => key.priority);
        if (_keys.Count >= maxKeys && !(least?.priority <= priority))
            return null;
        if (least != null)
            _keys.Remove(least);
        Key key = Give(priority);
        least?.becameInvalid(); // when its place is taken: it may release the key in answer
        return key;
    }

    /// <summary>A place as soon as there is one.</summary>
    public void obtain(Action<Key> callback, float priority = 0)
    {
        if (obtainImmediate(priority) is { } key)
            callback(key);
        else
            _waiters.Add(new(priority, callback));
    }

    public void stopWaiting(Action<Key> callback) => _waiters.RemoveAll(waiter => waiter.callback == callback);

    public bool acceptsKey(Key key) => _keys.Contains(key);

    Key Give(float priority)
    {
        var key = new Key(this, priority);
        _keys.Add(key);
        return key;
    }

    void release(Key key)
    {
        _keys.Remove(key);
        while (_keys.Count < maxKeys && _waiters.Count > 0)
        {
            KeyWaiter next = _waiters.MaxBy(static waiter => waiter.priority);
            _waiters.Remove(next); // before it is told: it may release at once, and others wait too
            next.callback(Give(next.priority));
        }
    }
}
