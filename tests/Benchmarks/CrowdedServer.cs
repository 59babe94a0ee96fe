using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using GameServer;

namespace Benchmarks;

/// <summary>
/// A server of its own process with 1 GiB of memory, and 200 players who ask for something all the time. One after another somebody tries
/// to spoil it for them. What counts is how long the others wait, and what the server holds more at the end, in memory and on disk. On a
/// busy machine everybody waits for that as well: compare with "nobody".
/// </summary>
sealed class CrowdedServer(int seconds, string only)
{
    const int Players = 200, Connections = 16, Stalled = 1000;

    /// <summary>Between two commands of a player. People play more slowly.</summary>
    static readonly TimeSpan _pause = TimeSpan.FromSeconds(1);

    static readonly string _residents = Common.Json.Write(Enumerable.Range(1_000_001, 100).Select(static id => $"{id}"));

    /// <summary>The word that makes this program the server, which says what it holds whenever it is asked.</summary>
    public const string Host = "crowd-server";

    readonly string _folder = Directory.CreateTempSubdirectory("crowd").FullName;
    readonly List<double> _waits = [];

    /// <summary>Since when each player waits; 0 for who doesn't.</summary>
    readonly long[] _since = new long[Players];
    Process _host = null!;
    Uri _server = null!;

    public async Task Run()
    {
        ProcessStartInfo start = new(Environment.ProcessPath!, [Host, _folder]) { RedirectStandardInput = true, RedirectStandardOutput = true };
        if (Path.GetFileNameWithoutExtension(start.FileName) == "dotnet")
            start.ArgumentList.Insert(0, typeof(CrowdedServer).Assembly.Location);
        start.Environment["DOTNET_GCHeapHardLimit"] = $"{1 << 30:x}";
        using (_host = Process.Start(start)!)
            try
            {
                _server = new((await _host.StandardOutput.ReadLineAsync())!);
                await Play();
            }
            finally
            {
                _host.StandardInput.Close();
                await _host.WaitForExitAsync();
                Directory.Delete(_folder, recursive: true);
            }
    }

    public static async Task Serve(string folder)
    {
        await using GameServerHost server = await GameServerHost.Start(new() { DataFolder = folder });
        Console.WriteLine(server.Address);
        while (await Console.In.ReadLineAsync() != null)
            Console.WriteLine(Enumerable.Range(0, 3).Min(static _ => GC.GetTotalMemory(forceFullCollection: true))); // what was thrown away meanwhile counts, too
    }

    async Task<long> Memory()
    {
        await _host.StandardInput.WriteLineAsync();
        await _host.StandardInput.FlushAsync();
        return long.Parse((await _host.StandardOutput.ReadLineAsync())!);
    }

    async Task Play()
    {
        Visitor[] players = [.. Enumerable.Range(0, Players).Select(_ => new Visitor(_server))];
        foreach (Visitor player in players)
            await player.SignIn();
        using CancellationTokenSource end = new();
        Task[] playing = [.. players.Select((player, i) => PlayOn(player, i, end.Token))];
        Console.WriteLine($"{"",-34}{"others wait, ms: most",22}{"99 %",8}{"MiB more: in memory",21}{"on disk",9}");
        await Measure("nobody", static (_, _) => Task.Delay(100));
        await Measure("whole records in batches", static (one, _) => one.SendBatch(100, "GetMe"));
        await Measure("a hundred players, a hundred times", static (one, _) => one.SendBatch(100, "UserDataSync", ("userIds", _residents)));
        await Measure("all tables, without an account", static (one, _) => one.SendBatch(100, "TypesGetCachable"), isGuest: false);
        await Measure("new players", static (one, _) => one.SignIn(), isGuest: false);
        await Measure("long lists", static (one, _) => one.Send("UserDataSync", ("userIds", $"[{string.Concat(Enumerable.Repeat("[],", 55_000))}0]")));
        await Measure("half a million zeros", static (one, _) => one.Send("BlockUser", ("userId", $"{new string('0', 500_000)}1000001")));
        await Measure("long names of teams", static (one, _) => one.Send("AlliancesCreate", ("name", "Fox"), ("description", string.Concat(Enumerable.Repeat("as if ", 35_000))), ("news", ""), ("joinRules", "0"), ("avatarId", "1"), ("minLevel", "1")));
        await Measure("pictures", static (one, _) => one.Upload("AvatarUpload", "avatar", new byte[2_000_000]));
        await Measure("a chat that nobody reads", (one, stop) => Shout(one, stop), connections: 1);
        await Measure("forms that never end", (_, stop) => Stall(stop), connections: 1, isGuest: false);
        await end.CancelAsync();
        await Task.WhenAll(playing);
        foreach (Visitor player in players)
            player.Dispose();
    }

