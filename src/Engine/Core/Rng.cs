using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The one source of chance. Tests seed it, and then everything happens the same way again.</summary>
public static class Rng
{
    static Func<string, Random> _luck = Same(new());

    static Rng() => Statics.OnReset(static () => _luck = Same(new()));

    public static void Seed(int seed) => _luck = Same(new(seed));

    /// <summary>Luck of their own for all who draw, by the file of their code: then one who draws more changes nothing for the others.</summary>
    public static void Use(Func<string, Random> luck) => _luck = luck;

    static Func<string, Random> Same(Random random) => _ => random;

    /// <summary>From <paramref name="min"/> up to, but not including, <paramref name="end"/>.</summary>
    public static int Int(int min, int end, [CallerFilePath] string who = "") => _luck(who).Next(min, end);

    public static float Float(float min = 0, float max = 1, [CallerFilePath] string who = "") => min + _luck(who).NextSingle() * (max - min);

    public static double Double([CallerFilePath] string who = "") => _luck(who).NextDouble();

    public static T Pick<T>(IReadOnlyList<T> items, [CallerFilePath] string who = "") => items[_luck(who).Next(items.Count)];

    public static void Shuffle<T>(IList<T> items, [CallerFilePath] string who = "")
    {
        Random random = _luck(who);
        for (int i = items.Count - 1; i > 0; i--)
        {
            int j = random.Next(i + 1);
            (items[i], items[j]) = (items[j], items[i]);
        }
    }
}
