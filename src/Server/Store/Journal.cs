namespace GameServer;

/// <summary>How the rows of a command were before a part of it, which may have to be taken back. Nothing is noted while no such part is under way.</summary>
sealed class Journal
{
    readonly Stack<Action> _back = [];
    int _parts;

    public bool IsKept => _parts > 0;

    /// <param name="back">Makes what changes now as it was.</param>
    public void Note(Action back) => _back.Push(back);

    /// <summary>Does a part. When that throws, no row has changed.</summary>
    public void Do(Action part)
    {
        int before = _back.Count;
        _parts++;
        try
        {
            part();
        }
        catch
        {
            while (_back.Count > before)
                _back.Pop()();
            throw;
        }
        finally
        {
            if (--_parts == 0)
                _back.Clear();
        }
    }
}
