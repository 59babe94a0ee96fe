namespace GameServer;

/// <summary>Some who share the server's work. The next is who has had the least of it.</summary>
sealed class Shares<T> where T : Share, new()
{
    readonly Dictionary<string, T> _all = [];

    /// <summary>What nobody who has waited lately has had less than. It only grows.</summary>
    long _least;

    /// <param name="late">Begins after those who have had so much more.</param>
    public T Of(string name, int late = 0)
    {
        bool isKnown = _all.TryGetValue(name, out T? one);
        if (!isKnown)
            _all[name] = one = new();
        if (one!.Waiting == 0)
            one.Begin(late > 0 ? _least + late : isKnown ? _least - Bounds.Saved : _least);
        return one;
    }

    /// <summary>Null when nobody waits.</summary>
    public T? Next()
    {
        T? next = null;
        foreach ((string name, T one) in _all)
            if (one.Waiting > 0)
                next = next == null || one.Had < next.Had ? one : next;
            else if (one.IsForgotten)
                _all.Remove(name);
        if (next != null)
            _least = Math.Max(_least, next.Had);
        return next;
    }
}
