using System.Diagnostics;
using GameServer;

namespace Benchmarks;

/// <summary>
/// A server of its own process with 1 GiB of memory, and 200 players who ask for something all the time. One after another somebody tries
/// to spoil it for them. What counts is how long the others wait, beside a third of the time right before, when nobody does; and what the
/// server holds more at the end, in memory and on disk.
/// </summary>
sealed class CrowdedServer(int seconds, string only)
{
    const int Players = 200;

    /// <summary>Between two commands of a player. People play more slowly.</summary>
    static readonly TimeSpan _pause = TimeSpan.FromSeconds(1);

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
        Visitor[] all = [.. Enumerable.Range(0, Players + Attacks.Guests).Select(_ => new Visitor(_server))], players = all[..Players];
        foreach (Visitor one in all)
            await one.Arrive();
        using CancellationTokenSource end = new();
        Task[] playing = [.. players.Select((player, i) => PlayOn(player, i, end.Token)), .. players.Take(Players / 2).Select(player => player.Listen(end.Token))];
        Console.WriteLine($"{"",-36}{"longest wait, ms: without",26}{"with",7}{"99 %: without",15}{"with",7}{"MiB more: in memory",21}{"on disk",9}");
        foreach ((string what, Func<CancellationToken, Task> attack) in new Attacks(_server, all[Players..], [.. players.Select(static player => player.Id)]).All)
            if (what.Contains(only))
                await Measure(what, attack);
        await end.CancelAsync();
        await Task.WhenAll(playing);
        foreach (Visitor one in all)
            one.Dispose();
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

    async Task Measure(string what, Func<CancellationToken, Task> attack)
    {
        await Task.Delay(2000);
        (double most, double usual) = await Waits(seconds / 3.0);
        long memory = await Memory(), disk = Disk();
        using CancellationTokenSource end = new();
        Task attacking = Task.Run(() => attack(end.Token));
        (double mostWith, double usualWith) = await Waits(seconds);
        memory = await Memory() - memory; // nobody has let go of anything yet
        disk = Disk() - disk;
        await end.CancelAsync();
        await attacking;
        Console.WriteLine($"{what,-36}{most,26:0}{mostWith,7:0}{usual,15:0}{usualWith,7:0}{memory >> 20,21}{disk >> 20,9}");
    }

    /// <summary>The longest that somebody waits from now on, and what 99 of 100 don't exceed. Who still waits counts, too.</summary>
    async Task<(double Most, double Usual)> Waits(double time)
    {
        lock (_waits)
            _waits.Clear();
        await Task.Delay(TimeSpan.FromSeconds(time));
        double[] waits;
        lock (_waits)
            waits = [.. _waits.Concat(_since.Where(static since => since > 0).Select(static since => Stopwatch.GetElapsedTime(since).TotalMilliseconds)).Order()];
        return (waits[^1], waits[waits.Length * 99 / 100]);
    }

    long Disk() => new DirectoryInfo(_folder).EnumerateFiles().Sum(static file => file.Length);
}
