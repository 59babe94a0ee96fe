using SkiaSharp;

namespace Engine;

/// <summary>How the colours of a picture change while it is copied.</summary>
struct Coloring
{
    SKColorFilter? _filter;
    Color _filterTint, _filterBlend;
    float _filterGrey;

    /// <summary>Blended in; its alpha is how much.</summary>
    public Color Blend;

    /// <summary>From 0, all colours, to 1, none.</summary>
    public float Grey;

    /// <summary>
    /// A filter for all of it, the tint, but not the tint's alpha, and the grey of groups above. It is kept until something changes.
    /// </summary>
    public SKColorFilter? Filter(Color tint, float greyAbove)
    {
        tint = tint with { A = 1 };
        float grey = MathF.Max(Grey, greyAbove);
        if (tint == _filterTint && Blend == _filterBlend && grey == _filterGrey)
            return _filter;
        (_filterTint, _filterBlend, _filterGrey) = (tint, Blend, grey);
        _filter?.Dispose();
        return _filter = tint == Color.White && Blend.A == 0 && grey == 0 ? null : Make(tint, grey);
    }

    readonly SKColorFilter Make(Color tint, float grey)
    {
        // Towards grey first, then multiplied, then blended towards a colour.
        float keep = 1 - Blend.A, r = 0.2126f * grey, g = 0.7152f * grey, b = 0.0722f * grey, own = 1 - grey;
        float tr = tint.R * keep, tg = tint.G * keep, tb = tint.B * keep;
        return SKColorFilter.CreateColorMatrix([
            (r + own) * tr, g * tr, b * tr, 0, Blend.R * Blend.A,
            r * tg, (g + own) * tg, b * tg, 0, Blend.G * Blend.A,
            r * tb, g * tb, (b + own) * tb, 0, Blend.B * Blend.A,
            0, 0, 0, 1, 0,
        ]);
    }
}
