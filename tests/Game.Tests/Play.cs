using System.Diagnostics;
using GameServer;

namespace GameTests;

/// <summary>
/// A signed-in player, who has accepted the terms, in front of a game server of their own, with one clock for both:
/// <c>using var play = new Play(); … play.Host.Until(() => …)</c>. Such a test doesn't await: nobody would step the frames.
/// </summary>
public sealed class Play : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    readonly string folder;
    readonly bool keeps;
    ServerOptions options;

    /// <summary>What lies in <paramref name="folder"/>, the server's data and the player's files, is there for the next one that is given it.</summary>
    /// <param name="server">One that runs already, in place of one of its own.</param>
    public Play(Func<ServerOptions, ServerOptions>? change = null, string? folder = null, ManualTime? time = null, Uri? server = null)
    {
        Time = time ?? new();
        keeps = folder != null;
        this.folder = folder ?? Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        options = new() { DataFolder = Path.Combine(this.folder, "server"), Time = Time, Seed = 1, Log = Log };
        options = change?.Invoke(options) ?? options;
        options = options with { AlterReply = Noting(options.AlterReply) };
        if (server == null)
            StartServer();
        Host = new(time: Time, folder: Path.Combine(this.folder, "player"));
        AllFeatures.Begin();
        Config.Server = server ?? Server!.Address;
        Ask(done => _ = new TypeDataLoader(done));
        Ask(done => VexmorAuthorityServer.Singleton.authenticate(session =>
        {
            Game.Me = VexmorAuthorityServer.Singleton.get(session.userId, "user") as User;
            done();
        }, null));
        Ask(done => _ = new ServerBase.GetMe(_ => done()));
        if (!Helpers.AcceptedTerms)
            Ask(static done => _ = new ServerBase.TermsAccept(_ => done()));
    }

    public ManualTime Time { get; }
    public HeadlessHost Host { get; }

    /// <summary>Null while it is stopped, and for a game at another's.</summary>
    public GameServerHost? Server { get; private set; }

    /// <summary>The server's log.</summary>
    public List<string> Lines { get; } = [];

    /// <summary>The commands that the server has answered. Those that came together are one "Batch".</summary>
    public List<string> Posts { get; } = [];

    /// <summary>The button that tries the server again, while it can't be reached.</summary>
    public static SceneObject? Retry => CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy).GetBelow<ModalConnectionError>()?.Object.Find("panel/buttons/retry");

    /// <summary>What those who run the server write into its file, as JSON.</summary>
    public void SetHouseRules(string rules) => File.WriteAllText(Path.Combine(options.DataFolder, "server.json"), rules);

    /// <summary>Lets windows open without the rest of the game, in the player's language.</summary>
    public void MakeLayers()
    {
        Ask(Localizations2.Initialize);
        SceneObject game = Scene.Add("Game");
        game.Add<CanvasManager>();
        game.Add<InputManager>();
        game.Add<EventMediator>();
    }

    /// <summary>
    /// Steps until the started work calls back, and all that was sent beside it is answered: what a test looks at next is there, and a clock
    /// that it moves then overtakes nothing.
    /// </summary>
    public void Ask(Action<Action> start)
    {
        bool done = false;
        start(() => done = true);
        Host.Until(() => done);
        if (Host.HoldsClock)
            Host.Settle();
    }

    /// <summary>Takes the rewards that are shown, and goes on through the VIP tiers that a purchase may bring.</summary>
    public void Take() => Take(others: 0);

    /// <param name="others">Windows of the kind that were open before.</param>
    public void Take(int others)
    {
        Host.Until(() => MonoModal.OpenModals.OfType<ModalItemsReceived>().Count() > others);
        ModalItemsReceived received = MonoModal.OpenModals.OfType<ModalItemsReceived>().Last();
        received.tapClaim();
        Host.Until(() =>
        {
            MonoModal.OpenModals.OfType<ModalVIPTierUp>().FirstOrDefault()?.processBackInput();
            return !Exists(received);
        });
    }

    /// <summary>Takes the rewards, and gives the least that a counter says meanwhile.</summary>
    public long TakeWatching(int currency)
    {
        long least = long.MaxValue;
        Action watch = () => least = Scene.Root.GetAllBelow<SharedInventoryVexmorRow>().Where(counter => counter.isVisible() && counter.observedRowId == currency)
            .Aggregate(least, static (least, counter) => Math.Min(least, counter.getDisplayedValue()));
        Loop.BeforeUpdate += watch;
        Take();
        Loop.BeforeUpdate -= watch;
        return least;
    }

    /// <summary>
    /// Steps until something comes over the socket, which keeps its own time. The game's time runs ahead of that for a moment only:
    /// where a busy machine takes long, nothing that the game waits for may run out.
    /// </summary>
    /// <param name="beside">Another game that has to go on for it.</param>
    /// <param name="seen">What there is instead, when it doesn't come.</param>
    public void Await(Func<bool> condition, Neighbour? beside = null, Func<string>? seen = null)
    {
        long start = Stopwatch.GetTimestamp();
        for (int frame = 0; !condition(); frame++, Thread.Sleep(1))
        {
            if (Stopwatch.GetElapsedTime(start) > Patience)
                throw new TimeoutException($"Nothing came over the socket. {seen?.Invoke()}");
            float seconds = frame < 200 ? 0.05f : 0.002f;
            Host.Step(seconds);
            beside?.Do(static (other, seconds) => other.Host.Step(seconds), seconds);
        }
    }

    /// <summary>Starts the server again where it was.</summary>
    public void StartServer()
    {
        for (int tries = 0; Server == null; tries++)
            try
            {
                Server = Task.Run(() => GameServerHost.Start(options)).GetAwaiter().GetResult();
            }
            catch (IOException) when (options.Port > 0 && tries < 600)
            {
                Thread.Sleep(100); // meanwhile the system has given the port to a connection of somebody else
            }
        options = options with { Port = Server.Address.Port };
    }

    public void StopServer()
    {
        GameServerHost? old = Server;
        Server = null;
        if (old != null)
            Task.Run(async () => await old.DisposeAsync()).GetAwaiter().GetResult();
    }

    Func<string, string, string?> Noting(Func<string, string, string?>? alter) => (command, reply) =>
    {
        lock (Posts)
            Posts.Add(command);
        return alter == null ? reply : alter(command, reply);
    };

    void Log(string line)
    {
        lock (Lines)
            Lines.Add(line);
        if (line.Contains("Exception: "))
            Engine.Log.Error(line); // which ends the test
    }

    public void Dispose()
    {
        Host.Dispose();
        StopServer();
        if (!keeps && Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    }
}
