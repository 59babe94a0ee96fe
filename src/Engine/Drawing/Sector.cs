using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>The slice of a rectangle between two angles around its middle, kept until it changes.</summary>
sealed class Sector
{
    SKPath? _path;
    Vector2 _size;
    float _start, _share;

    /// <summary>The share runs counter-clockwise from the start, or clockwise where it is below 0.</summary>
    public SKPath Of(Vector2 size, float start, float share)
    {
        if (_path != null && size == this._size && start == this._start && share == this._share)
            return _path;
        (this._size, this._start, this._share) = (size, start, share);
        _path?.Dispose();
        using var builder = new SKPathBuilder();
        // The sector of a circle around the whole rectangle; angles here run clockwise.
        float reach = size.Length();
        var middle = new SKPoint(size.X / 2, size.Y / 2);
        builder.MoveTo(middle);
        builder.ArcTo(SKRect.Create(middle.X - reach, middle.Y - reach, 2 * reach, 2 * reach), -start, -share * 360, false);
        builder.Close();
        return _path = builder.Detach();
    }
}
