using System.Globalization;
using System.Text;

namespace Ridar;

/// <summary>
/// What the measuring services would have been sent: a text in the player's folder, a line for each record, the oldest of which make room
/// for new ones. Only players who have agreed are in it.
/// </summary>
public static class MeasurementFile
{
    const int MostBytes = 256 << 10, LongestData = 400;
    const string Time = "yyyy-MM-dd HH:mm:ss";

    /// <summary>Receipts, and what players have written themselves, are nobody's business.</summary>
    static readonly HashSet<string> _private = ["productInfo", "username", "alliance_name"];

    static readonly StringBuilder _waiting = new();
    static bool _hasFailed;

    static MeasurementFile() => Statics.OnReset(static () =>
    {
        Forget();
        _hasFailed = false;
    });

    static string FullPath => Path.Combine(UserFolder.Path, "measurement.txt");

    /// <summary>What was written of the present player, the newest first: when, and what.</summary>
    public static List<(string When, string What)> Read(int most)
    {
        WriteWaiting();
        string me = Game.Me?.id ?? "";
        try
        {
            return !File.Exists(FullPath) ? [] :
                [.. File.ReadLines(FullPath).Where(line => IsAbout(line, me)).Reverse().Take(most).Select(line => (line[..Time.Length], line[(Time.Length + me.Length + 4)..]))];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Failed(error);
            return [];
        }
    }

    /// <summary>Takes everything out that is about a player who is gone, and writes no more of them.</summary>
    public static void Erase(string player)
    {
        if (player == Game.Me?.id)
            AnalyticsManager.setAnalyticsOptOut(true);
        try
        {
            if (File.Exists(FullPath))
                SafeFile.Write(FullPath, Encoding.UTF8.GetBytes(string.Concat(File.ReadLines(FullPath).Where(line => !IsAbout(line, player)).Select(static line => line + "\n"))));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Failed(error);
        }
    }

    static bool IsAbout(string line, string player) => line.AsSpan(Math.Min(line.Length, Time.Length)).StartsWith($"  {player}  ");

    /// <summary>A record as it may be read by others: without what is private, and not too long.</summary>
    internal static string Shown(Map? data)
    {
        string text = Json.Write(data == null ? null : new Map(data.Where(static pair => !IsPrivate(pair.Key))));
        return text.Length > LongestData ? text[..LongestData] + "…" : text;
    }

    internal static bool IsPrivate(string name) => _private.Contains(name);

    /// <summary>The lines of a frame are written together in the next one.</summary>
    internal static void Write(string service, string what, Map? data = null)
    {
        if (!AnalyticsManager.IsAllowed)
            return;
        if (_waiting.Length == 0)
            Game.WaitOneFrame(WriteWaiting);
        _waiting.Append(Clock.Provider.GetLocalNow().ToString(Time, CultureInfo.InvariantCulture)).Append($"  {Game.Me!.id}  {service}: {what}");
        if (data?.Count > 0)
            _waiting.Append(' ').Append(Shown(data));
        _waiting.Append('\n');
    }

    /// <summary>What was not written yet never will be.</summary>
    internal static void Forget() => _waiting.Clear();

    static void WriteWaiting()
    {
        if (_waiting.Length == 0)
            return;
        byte[] lines = Encoding.UTF8.GetBytes(_waiting.ToString());
        _waiting.Clear();
        try
        {
            if (new FileInfo(FullPath) is { Exists: true } file && file.Length + lines.Length > MostBytes)
            {
                byte[] all = [.. File.ReadAllBytes(FullPath), .. lines];
                SafeFile.Write(FullPath, all.AsSpan(all.AsSpan(all.Length - MostBytes / 2).IndexOf((byte)'\n') + 1 + all.Length - MostBytes / 2));
            }
            else
                using (FileStream end = new(FullPath, FileMode.Append))
                    end.Write(lines);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Failed(error);
        }
    }

    /// <summary>The game does without, and says so once.</summary>
    static void Failed(Exception error)
    {
        if (!_hasFailed)
            Log.Warning($"{FullPath} can't be written or read: {error.Message}");
        _hasFailed = true;
    }
}
