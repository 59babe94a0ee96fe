namespace Ridar;

/// <summary>Opens the lobby, and lets nobody tap in it before all that waits there for the player has been shown.</summary>
public sealed class LobbyState : ContextState
{
    Action? _modalLobbyPause;

    public ModalLobby? modal { get; private set; }

    public void makeModalLobby(Action? lobbyInitialized) => ModalLobby.Make(made =>
    {
        modal = made;
        _modalLobbyPause = made.interactabilityPause(0);
        lobbyInitialized?.Invoke();
    });

    /// <summary>Celebrates the episode that is complete; calls back once, when the next one stands there.</summary>
    public void playEpisodeCompleteAnimation(Action onComplete)
    {
        if (modal?.Get<LobbyEpisodeEnd>() is not { } end)
        {
            onComplete();
            return;
        }
        end.onEpisodeCompleteAnimationComplete += Done;
        end.playEpisodeCompleteAnimation();

        void Done()
        {
            end.onEpisodeCompleteAnimationComplete -= Done;
            onComplete();
        }
    }

    public override void ready()
    {
        _modalLobbyPause?.Invoke();
        BootStrap.NoteLobby();
    }
}
