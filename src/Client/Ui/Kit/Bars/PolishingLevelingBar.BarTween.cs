/*
 * Walks the bar from one experience to another as a chain of tweens. run sets the start, doNext
 * picks the tween for the current level, and afterFill steps one level up or down and calls doNext
 * again. In the level of _xpEnd the chain closes with end, which shows the exact value and calls
 * back.
 */
namespace Ridar;

public sealed partial class PolishingLevelingBar
{
    /// <summary>The way from one experience to another, a piece for each level on it. Each piece takes as long.</summary>
    public sealed class BarTween(PolishingLevelingBar bar)
    {
        int _xpEnd, _levelEnd, _levelCurrent;
        int? _levelCurrentXPMin, _levelNextXPMin;
        Tween _tween;
        Action? _callback;

        /// <summary>The bar has come into that level.</summary>
        public event Action<int>? onLevelChange;

        public BarTween setOnComplete(Action? callback)
        {
            _callback += callback; // who still waits for an earlier way is called with this one
            return this;
        }

        public void run(int xpStart, int xpEnd)
        {
            _tween.Kill();
            _xpEnd = xpEnd;
            bar.setXP(xpStart);
            // setXP has just set the picture's share, so the first tween starts from what is seen;
            // without a picture the table gives the share.
            Fill = bar._foreground?.Filled ?? bar.xpToLevelProgress(xpStart);
            (_levelCurrent, _levelEnd) = (bar.xpToLevel(xpStart), bar.xpToLevel(xpEnd));
            doNext();
        }

        public void dispose() => _tween.Kill();

        void doNext()
        {
            _levelCurrentXPMin = bar.xpNeededForLevel(_levelCurrent);
            _levelNextXPMin = bar.xpNeededForLevel(_levelCurrent + 1);
            if (_levelCurrent == _levelEnd && _levelNextXPMin == null)
            {
                Fill = 1;
                _tween = FillTo(1).OnUpdate(maxUpdate).OnComplete(end);
            }
            else if (_levelCurrent == _levelEnd)
                _tween = FillTo(bar.xpToLevelProgress(_xpEnd)).OnUpdate(update).OnComplete(end);
            else
                _tween = FillTo(_levelCurrent < _levelEnd ? 1 : 0).OnUpdate(update).OnComplete(afterFill);
        }

        float Fill
        {
            get;
            set
            {
                field = value;
                bar._foreground?.Filled = value;
            }
        }

        Tween FillTo(float share) => Tween.To(this, static way => way.Fill, static (way, fill) => way.Fill = fill, share, bar.tweenSpeed).Owner(bar);

        void update()
        {
            // On the way down from the last level there is no next threshold, so the number stands
            // still until the level below.
            if (_levelNextXPMin is not { } next)
                return;
            int from = _levelCurrentXPMin ?? 0;
            // With a level from 100 to 300, a share of 0.25 shows 150 of 300.
            bar.xp = from + (int)(Fill * (next - from));
            bar.setInternalText(bar.xp, next);
        }

        void maxUpdate()
        {
            int from = _levelCurrentXPMin ?? 0;
            // The share stays at 1 here, so the number follows the tween's time instead: from 1000
            // to 1400, half the time shows 1200.
            bar.xp = from + (int)(_tween.Elapsed / _tween.Length * (_xpEnd - from));
            bar.setInternalText(bar.xp, bar.xp);
        }

        void afterFill()
        {
            bool climbs = _levelCurrent < _levelEnd;
            // Climbing enters the next level empty, falling enters the one below full.
            Fill = climbs ? 0 : 1;
            _levelCurrent += climbs ? 1 : -1;
            onLevelChange?.Invoke(_levelCurrent);
            doNext();
        }

        void end()
        {
            bar.setXP(_xpEnd);
            // Cleared before the call, so that a callback which starts another way can register
            // its own without losing it.
            Action? callback = _callback;
            _callback = null;
            callback?.Invoke();
        }
    }
}
