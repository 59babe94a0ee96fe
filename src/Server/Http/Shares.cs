namespace GameServer;

/// <summary>Some who share the server's work. The next is who will have had the least of it.</summary>
sealed class Shares<T> where T : Share, new()
{
    readonly Dictionary<string, T> _all = [];

    /// <summary>What nobody who has waited lately has had less than. It only grows.</summary>
    long _least = 2 * Bounds.Saved;

    /// <summary>
    /// Who has been here lately has saved the most, or hundreds who come in at once would all go before those who play. They, too, go before
    /// whoever asks all the time.
    /// </summary>
    /// <param name="saves">Or has nothing that goes before others.</param>
    public T Of(string name, bool saves = true)
    {
        bool isKnown = _all.TryGetValue(name, out T? one);
        if (!isKnown)
            _all[name] = one = new();
        if (one!.Waiting == 0)
            one.Begin(_least - (!saves ? 0 : isKnown ? 2 * Bounds.Saved : Bounds.Saved));
        return one;
    }

    /// <summary>Null when nobody waits.</summary>
    public T? Next()
    {
        T? next = null;
        foreach ((string name, T one) in _all)
            if (one.Waiting > 0)
                next = next == null || one.Had + one.Wants < next.Had + next.Wants ? one : next;
            else if (one.IsForgotten)
                _all.Remove(name);
        if (next != null)
            _least = Math.Max(_least, next.Had);
        return next;
    }
}
