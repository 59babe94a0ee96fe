namespace Engine;

/// <summary>The one source of chance. Tests seed it, and then everything happens the same way again.</summary>
public static class Rng
{
    static Random _random = new();

    static Rng() => Statics.OnReset(() => _random = new());

    public static void Seed(int seed) => _random = new(seed);

    /// <summary>From <paramref name="min"/> up to, but not including, <paramref name="end"/>.</summary>
    public static int Int(int min, int end) => _random.Next(min, end);

    public static float Float(float min = 0, float max = 1) => min + _random.NextSingle() * (max - min);

    public static double Double() => _random.NextDouble();

    public static T Pick<T>(IReadOnlyList<T> items) => items[_random.Next(items.Count)];

    public static void Shuffle<T>(IList<T> items)
    {
        for (int i = items.Count - 1; i > 0; i--)
        {
            int j = _random.Next(i + 1);
            (items[i], items[j]) = (items[j], items[i]);
        }
    }
}
