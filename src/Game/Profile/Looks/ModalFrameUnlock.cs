namespace Ridar;

/// <summary>The player has a new frame, and may put it on at once.</summary>
public sealed class ModalFrameUnlock : MonoModalAnimated
{
    [Field] SharedAvatarDisplay _display;
    [Field] Text _name;

    public int frameId { get; private set; }

    public static Task Make(int frameId, Action<ModalFrameUnlock>? initialization = null, string prefabKey = "modal_frame_unlock") => Make<ModalFrameUnlock>(modal =>
    {
        initialization?.Invoke(modal);
        modal.frameId = frameId;
    }, prefabKey);

    public override void make()
    {
        base.make();
        if (TypeSelect.Select("frames", frameId) is not { } frame)
        {
            closeNoAnimation();
            return;
        }
        _display.setUserFrame(null, frameId);
        _name.Value = frame.getStringLocalized("name");
    }

    public async void tapWear()
    {
        Action release = interactabilityPause(0);
        ServerRequest reply = await new Server.AvatarFrameSet(frameId);
        release();
        if (reply.wasSuccessful && !IsClosed)
            close();
    }
}
