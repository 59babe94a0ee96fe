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

    static readonly KeptFile _file = new("preferences.json", static () => JsonSerializer.SerializeToUtf8Bytes(Values));
    static Lazy<Dictionary<string, string>> _values = new(Read);

    static Preferences() => Statics.OnReset(static () => _values = new(Read));

    static Dictionary<string, string> Values => _values.Value;

    /// <summary>Reads them while the host does other things.</summary>
    internal static void ReadAhead() => Task.Run(static () => Values);

    static Dictionary<string, string> Read() => _file.ReadTexts();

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
        _file.SaveAfter(SaveAfter);
    }

    public static void Remove(string name)
    {
        if (Values.Remove(name))
            _file.SaveAfter(SaveAfter);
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
        _file.SaveAfter(SaveAfter);
    }

    /// <summary>Saves what has changed before it returns.</summary>
    public static void Save() => _file.Save();
}