    async Task PlayOn(Visitor player, int number, CancellationToken end)
    {
        Random pause = new(number);
        while (!end.IsCancellationRequested)
        {
            _since[number] = Stopwatch.GetTimestamp();
            await player.Send(number % 10 == 0 ? "GetMe" : "LogSession");
            lock (_waits)
                _waits.Add(Stopwatch.GetElapsedTime(_since[number]).TotalMilliseconds);
            _since[number] = 0;
            await Task.Delay(_pause * (0.5 + pause.NextDouble()), CancellationToken.None);
        }
    }

    async Task Measure(string what, Func<Visitor, CancellationToken, Task> spoil, int connections = Connections, bool isGuest = true)
    {
        if (!what.Contains(only))
            return;
        await Task.Delay(2000);
        using Visitor one = new(_server);
        if (isGuest)
            await one.SignIn();
        long memory = await Memory(), disk = Disk();
        double[] waits = [];
        lock (_waits)
            _waits.Clear();
        using CancellationTokenSource end = new(TimeSpan.FromSeconds(seconds));
        Task<long> held = Task.Run(async () =>
        {
            await Task.Delay(TimeSpan.FromSeconds(seconds * 0.9)); // nobody has let go of anything yet
            lock (_waits)
                waits = [.. _waits.Concat(_since.Where(static since => since > 0).Select(static since => Stopwatch.GetElapsedTime(since).TotalMilliseconds)).Order()];
            return await Memory();
        });
        await Task.WhenAll(Enumerable.Range(0, connections).Select(_ => Task.Run(async () =>
        {
            while (!end.IsCancellationRequested)
                try
                {
                    await spoil(one, end.Token);
                }
                catch (Exception error) when (error is HttpRequestException or OperationCanceledException or WebSocketException or IOException) { }
        })));
        memory = await held - memory;
        Console.WriteLine($"{what,-34}{waits[^1],22:0}{waits[waits.Length * 99 / 100],8:0}{memory >> 20,21}{Disk() - disk >> 20,9}");
    }

    long Disk() => new DirectoryInfo(_folder).EnumerateFiles().Sum(static file => file.Length);

    /// <summary>Comes and goes and speaks, and takes nothing of what the chat answers.</summary>
    static async Task Shout(Visitor one, CancellationToken stop)
    {
        using ClientWebSocket socket = await one.Chat();
        while (!stop.IsCancellationRequested)
        {
            await Visitor.Say(socket, new() { ["c"] = "speak", ["room"] = "global/en", ["body"] = new string('w', 300) }, stop);
            await Visitor.Say(socket, new() { ["c"] = "chatDepart", ["id"] = 1 }, stop);
            await Visitor.Say(socket, new() { ["c"] = "chatJoin", ["id"] = 1 }, stop);
        }
    }

    /// <summary>Begins many forms and leaves them so.</summary>
    async Task Stall(CancellationToken stop)
    {
        byte[] begun = Encoding.ASCII.GetBytes($"POST /index.php HTTP/1.1\r\nHost: {_server.Authority}\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: 500000\r\n\r\nc={new string('x', 250_000)}");
        List<TcpClient> all = [];
        try
        {
            while (all.Count < Stalled && !stop.IsCancellationRequested)
            {
                TcpClient next = new();
                all.Add(next);
                await next.ConnectAsync(IPAddress.Loopback, _server.Port, stop);
                await next.GetStream().WriteAsync(begun, stop);
            }
            await Task.Delay(Timeout.Infinite, stop);
        }
        finally
        {
            all.ForEach(static one => one.Dispose());
        }
    }
}
