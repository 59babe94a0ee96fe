using System.Numerics;

namespace Ridar;

/// <summary>
/// Shared shortcuts, a file for each group. Here: the rows of the table "settings", always read with a default at the call.
/// Some forms give the default until type data has loaded, so that a cached setting can't decide too early.
/// </summary>
public static partial class Helpers
{
    public static string? settingString(string name, string? defaultValue = null) =>
        Loaded && Setting(name) is { } row ? row.getString("value") : defaultValue;

    public static int settingInt(string name, int defaultValue = 0) => Setting(name)?.getInt("value") ?? defaultValue;

    public static float settingFloat(string name, float defaultValue = 0) =>
        Loaded && Setting(name) is { } row ? row.getFloat("value") : defaultValue;

    public static bool settingBool(string name, bool defaultValue = false) =>
        Loaded && Setting(name) is { } row ? row.getInt("value") > 0 : defaultValue;

    public static List<object?>? settingList(string name) => Listed(settingString(name));

    public static List<int> settingListInt(string name) => (settingList(name) ?? []).ConvertAll(Values.Int);

    public static List<string> settingListString(string name) => (settingList(name) ?? []).ConvertAll(Values.Text);

    public static object? settingJson(string name) => Json.Parse(settingString(name));

    public static Map? settingDictionary(string name) => Loaded ? Json.ParseMap(settingString(name)) : [];

    /// <summary>A rule; the empty one until type data has loaded, null when there is no such setting.</summary>
    public static VexmorMLNode? settingVXM(string name, float level = 1) => !Loaded ? VexmorML.Make("[]") : Setting(name)?.getVXM("value", level);

    public static VexmorMLNode? settingVXM(int id, float level = 1) => !Loaded ? VexmorML.Make("[]") : Setting(id)?.getVXM("value", level);

    /// <summary>Written as "(1.5, 2)", with or without the brackets.</summary>
    public static Vector2 settingVector2(string name) => Vector(settingString(name)).AsVector2();

    public static Vector3 settingVector3(string name) => Vector(settingString(name));

    public static bool SettingExists(string name) => Setting(name) != null;

    public static string settingString(int id) => Loaded && Setting(id) is { } row ? row.getString("value") : "";

    public static int settingInt(int id) => Setting(id)?.getInt("value") ?? 0;

    public static float settingFloat(int id) => Loaded && Setting(id) is { } row ? row.getFloat("value") : 0;

    public static bool settingBool(int id, bool defaultValue) =>
        Loaded && Setting(id) is { } row ? row.getInt("value") > 0 : defaultValue;

    public static List<object?>? settingList(int id) => Json.ParseList(settingString(id));

    public static List<int> settingListInt(int id) => (settingList(id) ?? []).ConvertAll(Values.Int);

    public static object? settingJson(int id) => Json.Parse(settingString(id));

    public static Vector2 settingVector2(int id) => Vector(settingString(id)).AsVector2();

    public static Vector3 settingVector3(int id) => Vector(settingString(id));

    /// <summary>White, unless another colour is given, for what is none.</summary>
    public static Color settingColor(int id, Color? defaultColor = null) =>
        Color.TryParse(Setting(id)?.getString("value"), out Color color) ? color : defaultColor ?? Color.White;

    static bool Loaded => TypeDataLoader.LoadComplete;

    static TypeRow? Setting(string name) => TypeSelect.Select("settings")?.firstWith("name", name);

    static TypeRow? Setting(int id) => TypeSelect.Select("settings", id);

    static List<object?>? Listed(string? text) => string.IsNullOrEmpty(text) ? [] : Json.ParseList(text);

    /// <summary>What is missing, or no number, is 0.</summary>
    static Vector3 Vector(string? text)
    {
        string[] parts = (text ?? "").Trim('(', ')', ' ').Split(',');
        return new(Part(0), Part(1), Part(2));

        float Part(int index) => Values.TryDouble(parts.ElementAtOrDefault(index)?.Trim(), out double number) ? (float)number : 0;
    }
}
