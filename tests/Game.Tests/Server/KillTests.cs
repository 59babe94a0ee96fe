/*
 * Runs the server as a process of its own and kills it in the middle of a burst of commands, then
 * starts another on the same folder. The commands carry fixed ids, so sending them all again shows
 * which were already counted. Start gives the process and its address, and Sessions reads the
 * count from the server.
 */
using System.Diagnostics;
using System.Net.Http;

namespace GameTests;

public class KillTests
{
    /// <summary>Some commands were answered, some were under way, some never arrived; afterwards each counts exactly once.</summary>
    [Fact]
    public async Task A_killed_server_has_kept_what_it_acknowledged()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        Process server = Start(folder, out Uri address);
        try
        {
            using Wire wire = new(address);
            await wire.SignIn();
            string[] ids = [.. Enumerable.Range(0, 400).Select(number => $"command{number}")];
            int acknowledged = 0;
            Task burst = Parallel.ForEachAsync(ids, new ParallelOptions { MaxDegreeOfParallelism = 8 }, async (id, _) =>
            {
                try
                {
                    await wire.Send("LogSession", id);
                    // Increment gives each number to one task, so the kill happens once. Answers
                    // already on their way may still raise the count above 60.
                    if (Interlocked.Increment(ref acknowledged) == 60)
                        server.Kill();
                }
                catch (HttpRequestException) { }
            });
            await burst;
            // The first process must be gone before the second opens the same data.
            await server.WaitForExitAsync(TestContext.Current.CancellationToken);
            Assert.InRange(acknowledged, 60, ids.Length);

            server = Start(folder, out address);
            using Wire back = new(address) { Auth = wire.Auth };
            // At most 8 commands are under way at once, so up to 8 may have been stored without
            // their answer arriving. With 63 answers, 63 to 71 are right.
            Assert.InRange(await Sessions(back), acknowledged, acknowledged + 8);
            await Parallel.ForEachAsync(ids, async (id, _) => await back.Send("LogSession", id));
            Assert.Equal(ids.Length, await Sessions(back));
        }
        finally
        {
            server.Kill();
            server.WaitForExit();
            Directory.Delete(folder, recursive: true);
        }
    }

    static async Task<int> Sessions(Wire wire)
    {
        var instructions = (List<object?>)(await wire.Send("GetMe"))["ins"]!;
        // Single throws unless exactly one row of the reply has the column.
        return Values.Int(instructions.OfType<Map>().Select(i => (Map?)i.GetValueOrDefault("data")).Single(row => row?.ContainsKey("c") == true)!["c"]);
    }

    static Process Start(string folder, out Uri address)
    {
        // Port 0 lets the system choose a free one, so the address has to be read from the last
        // word of the first line printed.
        ProcessStartInfo start = new("dotnet", [Path.Combine(AppContext.BaseDirectory, "GameServer.dll"), "--data", folder, "--port", "0"]) { RedirectStandardOutput = true };
        Process server = Process.Start(start)!;
        string? line = server.StandardOutput.ReadLine();
        address = new(line?.Split(' ')[^1] ?? throw new InvalidOperationException("The server did not start."));
        // Goes on reading the output, since a full pipe would block the server.
        _ = server.StandardOutput.ReadToEndAsync();
        return server;
    }
}
