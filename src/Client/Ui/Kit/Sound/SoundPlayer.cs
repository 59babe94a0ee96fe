/*
 * Finds a clip by path, by table key or in a bundle, or takes one as given, and plays it through
 * the pool it inherits from. The static methods are the way in: they do nothing, or return null,
 * while no player exists, and otherwise go through the private Play, which picks the mixer group
 * and calls playSound. Lookups use the shared _audioFileLocation, so it has to be set before
 * sounds are asked for by path. Stopping goes over the pool's sources and fades those that match.
 */
namespace Ridar;

/// <summary>Plays the short sounds of screens.</summary>
public sealed class SoundPlayer : AudioSourcePool<SoundPlayer>
{
    /// <summary>Whether a path begins at the folder of the player's sounds. <see cref="Auto"/> looks there first.</summary>
    public enum IncludeAudioFileLocaiton { Yes = 0, No = 1, Auto = 2 }

    /// <summary>For what must be heard above the rest.</summary>
    [Field] SoundGroup priorityGroup;

    /// <summary>
    /// Another key than the one of VoicePlayer, so that sounds and voices are muted apart from each
    /// other.
    /// </summary>
    protected override string MutePreference => "soundMute";

    /// <summary>
    /// Put straight before a path with nothing in between, so a folder has to end with its slash:
    /// "a/" and "coin" give "a/coin", but "a" gives "acoin".
    /// </summary>
    public string audioFileLocation { get => _audioFileLocation; set => _audioFileLocation = value; }

    public static SoundSource? PlaySound(string path, float volume = 1, float pitch = 1, bool forcePlay = false, Action? callback = null,
        IncludeAudioFileLocaiton includeAudioFileLocation = IncludeAudioFileLocaiton.Auto) =>
        SingletonExists() ? Singleton.Play(Singleton.Find(path, includeAudioFileLocation), volume, pitch, forcePlay, callback) : null;

    public static SoundSource? PlaySoundClip(Sound? clip, float volume = 1, float pitch = 1, bool forcePlay = false, Action? callback = null) =>
        SingletonExists() ? Singleton.Play(clip, volume, pitch, forcePlay, callback) : null;

    /// <summary>
    /// With an empty list nothing is picked, and the callback isn't called either.
    /// </summary>
    public static void PlayRandomSound(IReadOnlyList<string> paths, float volume = 1, float pitch = 1, bool forcePlay = false, Action? callback = null)
    {
        if (paths.Count > 0)
            PlaySound(Rng.Pick(paths), volume, pitch, forcePlay, callback);
    }

    /// <summary>Plays what the table "sound_effects" has under that name.</summary>
    public static void PlaySoundFromKey(string key, float volume = 1, float pitch = 1, bool forcePlay = false, Action? callback = null)
    {
        if (SingletonExists())
            Singleton.Play(Singleton.FindByKey(key), volume, pitch, forcePlay, callback);
    }

    /// <summary>
    /// Returns no source, so a looping one is ended through StopSound with its clip, or through
    /// ClearAllPlayingSounds. PlayLoopingSound with priority set gives the caller the source
    /// instead.
    /// </summary>
    public static void PlayPrioritySound(string path, float volume = 1, float pitch = 1, bool forcePlay = false, Action? callback = null, bool looping = false)
    {
        if (SingletonExists())
            Singleton.Play(Singleton.Find(path), volume, pitch, forcePlay, callback, looping, priority: true);
    }

    public static void PlayPrioritySoundClip(Sound? clip, float volume = 1, float pitch = 1, bool forcePlay = false, Action? callback = null, bool looping = false)
    {
        if (SingletonExists())
            Singleton.Play(clip, volume, pitch, forcePlay, callback, looping, priority: true);
    }

    /// <summary>
    /// Goes on until it is stopped: keep the source, or call StopSound with the clip.
    /// </summary>
    public static SoundSource? PlayLoopingSound(string path, float volume = 1, float pitch = 1, bool forcePlay = false, Action? callback = null, bool priority = false) =>
        SingletonExists() ? Singleton.Play(Singleton.Find(path), volume, pitch, forcePlay, callback, looping: true, priority) : null;

