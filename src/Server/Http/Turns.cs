using System.Diagnostics;

namespace GameServer;

/// <summary>
/// Lets requests in one after another. The next is always of the address that has had the least of the server's time, and there of the
/// player who has: whoever asks for much waits for themselves, however many they are at once.
/// </summary>
sealed class Turns
{
    /// <summary>The lines for those at an address who aren't known as players: who signs in, who only says that they are somebody, and who looks at pictures.</summary>
    public const string Arrivals = "arrivals", Strangers = "strangers", Pictures = "pictures";

    readonly Shares<Address> _addresses = new();
    bool _isTaken;

    /// <param name="player">Who stands in one line there: a player's number, or one of the lines above.</param>
    public async Task<T> Take<T>(string address, string player, Func<T> action, CancellationToken stop)
    {
        (Address there, Line line, Task turn) = Join(address, player, stop);
        await turn;
        long begun = Stopwatch.GetTimestamp();
        try
        {
            return action();
        }
        finally
        {
            long had = Math.Max(1, Stopwatch.GetTimestamp() - begun);
            lock (_addresses)
            {
                there.Had += had;
                line.Had += had;
                _isTaken = false;
                GoOn();
            }
        }
    }

    (Address, Line, Task) Join(string address, string player, CancellationToken stop)
    {
        int most = char.IsDigit(player[0]) ? Bounds.MostInTurn : Bounds.MostAtDoor;
        lock (_addresses)
        {
            Address there = _addresses.Of(address);
            Line line = there.Players.Of(player);
            if (line.Waiting >= most)
                throw new Refusal(ReplyCode.TooLarge, $"{line.Waiting} others are waiting in the same line");
            TaskCompletionSource turn = new(TaskCreationOptions.RunContinuationsAsynchronously);
            CancellationTokenRegistration end = stop.UnsafeRegister(_ => turn.TrySetCanceled(stop), null);
            line.Requests.Enqueue((turn, end));
            there.Waiting++;
            line.Waiting++;
            GoOn();
            return (there, line, turn.Task);
        }
    }

    void GoOn()
    {
        while (!_isTaken && _addresses.Next() is { } address)
        {
            Line line = address.Players.Next()!;
            (TaskCompletionSource turn, CancellationTokenRegistration end) = line.Requests.Dequeue();
            address.Waiting--;
            line.Waiting--;
            end.Unregister();
            _isTaken = turn.TrySetResult(); // false for one that waits no more
        }
    }

    sealed class Address : Share
    {
        public Shares<Line> Players { get; } = new();
    }

    sealed class Line : Share
    {
        public Queue<(TaskCompletionSource Turn, CancellationTokenRegistration End)> Requests { get; } = [];
    }
}
