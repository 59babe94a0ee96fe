using System.Diagnostics.CodeAnalysis;
using SkiaSharp;

namespace Engine;

/// <summary>
/// How an area is coloured: one colour, or a gradient through several. Written as its colours from top to bottom, "#fff" or
/// "#ffe27a #f59a1c"; a colour may say where it stands, "#fff #f0f@0.3 #80f"; a direction in degrees in front turns the
/// gradient (0 runs to the right, 90 up), "radial" lets it run from the middle outwards, and "corners" takes one colour for
/// each corner: bottom left, top left, top right, bottom right.
/// </summary>
public sealed class Fill : IParsable<Fill>, IEquatable<Fill>
{
    const float Down = -90;

    readonly SKColor[] _colors;
    readonly float[]? _places;
    readonly Way _way;
    readonly float _angle = Down;

    enum Way { Straight, Radial, Corners }

    Fill(SKColor[] colors, float[]? places, Way way, float angle)
    {
        this._colors = colors;
        this._places = places;
        this._way = way;
        this._angle = angle;
    }

    public Fill(params ReadOnlySpan<Color> downwards)
    {
        _colors = new SKColor[downwards.Length];
        for (int i = 0; i < _colors.Length; i++)
            _colors[i] = (SKColor)downwards[i];
    }

    public static implicit operator Fill(Color color) => new(color);

    internal bool IsPlain => _colors.Length == 1;

    /// <summary>The colour of a plain fill, the topmost of a gradient.</summary>
    internal Color First => Of(_colors[0]);

    /// <summary>The colour at a place from 0, the first, to 1, the last.</summary>
    internal Color At(float place)
    {
        int next = 1;
        while (next < _colors.Length - 1 && place > PlaceOf(next))
            next++;
        if (next >= _colors.Length)
            return First;
        float from = PlaceOf(next - 1), way = PlaceOf(next) - from;
        return Color.Lerp(Of(_colors[next - 1]), Of(_colors[next]), way <= 0 ? 1 : Math.Clamp((place - from) / way, 0, 1));
    }

    float PlaceOf(int color) => _places?[color] ?? color / (_colors.Length - 1f);

    static Color Of(SKColor color) => new(color.Red / 255f, color.Green / 255f, color.Blue / 255f, color.Alpha / 255f);

    /// <summary>Makes a paint fill this rectangle, which is drawn with y pointing down.</summary>
    internal void Apply(SKPaint paint, SKRect rect)
    {
        paint.Color = IsPlain ? _colors[0] : SKColors.Black;
        using SKShader? shader = Gradient(rect);
        paint.Shader = shader;
    }

    /// <summary>The gradient over a rectangle; null for a plain colour.</summary>
    internal SKShader? Gradient(SKRect rect)
    {
        if (IsPlain)
            return null;
        var middle = new SKPoint(rect.MidX, rect.MidY);
        if (_way == Way.Corners)
            return BetweenCorners(rect);
        if (_way == Way.Radial)
        {
            // A circle that is stretched with the rectangle and reaches its corners.
            var stretch = SKMatrix.CreateScale(1, rect.Height / rect.Width, middle.X, middle.Y);
            return SKShader.CreateRadialGradient(middle, rect.Width * 0.7072f, _colors, _places, SKShaderTileMode.Clamp, stretch);
        }
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(_angle));
        float half = (MathF.Abs(cos) * rect.Width + MathF.Abs(sin) * rect.Height) / 2;
        var reach = new SKPoint(cos * half, -sin * half);
        return SKShader.CreateLinearGradient(middle - reach, middle + reach, _colors, _places, SKShaderTileMode.Clamp);
    }

    /// <summary>Four pixels, stretched until the middle of each lies on a corner.</summary>
    SKShader BetweenCorners(SKRect rect)
    {
        using var pixels = new SKBitmap(new SKImageInfo(2, 2, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        (int X, int Y)[] spots = [(0, 1), (0, 0), (1, 0), (1, 1)];
        for (int i = 0; i < spots.Length; i++)
            pixels.SetPixel(spots[i].X, spots[i].Y, _colors[i]);
        using SKImage image = SKImage.FromBitmap(pixels);
        SKMatrix stretch = SKMatrix.CreateScaleTranslation(rect.Width, rect.Height, rect.Left - rect.Width / 2, rect.Top - rect.Height / 2);
        return image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear), stretch);
    }

    public static Fill Parse(string s, IFormatProvider? provider) =>
        Notation.Expect(TryParse(s, provider, out Fill? fill), fill!, s, "'#fff', '#ffe27a #f59a1c', '0 #fff #f0f@0.3 #80f', 'radial #fff #80f' or 'corners #f00 #ff0 #0f0 #00f'");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out Fill result)
    {
        var text = new Notation(s);
        result = Read(ref text);
        return result != null;
    }

    /// <summary>Reads a fill to the end of the text; null when there is none.</summary>
    internal static Fill? Read(ref Notation text)
    {
        Way way = text.Word("radial") ? Way.Radial : text.Word("corners") ? Way.Corners : Way.Straight;
        if (way != Way.Straight || !text.Number(out float angle))
            angle = Down;
        List<SKColor> colors = [];
        List<float> places = [];
        while (text.Color(out Color color, out float place))
        {
            colors.Add((SKColor)color);
            places.Add(place);
        }
        if (colors.Count == 0 || !text.AtEnd || way == Way.Corners && colors.Count != 4)
            return null;
        return new([.. colors], Spread(places), way, angle);
    }

    /// <summary>Gives colours without a place one between their neighbours; null when none has a place.</summary>
    static float[]? Spread(List<float> places)
    {
        if (places.TrueForAll(float.IsNaN))
            return null;
        float[] all = [.. places];
        if (float.IsNaN(all[0]))
            all[0] = 0;
        if (float.IsNaN(all[^1]))
            all[^1] = 1;
        for (int i = 1, known = 0; i < all.Length; i++)
        {
            if (float.IsNaN(all[i]))
                continue;
            for (int j = known + 1; j < i; j++)
                all[j] = all[known] + (all[i] - all[known]) * (j - known) / (i - known);
            known = i;
        }
        return all;
    }

    public bool Equals(Fill? other) => other != null && _way == other._way && _angle == other._angle &&
        _colors.AsSpan().SequenceEqual(other._colors) && _places.AsSpan().SequenceEqual(other._places);

    public override bool Equals(object? other) => Equals(other as Fill);

    public override int GetHashCode()
    {
        var hash = new HashCode();
        foreach (SKColor color in _colors)
            hash.Add(color);
        hash.Add(_angle);
        return hash.ToHashCode();
    }
}
