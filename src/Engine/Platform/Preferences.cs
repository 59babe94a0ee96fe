using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small values that the game remembers on this machine, by name. They are saved by themselves soon after a change, in two
/// files, since they lie nowhere else.
/// </summary>
public static class Preferences
{
    const double SaveAfter = 1;

    static Lazy<Dictionary<string, string>> _values = new(Read);
    static double? _changed;
    static Task _saving = Task.CompletedTask;

    static Preferences() => Statics.OnReset(() =>
    {
        _values = new(Read);
        _changed = null;
    });

    static string File => Path.Combine(UserFolder.Path, "preferences.json");

    static Dictionary<string, string> Values => _values.Value;

    /// <summary>Reads them while the host does other things.</summary>
    internal static void ReadAhead() => Task.Run(static () => Values);

    static Dictionary<string, string> Read() => SafeFile.ReadTexts(File);

    public static bool Has(string name) => Values.ContainsKey(name);

    /// <summary>The value of that name, or the fallback when there is none of this type.</summary>
    public static T Get<T>(string name, T fallback) where T : IParsable<T> =>
        Values.TryGetValue(name, out string? text) && T.TryParse(text, CultureInfo.InvariantCulture, out T? value) ? value : fallback;

    public static void Set<T>(string name, T value) where T : IParsable<T>
    {
        string text = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
        if (Values.TryGetValue(name, out string? old) && old == text)
            return;
        Values[name] = text;
        _changed ??= Clock.Real;
    }

    public static void Remove(string name)
    {
        if (Values.Remove(name))
            _changed ??= Clock.Real;
    }

    /// <summary>Forgets all whose name or value has that text, such as a player's number.</summary>
    public static void RemoveAbout(string text)
    {
        foreach (string name in Values.Where(one => one.Key.Contains(text) || one.Value.Contains(text)).Select(static one => one.Key).ToList())
            Remove(name);
    }

    /// <summary>Forgets everything.</summary>
    public static void Clear()
    {
        Values.Clear();
        _changed ??= Clock.Real;
    }

    /// <summary>Called every frame; writes outside the frame loop, since a disk can take its time.</summary>
    internal static void SaveWhenDue()
    {
        if (_changed + SaveAfter <= Clock.Real && _saving.IsCompleted)
            _saving = Task.Run(Take());
    }

    /// <summary>Saves what has changed before it returns.</summary>
    public static void Save()
    {
        _saving.Wait();
        if (_changed != null)
            Take()();
    }

    static Action Take()
    {
        _changed = null;
        byte[] json = JsonSerializer.SerializeToUtf8Bytes(Values);
        string file = File;
        return () => SafeFile.WriteTwice(file, json);
    }
}
