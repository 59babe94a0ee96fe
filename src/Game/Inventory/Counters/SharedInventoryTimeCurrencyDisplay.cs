/*
 * Turns the end time in the observed cell into ticking text. updateDisplayValue starts a timer
 * whose ticks call updateTime, while hardSetValue runs a tween to a given number and holds the
 * clock until it ends. Both write through Show, which also keeps _lastDisplayedValue, the point
 * from which the next tween starts.
 */
namespace Ridar;

/// <summary>Shows how long something lasts that the player has for a while: its cell holds when it ends, or -1 if it never does.</summary>
public sealed class SharedInventoryTimeCurrencyDisplay : SharedInventoryVexmorRow
{
    const int Endless = -1, Hour = 3600;

    [Field] Text _textMesh;
    [Field] StringLocalized _activeString = new("On"), _nonActiveString = new("Off");

    TickingTimer? _timer;
    Tween _count;
    int _pauseCount;

    int EndTime => observedRow?.getInt(observedColumnName) ?? 0;

    /// <summary>
    /// An end at 1000 gives 60 when the server's time is 940. An end that has passed and Endless
    /// both give 0, so Show looks at EndTime to tell them apart.
    /// </summary>
    public override long getCurrentValue() => Math.Max(0, EndTime - ServerTime.Now);

    public override void updateDisplayValue(Action? onComplete = null, float duration = CountTime)
    {
        _timer?.dispose();
        _timer = null;
        // Neither 0 nor Endless needs a clock; Show(0) picks the fitting word.
        if (EndTime > 0)
        {
            _timer = new(1, updateTime);
            updateTime();
        }
        else
            Show(0);
        // The text has changed already, but the callback still comes after the duration, as it
        // would after a count.
        if (onComplete != null)
            Game.DelayedCallback(onComplete, duration);
    }

    /// <summary>Shows any time. It goes on ticking from the real one when the callback has come.</summary>
    public override void hardSetValue(double amount, PolishingTextTween.AnimationMode mode = PolishingTextTween.AnimationMode.Never,
        Action? callback = null, float duration = CountTime)
    {
        _count.Kill();
        Action resume = pause();
        if (mode == PolishingTextTween.AnimationMode.Never)
            duration = 0;
        _count = Tween.To(this, static display => (float)display._lastDisplayedValue, static (display, seconds) => display.Show((long)MathF.Round(seconds)),
                (float)Math.Truncate(amount), duration)
            .OnEnd(() =>
            {
                resume();
                callback?.Invoke();
            });
        if (duration == 0)
            _count.Complete();
    }

    /// <summary>Stops the clock until the returned action is called.</summary>
    public Action pause()
    {
        // A count and not a flag: with two holders, the clock goes on only when both have let go.
        _pauseCount++;
        return Release.Once(() => _pauseCount--);
    }

    public void updateTime()
    {
        // The timer stays alive here, so a later tick picks up the real time again.
        if (_pauseCount > 0 || !_listenForUpdates || !Exists(this))
            return;
        long left = getCurrentValue();
        if (left < 1)
            _timer?.dispose();
        Show(left);
    }

    /// <summary>
    /// hardSetValue starts no timer, so a newly bound cell has to go this way to tick.
    /// </summary>
    protected override void ShowAtOnce() => updateDisplayValue();

    public override void updateLanguage() => Show(_lastDisplayedValue);

    protected override void OnDestroy()
    {
        _timer?.dispose();
        base.OnDestroy();
    }

    void Show(long seconds)
    {
        _lastDisplayedValue = seconds;
        // 3599 seconds pass 1 to TimeLeft, 3600 pass 2.
        string text = seconds > 0 ? Helpers.TimeLeft((int)seconds, seconds < Hour ? 1 : 2) : (EndTime == Endless ? _activeString : _nonActiveString).value;
        if (_textMesh.Value != text)
            _textMesh.Value = text;
    }
}
