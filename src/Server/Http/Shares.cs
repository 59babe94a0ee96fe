namespace GameServer;

/// <summary>Some who share the server's time. The next is who has had the least of it.</summary>
sealed class Shares<T> where T : Share, new()
{
    readonly Dictionary<string, T> _all = [];

    /// <summary>What the last one had had when their turn came.</summary>
    long _least;

    public T Of(string name)
    {
        if (!_all.TryGetValue(name, out T? one))
            _all[name] = one = new();
        if (one.Waiting == 0)
            one.Had = Math.Max(one.Had, _least); // nobody saves up for later what they haven't asked for
        return one;
    }

    /// <summary>Null when nobody waits.</summary>
    public T? Next()
    {
        T? next = null;
        foreach ((string name, T one) in _all)
            if (one.Waiting > 0)
                next = next == null || one.Had < next.Had ? one : next;
            else if (one.Had <= _least)
                _all.Remove(name); // would come back as a new one
        _least = next?.Had ?? _least;
        return next;
    }
}
