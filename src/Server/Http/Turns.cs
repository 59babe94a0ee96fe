namespace GameServer;

/// <summary>
/// Does what comes in, one thing after another. The next is always of the address that has had the least of the server's work, and there of
/// the player who has: whoever asks for much waits for themselves, however many they are at once.
/// </summary>
/// <param name="work">All that was done since the beginning.</param>
sealed class Turns(Func<long> work)
{
    /// <summary>
    /// The lines for those at an address who aren't known as players: who signs in, to the game or to the chat, and who only says that they are
    /// somebody.
    /// </summary>
    public const string Arrivals = "arrivals", Hearers = "hearers", Strangers = "strangers";

    /// <summary>
    /// The line for all at an address who send a picture. Each takes as long as ten commands, and several are often here at the same moment.
    /// </summary>
    public const string Pictures = "pictures";

    /// <summary>
    /// Behind a player's number: the line for the key to the chat and for what they say there, which may wait a moment longer than the game does.
    /// </summary>
    public const string Speaks = " speaks";

    /// <summary>
    /// What a command mostly takes, and what signing in counts for: a new player has many rows, but they are written at once. If all of them
    /// counted, whoever comes in after a dozen others would wait for whatever those ask for first.
    /// </summary>
    const int Command = 10;

    const int Idle = 10_000;

    readonly Shares<Address> _addresses = new();
    bool _works;
    int _waiting;

    /// <summary>Whether somebody could go on if the present one made a pause.</summary>
    public bool IsWanted => Volatile.Read(ref _waiting) > 0;

    /// <param name="player">Who stands in one line there: a player's number, or one of the lines above.</param>
    /// <param name="stop">Takes back what hasn't begun.</param>
    public async Task<T> Take<T>(string address, string player, Func<T> action, CancellationToken stop)
    {
        T result = default!;
        await TakeParts(address, player, () =>
        {
            result = action();
            return true;
        }, stop);
        return result;
    }

    /// <summary>The same for what can be done in parts: it is called until it says that it is done, and others may have their turn in between.</summary>
    /// <param name="commands">How many it does. Who wants little goes before those who want much, or hundreds who rest for a while could all come first.</param>
    public async Task TakeParts(string address, string player, Func<bool> part, CancellationToken stop, int commands = 1)
    {
        TaskCompletionSource done = new(TaskCreationOptions.RunContinuationsAsynchronously);
        CancellationTokenRegistration end = stop.UnsafeRegister(_ => done.TrySetCanceled(stop), null);
        Join(address, player, new(() =>
        {
            end.Dispose();
            if (done.Task.IsCompleted)
                return true;
            try
            {
                if (!part())
                    return false;
                done.SetResult();
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
            return true;
        }, commands * Command, player == Arrivals ? Command : long.MaxValue));
        await done.Task;
    }

    void Join(string address, string player, Request request)
    {
        int most = char.IsDigit(player[0]) ? Bounds.MostInTurn : Bounds.MostAtDoor;
        lock (_addresses)
        {
            Address there = _addresses.Of(address);
            Line line = there.Players.Of(player, saves: !player.EndsWith(Speaks));
            if (line.Waiting >= most)
                throw new Refusal(ReplyCode.TooLarge, $"{line.Waiting} others are waiting in the same line");
            line.Requests.Enqueue(request);
            Wait(there, line, 1);
            Monitor.Pulse(_addresses);
            if (_works)
                return;
            _works = true;
        }
        new Thread(Work) { IsBackground = true, Name = nameof(Turns) }.Start();
    }

    /// <summary>
    /// One thread goes on until nobody has come for a while. It is none of those that all share: whoever floods the chat has thousands of
    /// messages wait for them.
    /// </summary>
    void Work()
    {
        while (Next() is var (address, line, request))
        {
            long before = work();
            bool isDone = request.Do();
            long took = 1 + work() - before;
            lock (_addresses)
            {
                address.Take(took);
                line.Take(Math.Min(took, request.Most));
                if (isDone)
                    continue;
                line.Begun = request; // before whatever else the same player wants
                Wait(address, line, 1);
            }
        }
    }

    void Wait(Address address, Line line, int more)
    {
        address.Waiting += more;
        line.Waiting += more;
        _waiting += more;
    }

    (Address, Line, Request)? Next()
    {
        lock (_addresses)
        {
            Address? address;
            while ((address = _addresses.Next()) == null)
                if (!Monitor.Wait(_addresses, Idle))
                {
                    _works = false;
                    return null;
                }
            Line line = address.Players.Next()!;
            Wait(address, line, -1);
            Request next = line.Begun ?? line.Requests.Dequeue();
            line.Begun = null;
            return (address, line, next);
        }
    }

    sealed class Address : Share
    {
        public Shares<Line> Players { get; } = new();
    }

    sealed class Line : Share
    {
        public Queue<Request> Requests { get; } = [];

        /// <summary>What was done in part.</summary>
        public Request? Begun { get; set; }

        public override long Wants => (Begun ?? Requests.Peek()).Wants;
    }

    /// <param name="Wants">What it will take, as far as one can know.</param>
    /// <param name="Most">For which it counts.</param>
    sealed record Request(Func<bool> Do, long Wants, long Most);
}
