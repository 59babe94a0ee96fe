namespace GameServer;

/// <summary>Some who share the server's work. The next is who has had the least of it.</summary>
sealed class Shares<TWho, TShare> where TWho : notnull where TShare : Share, new()
{
    readonly Dictionary<TWho, TShare> _all = [];

    /// <summary>What those have had who ask all the time. It only grows.</summary>
    long _busy;

    /// <summary>
    /// Who has made a pause has a lead on those who ask all the time. Who has been here lately has twice as much, or hundreds who come in at once
    /// would all go before those who play.
    /// </summary>
    public TShare Of(TWho who, long lead)
    {
        if (!_all.TryGetValue(who, out TShare? share))
            _all[who] = share = new() { Had = _busy - lead };
        else if (share.Requests == 0)
            share.Had = Math.Max(share.Had - (long)(share.Pause.TotalSeconds * Bounds.LeadInASecond), _busy - 2 * lead);
        return share;
    }

    /// <summary>Somebody has to be waiting.</summary>
    public TShare Next()
    {
        TShare? next = null;
        foreach ((TWho who, TShare share) in _all)
            if (share.Requests > 0)
                next = next == null || share.Had < next.Had ? share : next;
            else if (share.Pause > Bounds.Remembered)
                _all.Remove(who); // which a dictionary allows while it is looked through
        _busy = Math.Max(_busy, next!.Had);
        return next;
    }
}
