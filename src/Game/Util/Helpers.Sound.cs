namespace Ridar;

/// <summary>Sounds by their names in the table "audio".</summary>
public static partial class Helpers
{
    /// <summary>Empty when there is no such row.</summary>
    public static string getAudioPath(int audioId) => TypeSelect.Select("audio", audioId)?.getString("path") ?? "";

    /// <summary>Null when nothing is heard.</summary>
    public static Playback? playSound(string audioName) => TypeSelect.Select("audio")?.firstWith("name", audioName) is { } row
        ? SoundPlayer.PlaySound(row.getString("path"), row.hasColumn("volume_override") && row.getFloat("volume_override") is > 0 and var volume ? volume : 1)
        : null;
}
