/*
 * Hands a context's playlist to MusicPlayer, as playBehaviour allows. OnCreate starts it through
 * initialize, which MusicPlayer also calls when it turns on without a list; _initialized lets only
 * the first call play.
 */
namespace Ridar;

/// <summary>The music of the context that it stands on.</summary>
public class MusicPlayList : Component
{
    /// <summary>
    /// PlayIfNothingElsePlaying asks whether the player has a current list, not whether it is
    /// heard. PlayIfOtherPlaylistPlaying also plays when there is no list, as null differs from the
    /// definition.
    /// </summary>
    public enum PlayBehaviour { AlwaysPlay = 0, PlayIfNothingElsePlaying = 1, PlayIfOtherPlaylistPlaying = 2, NoMusic = 3 }

    [Field] MusicPlayListDefinition? _playListDefinition;
    bool _initialized;

    [Field] public PlayBehaviour playBehaviour { get; set; }

    public virtual MusicPlayListDefinition? playListDefinition => _playListDefinition;

    protected override void OnCreate() => initialize();

    /// <summary>Plays it, the first time.</summary>
    public void initialize()
    {
        if (_initialized)
            return;
        _initialized = true;
        play();
    }

    public void play()
    {
        if (!MusicPlayer.SingletonExists)
            return;
        MusicPlayer player = MusicPlayer.Singleton;
        if (playBehaviour is PlayBehaviour.NoMusic)
            player.play(null);
        else if (playListDefinition is not { } definition)
            Helpers.Log("Play list not defined in context module");
        else if (playBehaviour switch
        {
            PlayBehaviour.PlayIfNothingElsePlaying => player.currentPlaylist == null,
            PlayBehaviour.PlayIfOtherPlaylistPlaying => player.currentPlaylist != definition,
            _ => true,
        })
            player.play(definition);
    }

    /// <summary>
    /// Despite the name, playBehaviour alone decides: AlwaysPlay hands the list over even while
    /// music plays.
    /// </summary>
    public void startIfNotPlaying() => play();

    public void updatePlaylist(MusicPlayListDefinition playlist)
    {
        _playListDefinition = playlist;
        play();
    }
}
