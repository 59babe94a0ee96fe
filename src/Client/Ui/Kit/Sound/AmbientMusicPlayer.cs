namespace Ridar;

/// <summary>Plays the sounds of a place beside the music, unless that is switched off.</summary>
public sealed class AmbientMusicPlayer : Component
{
    [Field] Sound ambientMusic;
    [Field] float volume = 1;

    protected override void OnCreate()
    {
        if (MusicPlayer.Mute)
            return;
        SoundSource source = Object.GetOrAdd<SoundSource>();
        (source.Sound, source.Volume) = (ambientMusic, volume);
        source.Play();
    }
}
