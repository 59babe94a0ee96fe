/*
 * Plays spoken clips through the pool it inherits from, and switches the mix between a ducked and
 * a normal snapshot. Each way to play a voice loads or takes a clip and ends in the private Play,
 * which puts the chime in place of a null. Playing doesn't duck by itself: callers such as
 * RidarVoice call DuckAudio before and UnDuckAudio after.
 */
namespace Ridar;

/// <summary>Plays what is spoken, such as the balls that are called. A line that is missing is a chime.</summary>
public sealed class VoicePlayer : AudioSourcePool<VoicePlayer>
{
    /// <summary>How loud everything else is while somebody speaks, and otherwise.</summary>
    [Field] Snapshot _duckedAudio, _normalAudio;
    [Field] Sound? _chime;

    protected override string MutePreference => "voicesMuted";

    /// <summary>
    /// Enters the normal mix once the pool has settled, so that there is a defined state before
    /// anyone ducks.
    /// </summary>
    protected override void Settle()
    {
        base.Settle();
        _normalAudio.Enter();
    }

    public string soundFileLocation { get => _audioFileLocation; set => _audioFileLocation = value; }

    public static void PlayVoice(string path, float volume = 1, float pitch = 1, bool forcePlay = false, Action? callback = null)
    {
        if (SingletonExists())
            Singleton.Play(Singleton.loadClipFromResources(path, Singleton._audioFileLocation + path), volume, pitch, forcePlay, callback);
    }

    public static void PlayVoice(Sound? audioClip, float volume = 1, float pitch = 1, bool forcePlay = false, Action? callback = null)
    {
        if (SingletonExists())
            Singleton.Play(audioClip, volume, pitch, forcePlay, callback);
    }

    public static void PlayVoiceFromAssetBundle(string bundle, string path, float volume = 1, float pitch = 1, bool forcePlay = false, Action? callback = null)
    {
        if (SingletonExists())
            Singleton.Play(Singleton.loadClipFromBundle(bundle, path), volume, pitch, forcePlay, callback);
    }

    /// <summary>In the player's language, from the bundle of that name with the language's code.</summary>
    public static void PlayLocalizedVoiceFromAssetBundle(string bundle, string path, float volume = 1, float pitch = 1, bool forcePlay = false,
        bool fallbackEnglish = true, Action? callback = null)
    {
        // Comes first because the clips are loaded through the singleton.
        if (!SingletonExists())
            return;
        // For the bundle "calls" and the code "de" this tries "calls_de" and then, if allowed,
        // "calls_en". When neither has the clip, Play falls back to the chime.
        Sound? clip = Singleton.loadClipFromBundle($"{bundle}_{Localizations2.MyLanguageCode()}", path);
        if (clip == null && fallbackEnglish)
            clip = Singleton.loadClipFromBundle($"{bundle}_en", path);
        Singleton.Play(clip, volume, pitch, forcePlay, callback);
    }

    public static void DuckAudio(float fadeOutTime = 0.01f)
    {
        if (Exists(Singleton))
            Singleton._duckedAudio.Enter(fadeOutTime);
    }

    /// <summary>
    /// Ducking is a switch and not a count: one call brings the rest back, however often DuckAudio
    /// was called before.
    /// </summary>
    public static void UnDuckAudio(float fadeInTime = 0.01f)
    {
        if (Exists(Singleton))
            Singleton._normalAudio.Enter(fadeInTime);
    }

    /// <summary>
    /// The time runs from the call and includes the fade down. With 2 and 0.1 the rest is quiet
    /// after 0.1 seconds, starts to return at 2 and is back at 2.1.
    /// </summary>
    public static void DuckAudioForDuration(float time, float fadeTime = 0.01f)
    {
        DuckAudio(fadeTime);
        Game.DelayedCallback(() => UnDuckAudio(fadeTime), time);
    }

    /// <summary>
    /// The callback goes along with the chime, so RidarVoice, whose callback says the next line,
    /// isn't held up by a missing one.
    /// </summary>
    void Play(Sound? clip, float volume, float pitch, bool forcePlay, Action? callback) =>
        playSound(clip ?? _chime, volume, pitch, forcePlay, callback, mixerGroup);
}
