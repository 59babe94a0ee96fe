using Common;
using Engine;
using GameServer;

namespace App;

/// <summary>The game server inside the game. It starts while the game does other things, and ends with it.</summary>
public sealed class LocalServer : IDisposable
{
    // Neither start nor end may wait for the frames of the thread that waits for them.
    readonly Task<GameServerHost> _host;

    public LocalServer(ServerOptions options) => _host = Task.Run(async () =>
    {
        GameServerHost started = await GameServerHost.Start(options with { Log = Log.Info });
        _ = Knock(started.Address);
        return started;
    });

    /// <summary>The first request takes longest on both sides, so one goes ahead while the game is not ready to ask.</summary>
    static async Task Knock(Uri address)
    {
        using var http = new HttpClient(SystemProxy.Handler());
        (await http.GetAsync(address)).Dispose();
    }

    public Uri Address => _host.GetAwaiter().GetResult().Address;

    public void Dispose() => Task.Run(async () =>
    {
        await ((Task)_host).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing); // one that could not start has said so
        if (_host.IsCompletedSuccessfully)
            await _host.Result.DisposeAsync();
    }).GetAwaiter().GetResult();
}
