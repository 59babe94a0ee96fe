using System.Numerics;

namespace Ridar;

/// <summary>Makes a picture, or what is drawn by a figure on it, as large as the screen.</summary>
public sealed class ImageFullscreener : ScreenFitter
{
    [Field] Image? _referenceImage;

    /// <summary>Grows from the size in the template, not from the picture's own.</summary>
    [Field] bool _useRectTransformDimensions;
    [Field] bool _perserveAspect;
    [Field] bool _fixOnStart = true;

    /// <summary>Grows with the picture.</summary>
    [Field] SceneObject? _animationLayer;

    Vector2? _size;
    Vector3 _scale;

    public void fixTheSize()
    {
        if (_size == null)
            (_size, _scale) = (Object.Size, _animationLayer?.Scale ?? default);
        Image? image = _referenceImage ?? Get<Image>();
        bool keepsAspect = _perserveAspect || image?.Fit is ImageFit.Inside or ImageFit.Cover;
        Vector2 natural = image?.Picture is { } picture && (_perserveAspect || !_useRectTransformDimensions) ? picture.Size : _size.Value;
        Vector2 growth = Cover(Object, natural, keepsAspect);
        if (keepsAspect && _animationLayer != null)
            _animationLayer.Scale = _scale * growth.X;
    }

    protected override void Fit()
    {
        if (_fixOnStart || _size != null)
            fixTheSize();
    }
}
