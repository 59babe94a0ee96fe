namespace Ridar;

/// <summary>The music of the context that it stands on.</summary>
public sealed class MusicPlayList : Component
{
    [Field] Sound _music;

    public void startIfNotPlaying() => MusicPlayer.play(_music);

    protected override void Start() => startIfNotPlaying();
}
