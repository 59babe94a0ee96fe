using System.Diagnostics.CodeAnalysis;

namespace Ridar;

/// <summary>
/// Plays clips on a pool of sources, unless the player has switched that off. Whoever waits for a sound is called back when it
/// would be over, whether it was heard or not.
/// </summary>
public abstract class AudioSourcePool<T> : Lasting<T> where T : AudioSourcePool<T>
{
    [Field] protected string _audioFileLocation = "audio/";
    [Field] protected SoundGroup mixerGroup;
    [Field] int _audioSourceCount = 3;
    [Field] int _audioSourceMax = 10;

    /// <summary>More sources are made when all are playing.</summary>
    [Field] bool _expandable = true;

    readonly Dictionary<string, Sound> _clipsCache = [];
    readonly List<SoundSource> _audioSources = [];

    public static T? Singleton => Instance;

    public static bool Mute
    {
        get => SingletonExists() && Singleton.muted;
        set
        {
            if (SingletonExists())
                Singleton.muted = value;
        }
    }

    /// <summary>What plays already goes on.</summary>
    public bool muted
    {
        get => Preferences.Get(MutePreference, 0) == 1;
        set
        {
            if (value != muted)
                Preferences.Set(MutePreference, value ? 1 : 0);
        }
    }

    protected abstract string MutePreference { get; }

    protected IReadOnlyList<SoundSource> Sources => _audioSources;

    [MemberNotNullWhen(true, nameof(Singleton))]
    public static bool SingletonExists()
    {
        if (Exists(Singleton))
            return true;
        Log.Error($"No {typeof(T).Name} Exists!");
        return false;
    }

    protected override void Settle()
    {
        while (_audioSources.Count < _audioSourceCount)
            createAudioSource(_audioSources.Count);
    }

    SoundSource createAudioSource(int index)
    {
        var source = new SceneObject($"source {index}", Object).Add<SoundSource>(s => s.Group = mixerGroup);
        _audioSources.Add(source);
        return source;
    }

    /// <summary>A forced sound gets a source of its own rather than none.</summary>
    SoundSource? getAudioSource(bool _forcePlay)
    {
        foreach (SoundSource source in _audioSources)
            if (!source.IsPlaying)
                return source;
        return _forcePlay || _expandable && _audioSources.Count < _audioSourceMax ? createAudioSource(_audioSources.Count) : null;
    }

    /// <summary>Null when nothing is heard.</summary>
    protected SoundSource? playSound(Sound? clip, float volume, float pitch, bool forcePlay, Action? callback, SoundGroup group, bool looping = false)
    {
        if (callback != null)
            Game.DelayedCallback(callback, (clip?.Length ?? 0) / pitch);
        if (clip == null || muted || getAudioSource(forcePlay) is not { } source)
            return null;
        (source.Group, source.Pitch, source.Loops, source.Volume, source.Sound) = (group, pitch, looping, volume, clip);
        source.Play();
        return source;
    }

    /// <summary>The first that there is of the game's own clips. It is found by its path from then on.</summary>
    protected Sound? loadClipFromResources(string path, params ReadOnlySpan<string> names)
    {
        if (_clipsCache.TryGetValue(path, out Sound? known))
            return known;
        foreach (string name in names)
            if (Assets.Has<Sound>(name))
                return _clipsCache[path] = Assets.Get<Sound>(name);
        Log.Warning($"Could not load the sound effect: {_audioFileLocation}{path}");
        return null;
    }

    protected Sound? loadClipFromBundle(string bundle, string path)
    {
        string key = $"{bundle}|{path}";
        if (_clipsCache.TryGetValue(key, out Sound? known))
            return known;
        if (AssetBundleLoader.LoadObjectFromBundle<Sound>(bundle, path) is { } clip)
            return _clipsCache[key] = clip;
        Log.Warning($"Could not load the sound effect: {bundle}/{path}");
        return null;
    }
}
