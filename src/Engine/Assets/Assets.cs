using System.Collections.Concurrent;

namespace Engine;

/// <summary>The one way to every asset. Each is loaded once and kept.</summary>
public static class Assets
{
    static readonly ConcurrentDictionary<(Type, string), object> loaded = new();

    /// <summary>The folder with the content that the game ships.</summary>
    public static string Root { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    static Assets() => Statics.OnReset(loaded.Clear);

    /// <summary>The asset of that name. One that is missing or broken is logged once, and its placeholder returned.</summary>
    public static T Get<T>(string name) where T : class, IAsset<T>
    {
        if (loaded.TryGetValue((typeof(T), name), out object? known))
            return (T)known;
        T asset;
        try
        {
            asset = Load<T>(name);
        }
        catch (AssetException error)
        {
            Log.Error(error.Message);
            asset = T.Placeholder;
        }
        loaded[(typeof(T), name)] = asset;
        return asset;
    }

    /// <summary>Whether there is a file of that name.</summary>
    public static bool Has<T>(string name) where T : class, IAsset<T> =>
        loaded.TryGetValue((typeof(T), name), out object? known) && known != T.Placeholder || Array.Exists(T.Endings, ending => File.Exists(Path.Combine(Root, T.Folder, name + ending)));

    /// <summary>The names of all files of that kind, sorted.</summary>
    public static IReadOnlyList<string> Names<T>() where T : class, IAsset<T>
    {
        string folder = Path.Combine(Root, T.Folder);
        if (!Directory.Exists(folder))
            return [];
        return [.. Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Select(file => (Name: Path.GetRelativePath(folder, file).Replace('\\', '/'), Ending: Array.Find(T.Endings, file.EndsWith)))
            .Where(static file => file.Ending != null)
            .Select(static file => file.Name[..^file.Ending!.Length])
            .Distinct().Order(StringComparer.Ordinal)];
    }

    static T Load<T>(string name) where T : class, IAsset<T>
    {
        foreach (string ending in T.Endings)
        {
            string path = Path.Combine(Root, T.Folder, name + ending);
            if (!File.Exists(path))
                continue;
            using FileStream file = File.OpenRead(path);
            return T.Load($"{T.Folder}/{name}{ending}", file);
        }
        throw new AssetException($"{T.Folder}/{name}{T.Endings[0]}", $"there is no such file{Hint.Closest(name, Names<T>())}");
    }
}
