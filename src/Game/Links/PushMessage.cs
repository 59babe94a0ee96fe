namespace Ridar;

/// <summary>Push messages, which the system would show on a telephone. Here they slide in over the game, one after another, and a tap follows them.</summary>
sealed class PushMessage : ISystemMessage
{
    const string Look = "push_message";

    readonly Queue<Map> _waiting = [];
    SharedToast? _shown;

    public string Command => "push";

    public void Received(Map message)
    {
        BrazeNotificationReceiver.Instance?.pushNotificationReceivedCallback(Json.Write(message));
        _waiting.Enqueue(message);
        ShowNext();
    }

    void ShowNext()
    {
        if (Exists(_shown) || !_waiting.TryDequeue(out Map? message) || Helpers.CreatePrefab<SharedToast>(Look, CanvasManager.GetLayer(CanvasManager.Layer.TopMost)) is not { } toast)
            return;
        _shown = toast;
        toast.setText(new StringLocalized(Values.Text(message.GetValueOrDefault("content")), [.. (message.GetValueOrDefault("words") as List<object?> ?? []).Select(static word => Text.Literal(Values.Text(word)))]).value);
        toast.setCallback(() => BrazeNotificationReceiver.Instance?.pushNotificationOpenedCallback(Json.Write(message)));
        toast.animate(() =>
        {
            toast.Object.Destroy();
            _shown = null;
            ShowNext();
        });
        SoundPlayer.PlaySound("kit/pop");
    }
}
