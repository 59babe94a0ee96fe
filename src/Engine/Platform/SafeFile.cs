using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Files that survive a crash at any moment: what is written is there whole or not at all, and a file that was damaged
/// all the same is set aside, so that the game goes on with a new one and nothing is lost for whoever looks into it.
/// </summary>
public static class SafeFile
{
    static readonly Lock _writing = new();

    /// <summary>Replaces the file in one step. May be called from any thread.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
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
    }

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
            return read(File.ReadAllBytes(path));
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

    /// <summary>As <see cref="WriteSealed"/>, with a copy beside it: for what lies nowhere else. False when the disk doesn't take it.</summary>
    public static bool WriteTwice(string path, ReadOnlySpan<byte> content)
    {
        try
        {
            WriteSealed(path, content);
            WriteSealed(CopyOf(path), content);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} could not be saved: {error.Message}");
            return false;
        }
    }

    /// <summary>As <see cref="ReadSealed"/>, for files written by <see cref="WriteTwice"/>. One that is damaged or gone is made anew from the other.</summary>
    public static T? ReadTwice<T>(string path, Func<byte[], T> read) where T : class
    {
        T? first = ReadSealed(path, read), second = ReadSealed(CopyOf(path), read);
        try
        {
            if (first == null && second != null)
                Write(path, File.ReadAllBytes(CopyOf(path)));
            else if (first != null && second == null)
                Write(CopyOf(path), File.ReadAllBytes(path));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Warning($"{path} has no copy: {error.Message}"); }
        return first ?? second;
    }

    /// <summary>Texts by their names, as JSON in such a pair of files.</summary>
    public static Dictionary<string, string> ReadTexts(string path) =>
        ReadTwice(path, static json => JsonSerializer.Deserialize<Dictionary<string, string>>(json) ?? throw new FormatException("it is empty")) ?? [];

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
