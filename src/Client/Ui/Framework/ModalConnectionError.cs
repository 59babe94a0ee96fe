namespace Ridar;

/// <summary>The server can't be reached, or can't save anything. Whatever has failed meanwhile is tried again when the player says so.</summary>
public sealed class ModalConnectionError : MonoModal
{
    const float Search = 0.5f;

    static ModalConnectionError? _open;

    [Field] SceneObject _retryButton, _spinLoader;
    [Field] Text _message;

    Action? _retry;

    /// <summary>It covers the game: what doesn't wait by itself can be held until it closes.</summary>
    public static event Action<ModalConnectionError>? OnOpen;

    static ModalConnectionError() => Statics.OnReset(() =>
    {
        _open = null;
        OnOpen = null;
    });

    public static ModalConnectionError Make(Action retry)
    {
        if (_open is not { IsClosed: false })
        {
            _open = Helpers.CreateSceneObject("modal/modalConnectionError", Scene.Root)!.Get<ModalConnectionError>()!;
            _open.ToLayer();
            if (RequestMaker.FoundNoRoom)
                _open._message.Value = new StringLocalized("Your game can't be saved: the disk is full. Make some room, then try again.").value;
            _open.rootCanvasGroup.Order = CanvasManager.GetSortOrderForLayer(_open.layer + 1); // also of a loading screen that comes later, and waits for the answer
            OnOpen?.Invoke(_open);
        }
        _open._retry += retry;
        return _open;
    }

    public void tapRetry()
    {
        if (Helpers.InternetAvailable)
        {
            close();
            _retry?.Invoke();
            return;
        }
        ShowSearch(true);
        Game.DelayedCallback(() =>
        {
            if (!IsClosed)
                ShowSearch(false);
        }, Search);
    }

    void ShowSearch(bool on)
    {
        _retryButton.Active = !on;
        _spinLoader.Active = on;
    }

    /// <summary>The game can't go on without an answer.</summary>
    protected override void processInput() { }
}
