namespace Ridar;

/// <summary>Sounds that are not part of the game: music from the web, or from the game's own server.</summary>
public static class RemoteAudioLoader
{
    const int Week = 604800;

    static readonly Dictionary<string, Sound> _Cache = [];
    static RemoteLoader<Sound> _loader = Make();

    static RemoteAudioLoader() => Statics.OnReset(() =>
    {
        _loader = Make();
        _Cache.Clear();
    });

    static RemoteLoader<Sound> Make() => new("audioCache", static () => int.MaxValue, static (url, clip) => _Cache[url] = clip);

    /// <summary>
    /// Hands over the sound of a web address, of the setting with that number, or of a path on the game's server. With the disk
    /// cache, a copy on this machine will do for a week.
    /// </summary>
    public static void LoadClip(Action<Sound>? callback, string path, bool diskCache = false)
    {
        if (!RemoteLoader<Sound>.IsAddress(path))
            path = int.TryParse(path, out int setting) ? Helpers.settingString(setting) : Config.ApiEndpoint.Replace("index.php", "") + path;
        if (_Cache.TryGetValue(path, out Sound? clip))
            callback?.Invoke(clip);
        else
            _loader.Load(path, callback, diskCache, Week + 1); // the last second counts whole
    }
}
