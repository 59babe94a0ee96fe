namespace Ridar;

/// <summary>Plays the short sounds of screens, unless the player has switched them off.</summary>
public static partial class SoundPlayer
{
    const string MutePreference = "soundMute";

    static readonly SoundGroup _effects = SoundGroup.Of("Effects");

    public static bool Mute
    {
        get => Preferences.Get(MutePreference, 0) == 1;
        set => Preferences.Set(MutePreference, value ? 1 : 0);
    }

    /// <summary>Null when nothing is heard.</summary>
    public static Playback? PlaySoundClip(Sound? clip, float volume = 1, float pitch = 1) => Mute ? null : clip?.Play(volume, pitch, _effects);

    public static Playback? PlaySound(string path, float volume = 1, float pitch = 1) => PlaySoundClip(Helpers.Create<Sound>(path), volume, pitch);
}
