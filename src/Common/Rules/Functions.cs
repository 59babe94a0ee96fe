using System.Globalization;

namespace Common;

/// <summary>
/// Curves as short texts, for numbers that grow with a level: "linear/10/2.5" is 10 at level 0 and 2.5 more a level. A plain
/// number is that number at every level.
/// </summary>
public static class Functions
{
    /// <summary>The curve's value at a level. <paramref name="random"/> serves "range" alone.</summary>
    public static double run(string method, double level, Func<int, int, int>? random = null)
    {
        string[] parts = method.Split('/');
        double At(int index) => index < parts.Length && double.TryParse(parts[index], CultureInfo.InvariantCulture, out double number) ? number : 0;
        int near = (int)Math.Round(level, MidpointRounding.ToEven);
        int last = parts.Length - 1;
        return parts[0] switch
        {
            "linear" => At(1) + Math.Round(At(2) * level, MidpointRounding.AwayFromZero),
            "expo" => At(1) + At(2) * Math.Pow(level, At(3)),
            "static" => At(1),
            "points" => At(Math.Clamp(near, 1, Math.Max(1, last))),
            "set" => At(Math.Clamp(near, 0, Math.Max(0, last - 1)) + 1),
            "triangular" => At(1) + At(2) * level * (level + 1) / 2,
            "range" => (random ?? Random.Shared.Next)((int)At(1), (int)At(2) + 1),
            "index" => Step(),
            "lerp" => At(1) + (At(2) - At(1)) * level,
            _ => At(0),
        };

        // Thresholds and values take turns; the last pair holds for everything beyond.
        double Step()
        {
            if (parts.Length < 3)
                return -1;
            for (int i = 1; i + 2 < parts.Length; i += 2)
                if (At(i) <= near && near < At(i + 2))
                    return At(i + 1);
            return At(last);
        }
    }

    /// <summary>The level at which a curve has a value, where that can be told.</summary>
    public static double runInverse(string method, double y)
    {
        string[] parts = method.Split('/');
        return parts[0] switch
        {
            "linear" or "static" or "points" => -1,
            "expo" => Math.Pow(10, Math.Log10((y - Values.Double(parts[1])) / Values.Double(parts[2])) / Values.Double(parts[3])),
            _ => y,
        };
    }
}
