using System.Diagnostics;

namespace Engine;

/// <summary>
/// One window for each player's folder: who comes second asks the first to show itself. The system frees the claim when its
/// process ends, however that ends.
/// </summary>
sealed class OnlyWindow : IDisposable
{
    const double LookEvery = 0.25;
    static readonly TimeSpan _patience = TimeSpan.FromSeconds(5);

    /// <summary>What the system says of a file that somebody else holds: Windows, Linux, macOS.</summary>
    static readonly int[] _taken = [unchecked((int)0x80070020), 11, 35];

    readonly FileStream? _claim;
    readonly string _call;
    double _looked;

    OnlyWindow(FileStream? claim, string call) => (this._claim, this._call) = (claim, call);

    /// <summary>Null when there is a window already, which has then been asked to come to the front.</summary>
    public static OnlyWindow? Claim(string folder)
    {
        string call = Path.Combine(folder, "window.call");
        if (Take(folder, call) is { } first)
            return first;
        File.WriteAllBytes(call, []);
        for (long start = Stopwatch.GetTimestamp(); File.Exists(call) && Stopwatch.GetElapsedTime(start) < _patience; Thread.Sleep(20))
            if (Take(folder, call) is { } next)
                return next; // the other one was about to end
        return null;
    }

    static OnlyWindow? Take(string folder, string call)
    {
        try
        {
            Directory.CreateDirectory(folder);
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute); // it has the keys to the player's accounts
            FileStream claim = new(Path.Combine(folder, "window.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            File.Delete(call);
            return new(claim, call);
        }
        catch (IOException error) when (_taken.Contains(error.HResult))
        {
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return new(null, call); // whoever needs the folder says what is wrong with it
        }
    }

    /// <summary>Whether somebody has called since the last look. Asked every frame.</summary>
    public bool IsCalled()
    {
        if (Clock.Real - _looked < LookEvery)
            return false;
        _looked = Clock.Real;
        if (_claim == null || !File.Exists(_call))
            return false;
        File.Delete(_call);
        return true;
    }

    public void Dispose() => _claim?.Dispose();
}
