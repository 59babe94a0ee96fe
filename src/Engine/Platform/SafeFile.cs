using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// Files that survive a crash at any moment: what is written is there whole or not at all, and a file that was damaged
/// all the same is set aside, so that the game goes on with a new one and nothing is lost for whoever looks into it.
/// </summary>
public static class SafeFile
{
    /// <summary>Virus scanners and backups look into new files at once, and are through with them well before that.</summary>
    static readonly TimeSpan _patience = TimeSpan.FromSeconds(1);

    /// <summary>What the system says of a file that somebody else holds: Windows, Linux, macOS.</summary>
    static readonly int[] _taken = [unchecked((int)0x80070020), unchecked((int)0x80070021), 11, 35];

    static readonly Lock _writing = new();

    /// <summary>Replaces the file in one step. May be called from any thread.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content) => Insist(path, content, static (path, content) =>
    {
        string next = path + ".new";
        lock (_writing)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            using (FileStream file = File.Create(next))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(next, path, overwrite: true);
        }
        return true;
    });

    /// <summary>Deletes a file, or a folder with all that it holds. False when the system doesn't let go of it.</summary>
    public static bool Delete(string path)
    {
        try
        {
            return Insist(path, 0, static (path, _) =>
            {
                if (Directory.Exists(path))
                    Directory.Delete(path, recursive: true);
                else if (File.Exists(path))
                    File.Delete(path);
                return true;
            });
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} can't be deleted: {error.Message}");
            return false;
        }
    }

    static byte[] ReadBytes(string path) => Insist(path, 0, static (path, _) => File.ReadAllBytes(path));

    /// <summary>Tries again for a while when somebody else holds the file.</summary>
    static TResult Insist<T, TResult>(string path, T given, Func<string, T, TResult> work) where T : allows ref struct
    {
        for (long start = Stopwatch.GetTimestamp(); ; Thread.Sleep(20))
            try
            {
                return work(path, given);
            }
            catch (Exception error) when (IsTaken(error) && Stopwatch.GetElapsedTime(start) < _patience) { }
    }

    /// <summary>Whether somebody else holds the file just now. Windows says "access denied" of one that can't be replaced while it is read.</summary>
    internal static bool IsTaken(Exception error) =>
        error is IOException && _taken.Contains(error.HResult) || error is UnauthorizedAccessException && OperatingSystem.IsWindows();

    /// <summary>
    /// What <paramref name="read"/> makes of the file, or null when there is none. Whatever it throws means that the file
    /// is damaged.
    /// </summary>
    public static T? Read<T>(string path, Func<byte[], T> read) where T : class
    {
        if (!File.Exists(path))
            return null;
        try
        {
            return read(ReadBytes(path));
        }
        catch (Exception damage)
        {
            SetAside(path, damage.Message);
            return null;
        }
    }

    /// <summary>As <see cref="Write"/>, with a first line that lets <see cref="ReadSealed"/> notice any change.</summary>
    public static void WriteSealed(string path, ReadOnlySpan<byte> content) => Write(path, [.. Seal(content), .. content]);

    /// <summary>As <see cref="Read"/>, for files written by <see cref="WriteSealed"/>.</summary>
    public static T? ReadSealed<T>(string path, Func<byte[], T> read) where T : class => Read(path, file =>
    {
        int line = file.AsSpan().IndexOf((byte)'\n') + 1;
        byte[] content = file[line..];
        return file.AsSpan(0, line).SequenceEqual(Seal(content)) ? read(content) : throw new FormatException("its content does not match its first line");
    });

    /// <summary>As <see cref="WriteSealed"/>, with a copy beside it: for what lies nowhere else. False when the disk doesn't take both.</summary>
    public static bool WriteTwice(string path, ReadOnlySpan<byte> content) => TryWrite(path, content) & TryWrite(CopyOf(path), content);

    static bool TryWrite(string path, ReadOnlySpan<byte> content)
    {
        try
        {
            WriteSealed(path, content);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} could not be saved: {error.Message}");
            return false;
        }
    }

    /// <summary>
    /// As <see cref="ReadSealed"/>, for files written by <see cref="WriteTwice"/>. One that is damaged or gone is made anew from the other. When
    /// only one of them could be written last time, that one holds.
    /// </summary>
    public static T? ReadTwice<T>(string path, Func<byte[], T> read) where T : class
    {
        string copy = CopyOf(path);
        (string last, string other) = File.GetLastWriteTimeUtc(copy) > File.GetLastWriteTimeUtc(path) ? (copy, path) : (path, copy);
        T? first = ReadSealed(last, read), second = ReadSealed(other, read);
        try
        {
            if (first == null && second != null)
                Write(last, ReadBytes(other));
            else if (first != null && second == null)
                Write(other, ReadBytes(last));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Warning($"{path} has no copy: {error.Message}"); }
        return first ?? second;
    }

    static string CopyOf(string path) => path + ".copy";

    static byte[] Seal(ReadOnlySpan<byte> content) => Encoding.ASCII.GetBytes($"{Convert.ToHexStringLower(SHA256.HashData(content))}\n");

    static void SetAside(string path, string why)
    {
        string aside = path + ".damaged";
        try
        {
            File.Move(path, aside, overwrite: true);
            Log.Warning($"{path} is damaged ({why}). It now lies in {Path.GetFileName(aside)}, and a new one is begun.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} is damaged ({why}) and cannot be set aside ({error.Message}).");
        }
    }
}
