namespace GameServer;

/// <summary>
/// What requests hold in memory from their first byte until their reply is taken. When that is too much together, the largest is given
/// up: those who send and take at once are hardly ever it.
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
        Part? largest = null;
        lock (_parts)
        {
            _bytes += bytes - part.Bytes;
            part.Bytes = bytes;
            if (_bytes > most && (largest = _parts.MaxBy(static one => one.Bytes)) != null)
                End(largest);
        }
        largest?.GiveUp();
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
