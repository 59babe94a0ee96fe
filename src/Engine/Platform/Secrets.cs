using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Keys to the player's accounts, and whatever else nobody should read. They are sealed with a key that lies beside them in a file of its own:
/// theirs alone opens nothing when it is sent around or copied elsewhere. It is written only when one changes, so that nobody loses their
/// player with the <see cref="Preferences"/>.
/// </summary>
public static class Secrets
{
    const string Mark = "sealed:";
    const int KeyBytes = 32, NonceBytes = 12, TagBytes = 16;

    static Lazy<Dictionary<string, string>> _sealed = new(Read);
    static Lazy<byte[]> _key = new(ReadKey);
    static readonly KeptFile _file = new("secrets.json", static () => JsonSerializer.SerializeToUtf8Bytes(_sealed.Value)),
        _keyFile = new("machine.key", static () => _key.Value);

    static Secrets() => Statics.OnReset(static () => (_sealed, _key) = (new(Read), new(ReadKey)));

    public static bool Has(string name) => Find(name).Length > 0;

    /// <summary>Null when there is none, or none that was sealed here.</summary>
    public static string? Get(string name)
    {
        string text = Find(name);
        if (text.Length == 0)
            return null;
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

    public static void Set(string name, string value) => Set([(name, value)]);

    /// <summary>Keeps several that belong together, all or none.</summary>
    public static void Set(params ReadOnlySpan<(string Name, string Value)> secrets)
    {
        foreach ((string name, string value) in secrets)
            _sealed.Value[name] = Seal(name, value);
        Save();
    }

    public static void Remove(string name)
    {
        Preferences.Remove(name);
        if (_sealed.Value.Remove(name))
            Save();
    }

    /// <summary>Older versions kept them among the preferences, and at first as they are.</summary>
    static string Find(string name)
    {
        if (_sealed.Value.TryGetValue(name, out string? text))
            return text;
        text = Preferences.Get(name, "");
        if (text.Length == 0)
            return "";
        _sealed.Value[name] = text = text.StartsWith(Mark, StringComparison.Ordinal) ? text : Seal(name, text);
        Save();
        return text;
    }

    static string Seal(string name, string value)
    {
        byte[] text = Encoding.UTF8.GetBytes(value), all = new byte[NonceBytes + TagBytes + text.Length];
        RandomNumberGenerator.Fill(all.AsSpan(0, NonceBytes));
        using AesGcm seal = new(_key.Value, TagBytes);
        seal.Encrypt(all.AsSpan(0, NonceBytes), text, all.AsSpan(NonceBytes + TagBytes), all.AsSpan(NonceBytes, TagBytes), Encoding.UTF8.GetBytes(name));
        return Mark + Convert.ToBase64String(all);
    }

    static string Open(string name, ReadOnlySpan<byte> all)
    {
        byte[] text = new byte[Math.Max(0, all.Length - NonceBytes - TagBytes)];
        using AesGcm seal = new(_key.Value, TagBytes);
        seal.Decrypt(all[..NonceBytes], all[(NonceBytes + TagBytes)..], all[NonceBytes..(NonceBytes + TagBytes)], text, Encoding.UTF8.GetBytes(name));
        return Encoding.UTF8.GetString(text);
    }

    static Dictionary<string, string> Read()
    {
        Dictionary<string, string> all = _file.ReadTexts();
        ClearPreferences(all);
        return all;
    }

    static void Save()
    {
        _file.SaveAfter(0);
        if (_keyFile.Save() & _file.Save())
            ClearPreferences(_sealed.Value);
    }

    static void ClearPreferences(Dictionary<string, string> saved)
    {
        foreach (string name in saved.Keys)
            Preferences.Remove(name);
    }

    static byte[] ReadKey()
    {
        if (_keyFile.Read(static key => key.Length == KeyBytes ? key : throw new FormatException("it has another length")) is { } key)
            return key;
        _keyFile.SaveAfter(0);
        return RandomNumberGenerator.GetBytes(KeyBytes);
    }
}
