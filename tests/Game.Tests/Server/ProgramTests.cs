/*
 * Starts the built server as a process of its own, with an option or a table it can't begin with,
 * and checks its exit code and the single line it writes to the error stream. Both tests end in
 * AssertEnds, which gives the server a fresh folder for its data.
 */
using System.Diagnostics;

namespace GameTests;

/// <summary>The server as somebody starts it alone.</summary>
public sealed class ProgramTests : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("--host", "192.0.2.1", 1, "The server can't listen at 192.0.2.1:0: ")] // an address that is kept for examples
    [InlineData("--data", "", 2, "--data FOLDER: the value is missing.")]
    [InlineData("--developers", "1001,x", 2, "--developers takes numbers of players such as 1001,1002, not '1001,x'.")]
    [InlineData("--address", "localhost:8420", 2, "--address takes an address such as http://127.0.0.1:8420/, not 'localhost:8420'.")]
    public void What_it_cannot_start_with_is_told_in_one_line(string option, string value, int code, string said) => AssertEnds(code, said, option, value);

    [Fact]
    public void A_damaged_table_is_told_in_one_line()
    {
        File.WriteAllText(Path.Combine(folder, "fruit.jsonl"), """{"name": "text}""");
        AssertEnds(1, "fruit.jsonl:1: ", "--design", folder);
    }

    void AssertEnds(int code, string said, string option, string value)
    {
        // The tested option comes last, so the "--data" case names that option twice.
        string[] words = [Path.Combine(AppContext.BaseDirectory, "GameServer.dll"), "--data", folder, "--port", "0", option, value];
        using Process server = Process.Start(new ProcessStartInfo("dotnet", words) { RedirectStandardError = true })!;
        // Reading begins before the wait, since a full pipe would stop the server from ending.
        Task<string> errors = server.StandardError.ReadToEndAsync(TestContext.Current.CancellationToken);
        bool hasEnded = server.WaitForExit(Patience);
        server.Kill();
        Assert.True(hasEnded, "It has started.");
        Assert.StartsWith(said, Assert.Single(errors.Result.TrimEnd().Split('\n')));
        Assert.Equal(code, server.ExitCode);
    }
}
