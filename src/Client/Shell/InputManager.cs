namespace Ridar;

/// <summary>Tells the game of the back key, and of the window going out of sight and coming back.</summary>
public sealed class InputManager : Component
{
    bool _focus, _pause;

    public static event Action? InputEscapeEvent;

    /// <summary>Paused or resumed without the keyboard's attention.</summary>
    public static event Action? InputApplicationPause;

    /// <summary>Got or lost the keyboard's attention while paused.</summary>
    public static event Action? InputApplicationFocus;

    static InputManager() => Statics.OnReset(() => InputEscapeEvent = InputApplicationPause = InputApplicationFocus = null);

    protected override void OnEnable()
    {
        Input.Back += Back;
        Device.FocusChanged += Focus;
        Device.Paused += Pause;
        Device.Resumed += Resume;
    }

    protected override void OnDisable()
    {
        Input.Back -= Back;
        Device.FocusChanged -= Focus;
        Device.Paused -= Pause;
        Device.Resumed -= Resume;
    }

    static void Back()
    {
        if (OperatingSystem.IsAndroid() || Config.DistributionPlatform == PublishingEngine.DistributionPlatform.Dev)
            InputEscapeEvent?.Invoke();
    }

    void Focus(bool focus)
    {
        _focus = focus;
        if (_pause)
            InputApplicationFocus?.Invoke();
    }

    void Pause() => Pause(true);

    void Resume() => Pause(false);

    void Pause(bool pause)
    {
        _pause = pause;
        if (!_focus)
            InputApplicationPause?.Invoke();
    }
}
