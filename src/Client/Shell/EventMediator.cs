namespace Ridar;

/// <summary>Hands the back key to what is open in front, and lets Enter tap its main button. A tutorial may hold both back; such pauses are counted.</summary>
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

    protected override void OnCreate()
    {
        InputManager.InputEscapeEvent += Back;
        Input.KeyPressed += Press;
    }

    protected override void OnDestroy()
    {
        InputManager.InputEscapeEvent -= Back;
        Input.KeyPressed -= Press;
    }

    static void Back() => Front()?.processBackInput();

    static void Press(KeyPress key)
    {
        if (key.Key == Key.Enter && Front() is MonoModal { mainButton.Object: { IsLive: true } button })
            Input.Tap(button);
    }

    /// <summary>Null while a tutorial holds it back.</summary>
    static IBackReceiver? Front()
    {
        if (_EscapePause > 0)
            return null;
        for (CanvasManager.Layer layer = CanvasManager.Layer.DoNotDestroy; layer >= CanvasManager.Layer.ContextOverlay; layer--)
            if (CanvasManager.GetLayer(layer).GetAllBelow<IBackReceiver>() is [.., var front])
                return front;
        return null;
    }
}
