namespace Ridar;

/// <summary>A short message that slides in over everything, the chat too, and out again. A tap takes it away, and leads where it says.</summary>
public sealed class SharedToast : MonoStateMachine
{
    const float Shown = 200, Gone = -300, SlideTime = 1, WaitTime = 2;

    [Field] Text _text;
    [Field] SceneObject _frame;

    Action? _callback, _afterwards;

    public void setText(string text) => _text.SetTextProperties(text);

    /// <summary>What a tap does.</summary>
    public void setCallback(Action? callback) => _callback = callback;

    /// <param name="callback">It is out again, by itself or by a tap.</param>
    public void animate(Action? callback = null)
    {
        _afterwards = callback;
        new Sequence().Owner(this)
            .Append(_frame.MoveYTo(Shown, SlideTime).Ease(Ease.OutBack))
            .AppendInterval(WaitTime)
            .Append(_frame.MoveYTo(Gone, SlideTime).Ease(Ease.InBack))
            .Append(Finish);
    }

    public void tapMe()
    {
        Action? callback = _callback;
        _callback = null;
        Tweens.Kill(this);
        _frame.MoveYTo(Gone, SlideTime).Ease(Ease.InBack).Owner(this).OnComplete(Finish);
        callback?.Invoke();
    }

    void Finish()
    {
        Action? afterwards = _afterwards;
        _afterwards = null;
        afterwards?.Invoke();
    }

    protected override void Start() => Object.SetCanvasLayer(CanvasManager.Layer.DoNotDestroy);
}
