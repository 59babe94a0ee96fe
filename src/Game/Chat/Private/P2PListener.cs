namespace Ridar;

/// <summary>Tells of private messages whose conversation is not open: one short notice after another, each of which leads there.</summary>
public sealed class P2PListener : Component
{
    /// <summary>Nobody reads more of them than that.</summary>
    const int MostWaiting = 3;

    [Field] Template _toastPrefab;

    int _waiting;

    protected override void OnCreate() => SocketManager.OnP2PMessage += Received;

    protected override void OnDestroy() => SocketManager.OnP2PMessage -= Received;

    void Received(SocketManager.P2PMessage message)
    {
        if (message.cmd != "MSG" || _waiting >= MostWaiting || Helpers.IsUserBlocked(message.fromId))
            return;
        _waiting++;
        if (message.from is { } writer && !ModalConversation.HasActiveConversationWith(writer.id))
            _ = new ServerBase.MessagesSync(null, afterTime: -1, sendProfiles: false); // whoever counts or lists new messages sees it at once
        ToastQueue.Add(() =>
        {
            _waiting--;
            return Exists(this) && message.from is { } sender && !ModalConversation.HasActiveConversationWith(sender.id) ? Make(sender) : null;
        });
    }

    SharedToast Make(User sender)
    {
        SharedToast toast = _toastPrefab.Create(CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy)).Get<SharedToast>()!;
        toast.Object.GetBelow<SharedAvatar>()!.make(sender.id);
        toast.setText(new StringLocalized("You received a message from {0}", Text.Literal(sender.name)).value);
        toast.setCallback(() =>
        {
            SharedChatContainer.Instance.hideChat();
            ModalConversation.Make(sender);
        });
        return toast;
    }
}
