namespace Engine;

/// <summary>What groups do to all colours below them: they take the colour out, and multiply with another one.</summary>
readonly record struct Shade(Color Color, float Grey)
{
    public static readonly Shade None = new(Color.White, 0);

    public static Shade operator *(Shade a, Shade b) => new(a.Color * b.Color, 1 - (1 - a.Grey) * (1 - b.Grey));

    /// <summary>What becomes of a colour; its alpha stays.</summary>
    public Color Apply(Color color)
    {
        if (Grey > 0)
        {
            float light = 0.2126f * color.R + 0.7152f * color.G + 0.0722f * color.B;
            color = Color.Lerp(color, new(light, light, light, color.A), Grey);
        }
        return color * Color with { A = 1 };
    }
}