    public static SoundSource? PlayLoopingSoundClip(Sound? clip, float volume = 1, float pitch = 1, bool forcePlay = false, Action? callback = null, bool priority = false) =>
        SingletonExists() ? Singleton.Play(clip, volume, pitch, forcePlay, callback, looping: true, priority) : null;

    public static void PlaySoundFromAssetBundle(string bundle, string path, float volume = 1, float pitch = 1, bool forcePlay = false, Action? callback = null)
    {
        if (SingletonExists())
            Singleton.Play(Singleton.loadClipFromBundle(bundle, path), volume, pitch, forcePlay, callback);
    }

    public static void PlayRandomSoundFromAssetBundle(string bundle, IReadOnlyList<string> paths, float volume = 1, float pitch = 1, bool forcePlay = false,
        Action? callback = null)
    {
        if (paths.Count > 0)
            PlaySoundFromAssetBundle(bundle, Rng.Pick(paths), volume, pitch, forcePlay, callback);
    }

    /// <summary>Fades out wherever it plays.</summary>
    public static void StopSound(Sound clip, float fadeDuration = 0.25f)
    {
        if (SingletonExists())
            Singleton.Stop(clip, fadeDuration);
    }

    /// <summary>
    /// The null clip stands for every one in Stop, so looping and priority sounds fade as well.
    /// </summary>
    public static void ClearAllPlayingSounds(float fadeDuration = 0.25f)
    {
        if (SingletonExists())
            Singleton.Stop(null, fadeDuration);
    }

    /// <summary>
    /// Priority changes nothing but the mixer group that the sound goes through; volume, pitch and
    /// forcePlay stay as given.
    /// </summary>
    SoundSource? Play(Sound? clip, float volume, float pitch, bool forcePlay, Action? callback, bool looping = false, bool priority = false) =>
        playSound(clip, volume, pitch, forcePlay, callback, priority ? priorityGroup : mixerGroup, looping);

    /// <summary>
    /// The first argument is the path as it was asked for, and the places to look follow in order.
    /// For "coin" with the location "a/", Auto gives "a/coin" and then "coin", Yes only the former
    /// and No only the latter.
    /// </summary>
    Sound? Find(string path, IncludeAudioFileLocaiton include = IncludeAudioFileLocaiton.Auto) => include switch
    {
        IncludeAudioFileLocaiton.Yes => loadClipFromResources(path, _audioFileLocation + path),
        IncludeAudioFileLocaiton.No => loadClipFromResources(path, path),
        _ => loadClipFromResources(path, _audioFileLocation + path, path),
    };

    /// <summary>A row names a path, or ["bundle", "[\"effects\", \"kit/coin\"]"].</summary>
    Sound? FindByKey(string key)
    {
        // A missing table, row or path all end here as null, which Play then gets as its clip.
        if (TypeSelect.Select("sound_effects")?.firstWith("name", key)?.getString("path") is not { } path)
            return null;
        // Compared character by character, so a space before the comma would make the row count as
        // a plain path. Such a path is taken whole, without the location before it.
        if (!path.StartsWith("[\"bundle\",", StringComparison.Ordinal))
            return Find(path, IncludeAudioFileLocaiton.No);
        // The second element is itself a list written as a string, hence the two parses. The row
        // above gives first ["effects", "kit/coin"] and then the bundle "effects" with the asset
        // "kit/coin". Further elements are ignored, and any other shape gives null.
        return Json.ParseList(path) is [_, string inner, ..] && Json.ParseList(inner) is [string bundle, string asset, ..] ? loadClipFromBundle(bundle, asset) : null;
    }

    /// <summary>
    /// Goes by clip and not by who started it: two sources that play the same clip both fade.
    /// </summary>
    void Stop(Sound? clip, float fadeDuration)
    {
        foreach (SoundSource source in Sources)
            if (source.IsPlaying && (clip == null || source.Sound == clip))
                source.fadeOut(fadeDuration);
    }
}
