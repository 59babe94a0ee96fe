/*
 * Moves and resizes a list of targets in proportion to how much a rectangle has grown since it was
 * measured. Setup stores the rectangle's size and wraps each target in a RectPositionAndSizer that
 * remembers its place; the set and animate methods then multiply those remembered values, so
 * repeated calls don't add up. Setup has to come first, since without it there are no wrapped
 * targets and the calls do nothing. The class doesn't react to a resize itself: a caller asks for
 * it.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Lets things grow and shrink with a rectangle that they need not hang in. Their places at the start are the measure.</summary>
public sealed class ScaleTargetsRelativeToRect : Component
{
    public enum ResizeType { SizeDelta = 0, Scale = 1 }

    /// <summary>Which side of the rectangle counts; of both the one that grew less.</summary>
    public enum MultiplierTarget { Min = 0, X = 1, Y = 2 }

    [Field] ResizeType _resizeType;
    [Field] MultiplierTarget _multiplierTarget;
    [Field] SceneObject? _rect;
    [Field] List<SceneObject> _resizeTargets = [];

    /// <summary>Takes the measure when the first frame is laid out, or right at the start.</summary>
    [Field] bool _initOnAwake = true, _initOnAwakeNoWait;

    readonly List<RectPositionAndSizer> _rectPositionAndSizers = [];
    Vector2 _startSize;

    /// <summary>How much the rectangle has grown.</summary>
    public float multiplier
    {
        // With a start of 200 by 100 and a present size of 300 by 200 the sides grew 1.5 and 2, so
        // Min gives 1.5 and Y gives 2. Without a rectangle it is 1, which leaves targets at their
        // measure.
        get
        {
            if (_rect == null)
                return 1;
            // Avoids division by zero. Passed on to the targets, 0 brings their offset and their
            // size or scale to zero.
            if (_rect.Size.X == 0 || _rect.Size.Y == 0 || _startSize.X == 0 || _startSize.Y == 0)
                return 0;
            Vector2 growth = _rect.Size / _startSize;
            return _multiplierTarget switch { MultiplierTarget.X => growth.X, MultiplierTarget.Y => growth.Y, _ => MathF.Min(growth.X, growth.Y) };
        }
    }

    public void setupTargets() => setStartSize(_rect?.Size ?? default);

    /// <summary>
    /// Makes the targets' present places the new measure for a multiplier of 1, so calling it while
    /// they are enlarged or still moving keeps that state as the start.
    /// </summary>
    public void setStartSize(Vector2 size)
    {
        _startSize = size;
        _rectPositionAndSizers.Clear();
        foreach (SceneObject target in _resizeTargets)
            _rectPositionAndSizers.Add(new(target));
    }

    public void setTargetsRelativeToRect(float multiplier = 1) => _rectPositionAndSizers.ForEach(target => target.setRectToSize(multiplier, _resizeType));

    public void animateTargetsRelativeToRect(float multiplier = 1) => _rectPositionAndSizers.ForEach(target => target.animate(multiplier, Ease.InOutCubic, _resizeType));

    public void setTargetsRelativeToRectCurrentSize() => setTargetsRelativeToRect(multiplier);

    public void animateTargetsRelativeToRectCurrentSize() => animateTargetsRelativeToRect(multiplier);

    public void setTargetsToOrigionalSize() => setTargetsRelativeToRect();

    public void animateTargetsToOrigionalSize() => animateTargetsRelativeToRect();

    protected override void Start()
    {
        if (_initOnAwake)
            Game.WaitTillEndOfFrame(setupTargets);
        else if (_initOnAwakeNoWait)
            setupTargets();
    }

    /// <summary>One of the things, as it was when the measure was taken.</summary>
    public sealed class RectPositionAndSizer(SceneObject rect)
    {
        readonly Vector2 _startingSize = rect.Size, _startingPosition = rect.Offset, _startingScale = new(rect.Scale.X, rect.Scale.Y);

        public Vector2 getSize(float multiplier) => _startingSize * multiplier;

        public Vector2 getAnchorPosition(float multiplier) => _startingPosition * multiplier;

        public Vector2 getScale(float multiplier) => _startingScale * multiplier;

        public void setRectToSize(float multiplier, ResizeType resizeType = ResizeType.SizeDelta)
        {
            // A target can be gone by now, because the list keeps its entry until the next setup.
            if (!Exists(rect))
                return;
            // The offset is multiplied in both modes: at 1.5 an offset of 40 becomes 60, whether
            // size or scale follows.
            rect.Offset = getAnchorPosition(multiplier);
            if (resizeType == ResizeType.Scale)
                rect.Scale = new(getScale(multiplier), 1);
            else
                rect.Size = getSize(multiplier);
        }

        public void animate(float multiplier, Ease ease = Ease.InOutCubic, ResizeType resizeType = ResizeType.SizeDelta)
        {
            const float Seconds = 0.5f;
            if (!Exists(rect))
                return;
            rect.OffsetTo(getAnchorPosition(multiplier), Seconds).Ease(ease);
            if (resizeType == ResizeType.Scale)
                rect.ScaleTo(new Vector3(getScale(multiplier), 1), Seconds).Ease(ease);
            else
                rect.SizeTo(getSize(multiplier), Seconds).Ease(ease);
        }
    }
}
