namespace Ridar;

/// <summary>
/// Replies that are under way together may arrive in another order than the server gave them. Each has a number that rises, and what an older
/// one tells of a row is passed over when a newer one has told of it.
/// </summary>
static class ReplyOrder
{
    /// <summary>The newest reply that told of a row, or of a whole set, which has no key.</summary>
    static readonly Dictionary<(string Type, string Id, string RowSet, string? Key), long> _newest = [];

    static ReplyOrder() => Statics.OnReset(Forget);

    /// <summary>Nothing is under way that could be older.</summary>
    public static void Forget() => _newest.Clear();

    /// <summary>Notes that the reply tells of the row, or of the set, unless a newer one has. One without a number (0) is always taken.</summary>
    public static bool TryTake(long reply, string type, string id, string rowSet, string? key = null)
    {
        if (reply == 0)
            return true;
        if (_newest.GetValueOrDefault((type, id, rowSet, null)) > reply || _newest.GetValueOrDefault((type, id, rowSet, key)) > reply)
            return false;
        _newest[(type, id, rowSet, key)] = reply;
        return true;
    }
}
