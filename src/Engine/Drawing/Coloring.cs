using SkiaSharp;

namespace Engine;

/// <summary>How the colours of a picture change while it is copied. The filter for it is kept until they change again.</summary>
struct Coloring
{
    Color tint, blend;
    float grey;
    SKColorFilter? filter;

    /// <summary>A filter for everything but the tint's alpha; null when colours stay as they are.</summary>
    public SKColorFilter? Filter(Color tint, Color blend, float grey)
    {
        tint = tint with { A = 1 };
        if (tint == this.tint && blend == this.blend && grey == this.grey)
            return filter;
        (this.tint, this.blend, this.grey) = (tint, blend, grey);
        filter?.Dispose();
        return filter = tint == Color.White && blend.A == 0 && grey == 0 ? null : Make();
    }

    readonly SKColorFilter Make()
    {
        // Towards grey first, then multiplied, then blended towards a colour.
        float keep = 1 - blend.A, r = 0.2126f * grey, g = 0.7152f * grey, b = 0.0722f * grey, own = 1 - grey;
        float tr = tint.R * keep, tg = tint.G * keep, tb = tint.B * keep;
        return SKColorFilter.CreateColorMatrix([
            (r + own) * tr, g * tr, b * tr, 0, blend.R * blend.A,
            r * tg, (g + own) * tg, b * tg, 0, blend.G * blend.A,
            r * tb, g * tb, (b + own) * tb, 0, blend.B * blend.A,
            0, 0, 0, 1, 0,
        ]);
    }
}
