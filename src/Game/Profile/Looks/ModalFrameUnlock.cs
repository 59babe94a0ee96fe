namespace Ridar;

/// <summary>Shows a frame that the player has just won, and lets them wear it at once.</summary>
public sealed class ModalFrameUnlock : MonoModal
{
    [Field] MIRDisplayFrameCollection _display;

    int _frameId;

    /// <summary>A frame that nobody knows is not shown.</summary>
    public static Task Make(int frameId, Action<ModalFrameUnlock>? initialization = null, string prefabKey = "modal_frame_unlock") =>
        TypeSelect.Select("frames", frameId) == null ? Task.CompletedTask : Make<ModalFrameUnlock>(modal =>
        {
            initialization?.Invoke(modal);
            modal._frameId = frameId;
        }, prefabKey);

    public override void make()
    {
        base.make();
        _display.setLook(TypeSelect.Select("frames", _frameId)!, isFrame: true, () => new Server.AvatarFrameSet(_frameId));
        _display.initialize(null, _frameId, close);
        _display.animateIn();
    }
}
