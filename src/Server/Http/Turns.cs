namespace GameServer;

/// <summary>
/// Does what comes in, one thing after another. The next is always of the address that has had the least of the server's work, and there of
/// the player who has: whoever asks for much waits for themselves, however many they are at once.
/// </summary>
/// <param name="work">All that was done since the beginning.</param>
sealed class Turns(Func<long> work)
{
    /// <summary>The lines for those at an address who aren't known as players: who signs in, who only says that they are somebody, and who looks at pictures.</summary>
    public const string Arrivals = "arrivals", Strangers = "strangers", Pictures = "pictures";

    readonly Shares<Address> _addresses = new(unknown: 0);
    bool _works;

    /// <param name="player">Who stands in one line there: a player's number, or one of the lines above.</param>
    /// <param name="stop">Takes back what hasn't begun.</param>
    public async Task<T> Take<T>(string address, string player, Func<T> action, CancellationToken stop)
    {
        TaskCompletionSource<T> done = new(TaskCreationOptions.RunContinuationsAsynchronously);
        CancellationTokenRegistration end = stop.UnsafeRegister(_ => done.TrySetCanceled(stop), null);
        Join(address, player, () =>
        {
            end.Dispose();
            if (done.Task.IsCompleted)
                return;
            try
            {
                done.SetResult(action());
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        });
        return await done.Task;
    }

    void Join(string address, string player, Action request)
    {
        int most = char.IsDigit(player[0]) ? Bounds.MostInTurn : Bounds.MostAtDoor;
        lock (_addresses)
        {
            Address there = _addresses.Of(address);
            Line line = there.Players.Of(player);
            if (line.Waiting >= most)
                throw new Refusal(ReplyCode.TooLarge, $"{line.Waiting} others are waiting in the same line");
            line.Requests.Enqueue(request);
            there.Waiting++;
            line.Waiting++;
            if (_works)
                return;
            _works = true;
        }
        ThreadPool.UnsafeQueueUserWorkItem(static turns => turns.Work(), this, preferLocal: false);
    }

    /// <summary>One thread goes on as long as somebody waits: to wake another for each request would take longer than most of them.</summary>
    void Work()
    {
        while (Next() is var (address, line, request))
        {
            long before = work();
            request();
            long took = 1 + work() - before;
            lock (_addresses)
            {
                address.Take(took);
                line.Take(took);
            }
        }
    }

    (Address, Line, Action)? Next()
    {
        lock (_addresses)
        {
            if (_addresses.Next() is not { } address)
            {
                _works = false;
                return null;
            }
            Line line = address.Players.Next()!;
            address.Waiting--;
            line.Waiting--;
            return (address, line, line.Requests.Dequeue());
        }
    }

    sealed class Address : Share
    {
        public Shares<Line> Players { get; } = new(Bounds.MostAsked);
    }

    sealed class Line : Share
    {
        public Queue<Action> Requests { get; } = [];
    }
}
