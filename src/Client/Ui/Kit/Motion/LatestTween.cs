namespace Ridar;

/// <summary>
/// Of several tweens of one value only the latest goes on, from the moment when it begins: it may stand far back in a
/// sequence. Whoever waited for an earlier one is called when the latest is over.
/// </summary>
sealed class LatestTween
{
    Tween _running;
    Action? _waiting;

    public Tween Run(Tween tween, Action? callback) => tween.OnComplete(Finish).OnStart(() =>
    {
        _running.Kill();
        _running = tween;
        _waiting += callback;
    });

    /// <summary>The value is where it should be by other means.</summary>
    public void Stop(Action? callback)
    {
        _running.Kill();
        _waiting += callback;
        Finish();
    }

    void Finish()
    {
        Action? waiting = _waiting;
        _waiting = null;
        waiting?.Invoke();
    }
}
