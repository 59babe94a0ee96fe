namespace Ridar;

/// <summary>A push message, which the system would show on a telephone. Here it slides in over the game, and a tap follows it.</summary>
sealed class PushMessage : ISystemMessage
{
    const string Look = "push_message";

    public string Command => "push";

    public void Received(Map message)
    {
        string text = Json.Write(message);
        BrazeNotificationReceiver.Instance?.pushNotificationReceivedCallback(text);
        Helpers.CreatePrefab<SharedToast>(Look, toast =>
        {
            toast!.setText(new StringLocalized(Values.Text(message.GetValueOrDefault("content")), [.. (message.GetValueOrDefault("words") as List<object?> ?? []).Select(static word => Text.Literal(Values.Text(word)))]).value);
            toast.setCallback(() => BrazeNotificationReceiver.Instance?.pushNotificationOpenedCallback(text));
            toast.animate(toast.Object.Destroy);
            SoundPlayer.PlaySound("kit/pop");
        }, CanvasManager.GetLayer(CanvasManager.Layer.TopMost));
    }
}
