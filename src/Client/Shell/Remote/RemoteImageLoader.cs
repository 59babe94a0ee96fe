using System.Runtime.CompilerServices;

namespace Ridar;

/// <summary>Pictures from web addresses: avatars, news, themes.</summary>
public static class RemoteImageLoader
{
    const int DefaultCacheSize = 15, Week = 604800;

    static readonly ConditionalWeakTable<Image, string> _wanted = [];
    static RemoteLoader<Picture> _loader = Make();

    static RemoteImageLoader() => Statics.OnReset(() =>
    {
        _loader = Make();
        SpriteCache = new(DefaultCacheSize);
        _wanted.Clear();
    });

    public static LRUSpriteCache SpriteCache { get; private set; } = new(DefaultCacheSize);

    static RemoteLoader<Picture> Make() => new("imageCache", static () => Math.Max(1, Helpers.settingInt("concurrent_image_loads")), static (url, picture) =>
    {
        SpriteCache.updateCacheCapacity(Helpers.settingInt("remote_image_cache_size") is > 0 and var size ? size : DefaultCacheSize);
        SpriteCache.Put(url, picture);
    });

    /// <summary>
    /// Shows the picture of an address in an image, and calls back then; what an image is asked to show last is what it shows. A
    /// path that is no web address loads nothing. With the disk cache, a copy on this machine of that age (in seconds) will do.
    /// </summary>
    public static void LoadImage(Image? image, string path, Action? afterSet = null, bool diskCache = false, int diskCacheTTL = Week)
    {
        if (image != null)
            _wanted.AddOrUpdate(image, path);
        if (!RemoteLoader<Picture>.IsAddress(path))
            afterSet?.Invoke();
        else
            Load(path, picture =>
            {
                if (!Exists(image) || !_wanted.TryGetValue(image, out string? now) || now != path)
                    return;
                image.Picture = picture;
                afterSet?.Invoke();
            }, diskCache, diskCacheTTL);
    }

    /// <summary>Hands over the picture when it is there; not at all when it can't be had.</summary>
    public static void Load(string url, Action<Picture>? taken, bool diskCache = false, int diskCacheTTL = Week)
    {
        if (SpriteCache.Get(url) is { } known)
            taken?.Invoke(known);
        else
            _loader.Load(url, taken, diskCache, diskCacheTTL);
    }

    /// <summary>Brings a picture here before it is needed.</summary>
    public static void Preload(string path, bool diskCache = false)
    {
        if (RemoteLoader<Picture>.IsAddress(path))
            Load(path, null, diskCache);
    }

    /// <summary>Shows a picture at once if this machine has a copy of that age.</summary>
    public static bool LoadFromDisk(Image? image, string url, int diskCacheTTL)
    {
        if (!hasCachedImageOnDisk(url, diskCacheTTL) || SafeFile.Read(_loader.PathOf(url), bytes => Picture.Load(url, new MemoryStream(bytes))) is not { } picture)
            return false;
        SpriteCache.Put(url, picture);
        if (Exists(image))
        {
            _wanted.AddOrUpdate(image, url);
            image.Picture = picture;
        }
        return true;
    }

    public static bool hasCachedImageOnDisk(string url, int diskCacheTTL) => _loader.HasCopy(url, diskCacheTTL);

    public static void clearCachedImage(string url) => SafeFile.Delete(_loader.PathOf(url));
}
