namespace Ridar;

/// <summary>
/// Downloads the bundles of the table "asset_bundles": versioned sets of files that are kept on this machine until the version
/// changes. What a loaded bundle has is also found by its name alone, like the game's own content.
/// </summary>
public static partial class AssetBundleLoader
{
    /// <summary>How a bundle is loaded. Lazy ones only when somebody asks for them.</summary>
    public enum LoadingType { All = 0, Background = 1, Bootstrap = 2, Language = 3, Lazy = 4 }

    static readonly Dictionary<string, string> _Bundles = new(StringComparer.OrdinalIgnoreCase);
    static readonly Dictionary<(Type, string), object> _Cache = [];
    static readonly Dictionary<string, Task> _Loading = [];
    static readonly Dictionary<string, VexmorMLNode> _Listening = [];
    static readonly Dictionary<string, Task> _loadedLanguages = [];

    public static event Action<string>? OnBundleDownloadStarted;

    /// <summary>From 0 to 1.</summary>
    public static event Action<float>? OnBundleDownloadProgress;

    /// <summary>The download has ended, well or not.</summary>
    public static event Action<string>? OnBundleDownloadCompleted;

    static AssetBundleLoader() => Statics.OnReset(() =>
    {
        _Bundles.Clear();
        _Cache.Clear();
        _Loading.Clear();
        _Listening.Clear();
        _loadedLanguages.Clear();
        OnBundleDownloadStarted = OnBundleDownloadCompleted = null;
        OnBundleDownloadProgress = null;
    });

    static TypeTable? Table => TypeSelect.Select("asset_bundles");

    /// <summary>Loads what the start needs, one after the other, and then, without anybody waiting, what belongs to the background.</summary>
    public static async void LoadForBootstrap(Action? callback = null)
    {
        List<TypeRow> rows = Of(LoadingType.Bootstrap).FindAll(static row => row.getInt("active") == 1 && row.getVXM("req_ml").canAfford());
        foreach (TypeRow row in rows.Where(static row => row.getInt("sort_order") > 0).OrderBy(static row => row.getInt("sort_order"))
            .Concat(rows.Where(static row => row.getInt("sort_order") <= 0)))
            await Load(row);
        callback?.Invoke();
        if (Helpers.settingInt("asset_bundle_delay") is >= 1 and var delay)
            Game.DelayedCallback(LoadBackground, delay);
        else
            LoadBackground();
    }

    static void LoadBackground()
    {
        foreach (TypeRow row in Of(LoadingType.Background))
            Note(row.getString("name"), LoadWithDependencies(row, []));

        static async void Note(string name, Task loading)
        {
            Helpers.Log($"BACKGROUND LOADING{name}");
            await loading;
            Helpers.Log($"BACKGROUND LOADING COMPLETE: {name}");
        }
    }

    /// <summary>Loads the bundles of a language, once.</summary>
    public static async void LoadForLanguage(string langCode, Action? callback)
    {
        if (!_loadedLanguages.TryGetValue(langCode, out Task? loading))
            _loadedLanguages[langCode] = loading = InOrder(Of(LoadingType.Language).FindAll(row => row.getString("lang") == langCode));
        await loading;
        callback?.Invoke();

        static async Task InOrder(List<TypeRow> rows)
        {
            foreach (TypeRow row in rows)
                await Load(row);
        }
    }

    /// <summary>Loads a bundle with all that it depends on. The second action runs in place of the first when that fails.</summary>
    public static async void LoadAssetBundle(string bundleName, Action? callback, Action? onBundleFailed = null)
    {
        await Load(bundleName);
        if (!BundleExists(bundleName))
            Helpers.Log("bundle failed to load");
        (BundleExists(bundleName) ? callback : onBundleFailed ?? callback)?.Invoke();
    }

    internal static Task Load(string bundleName) =>
        Table?.firstWith("name", bundleName) is { } row ? LoadWithDependencies(row, []) : Task.CompletedTask;

    static Task LoadWithDependencies(TypeRow row, HashSet<string> seen)
    {
        seen.Add(row.getString("name"));
        List<Task> parts = [];
        if (row.hasColumn("dependencies") && row.getJsonList("dependencies") is { Count: > 0 } names)
            foreach (TypeRow other in Table!.whereIn("name", names).rows)
                if (other.getInt("sort_order") >= 0 && !seen.Contains(other.getString("name")))
                    parts.Add(LoadWithDependencies(other, seen));
        parts.Add(Load(row));
        return Task.WhenAll(parts);
    }

