namespace Ridar;

/// <summary>Ridar speaks, one line after the other, while all else is quieter.</summary>
public static class RidarVoice
{
    /// <summary>He begins a moment after the rest has become quiet: a letter is soon over.</summary>
    const float Fade = 0.05f, Breath = 0.1f;

    /// <summary>Who can't keep up leaves out what would be long past when it is said.</summary>
    const int MostWaiting = 4;

    static readonly Queue<string> _lines = [];
    static bool _speaks;

    static RidarVoice() => Statics.OnReset(static () =>
    {
        _lines.Clear();
        _speaks = false;
    });

    /// <summary>Lines are the files of his voice: "B", "7-1", "bingo".</summary>
    public static void Say(params ReadOnlySpan<string> lines)
    {
        if (_lines.Count + lines.Length > MostWaiting)
            return;
        foreach (string line in lines)
            _lines.Enqueue(line);
        if (_speaks)
            return;
        _speaks = true;
        if (VoicePlayer.Mute)
        {
            SayNext();
            return;
        }
        VoicePlayer.DuckAudio(Fade);
        Game.DelayedCallback(SayNext, Fade + Breath);
    }

    static void SayNext()
    {
        if (_lines.TryDequeue(out string? line))
        {
            VoicePlayer.PlayVoice($"voices/voices_new_{Language}/{line}", forcePlay: true, callback: SayNext);
            return;
        }
        _speaks = false;
        VoicePlayer.UnDuckAudio(Fade * 6);
    }

    /// <summary>The player's, if he speaks it.</summary>
    static string Language => Localizations2.MyLanguageCode() is var mine && Assets.Has<Sound>($"voices/voices_new_{mine}/B") ? mine : "en";
}
