namespace GameServer;

/// <summary>
/// Does what comes in, one thing after another. The next is always of the address that has had the least of the server's work, and there of
/// the line that has: whoever asks for much waits for themselves, however many they are at once.
/// </summary>
/// <param name="work">All that was done since the beginning.</param>
sealed class Turns(Func<long> work)
{
    /// <summary>What a command mostly takes.</summary>
    const int OfCommand = 10;

    readonly Lock _gate = new();
    readonly Shares<string, OfAddress> _addresses = new();

    /// <summary>Those that aren't done yet. Whoever brings the first begins the work, which ends with the last.</summary>
    int _requests;

    /// <summary>Whether somebody could go on if the present one made a pause.</summary>
    public bool IsWanted => Volatile.Read(ref _requests) > 1;

    /// <param name="part">Is called until it says that all is done. Others may have their turn in between.</param>
    /// <param name="stop">Takes back what hasn't begun.</param>
    /// <param name="commands">Of a batch. They count at once, or hundreds who each begin with a long one would use up their lead before a newcomer.</param>
    public Task Take(WaitingLine line, Func<bool> part, CancellationToken stop, int commands = 0)
    {
        lock (_gate)
        {
            OfAddress address = _addresses.Of(line.Address, Bounds.Lead);
            OfLine own = address.Lines.Of(line, line.Kind == WaitingLine.Kinds.Chat ? 0 : Bounds.Lead); // the chat may wait a moment longer than the game
            if (own.Requests >= (line.Player != null ? Bounds.MostInTurn : Bounds.MostAtDoor))
                throw new Refusal(ReplyCode.TooLarge, $"{own.Requests} others are waiting in the same line");
            Request request = new(part, stop);
            own.Waiting.Enqueue(request);
            own.Had += commands * OfCommand;
            if (Count(address, own, 1) == 1)
                _ = Task.Run(Work, CancellationToken.None);
            return request.Done;
        }
    }

    void Work()
    {
        for (bool goesOn = true; goesOn;)
        {
            OfAddress address;
            OfLine line;
            Request request;
            lock (_gate)
                request = (line = (address = _addresses.Next()).Lines.Next()).Waiting.Peek();
            long before = work();
            bool isDone = request.DoPart();
            long took = 1 + work() - before;
            lock (_gate)
            {
                address.Take(took);
                line.Take(took);
                if (!isDone)
                    continue;
                line.Waiting.Dequeue();
                goesOn = Count(address, line, -1) > 0;
            }
        }
    }

    int Count(OfAddress address, OfLine line, int more)
    {
        address.Requests += more;
        line.Requests += more;
        return _requests += more;
    }

    sealed class OfAddress : Share
    {
        public Shares<WaitingLine, OfLine> Lines { get; } = new();
    }

    sealed class OfLine : Share
    {
        public Queue<Request> Waiting { get; } = [];
    }

    sealed class Request
    {
        readonly TaskCompletionSource _done = new(TaskCreationOptions.RunContinuationsAsynchronously);
        readonly CancellationTokenRegistration _takenBack;
        Func<bool>? _part;

        public Request(Func<bool> part, CancellationToken stop)
        {
            _part = part;
            _takenBack = stop.Register(() =>
            {
                _part = null; // its form is no longer counted among what is held
                _done.SetCanceled(stop);
            });
        }

        public Task Done => _done.Task;

        /// <returns>Whether nothing is left to do.</returns>
        public bool DoPart()
        {
            _takenBack.Dispose();
            try
            {
                if (_part?.Invoke() == false)
                    return false;
                _done.TrySetResult();
            }
            catch (Exception error)
            {
                _done.SetException(error);
            }
            return true;
        }
    }
}
