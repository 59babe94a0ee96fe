using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// The one way to every asset. Each is loaded once and kept. Besides the content that the game ships there can be mounted
/// folders, laid out like it, whose files are found first.
/// </summary>
public static partial class Assets
{
    static readonly ConcurrentDictionary<(Type, string), Loaded> _loaded = new();
    static volatile string[] _mounted = [];

    /// <summary>The folder with the content that the game ships.</summary>
    public static string Root
    {
        get;
        set
        {
            field = value;
            _loaded.Clear();
        }
    } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>What the game ships stays as it is: a new game in this process needn't read it again.</summary>
    static Assets() => Statics.OnReset(static () =>
    {
        _mounted = [];
        Forget(static asset => asset.Place != Root);
    });

    /// <summary>With where it would lie in any folder of content, and the one that it came from; a placeholder came from none.</summary>
    readonly record struct Loaded(object Asset, string Path, string? Place);

    /// <summary>The asset of that name. One that is missing or broken is logged once, and its placeholder returned.</summary>
    public static T Get<T>(string name) where T : class, IAsset<T>
    {
        if (_loaded.TryGetValue((typeof(T), name), out Loaded known))
            return (T)known.Asset;
        T asset = T.Placeholder;
        string? from = null;
        try
        {
            asset = Load<T>(name, out from);
        }
        catch (AssetException error)
        {
            Log.Error(error.Message);
        }
        _loaded[(typeof(T), name)] = new(asset, $"{T.Folder}/{name}", from);
        return asset;
    }

    /// <summary>Lets go of all that nobody else holds, for when memory is short. What is asked for again is loaded again.</summary>
    public static void Trim()
    {
        var weak = Weaken();
        GC.Collect();
        foreach (((Type, string) key, WeakReference<object> asset, string path, string? place) in weak)
            if (asset.TryGetTarget(out object? used))
                _loaded.TryAdd(key, new(used, path, place));

        static ((Type, string), WeakReference<object>, string, string?)[] Weaken() // apart, so that nothing here holds them
        {
            KeyValuePair<(Type, string), Loaded>[] all = [.. _loaded];
            _loaded.Clear();
            return Array.ConvertAll(all, static known => (known.Key, new WeakReference<object>(known.Value.Asset), known.Value.Path, known.Value.Place));
        }
    }

    /// <summary>Whether there is a file of that name.</summary>
    public static bool Has<T>(string name) where T : class, IAsset<T> =>
        _loaded.TryGetValue((typeof(T), name), out Loaded known) && known.Asset != T.Placeholder || Places().Any(place => File<T>(place, name) != null);

    /// <summary>The names of all files of that kind, sorted.</summary>
    public static IReadOnlyList<string> Names<T>() where T : class, IAsset<T> =>
        [.. Places().SelectMany(NamesIn<T>).Distinct().Order(StringComparer.Ordinal)];

    static IEnumerable<string> NamesIn<T>(string place) where T : class, IAsset<T>
    {
        string folder = Path.Combine(place, T.Folder);
        if (!Directory.Exists(folder))
            return [];
        return Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Select(file => (Name: Path.GetRelativePath(folder, file).Replace('\\', '/'), Ending: Array.Find(T.Endings, file.EndsWith)))
            .Where(static file => file.Ending != null)
            .Select(static file => file.Name[..^file.Ending!.Length]);
    }

    static IEnumerable<string> Places() => _mounted.Append(Root);

    static string? File<T>(string place, string name) where T : class, IAsset<T>
    {
        foreach (string ending in T.Endings)
            if (Path.Combine(place, T.Folder, name + ending) is var path && System.IO.File.Exists(path))
                return path;
        return null;
    }

    static T Load<T>(string name, out string? from) where T : class, IAsset<T>
    {
        foreach (string place in Places())
            if (LoadFrom<T>(from = place, name) is { } asset)
                return asset;
        throw new AssetException($"{T.Folder}/{name}{T.Endings[0]}", $"there is no such file{Hint.Closest(name, Names<T>())}");
    }

    /// <summary>A new copy of the asset as one folder has it, or null when it has none.</summary>
    public static T? LoadFrom<T>(string place, string name) where T : class, IAsset<T>
    {
        if (File<T>(place, name) is not { } path)
            return null;
        using FileStream file = System.IO.File.OpenRead(path);
        return T.Load($"{T.Folder}/{name}{Path.GetExtension(path)}", file);
    }
}
