namespace Ridar;

/// <summary>Proportions in small numbers, such as 16:9.</summary>
public readonly record struct AspectRatio
{
    /// <summary>Of a size, to two decimals: 2340 by 1080 are 13 to 6.</summary>
    public AspectRatio(int x, int y)
    {
        if (x <= 0 || y <= 0)
            throw new ArgumentOutOfRangeException(nameof(x), $"{x}:{y} has no proportions.");
        float ratio;
        do
            ratio = (float)x / y * ++height;
        while (Math.Round(ratio, 2) != Math.Round(ratio));
        width = (int)Math.Round(ratio);
    }

    /// <summary>As it is written: "4:3".</summary>
    public AspectRatio(string text)
    {
        string[] parts = text.Split(':');
        (width, height) = (int.Parse(parts[0]), int.Parse(parts[1]));
    }

    public int width { get; }
    public int height { get; }
}
