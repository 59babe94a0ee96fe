namespace Ridar;

/// <summary>Tells of private messages whose conversation is not open: one short notice after another, each of which leads there.</summary>
public sealed class P2PListener : Component
{
    /// <summary>Nobody reads more of them than that.</summary>
    const int MostWaiting = 3;

    readonly Queue<SocketManager.P2PMessage> _toastQueue = [];

    [Field] Template _toastPrefab;

    bool _toasting;

    protected override void OnCreate() => SocketManager.OnP2PMessage += Received;

    protected override void OnDestroy() => SocketManager.OnP2PMessage -= Received;

    void Received(SocketManager.P2PMessage message)
    {
        if (message.cmd != "MSG" || _toastQueue.Count >= MostWaiting)
            return;
        _toastQueue.Enqueue(message);
        ShowNext();
    }

    void ShowNext()
    {
        while (!_toasting && _toastQueue.TryDequeue(out SocketManager.P2PMessage? message))
            if (message.from is { } sender && !ModalConversation.HasActiveConversationWith(sender.id))
                Show(sender);
    }

    void Show(User sender)
    {
        _toasting = true;
        _ = new ServerBase.MessagesSync(null, afterTime: -1, sendProfiles: false); // whoever counts new messages sees it too
        SharedToast toast = _toastPrefab.Create(CanvasManager.GetLayer(CanvasManager.Layer.TopMost)).Get<SharedToast>()!;
        toast.Object.GetBelow<SharedAvatar>()!.make(sender.id);
        SoundPlayer.PlaySound("kit/message");
        toast.setText(new StringLocalized("You received a message from {0}", Text.Literal(sender.name)).value);
        toast.setCallback(() => ModalConversation.Make(sender));
        toast.animate(() =>
        {
            toast.Object.Destroy();
            _toasting = false;
            if (Exists(this))
                ShowNext();
        });
    }
}
