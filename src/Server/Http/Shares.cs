namespace GameServer;

/// <summary>Some who share the server's work. The next is who will have had the least of it then.</summary>
sealed class Shares<T> where T : Share, new()
{
    readonly Dictionary<string, T> _all = [];

    /// <summary>What nobody who has waited lately has had less than. It only grows.</summary>
    long _least;

    public T Of(string name)
    {
        bool isKnown = _all.TryGetValue(name, out T? one);
        if (!isKnown)
            _all[name] = one = new();
        if (one!.Waiting == 0)
            one.Begin(isKnown ? _least - Bounds.Saved : _least);
        return one;
    }

    /// <summary>Null when nobody waits.</summary>
    public T? Next()
    {
        T? next = null;
        long least = long.MaxValue;
        foreach ((string name, T one) in _all)
            if (one.Waiting > 0)
            {
                least = Math.Min(least, one.Had);
                next = next == null || Place(one) < Place(next) ? one : next;
            }
            else if (one.IsForgotten)
                _all.Remove(name);
        if (next != null)
            _least = Math.Max(_least, least);
        return next;
    }

    static long Place(T one) => one.Had + one.Last;
}
