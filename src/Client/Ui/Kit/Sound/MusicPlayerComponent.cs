namespace Ridar;

/// <summary>Changes the music: for as long as its object is there, or for the whole context.</summary>
public sealed class MusicPlayerComponent : Component
{
    public enum Behaviour { PlayAsMainTrack = 0, PlayDuringLifetime = 1 }

    [Field] MusicPlayListDefinition? _playlist;
    [Field] Behaviour _playlistBehaviour;

    protected override void OnCreate()
    {
        if (_playlist == null)
            return;
        if (_playlistBehaviour is Behaviour.PlayDuringLifetime)
            WindowMusic.Lay(this, _playlist);
        else
            Context.Get<MusicPlayList>()?.updatePlaylist(_playlist);
    }

    protected override void OnDestroy() => WindowMusic.Lift(this);
}
