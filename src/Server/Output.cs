using System.Threading.Channels;

namespace GameServer;

/// <summary>Writes the log by itself: whoever reads it, or a terminal that has stopped, may be slower than the players.</summary>
sealed class Output : IAsyncDisposable
{
    /// <summary>Lines that wait at most. The oldest are lost then.</summary>
    const int Most = 10_000;

    readonly Channel<string> _lines = Channel.CreateBounded<string>(new BoundedChannelOptions(Most) { FullMode = BoundedChannelFullMode.DropOldest });
    readonly Task _writing;

    public Output(TextWriter to) => _writing = Task.Run(async () =>
    {
        await foreach (string line in _lines.Reader.ReadAllAsync())
            await to.WriteLineAsync(line);
    });

    public void Write(string line) => _lines.Writer.TryWrite(line);

    /// <summary>After what is still to be written, if anybody takes it.</summary>
    public async ValueTask DisposeAsync()
    {
        _lines.Writer.Complete();
        await Task.WhenAny(_writing, Task.Delay(1000));
    }
}
