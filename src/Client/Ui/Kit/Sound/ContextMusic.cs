/*
 * Lays a stack of playlists over the context's own; the inherited play reads the top one through
 * playListDefinition. A pop removes whatever is on top, so screens must pop in the reverse order
 * of their pushes.
 */
namespace Ridar;

/// <summary>The music of a context, over which its screens lay their own while they are open.</summary>
public sealed class ContextMusic : MusicPlayList
{
    readonly Stack<MusicPlayListDefinition> _contextMusicOverride = [];

    public override MusicPlayListDefinition? playListDefinition => _contextMusicOverride.TryPeek(out MusicPlayListDefinition? top) ? top : base.playListDefinition;

    public void pushContextOverride(MusicPlayListDefinition musicPlayListDefinition)
    {
        // Pushing the list that is already in force changes nothing, so play is not called again.
        MusicPlayListDefinition? before = playListDefinition;
        _contextMusicOverride.Push(musicPlayListDefinition);
        if (playListDefinition != before)
            startIfNotPlaying();
    }

    public void popContextOverride(bool startIfNotPlaying = true)
    {
        MusicPlayListDefinition? before = playListDefinition;
        if (_contextMusicOverride.TryPop(out _) && startIfNotPlaying && playListDefinition != before)
            this.startIfNotPlaying();
    }
}
