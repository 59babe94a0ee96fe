using System.Diagnostics.CodeAnalysis;
using SkiaSharp;

namespace Engine;

/// <summary>
/// The outline of a shape that is no box. Written as its corners, each as shares of the rectangle's width and height from
/// the bottom left: <c>"0 0, 0.5 1, 1 0"</c> is a triangle. SVG path data, <c>"M0 0h10l5 5z"</c>, is stretched to the rectangle.
/// </summary>
public sealed class Contour : IParsable<Contour>, IEquatable<Contour>
{
    readonly string _text;
    readonly SKPath _unit; // from 0 to 1, with y pointing down

    Contour(string text, SKPath unit)
    {
        this._text = text;
        this._unit = unit;
    }

    internal SKPath In(SKRect rect)
    {
        var path = new SKPath();
        _unit.Transform(SKMatrix.CreateScaleTranslation(rect.Width, rect.Height, rect.Left, rect.Top), path);
        return path;
    }

    public static Contour Parse(string s, IFormatProvider? provider) =>
        Notation.Expect(TryParse(s, provider, out Contour? contour), contour!, s, "'0 0, 0.5 1, 1 0' or SVG path data");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out Contour result)
    {
        s = (s ?? "").Trim();
        SKPath? unit = s.StartsWith('M') || s.StartsWith('m') ? FromSvg(s) : FromCorners(s);
        result = unit == null ? null : new(s, unit);
        return result != null;
    }

    static SKPath? FromSvg(string data)
    {
        using SKPath? path = SKPath.ParseSvgPathData(data);
        if (path is not { Bounds: { Width: > 0, Height: > 0 } bounds })
            return null;
        var unit = new SKPath();
        path.Transform(SKMatrix.CreateScale(1 / bounds.Width, 1 / bounds.Height).PreConcat(SKMatrix.CreateTranslation(-bounds.Left, -bounds.Top)), unit);
        return unit;
    }

    static SKPath? FromCorners(string corners)
    {
        var text = new Notation(corners);
        List<SKPoint> points = [];
        while (text.Number(out float x) && text.Number(out float y))
            points.Add(new(x, 1 - y));
        if (points.Count < 3 || !text.AtEnd)
            return null;
        using var builder = new SKPathBuilder();
        builder.AddPoly([.. points], close: true);
        return builder.Detach();
    }

    public bool Equals(Contour? other) => other?._text == _text;
    public override bool Equals(object? other) => Equals(other as Contour);
    public override int GetHashCode() => _text.GetHashCode();
    public override string ToString() => _text;
}
