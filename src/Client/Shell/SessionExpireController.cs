namespace Ridar;

/// <summary>Tells the player that the server has ended the session. Nothing goes on after that, but a round is played to its end first.</summary>
public sealed class SessionExpireController : Component
{
    static SessionExpireController? _instance;

    static SessionExpireController() => Statics.OnReset(() => _instance = null);

    protected override void OnCreate()
    {
        if (Exists(_instance))
            return;
        _instance = this;
        Game.onSessionExpired += trySessionExpire;
    }

    protected override void OnDestroy() => Game.onSessionExpired -= trySessionExpire;

    void trySessionExpire(Action? callback)
    {
        if (Game.Context is not { isBusy: true })
            onSessionExpire(callback);
    }

    /// <summary>Goes on, unless the session has expired: then the message stands in the way for good.</summary>
    public static void onSessionExpire(Action? callback = null)
    {
        if (!Game.sessionExpired)
        {
            callback?.Invoke();
            return;
        }
        ModalMessage.Make(new("session_expired"), static message =>
        {
            message.setLayer(CanvasManager.Layer.DoNotDestroy);
            message.disableButton();
        });
    }
}
