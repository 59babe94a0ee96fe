namespace Ridar;

/// <summary>Sounds by their names in the table "audio", and music.</summary>
public static partial class Helpers
{
    /// <summary>Empty when there is no such row.</summary>
    public static string getAudioPath(int audioId) => TypeSelect.Select("audio", audioId)?.getString("path") ?? "";

    public static string getAudioPath(string audioName) => TypeSelect.Select("audio")?.firstWith("name", audioName)?.getString("path") ?? "";

    /// <summary>Null when nothing is heard.</summary>
    public static SoundSource? playSound(string audioName) => TypeSelect.Select("audio")?.firstWith("name", audioName) is { } row
        ? SoundPlayer.PlaySoundClip(Create<Sound>(row.getString("path")), row.hasColumn("volume_override") && row.getFloat("volume_override") is > 0 and var volume ? volume : 1)
        : null;

    /// <summary>Plays other music until <see cref="MusicRestartMain"/>.</summary>
    public static void MusicStartNew(MusicPlayListDefinition? music)
    {
        if (music != null && !MusicPlayer.Mute)
            MusicPlayer.Singleton.play(music);
    }

    /// <summary>The same with music that data names.</summary>
    public static void MusicStartNew(string music) => MusicStartNew(Create<MusicPlayListDefinition>(music));

    /// <summary>Goes back to the music of the context.</summary>
    public static void MusicRestartMain() => Context.Get<MusicPlayList>()?.startIfNotPlaying();
}
