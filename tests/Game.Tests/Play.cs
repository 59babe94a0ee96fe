using GameServer;

namespace GameTests;

/// <summary>
/// A signed-in player in front of a game server of their own, with one clock for both. Steps like the window's loop:
/// <c>using var play = new Play(); … play.Host.Until(() => …)</c>.
/// </summary>
public sealed class Play : IDisposable
{
    readonly string folder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());

    public Play(Func<ServerOptions, ServerOptions>? change = null)
    {
        ServerOptions options = new() { DataFolder = folder, Time = Time, Seed = 1, Log = Lines.Add };
        Server = Task.Run(() => GameServerHost.Start(change?.Invoke(options) ?? options)).GetAwaiter().GetResult();
        Host = new(time: Time);
        Game.Begin();
        Config.Server = Server.Address;
        Ask(done => _ = new TypeDataLoader(done));
        Ask(done => VexmorAuthorityServer.Singleton.authenticate(session =>
        {
            Game.Me = VexmorAuthorityServer.Singleton.get(session.userId, "user") as User;
            done();
        }, null));
        Ask(done => _ = new ServerBase.GetMe(_ => done()));
    }

    public ManualTime Time { get; } = new();
    public HeadlessHost Host { get; }
    public GameServerHost Server { get; }

    /// <summary>The server's log.</summary>
    public List<string> Lines { get; } = [];

    /// <summary>Steps until the started work calls back.</summary>
    public void Ask(Action<Action> start)
    {
        bool done = false;
        start(() => done = true);
        Host.Until(() => done);
    }

    public void Dispose()
    {
        Host.Dispose();
        Task.Run(async () => await Server.DisposeAsync()).GetAwaiter().GetResult();
        Directory.Delete(folder, recursive: true);
    }
}
