using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// Keys to the player's accounts, and whatever else nobody should read. They lie among the <see cref="Preferences"/>, sealed with a key of
/// this machine that lies apart: a preferences file that is sent around or copied elsewhere opens nothing.
/// </summary>
public static class Secrets
{
    const string Mark = "sealed:";
    const int KeyBytes = 32, NonceBytes = 12, TagBytes = 16;

    static Lazy<byte[]> _key = new(ReadKey);

    static Secrets() => Statics.OnReset(static () => _key = new(ReadKey));

    static string File => Path.Combine(UserFolder.Path, "machine.key");

    /// <summary>Null when there is none, or none that was sealed here.</summary>
    public static string? Get(string name)
    {
        string text = Preferences.Get(name, "");
        if (text.Length == 0)
            return null;
        if (!text.StartsWith(Mark, StringComparison.Ordinal))
        {
            Set(name, text); // older versions kept it as it is
            return text;
        }
        try
        {
            return Open(name, Convert.FromBase64String(text[Mark.Length..]));
        }
        catch (Exception error) when (error is CryptographicException or FormatException or ArgumentException)
        {
            Log.Warning($"'{name}' was not sealed on this machine, or is damaged: it is left out.");
            return null;
        }
    }

    public static void Set(string name, string value)
    {
        byte[] text = Encoding.UTF8.GetBytes(value), all = new byte[NonceBytes + TagBytes + text.Length];
        RandomNumberGenerator.Fill(all.AsSpan(0, NonceBytes));
        using AesGcm seal = new(_key.Value, TagBytes);
        seal.Encrypt(all.AsSpan(0, NonceBytes), text, all.AsSpan(NonceBytes + TagBytes), all.AsSpan(NonceBytes, TagBytes), Encoding.UTF8.GetBytes(name));
        Preferences.Set(name, Mark + Convert.ToBase64String(all));
    }

    static string Open(string name, ReadOnlySpan<byte> all)
    {
        byte[] text = new byte[Math.Max(0, all.Length - NonceBytes - TagBytes)];
        using AesGcm seal = new(_key.Value, TagBytes);
        seal.Decrypt(all[..NonceBytes], all[(NonceBytes + TagBytes)..], all[NonceBytes..(NonceBytes + TagBytes)], text, Encoding.UTF8.GetBytes(name));
        return Encoding.UTF8.GetString(text);
    }

    /// <summary>It lies in two files, since without it no account could be opened any more.</summary>
    static byte[] ReadKey()
    {
        string copy = File + ".copy";
        byte[]? first = Read(File), second = Read(copy), key = first ?? second ?? RandomNumberGenerator.GetBytes(KeyBytes);
        try
        {
            if (first == null)
                SafeFile.WriteSealed(File, key);
            if (second == null)
                SafeFile.WriteSealed(copy, key);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Warning($"The key of this machine could not be saved: {error.Message}"); }
        return key;

        static byte[]? Read(string file) => SafeFile.ReadSealed(file, static key => key.Length == KeyBytes ? key : throw new FormatException("it has another length"));
    }
}
