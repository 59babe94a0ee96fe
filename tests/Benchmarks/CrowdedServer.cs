using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;

namespace Benchmarks;

/// <summary>
/// A server of its own process, with 1 GiB of memory and 200 players who ask for something all the time. One after another somebody tries
/// to spoil it for them. What counts is how long the others wait, and what the server grows by in memory and on disk.
/// </summary>
sealed class CrowdedServer(int seconds)
{
    const int Players = 200, Connections = 16, Stalled = 1000;

    /// <summary>Between two commands of a player. People play more slowly.</summary>
    static readonly TimeSpan _pause = TimeSpan.FromSeconds(1);

    static readonly string _residents = Common.Json.Write(Enumerable.Range(1_000_001, 100).Select(static id => $"{id}"));

    readonly string _folder = Directory.CreateTempSubdirectory("crowd").FullName;
    readonly List<double> _waits = [];
    Uri _server = null!;

    public async Task Run()
    {
        using TcpListener free = new(IPAddress.Loopback, 0);
        free.Start();
        int port = ((IPEndPoint)free.LocalEndpoint).Port;
        free.Stop();
        _server = new($"http://127.0.0.1:{port}/");
        ProcessStartInfo start = new("dotnet", [Path.Combine(AppContext.BaseDirectory, "GameServer.dll"), "--port", $"{port}", "--data", _folder]) { RedirectStandardOutput = true };
        start.Environment["DOTNET_GCHeapHardLimit"] = "0x40000000";
        start.Environment["DOTNET_gcServer"] = "0";
        using Process server = Process.Start(start)!;
        server.OutputDataReceived += static (_, _) => { };
        server.BeginOutputReadLine();
        try
        {
            await Play(server);
        }
        finally
        {
            server.Kill();
            await server.WaitForExitAsync();
            Directory.Delete(_folder, recursive: true);
        }
    }

    async Task Play(Process server)
    {
        Visitor[] players = [.. Enumerable.Range(0, Players).Select(_ => new Visitor(_server))];
        for (int tries = 0; tries < 100 && !await IsUp(); tries++)
            await Task.Delay(100);
        foreach (Visitor player in players)
            await player.SignIn();
        using CancellationTokenSource end = new();
        Task[] playing = [.. players.Select((player, i) => PlayOn(player, i, end.Token))];
        Console.WriteLine($"{"",-34}{"others wait, ms: most",22}{"99 %",8}{"memory, MiB: from",19}{"by",6}{"disk by",9}");
        await Measure(server, "nobody", static (_, _) => Task.Delay(100));
        await Measure(server, "whole records in batches", static (one, _) => one.SendBatch(100, "GetMe"));
        await Measure(server, "a hundred players, a hundred times", static (one, _) => one.SendBatch(100, "UserDataSync", ("userIds", _residents)));
        await Measure(server, "all tables, without an account", static (one, _) => one.SendBatch(100, "TypesGetCachable"), isGuest: false);
        await Measure(server, "new players", static (one, _) => one.SignIn(), isGuest: false);
        await Measure(server, "long lists", static (one, _) => one.Send("UserDataSync", ("userIds", $"[{string.Concat(Enumerable.Repeat("[],", 300_000))}0]")));
        await Measure(server, "a million zeros", static (one, _) => one.Send("BlockUser", ("userId", $"{new string('0', 900_000)}1000001")));
        await Measure(server, "long names of teams", static (one, _) => one.Send("AlliancesCreate", ("name", "Fox"), ("description", string.Concat(Enumerable.Repeat("as if ", 40_000))), ("news", ""), ("joinRules", "0"), ("avatarId", "1"), ("minLevel", "1")));
        await Measure(server, "pictures", static (one, _) => one.Upload("AvatarUpload", "avatar", new byte[2_000_000]));
        await Measure(server, "a chat that nobody reads", (one, stop) => Shout(one, stop), connections: 1);
        await Measure(server, "forms that never end", (_, stop) => Stall(stop), connections: 1, isGuest: false);
        await end.CancelAsync();
        await Task.WhenAll(playing);
        foreach (Visitor player in players)
            player.Dispose();
    }

    async Task<bool> IsUp()
    {
        try
        {
            using Visitor first = new(_server);
            await first.SignIn();
            return true;
        }
        catch (HttpRequestException)
        {
            return false;
        }
    }

    async Task PlayOn(Visitor player, int number, CancellationToken end)
    {
        Random pause = new(number);
        while (!end.IsCancellationRequested)
        {
            long from = Stopwatch.GetTimestamp();
            await player.Send(number % 10 == 0 ? "GetMe" : "LogSession");
            lock (_waits)
                _waits.Add(Stopwatch.GetElapsedTime(from).TotalMilliseconds);
            await Task.Delay(_pause * (0.5 + pause.NextDouble()), CancellationToken.None);
        }
    }

    async Task Measure(Process server, string what, Func<Visitor, CancellationToken, Task> spoil, int connections = Connections, bool isGuest = true)
    {
        await Task.Delay(2000);
        using Visitor one = new(_server);
        if (isGuest)
            await one.SignIn();
        long memory = Memory(server), disk = Disk();
        lock (_waits)
            _waits.Clear();
        using CancellationTokenSource end = new(TimeSpan.FromSeconds(seconds));
        await Task.WhenAll(Enumerable.Range(0, connections).Select(_ => Task.Run(async () =>
        {
            while (!end.IsCancellationRequested)
                try
                {
                    await spoil(one, end.Token);
                }
                catch (Exception error) when (error is HttpRequestException or OperationCanceledException or WebSocketException or IOException) { }
        })));
        double[] waits;
        lock (_waits)
            waits = [.. _waits.Order()];
        Console.WriteLine($"{what,-34}{waits[^1],22:0}{waits[waits.Length * 99 / 100],8:0}{memory >> 20,19}{Memory(server) - memory >> 20,6}{Disk() - disk >> 20,9}");
    }

    static long Memory(Process server)
    {
        server.Refresh();
        return server.WorkingSet64;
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
        byte[] begun = Encoding.ASCII.GetBytes($"POST /index.php HTTP/1.1\r\nHost: {_server.Authority}\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: 900000\r\n\r\nc={new string('x', 250_000)}");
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
