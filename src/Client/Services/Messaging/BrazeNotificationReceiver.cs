namespace Ridar;

/// <summary>
/// Where the messaging service delivers what it has for the game. Until a provider listens, messages are kept; they come in the order
/// opened, received then.
/// </summary>
public sealed class BrazeNotificationReceiver : Lasting<BrazeNotificationReceiver>
{
    public enum MonitoringMode { Archive = 0, Dispatch = 1 }

    readonly Queue<string> _opened = [], _received = [];

    /// <summary>As the service has sent them.</summary>
    public event Action<string>? onPushNotifReceived, onPushNotifOpened;

    /// <summary>The player has tapped the button of a message in the game, which has these extras.</summary>
    public event Action<Map>? inAppMessageButtonCallback;

    public event Action? inAppMessageDismissedCallback;

    public MonitoringMode monitoringMode
    {
        get;
        set
        {
            field = value;
            if (value == MonitoringMode.Archive)
                return;
            while (_opened.TryDequeue(out string? text))
                onPushNotifOpened?.Invoke(text);
            while (_received.TryDequeue(out string? text))
                onPushNotifReceived?.Invoke(text);
        }
    }

    public void pushNotificationReceivedCallback(string text) => Deliver(text, _received, onPushNotifReceived);

    public void pushNotificationOpenedCallback(string text) => Deliver(text, _opened, onPushNotifOpened);

    public void iAMButtonCallback(Map extras) => inAppMessageButtonCallback?.Invoke(extras);

    public void iAMDismissedCallback() => inAppMessageDismissedCallback?.Invoke();

    void Deliver(string text, Queue<string> queue, Action<string>? listeners)
    {
        if (monitoringMode == MonitoringMode.Archive)
            queue.Enqueue(text);
        else
            listeners?.Invoke(text);
    }
}
