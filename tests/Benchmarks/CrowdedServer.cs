using System.Runtime;
using System.Text.RegularExpressions;

namespace Benchmarks;

/// <summary>
/// A server with 1 GiB of memory, 200 players who have an evening there, and some who come and go. One after another somebody tries to spoil it
/// for them. What counts is how long the others wait, beside as long a time right before when nobody does; what the server works; and what it
/// holds at the end. The longest of so many waits is a matter of luck, too, so each is compared with what it usually is in the same run while
/// nobody spoils it. Server, players and attackers are a process each, at one address, which is the worst case. A disk stands still now and then
/// whatever anybody does: how long it has taken for a few bytes stands beside it.
/// </summary>
sealed class CrowdedServer(int seconds, string only, int times)
{
    const int Players = 200, Passers = 40;
    const long Memory = 1 << 30;

    static readonly int[] _widths = [27, 7, 15, 7, 21, 7, 21, 7, 15, 14];

    readonly string _folder = Directory.CreateTempSubdirectory("crowd").FullName;
    readonly Waits _waits = new(Players + Passers);

    public async Task Run()
    {
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency; // or the players wait for themselves now and then
        try
        {
            using Child server = Child.Server(_folder, Memory);
            Uri address = new((await server.Hear()).Split(' ')[^1]);
            server.Ignore();
            using Child attackers = Child.Self(Attacks.Role, $"{address}");
            await Play(address, server, attackers);
        }
        finally
        {
            Directory.Delete(_folder, recursive: true);
        }
    }

    async Task Play(Uri address, Child server, Child attackers)
    {
        using Disk disk = new(Path.Combine(_folder, "disk"));
        Visitor[] players = [.. Enumerable.Range(0, Players).Select(_ => new Visitor(address))];
        Visitor[] passers = [.. Enumerable.Range(0, Passers).Select(_ => new Visitor(address))];
        Evening[] evenings = [.. players.Select((player, i) => new Evening(player, i, _waits))];
        Evening[] visits = [.. passers.Select((player, i) => new Evening(player, Players + i, _waits))];
        await Task.WhenAll(players.Select(static player => player.Arrive()));
        await Task.WhenAll(evenings.Select(static evening => evening.Arrive()));
        string[] attacks = (await attackers.Tell(string.Join(' ', players.Select(static player => player.Id)))).Split('|');
        using CancellationTokenSource end = new();
        Task[] playing = [.. evenings.Select(evening => evening.Play(end.Token)), .. visits.Select(visit => visit.Pass(end.Token))];
        await Task.Delay(TimeSpan.FromSeconds(35)); // until all play
        Tell("", "longest wait, ms: without", "with", "99 %: without", "with", "disk, ms: without", "with", "processors: without", "with",
            "MiB in memory", "more on disk");
        List<(string What, double Without, double With)> longest = [];
        foreach (string what in Enumerable.Repeat(attacks.Where(what => Regex.IsMatch(what, only)), times).SelectMany(static all => all))
            longest.Add(await Measure(what, server, attackers, disk));
        double quiet = longest.Select(static one => one.Without).Order().ElementAtOrDefault(longest.Count / 2);
        Tell("times as long as usual without", $"{quiet:0} ms");
        foreach ((string what, _, double with) in longest)
            Tell(what, $"{with / quiet:0.0}");
        await end.CancelAsync();
        await Task.WhenAll(playing);
        foreach (string fault in evenings.Concat(visits).SelectMany(static evening => evening.Faults).Take(10))
            Console.WriteLine($"Refused to somebody honest: {fault}");
        foreach (Visitor player in players.Concat(passers))
            player.Dispose();
    }

    async Task<(string What, double Without, double With)> Measure(string what, Child server, Child attackers, Disk disk)
    {
        await Task.Delay(2000);
        disk.Most();
        (double most, double usual, double worked) = await Watch(server);
        double still = disk.Most();
        long stored = Stored();
        await attackers.Tell(what);
        (double mostWith, double usualWith, double workedWith) = await Watch(server);
        (long memory, double stillWith) = (server.Memory, disk.Most());
        stored = Stored() - stored;
        await attackers.Tell("");
        Tell(what, $"{most:0}", $"{mostWith:0}", $"{usual:0}", $"{usualWith:0}", $"{still:0}", $"{stillWith:0}", $"{worked:0.0}", $"{workedWith:0.0}",
            $"{memory >> 20}", $"{stored >> 20}");
        return (what, most, mostWith);
    }

    static void Tell(string what, params string[] cells) =>
        Console.WriteLine(what.PadRight(34) + string.Concat(cells.Zip(_widths, static (cell, width) => cell.PadLeft(width))));

    async Task<(double Most, double Usual, double Worked)> Watch(Child server)
    {
        TimeSpan before = server.Worked, time = TimeSpan.FromSeconds(seconds);
        (double most, double usual) = await _waits.Watch(time);
        return (most, usual, (server.Worked - before) / time);
    }

    long Stored() => new DirectoryInfo(_folder).EnumerateFiles().Sum(static file => file.Length);
}
