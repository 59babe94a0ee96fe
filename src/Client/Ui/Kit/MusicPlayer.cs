namespace Ridar;

/// <summary>The music of the game: one piece at a time, which begins anew when it is over. Another one takes its place gently.</summary>
public static class MusicPlayer
{
    const string MutePreference = "musicMute";
    const float Volume = 0.6f, FadeTime = 0.5f;

    static readonly SoundGroup _group = SoundGroup.Of("Music");
    static Playback? _playing;

    static MusicPlayer() => Statics.OnReset(() => _playing = null);

    /// <summary>What is heard; null when nothing is.</summary>
    public static Sound? current => _playing?.Sound;

    /// <summary>Switched on again, the music begins with <see cref="Helpers.MusicRestartMain"/>.</summary>
    public static bool Mute
    {
        get => Preferences.Get(MutePreference, 0) == 1;
        set
        {
            Preferences.Set(MutePreference, value ? 1 : 0);
            if (value)
                stopMusic();
        }
    }

    /// <summary>A piece that plays already just goes on.</summary>
    public static void play(Sound music)
    {
        if (Mute || music == current)
            return;
        stopMusic();
        _playing = music.Play(Volume, group: _group);
        _playing.Loops = true;
    }

    public static void stopMusic()
    {
        _playing?.Stop(FadeTime);
        _playing = null;
    }

    /// <summary>From 0, nothing to be heard, to 1, as loud as ever.</summary>
    public static void adjustMusicVolume(float volume, float adjustDuration = 0) => _group.FadeTo(volume, adjustDuration);
}
