namespace GameServer;

/// <summary>
/// What is held in memory for those who are slow to send or to take it. When that is too much together, the largest is given up.
/// </summary>
sealed class Burden(long most)
{
    readonly HashSet<Part> _parts = [];
    long _bytes;

    public Part Begin(Action giveUp)
    {
        Part part = new(this, giveUp);
        lock (_parts)
            _parts.Add(part);
        return part;
    }

    void Set(Part part, long bytes)
    {
        lock (_parts)
        {
            if (!_parts.Contains(part))
                return; // was given up
            _bytes += bytes - part.Bytes;
            part.Bytes = bytes;
            if (_bytes <= most)
                return;
            Part largest = _parts.MaxBy(static one => one.Bytes)!;
            End(largest);
            largest.GiveUp(); // nobody can end meanwhile, and leave what it would stop to another
        }
    }

    void End(Part part)
    {
        lock (_parts)
            if (_parts.Remove(part))
                _bytes -= part.Bytes;
    }

    public sealed class Part(Burden all, Action giveUp) : IDisposable
    {
        internal long Bytes { get; set; }
        internal Action GiveUp => giveUp;

        public void Hold(long bytes) => all.Set(this, bytes);

        public void Dispose() => all.End(this);
    }
}
