namespace Ridar;

/// <summary>The table "prefabs": what screens and items are called, the template of each, and settings for it.</summary>
public static partial class Helpers
{
    /// <summary>Template names in small letters, to the changes by child path, component and field.</summary>
    static readonly Dictionary<string, Map> _overrides = [];

    public static TypeRow? GetPrefabRow(string key) => TypeSelect.Select("prefabs")?.firstWith("key", key);

    /// <summary>0 when there is no such key.</summary>
    public static int GetPrefabId(string key) => GetPrefabRow(key)?.id ?? 0;

    public static string? GetPrefabKey(int id) => TypeSelect.Select("prefabs", id)?.getString("key");

    public static Map? GetPrefabData(string key) => PrefabData(key, "prefabs");

    public static Map? GetPrefabData(int id) => TypeSelect.Select("prefabs", id) is { } row && row.hasColumn("data") ? row.getJsonDictionary("data") : null;

    /// <summary>The settings in a row of any table that has keys.</summary>
    public static Map? PrefabData(string key, string table) =>
        TypeSelect.Select(table)?.firstWith("key", key) is { } row && row.hasColumn("data") ? row.getJsonDictionary("data") : null;

    /// <summary>What the design calls something, or which picture it has: a value by its name.</summary>
    public static object? NamingService(string name, string table = "naming_service") => TypeSelect.Select(table)?.firstWith("name", name)?.getRaw("value");

    /// <summary>Makes what the key's template makes. Without a parent it waits until it gets one.</summary>
    public static SceneObject? CreatePrefab(string prefabKey, SceneObject? parent = null)
    {
        if (GetPrefabRow(prefabKey) is { } row)
            return CreateSceneObject(row.getRaw("path"), parent);
        Engine.Log.Error($"The table 'prefabs' has no '{prefabKey}'.");
        return null;
    }

    /// <summary>The component on top of what it makes.</summary>
    public static T? CreatePrefab<T>(string prefabKey, SceneObject? parent = null) where T : class => CreatePrefab(prefabKey, parent)?.Get<T>();

    /// <summary>The same once the template is there.</summary>
    public static void CreatePrefab<T>(string prefabKey, Action<T?> onCreate, SceneObject? parent = null) where T : class =>
        CreateSceneObject(GetPrefabRow(prefabKey)?.getRaw("path"), made => onCreate(made.Get<T>()), parent);

    /// <summary>
    /// Changes to templates that the player's tests ask for, as {"shop/Card": {"panel/title": {"Text": {"size": 40}}}}; they
    /// take the place of all former ones. Null takes them back.
    /// </summary>
    public static void SetPrefabOverrides(Map? changes)
    {
        _overrides.Clear();
        if (changes == null || changes.GetValueForKey("_version", 1f) > 1)
            return;
        foreach ((string template, object? children) in changes)
            if (children is Map map)
                _overrides[template.ToLowerInvariant()] = map;
    }

    static SceneObject Make(Template template)
    {
        SceneObject made = template.Create();
        if (_overrides.TryGetValue(template.Name.ToLowerInvariant(), out Map? children))
            foreach ((string path, object? components) in children)
                if (made.Find(path) is { } child && components is Map map)
                    Change(child, map);
        return made;
    }

    static void Change(SceneObject child, Map components)
    {
        foreach ((string name, object? fields) in components)
            if (Classes.Find(name, typeof(Component)) is { } type && child.Components.FirstOrDefault(type.IsInstanceOfType) is { } component && fields is Map map)
                foreach ((string field, object? value) in map)
                    if (!component.SetField(field, value))
                        LogWarning($"A test of the player sets {name}.{field}, which can't be '{Values.Text(value)}'.");
    }

    /// <summary>Sets what a template could set, from a value of the data; false when there is no such field or it takes no such value.</summary>
    internal static bool SetField(this Component component, string field, object? value) =>
        component.SetField(field, value is bool flag ? flag ? "true" : "false" : Values.Text(value));
}
