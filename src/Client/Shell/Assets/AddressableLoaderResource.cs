namespace Ridar;

/// <summary>A group of assets that some part of the game needs, loaded or on its way.</summary>
public sealed class AddressableLoaderResource
{
    public delegate void LoaderResouceDelegate(AddressableLoaderResource eventResource);

    readonly IReadOnlyList<ContentFile> _files;

    public event LoaderResouceDelegate? OnLoadCountUpdate;

    internal AddressableLoaderResource(string address, IReadOnlyList<ContentFile> files)
    {
        this.address = address;
        _files = files;
        loading = Load();
    }

    /// <summary>The label that design data calls the group by.</summary>
    public string address { get; }
    public int assetCount => _files.Count;

    /// <summary>How many need it. It goes at the first clean-up that finds none.</summary>
    public int loadCount { get; private set; } = 1;
    public bool isLoaded => loading.IsCompleted;
    public float progress { get; private set; }

    /// <summary>True at its end when everything is there.</summary>
    internal Task<bool> loading { get; }

    string Folder => Path.Combine(ContentCache.Folder, "groups", address);

    public void Aquire() => Count(1);

    public void Release() => Count(-1);

    void Count(int change)
    {
        loadCount += change;
        OnLoadCountUpdate?.Invoke(this);
    }

    async Task<bool> Load()
    {
        bool whole = await ContentCache.Bring($"{AddressableLoader.Address}/{address}", Folder, _files, new Progress<float>(part => progress = part));
        if (whole)
            await Assets.Mount(Folder, preload: true);
        return whole;
    }

    internal void Unload() => Assets.Unmount(Folder);
}
