namespace Ridar;

/// <summary>Hands the back key to what is open in front, and lets Enter tap its main button. A tutorial may hold both back; such pauses are counted.</summary>
public sealed class EventMediator : Component
{
    static readonly List<Action> _Instead = [];
    static int _EscapePause;

    static EventMediator() => Statics.OnReset(() =>
    {
        _EscapePause = 0;
        _Instead.Clear();
    });

    /// <summary>No window gets the key until the returned action is called.</summary>
    /// <param name="instead">What the key does meanwhile, such as skipping a lesson.</param>
    public static Action EscapeEventPause(Action? instead = null)
    {
        _EscapePause++;
        if (instead != null)
            _Instead.Add(instead);
        return Release.Once(() =>
        {
            _Instead.Remove(instead!);
            EscapeEventResume();
        });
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

    static void Back()
    {
        if (_EscapePause == 0)
            Front<IBackReceiver>(static one => one.wantsBack)?.processBackInput();
        else if (_Instead is [.., var instead])
            instead();
    }

    static void Press(KeyPress key)
    {
        if (key.Key == Key.Enter && _EscapePause == 0 && Front<MonoModal>(static _ => true)?.FindMainButton() is { } button)
            Input.Tap(button.Object);
    }

    static T? Front<T>(Predicate<T> isOne) where T : class
    {
        for (CanvasManager.Layer layer = CanvasManager.Layer.DoNotDestroy; layer >= CanvasManager.Layer.ContextOverlay; layer--)
            if (CanvasManager.GetLayer(layer).GetAllBelow<T>().FindLast(isOne) is { } front)
                return front;
        return null;
    }
}
