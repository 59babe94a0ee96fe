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

    public static bool SettingExists(string name) => Setting(name) != null;

    public static string settingString(int id) => Loaded && Setting(id) is { } row ? row.getString("value") : "";

    public static int settingInt(int id) => Setting(id)?.getInt("value") ?? 0;

    public static float settingFloat(int id) => Loaded && Setting(id) is { } row ? row.getFloat("value") : 0;

    public static bool settingBool(int id, bool defaultValue) =>
        Loaded && Setting(id) is { } row ? row.getInt("value") > 0 : defaultValue;

    public static List<object?>? settingList(int id) => Json.ParseList(settingString(id));

    public static List<int> settingListInt(int id) => (settingList(id) ?? []).ConvertAll(Values.Int);

    public static object? settingJson(int id) => Json.Parse(settingString(id));

    static bool Loaded => TypeDataLoader.LoadComplete;

    static TypeRow? Setting(string name) => TypeSelect.Select("settings")?.firstWith("name", name);

    static TypeRow? Setting(int id) => TypeSelect.Select("settings", id);

    static List<object?>? Listed(string? text) => string.IsNullOrEmpty(text) ? [] : Json.ParseList(text);
}
