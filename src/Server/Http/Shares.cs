namespace GameServer;

/// <summary>Some who share the server's work. The next is who will have had the least of it then.</summary>
/// <param name="unknown">What somebody new is taken to ask for at least.</param>
sealed class Shares<T>(long unknown) where T : Share, new()
{
    readonly Dictionary<string, T> _all = [];

    /// <summary>What nobody who waits has had less than, and the longest turn lately.</summary>
    long _least, _longest;

    public T Of(string name)
    {
        if (!_all.TryGetValue(name, out T? one))
        {
            _all[name] = one = new();
            one.Expect(Math.Max(_longest, unknown)); // or each new one could ask for much before the others get anything
        }
        if (one.Waiting == 0)
            one.Begin(_least);
        return one;
    }

    /// <summary>Null when nobody waits.</summary>
    public T? Next()
    {
        T? next = null;
        long least = long.MaxValue;
        _longest = 0;
        foreach ((string name, T one) in _all)
        {
            _longest = Math.Max(_longest, one.Last);
            if (one.Waiting > 0)
            {
                least = Math.Min(least, one.Had);
                next = next == null || Place(one) < Place(next) ? one : next;
            }
            else if (one.IsForgotten)
                _all.Remove(name);
        }
        _least = next == null ? _least : least;
        return next;
    }

    static long Place(T one) => one.Had + one.Last;
}