    static Task Load(TypeRow row)
    {
        string name = row.getString("name");
        if (row.getInt("active") == 0 || BundleExists(name))
            return Task.CompletedTask;
        if (_Loading.TryGetValue(name, out Task? loading))
            return loading;
        if (IsLocked(row, name))
            return Task.CompletedTask;
        Task download = Download(name, row.getInt("version"));
        if (!download.IsCompleted)
            _Loading[name] = download;
        return download;
    }

    /// <summary>A bundle whose requirement is not met is passed over, and loads by itself once it is.</summary>
    static bool IsLocked(TypeRow row, string name)
    {
        if (_Listening.TryGetValue(name, out VexmorMLNode? requirement))
        {
            if (!requirement.canAfford())
                return true;
            requirement.dispose();
            _Listening.Remove(name);
            return false;
        }
        requirement = row.getVXM("req_ml");
        if (requirement.canAfford())
            return false;
        _Listening[name] = requirement;
        requirement.onProgress += _ =>
        {
            if (_Listening.ContainsKey(name) && requirement.canAfford())
                Load(row);
        };
        requirement.activateEvents(0);
        return true;
    }

    static async Task Download(string name, int version)
    {
        if (!ContentFile.IsFolderName(name))
        {
            Log.Warning($"The bundle '{name}' is refused: its name is not one that a folder can have.");
            return;
        }
        OnBundleDownloadStarted?.Invoke(name);
        string address = $"{Config.ContentServer}/{name}/{version}/{Platform}", folder = Path.Combine(FolderOf(name), $"{version}");
        if (await ContentCache.Index($"{address}/{name}", $"{folder}.index", copyFirst: true) is { } files &&
            await ContentCache.Bring(address, folder, files, new Progress<float>(static part => OnBundleDownloadProgress?.Invoke(part))))
        {
            await Assets.Mount(folder);
            _Bundles[name] = folder;
            foreach (string old in Directory.EnumerateDirectories(FolderOf(name)))
                if (old != folder)
                    SafeFile.Delete(old);
        }
        _Loading.Remove(name);
        OnBundleDownloadCompleted?.Invoke(name);
    }

    /// <summary>Bundles are the same for all desktops and for one family of phones.</summary>
    static string Platform => Config.HardwarePlatform is PublishingEngine.HardwarePlatform.Editor ? "Android" : Config.HardwarePlatform.ToString();

    static List<TypeRow> Of(LoadingType type) => Table?.where("loading", "=", type.ToString()).rows ?? [];

    public static bool BundleExists(string bundleName) => _Bundles.ContainsKey(bundleName);

    public static int bundlesLoaded() => _Bundles.Count;

    /// <summary>How many bundles could be loaded that are not.</summary>
    public static int bundlesAvailable(LoadingType type) => (type is LoadingType.All ? Table?.rows ?? [] : Of(type))
        .Count(static row => !BundleExists(row.getString("name")) && row.getInt("active") == 1 && row.getVXM("req_ml").canAfford());

    /// <summary>An asset as that bundle has it; null when the bundle is not loaded or has none of that name.</summary>
    public static T? LoadObjectFromBundle<T>(string bundleName, string assetName) where T : class, IAsset<T>
    {
        string key = $"{bundleName.ToLowerInvariant()}--{assetName}";
        if (_Cache.TryGetValue((typeof(T), key), out object? known))
            return (T)known;
        if (!_Bundles.TryGetValue(bundleName, out string? folder))
            Helpers.Log($"Couldn't find bundle: {bundleName}");
        else if (Assets.LoadFrom<T>(folder, assetName) is { } asset)
        {
            _Cache[(typeof(T), key)] = asset;
            return asset;
        }
        else
            Helpers.Log($"Couldn't find asset: {bundleName} : {assetName}");
        return null;
    }

    /// <summary>Deletes this machine's copies of bundles that the player can't have any more.</summary>
    public static void CleanCache()
    {
        foreach (TypeRow row in Table?.sort("id", desc: false) ?? [])
            if (row.getInt("active") == 0 || !row.getVXM("req_ml").canAfford())
                RemoveBundle(row.getString("name"));
    }

    /// <summary>Deletes this machine's copies of a bundle, in all versions.</summary>
    public static void RemoveBundle(string bundleName)
    {
        if (Table?.firstWith("name", bundleName) != null && ContentFile.IsFolderName(bundleName))
            SafeFile.Delete(FolderOf(bundleName));
    }

    public static void RemoveBundles(IEnumerable<string>? bundles)
    {
        foreach (string name in bundles ?? [])
            RemoveBundle(name);
    }

    static string FolderOf(string name) => Path.Combine(ContentCache.Folder, "bundles", name);
}
