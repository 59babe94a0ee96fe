using System.Diagnostics;
using System.Text;

namespace Engine;

/// <summary>
/// One window for each player's folder: who comes second asks the first to show itself, and may have a link to pass on. The system frees
/// the claim when its process ends, however that ends.
/// </summary>
sealed class OnlyWindow : IDisposable
{
    const double LookEvery = 0.25;

    /// <summary>Of a link. What is longer is none.</summary>
    const int Longest = 4096;

    static readonly TimeSpan _patience = TimeSpan.FromSeconds(5);

    readonly FileStream? _claim;
    readonly string _call;
    double _looked;

    OnlyWindow(FileStream? claim, string call) => (this._claim, this._call) = (claim, call);

    /// <summary>Null when there is a window already, which has then been asked to come to the front.</summary>
    public static OnlyWindow? Claim(string folder, string link = "")
    {
        string call = Path.Combine(folder, "window.call");
        if (Take(folder, call) is { } first)
            return first;
        SafeFile.Write(call, Encoding.UTF8.GetBytes(link));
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
            SafeFile.Delete(call);
            return new(claim, call);
        }
        catch (IOException error) when (SafeFile.IsTaken(error))
        {
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return new(null, call); // whoever needs the folder says what is wrong with it
        }
    }

    /// <summary>The link of who has called since the last look, empty for one without; null when nobody has. Asked every frame.</summary>
    public string? Called()
    {
        if (Clock.Real - _looked < LookEvery)
            return null;
        _looked = Clock.Real;
        if (_claim == null || !File.Exists(_call))
            return null;
        try
        {
            string link = new FileInfo(_call).Length <= Longest ? File.ReadAllText(_call) : "";
            File.Delete(_call);
            return link;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null; // somebody else looks into the new file, and the next look finds it free
        }
    }

    public void Dispose() => _claim?.Dispose();
}
