using System.Diagnostics;

namespace GameServer;

/// <summary>
/// What is held in memory for those who are slow to send or to take it. When that is too much together, whoever has held the most of it
/// for the longest is given up: who takes what is theirs never is.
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

    void Change(Part part, long bytes)
    {
        lock (_parts)
        {
            if (!_parts.Contains(part))
                return; // was given up
            part.Change(bytes);
            _bytes += bytes;
            while (bytes > 0 && _bytes > most)
            {
                Part worst = _parts.MaxBy(static one => one.Weight)!;
                End(worst);
                worst.GiveUp(); // nobody can end meanwhile, and leave what it would stop to another
            }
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
        long _since;

        public long Bytes { get; private set; }
        internal Action GiveUp => giveUp;
        internal double Weight => Bytes * (1 + Stopwatch.GetElapsedTime(_since).TotalSeconds);

        /// <summary>So many bytes more, or less.</summary>
        public void Hold(long more) => all.Change(this, more);

        public void Dispose() => all.End(this);

        internal void Change(long bytes)
        {
            if (Bytes == 0)
                _since = Stopwatch.GetTimestamp();
            Bytes += bytes;
        }
    }
}
