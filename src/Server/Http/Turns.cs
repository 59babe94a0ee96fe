namespace GameServer;

/// <summary>
/// Lets requests in one after another. Of each session only one stands in line: whoever asks for much at once waits for themselves, and
/// nobody else for more than one of their requests.
/// </summary>
sealed class Turns
{
    readonly SemaphoreSlim _door = new(1);
    readonly Dictionary<string, Line> _lines = [];

    public async Task<T> Take<T>(string session, Func<T> action, CancellationToken stop)
    {
        Line line = Join(session);
        try
        {
            await line.First.WaitAsync(stop);
            try
            {
                await _door.WaitAsync(stop);
                try
                {
                    return action();
                }
                finally
                {
                    _door.Release();
                }
            }
            finally
            {
                line.First.Release();
            }
        }
        finally
        {
            lock (_lines)
                if (--line.Length == 0)
                    _lines.Remove(session);
        }
    }

    Line Join(string session)
    {
        lock (_lines)
        {
            if (!_lines.TryGetValue(session, out Line? line))
                _lines[session] = line = new();
            if (line.Length >= Bounds.MostInTurn)
                throw new Refusal(ReplyCode.TooLarge, $"{line.Length} others of the same session are waiting");
            line.Length++;
            return line;
        }
    }

    sealed class Line
    {
        public SemaphoreSlim First { get; } = new(1);
        public int Length { get; set; }
    }
}
