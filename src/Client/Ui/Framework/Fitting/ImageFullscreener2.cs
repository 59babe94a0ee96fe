/*
 * Covers the screen with a picture and carries along the objects laid out around it. The first fit
 * records the target's size and the listed objects' places. Later fits, on start or when the
 * screen changes, calculate from that record and not from the last result, so growth doesn't pile
 * up.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Makes a picture as large as the screen, and all that was placed upon it grow and move along.</summary>
public sealed class ImageFullscreener2 : ScreenFitter
{
    [Field] bool _preserveAspect = true;
    [Field] bool _preserveAnchors;
    [Field] Image? _referenceImage;
    [Field] List<SceneObject> _children = [], _dependantNonChildObjects = [], _childrenSizeWithScale = [];

    Dictionary<SceneObject, (Vector2 Offset, Vector2 Size, Vector3 Scale)>? _placed;
    Vector2 _size;

    public void setImageFullscreen()
    {
        SceneObject target = _referenceImage?.Object ?? Object;
        if (_placed == null)
        {
            _size = target.Size;
            _placed = [];
            foreach (SceneObject o in (SceneObject[])[.. _children, .. _dependantNonChildObjects, .. _childrenSizeWithScale])
                _placed[o] = (o.Offset, o.Size, o.Scale);
        }
        if (!_preserveAnchors)
            target.AnchorMin = target.AnchorMax = target.Pivot = new(0.5f);
        Cover(target, (_referenceImage ?? Get<Image>())?.Picture?.Size ?? _size, _preserveAspect);

        // Measured against the recorded size, not the picture's own: a target that went from 100
        // by 200 to 300 by 400 gives 3 by 2. The lower bound of one avoids division by zero.
        Vector2 growth = target.Size / Vector2.Max(_size, Vector2.One);
        foreach (SceneObject child in _children)
            Grow(child, default, growth);
        foreach (SceneObject other in _dependantNonChildObjects)
            Grow(other, target.Offset, growth);
        foreach (SceneObject child in _childrenSizeWithScale)
            child.Scale = _placed[child].Scale * new Vector3(_preserveAspect ? new(MathF.Max(growth.X, growth.Y)) : growth, 1);
    }

    protected override void Fit() => setImageFullscreen();

    void Grow(SceneObject o, Vector2 from, Vector2 growth)
    {
        o.Offset = from + _placed![o].Offset * growth;
        o.Size = _placed[o].Size * growth;
    }
}
