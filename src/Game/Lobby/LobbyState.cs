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
        if (modal is not { } lobby)
        {
            onComplete();
            return;
        }
        lobby.onEpisodeCompleteAnimationComplete += Done;
        lobby.playEpisodeCompleteAnimation();

        void Done()
        {
            lobby.onEpisodeCompleteAnimationComplete -= Done;
            onComplete();
        }
    }

    public override void ready()
    {
        _modalLobbyPause?.Invoke();
        BootStrap.NoteLobby();
    }
}
