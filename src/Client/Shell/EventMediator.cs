namespace Ridar;

/// <summary>Hands the back key to what is open in front. A tutorial may hold it back; such pauses are counted.</summary>
public sealed class EventMediator : Component
{
    static int _EscapePause;

    static EventMediator() => Statics.OnReset(() => _EscapePause = 0);

    /// <summary>Nothing gets the key until the returned action is called.</summary>
    public static Action EscapeEventPause()
    {
        _EscapePause++;
        return Release.Once(EscapeEventResume);
    }

    public static void EscapeEventResume()
    {
        if (--_EscapePause >= 0)
            return;
        _EscapePause = 0;
        Log.Warning("EventMediator Escape Pause is less that 0. This should never happen");
    }

    protected override void OnCreate() => InputManager.InputEscapeEvent += Back;

    protected override void OnDestroy() => InputManager.InputEscapeEvent -= Back;

    static void Back()
    {
        if (_EscapePause > 0)
            return;
        for (CanvasManager.Layer layer = CanvasManager.Layer.DoNotDestroy; layer >= CanvasManager.Layer.ContextOverlay; layer--)
            if (CanvasManager.GetLayer(layer).GetAllBelow<IBackReceiver>() is [.., var front])
            {
                front.processBackInput();
                return;
            }
    }
}
