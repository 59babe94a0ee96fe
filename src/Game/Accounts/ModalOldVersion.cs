namespace Ridar;

/// <summary>The server no longer talks to this version of the game. Nothing leads on from here but a new one.</summary>
public sealed class ModalOldVersion : MonoModal
{
    static ModalOldVersion? open;

    [Field] SceneObject _text, _buttons;

    static ModalOldVersion() => Statics.OnReset(() => open = null);

    public static ModalOldVersion Make()
    {
        if (open is { IsClosed: false })
            return open;
        open = Helpers.CreateSceneObject("modal/modalOldVersion", Scene.Root)!.Get<ModalOldVersion>()!;
        open.ToLayer();
        if (Config.AppLink.Length == 0)
            open._text.GrowInto(open._buttons); // nowhere to lead to
        Log.Info($"Version {Helpers.FullVersion} is too old for the server.");
        return open;
    }

    public void tapUpdate() => Helpers.OpenAppStore();

    protected override void processInput() { }
}
