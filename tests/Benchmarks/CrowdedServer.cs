using System.Text.RegularExpressions;

namespace Benchmarks;

/// <summary>
/// A server with 1 GiB of memory, 200 players who have an evening there, and some who come and go. One after another somebody tries to spoil it
/// for them. It holds when no honest request fails, nobody waits longer than a second, and the memory is enough. Server, players and attackers
/// are a process each, at one address, which is the worst case.
/// </summary>
sealed class CrowdedServer(int seconds, string only, int times)
{
    const int Players = 200, Passers = 40;
    const long Memory = 1 << 30;

    /// <summary>In milliseconds.</summary>
    const int LongestWait = 1000;

    readonly string _folder = Directory.CreateTempSubdirectory("crowd").FullName;
    readonly Waits _waits = new();

    /// <returns>Whether it holds.</returns>
    public async Task<bool> Run()
    {
        try
        {
            using Child server = Child.Server(_folder, Memory);
            Uri address = new((await server.Hear()).Split(' ')[^1]);
            server.Ignore();
            using Child attackers = Child.Self(Attacks.Role, $"{address}");
            return await Play(address, server, attackers);
        }
        finally
        {
            Directory.Delete(_folder, recursive: true);
        }
    }

    async Task<bool> Play(Uri address, Child server, Child attackers)
    {
        Visitor[] visitors = [.. Enumerable.Range(0, Players + Passers + 1).Select(_ => new Visitor(address))];
        Evening[] all = [.. visitors.Select((visitor, i) => new Evening(visitor, i, _waits))], evenings = all[..Players];
        await Task.WhenAll(evenings.Select(static evening => evening.Arrive(isNew: true)));
        string[] attacks = (await attackers.Tell(string.Join(' ', visitors[..Players].Select(static player => player.Id)))).Split('|');
        using CancellationTokenSource end = new();
        Task[] playing = [.. evenings.Select(evening => evening.Play(end.Token)), .. all[Players..^1].Select(visit => visit.Pass(end.Token))];
        await Task.Delay(TimeSpan.FromSeconds(35)); // until all play
        Tell("", "longest wait, ms", "of 99 %", "processors", "MiB in memory", "more on disk");
        double longest = 0;
        foreach (string what in Enumerable.Repeat(attacks.Where(what => Regex.IsMatch(what, only)), times).SelectMany(static each => each))
            longest = Math.Max(longest, await Measure(what, server, attackers, newcomer: all[^1]));
        await end.CancelAsync();
        await Task.WhenAll(playing); // ends with what went wrong on the way, if anything did
        string[] faults = [.. all.SelectMany(static evening => evening.Faults)];
        foreach (string fault in faults.Take(10))
            Console.WriteLine($"Refused to somebody honest: {fault}");
        foreach (Visitor visitor in visitors)
            visitor.Dispose();
        bool holds = faults.Length == 0 && longest <= LongestWait && server.MostMemory <= Memory;
        Console.WriteLine($"It {(holds ? "holds" : "doesn't hold")}: {faults.Length} refused, {longest:0} ms and {server.MostMemory >> 20} MiB at most.");
        return holds;
    }

    /// <param name="newcomer">Starts the game for the first time while the attack is under way.</param>
    /// <returns>The longest wait.</returns>
    async Task<double> Measure(string what, Child server, Child attackers, Evening newcomer)
    {
        await Task.Delay(2000);
        (long stored, TimeSpan worked, TimeSpan time) = (Stored(), server.Worked, TimeSpan.FromSeconds(seconds));
        _waits.Begin();
        await attackers.Tell(what);
        await Task.Delay(time / 2);
        Task arrives = newcomer.Arrive(isNew: true);
        await Task.Delay(time / 2);
        string[] load = [$"{(server.Worked - worked) / time:0.0}", $"{server.Memory >> 20}", $"{Stored() - stored >> 20}"];
        await attackers.Tell("");
        await arrives;
        (double most, double usual) = _waits.End();
        Tell(what, [$"{most:0}", $"{usual:0}", .. load]);
        return most;
    }

    static void Tell(string what, params string[] cells) => Console.WriteLine(what.PadRight(36) + string.Concat(cells.Select(static cell => cell.PadLeft(17))));

    long Stored() => new DirectoryInfo(_folder).EnumerateFiles().Sum(static file => file.Length);
}
