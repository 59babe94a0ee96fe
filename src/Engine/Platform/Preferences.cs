using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small values that the game remembers on this machine, by name. They are saved by themselves soon after a change, in two
/// files, since some of them, such as the key to an account, lie nowhere else.
/// </summary>
public static class Preferences
{
    const double SaveAfter = 1;

    static Dictionary<string, string>? values;
    static double? changed;
    static Task saving = Task.CompletedTask;

    static Preferences() => Statics.OnReset(() =>
    {
        values = null;
        changed = null;
    });

    static string File => Path.Combine(UserFolder.Path, "preferences.json");

    static string Copy => File + ".copy";

    static Dictionary<string, string> Values => values ??= Read();

    static Dictionary<string, string> Read()
    {
        Dictionary<string, string>? first = Read(File), second = Read(Copy);
        if (first == null != (second == null))
            changed ??= Clock.Real; // writes the one that is missing
        return first ?? second ?? [];
    }

    static Dictionary<string, string>? Read(string file) =>
        SafeFile.ReadSealed(file, static json => JsonSerializer.Deserialize<Dictionary<string, string>>(json) ?? throw new FormatException("it is empty"));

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
        changed ??= Clock.Real;
    }

    public static void Remove(string name)
    {
        if (Values.Remove(name))
            changed ??= Clock.Real;
    }

    /// <summary>Forgets everything.</summary>
    public static void Clear()
    {
        Values.Clear();
        changed ??= Clock.Real;
    }

    /// <summary>Called every frame; writes outside the frame loop, since a disk can take its time.</summary>
    internal static void SaveWhenDue()
    {
        if (changed + SaveAfter <= Clock.Real && saving.IsCompleted)
            saving = Task.Run(Take());
    }

    /// <summary>Saves what has changed before it returns.</summary>
    public static void Save()
    {
        saving.Wait();
        if (changed != null)
            Take()();
    }

    static Action Take()
    {
        changed = null;
        byte[] json = JsonSerializer.SerializeToUtf8Bytes(Values);
        string file = File, copy = Copy;
        return () =>
        {
            try
            {
                SafeFile.WriteSealed(file, json);
                SafeFile.WriteSealed(copy, json);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Warning($"The preferences could not be saved: {error.Message}"); }
        };
    }
}
