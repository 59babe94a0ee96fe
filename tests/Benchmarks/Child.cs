using System.Diagnostics;

namespace Benchmarks;

/// <summary>Another process, which is told something and answers, a line each. It ends with its input.</summary>
sealed class Child : IDisposable
{
    readonly Process _process;

    Child(ProcessStartInfo start) => _process = Process.Start(start)!;

    /// <summary>This program once more, begun with these words.</summary>
    public static Child Self(params string[] words) => new(Start("Benchmarks", words));

    /// <summary>The game server as whoever has one runs it, with its own settings, its log and so much memory.</summary>
    public static Child Server(string folder, long memory)
    {
        ProcessStartInfo start = Start("GameServer", ["--port", "0", "--data", folder]);
        start.Environment["DOTNET_GCHeapHardLimit"] = $"{memory:x}";
        return new(start);
    }

    static ProcessStartInfo Start(string program, string[] words) =>
        new(Path.Combine(AppContext.BaseDirectory, program), words) { RedirectStandardInput = true, RedirectStandardOutput = true };

    public TimeSpan Worked
    {
        get
        {
            _process.Refresh();
            return _process.TotalProcessorTime;
        }
    }

    /// <summary>Bytes in the machine's memory.</summary>
    public long Memory
    {
        get
        {
            _process.Refresh();
            return _process.WorkingSet64;
        }
    }

    /// <summary>The most that there have been.</summary>
    public long MostMemory
    {
        get
        {
            _process.Refresh();
            return _process.PeakWorkingSet64;
        }
    }

    public async Task<string> Hear() => await _process.StandardOutput.ReadLineAsync() ?? throw new InvalidOperationException("The other process has ended.");

    /// <summary>Lets it say whatever it likes.</summary>
    public void Ignore() => _ = _process.StandardOutput.BaseStream.CopyToAsync(Stream.Null);

    public async Task<string> Tell(string line)
    {
        await _process.StandardInput.WriteLineAsync(line);
        await _process.StandardInput.FlushAsync();
        return await Hear();
    }

    public void Dispose()
    {
        _process.StandardInput.Close();
        if (!_process.WaitForExit(1000))
        {
            _process.Kill();
            _process.WaitForExit();
        }
        _process.Dispose();
    }
}
