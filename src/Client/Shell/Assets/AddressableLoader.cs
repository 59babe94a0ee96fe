using System.Text;

namespace Ridar;

/// <summary>
/// Art and templates that come from the content server in groups, by the labels that design data gives them. A group is loaded
/// whole; from then on its assets are found by their names like the game's own, until nobody needs the group and
/// <see cref="cleanupAddressables"/> is called.
/// </summary>
public static class AddressableLoader
{
    static readonly Dictionary<string, AddressableLoaderResource> _cachedResources = [];
    static ILookup<string, ContentFile> _catalog = NoCatalog;

    static AddressableLoader() => Statics.OnReset(() =>
    {
        _cachedResources.Clear();
        _catalog = NoCatalog;
    });

    static ILookup<string, ContentFile> NoCatalog => Array.Empty<ContentFile>().ToLookup(static file => file.name);

    internal static string Address => $"{Config.ContentServer}/groups";

    /// <summary>Learns which groups the server has now. Without an answer those of the last time count.</summary>
    public static async Task initializeAddressables()
    {
        ContentFile[] files = await ContentCache.Index($"{Address}/index", Path.Combine(ContentCache.Folder, "groups.index"), copyFirst: false) ?? [];
        _catalog = files.Where(static file => file.name.Contains('/'))
            .ToLookup(static file => file.name[..file.name.IndexOf('/')], static file => file with { name = file.name[(file.name.IndexOf('/') + 1)..] });
    }

    /// <summary>Loads what is needed from the very start.</summary>
    public static void LoadForBootstrap(Action? loadComplete = null)
    {
        HashSet<string> labels = [];
        foreach (TypeRow row in TypeSelect.Select("addressables")?.where("loading", "=", "Bootstrap").rows ?? [])
            if (row.getBool("active") && row.getVXM("req_ml").canAfford())
                labels.UnionWith(Labels(row, "labels"));
        preloadAssets(labels, async load =>
        {
            await load.whenDone;
            loadComplete?.Invoke();
        });
    }

    /// <summary>The labels in a cell of design data.</summary>
    public static IEnumerable<string> Labels(TypeRow? row, string column) =>
        row?.hasColumn(column) == true ? (row.getJsonList(column) ?? []).Select(Values.Text) : [];

    /// <summary>
    /// Asks for groups: each is needed once more from now on. Those that are not here yet are loaded; labels that the server
    /// doesn't know are passed over.
    /// </summary>
    public static void preloadAssets(IEnumerable<string>? labels, Action<AddressableLoad>? onGroupLoad = null)
    {
        List<AddressableLoaderResource> groups = [];
        foreach (string label in labels ?? [])
        {
            if (_cachedResources.TryGetValue(label, out AddressableLoaderResource? group))
                group.Aquire();
            else if (_catalog.Contains(label))
                ForgetFailed(_cachedResources[label] = group = new(label, [.. _catalog[label]]));
            else
                continue;
            groups.Add(group);
        }
        onGroupLoad?.Invoke(new(groups));
    }

    /// <summary>A group that could not be loaded is tried again by whoever needs it next.</summary>
    static async void ForgetFailed(AddressableLoaderResource group)
    {
        if (await group.loading || _cachedResources.GetValueOrDefault(group.address) != group)
            return;
        _cachedResources.Remove(group.address);
        Log.Warning($"The assets of '{group.address}' could not be loaded.");
    }

    /// <summary>Needs groups once less. They stay until the next clean-up.</summary>
    public static void unloadAssets(IEnumerable<string>? labels, Action? unloadAssetsComplete = null)
    {
        foreach (string label in labels ?? [])
            _cachedResources.GetValueOrDefault(label)?.Release();
        unloadAssetsComplete?.Invoke();
    }

    /// <summary>Lets go of all groups that nobody needs.</summary>
    public static void cleanupAddressables()
    {
        foreach (AddressableLoaderResource group in _cachedResources.Values.Where(static group => group is { loadCount: <= 0, isLoaded: true }).ToList())
        {
            _cachedResources.Remove(group.address);
            group.Unload();
        }
    }

    /// <summary>Whether a group is here or on its way.</summary>
    internal static bool IsHeld(string label) => _cachedResources.ContainsKey(label);

    /// <summary>Whether a reference of the data names something that comes with a group.</summary>
    public static bool isAddressableAssetPath(string path) => path.StartsWith(AssetReference.Address, StringComparison.Ordinal);

    /// <summary>Whether the template or picture that a reference names can be had at once.</summary>
    public static bool isAddressableAssetPreloaded(string path) =>
        AssetReference.Read(path) is { } at && (Assets.Has<Template>(at.Name) || Assets.Has<Picture>(at.Name));

    /// <summary>
    /// Loads the group that an asset comes with. Gives its label: whoever asked gives the group back with
    /// <see cref="unloadAssets"/>. Null when there is none, or it can't be had.
    /// </summary>
    internal static async Task<string?> LoadGroupOf<T>(string name) where T : class, IAsset<T>
    {
        string path = $"{T.Folder}/{name}";
        string? label = _catalog.FirstOrDefault(group => group.Any(file => T.Endings.Any(ending => file.name == path + ending)))?.Key;
        if (label == null)
            return null;
        preloadAssets([label]);
        return await _cachedResources[label].loading ? label : null;
    }

    public static int GetLoadedObjectCount() => _cachedResources.Values.Sum(static group => group.assetCount);

    public static void PrintLoadedObjects()
    {
        var text = new StringBuilder("----- Preloaded Addressable Assets -----");
        foreach (AddressableLoaderResource group in _cachedResources.Values)
            text.Append($"\n{group.address} - Reference Count: {group.loadCount}, IsLoaded: {group.isLoaded}, Assets: {group.assetCount}");
        Log.Info(text.ToString());
    }
}
