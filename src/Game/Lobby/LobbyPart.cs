namespace Ridar;

/// <summary>One thing that happens in the lobby, with what its template gives it for that. All of them hang beside <see cref="ModalLobby"/>.</summary>
public abstract class LobbyPart : Component
{
    protected ModalLobby Lobby => Get<ModalLobby>()!;
    protected LobbyView View => Get<LobbyView>()!;
    protected LobbyHost Host => Get<LobbyHost>()!;

    protected override void OnDestroy() => Tweens.Kill(this);
}
