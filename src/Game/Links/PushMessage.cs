namespace Ridar;

/// <summary>Push messages, which the system would show on a telephone. Here they slide in over the game, and a tap follows them.</summary>
sealed class PushMessage : ISystemMessage
{
    const string Look = "push_message";

    public string Command => "push";

    public void Received(Map message)
    {
        BrazeNotificationReceiver.Instance?.pushNotificationReceivedCallback(Json.Write(message));
        ToastQueue.Add(() => Make(message));
    }

    static SharedToast? Make(Map message)
    {
        SharedToast? toast = Helpers.CreatePrefab<SharedToast>(Look, CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy));
        object[] words = [.. (message.GetValueOrDefault("words") as List<object?> ?? []).Select(static word => Text.Literal(Values.Text(word)))];
        toast?.setText(new StringLocalized(Values.Text(message.GetValueOrDefault("content")), words).value);
        toast?.setCallback(() => BrazeNotificationReceiver.Instance?.pushNotificationOpenedCallback(Json.Write(message)));
        return toast;
    }
}
