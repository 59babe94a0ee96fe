namespace Ridar;

/// <summary>
/// A short message that slides in over everything, the chat too, and out again. A tap takes it away, and leads where it says; while it
/// moves, taps go to what the player had in mind.
/// </summary>
public sealed class SharedToast : MonoStateMachine
{
    const float SlideTime = 0.6f, WaitTime = 2.8f;

    [Field] Text _text;
    [Field] SceneObject _frame;

    Action? _callback, _afterwards;
    float _away;

    public void setText(string text) => _text.SetTextProperties(text);

    /// <summary>What a tap does.</summary>
    public void setCallback(Action? callback) => _callback = callback;

    /// <param name="callback">It is out again, by itself or by a tap.</param>
    public void animate(Action? callback = null)
    {
        _afterwards = callback;
        _away = _frame.Offset.Y;
        Group taps = _frame.GetOrAdd<Group>();
        taps.TakesTaps = false;
        new Sequence().Owner(this)
            .Append(_frame.OffsetYTo(-_away, SlideTime).Ease(Ease.OutBack))
            .Append(() => taps.TakesTaps = true)
            .AppendInterval(WaitTime)
            .Append(Leave);
    }

    public void tapMe()
    {
        Action? callback = _callback;
        _callback = null;
        Tweens.Kill(this);
        Leave();
        callback?.Invoke();
    }

    void Leave()
    {
        _frame.GetOrAdd<Group>().TakesTaps = false;
        _frame.OffsetYTo(_away, SlideTime).Ease(Ease.InBack).Owner(this).OnComplete(Finish);
    }

    void Finish()
    {
        Action? afterwards = _afterwards;
        _afterwards = null;
        afterwards?.Invoke();
    }

    protected override void Start() => Object.SetCanvasLayer(CanvasManager.Layer.DoNotDestroy);
}
