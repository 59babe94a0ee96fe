namespace Ridar;

/// <summary>The server no longer talks to this version of the game. Nothing leads on from here but a new one.</summary>
public sealed class ModalOldVersion : MonoModal
{
    static ModalOldVersion? _open;

    [Field] SceneObject _text, _buttons;

    static ModalOldVersion() => Statics.OnReset(() => _open = null);

    public static ModalOldVersion Make()
    {
        if (_open is { IsClosed: false })
            return _open;
        _open = Helpers.CreateSceneObject("modal/modalOldVersion", Scene.Root)!.Get<ModalOldVersion>()!;
        _open.ToLayer();
        if (Config.AppLink.Length == 0)
            _open._text.GrowInto(_open._buttons); // nowhere to lead to
        Log.Info($"Version {Helpers.FullVersion} is too old for the server.");
        return _open;
    }

    public void tapUpdate() => Helpers.OpenAppStore();

    protected override void processInput() => Helpers.AskToQuit(layer);
}
