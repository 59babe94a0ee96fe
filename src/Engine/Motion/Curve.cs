using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// A value over time, drawn smoothly through its keys; before the first and after the last it stays as it is. Written as
/// keys of time and value, <c>"0 0, 0.3 1.2, 1 1"</c>, each with an optional word or two slopes behind it:
/// <list type="bullet">
/// <item><c>smooth</c>, without a word: runs on towards its neighbours</item>
/// <item><c>flat</c>: comes to rest at the key</item>
/// <item><c>linear</c>: straight lines to both neighbours</item>
/// <item><c>step</c>: keeps its value until the next key</item>
/// <item><c>2 0.5</c>: the slopes before and after the key, in value for each unit of time</item>
/// </list>
/// Only sums and products are used, so every machine gets the same values.
/// </summary>
public sealed class Curve : IParsable<Curve>
{
    /// <param name="In">The slope before the key.</param>
    /// <param name="Out">The slope after it; infinite holds the value until the next key.</param>
    public readonly record struct Key(float Time, float Value, float In, float Out);

    readonly Key[] _keys;

    public Curve(params ReadOnlySpan<Key> keys)
    {
        if (keys.Length == 0)
            throw new ArgumentException("A curve has at least one key.");
        for (int i = 1; i < keys.Length; i++)
            if (!(keys[i].Time > keys[i - 1].Time))
                throw new ArgumentException($"The keys of a curve are in order of time, and {keys[i].Time} follows {keys[i - 1].Time}.");
        this._keys = keys.ToArray();
    }

    public IReadOnlyList<Key> Keys => _keys;

    public float Start => _keys[0].Time;
    public float End => _keys[^1].Time;

    public float At(float time)
    {
        if (!(time > _keys[0].Time))
            return _keys[0].Value;
        if (time >= _keys[^1].Time)
            return _keys[^1].Value;

        int low = 0, high = _keys.Length - 1;
        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            if (_keys[middle].Time <= time)
                low = middle;
            else
                high = middle;
        }
        ref readonly Key a = ref _keys[low], b = ref _keys[high];
        if (float.IsInfinity(a.Out) || float.IsInfinity(b.In))
            return a.Value;

        float span = b.Time - a.Time, t = (time - a.Time) / span, rest = 1 - t;
        return rest * rest * ((1 + 2 * t) * a.Value + t * span * a.Out) + t * t * ((1 + 2 * rest) * b.Value - rest * span * b.In);
    }

    public static Curve Parse(string text, IFormatProvider? provider = null) =>
        TryParse(text, provider, out Curve? curve) ? curve
            : throw new FormatException($"'{text}' is no curve: expected keys of time and value in order of time, like \"0 0, 0.3 1.2, 1 1 flat\".");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, [MaybeNullWhen(false)] out Curve curve)
    {
        curve = null;
        string[] parts = (text ?? "").Split(',', StringSplitOptions.TrimEntries);
        var keys = new Key[parts.Length];
        var words = new string[parts.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            string[] part = parts[i].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            float slopeIn = 0, slopeOut = 0;
            if (part.Length is < 2 or > 4 || !Notation.IsNumber(part[0], out float time) || !Notation.IsNumber(part[1], out float value)
                || part.Length == 3 && part[2] is not ("smooth" or "flat" or "linear" or "step")
                || part.Length == 4 && !(Notation.IsNumber(part[2], out slopeIn) && Notation.IsNumber(part[3], out slopeOut))
                || i > 0 && !(time > keys[i - 1].Time))
                return false;
            keys[i] = new(time, value, slopeIn, slopeOut);
            words[i] = part.Length switch { 2 => "smooth", 3 => part[2], _ => "" };
        }
        for (int i = 0; i < keys.Length; i++)
        {
            float before = Slope(keys, i - 1), after = Slope(keys, i);
            if (i == 0)
                before = after;
            if (i == keys.Length - 1)
                after = before;
            keys[i] = words[i] switch
            {
                "smooth" => keys[i] with { In = (before + after) / 2, Out = (before + after) / 2 },
                "linear" => keys[i] with { In = before, Out = after },
                "step" => keys[i] with { In = before, Out = float.PositiveInfinity },
                _ => keys[i],
            };
        }
        curve = new(keys);
        return true;
    }

    /// <summary>From a key to the next one.</summary>
    static float Slope(Key[] keys, int i) => i < 0 || i + 1 >= keys.Length ? 0 : (keys[i + 1].Value - keys[i].Value) / (keys[i + 1].Time - keys[i].Time);

    public override string ToString() => string.Join(", ", _keys.Select(static k =>
        float.IsInfinity(k.Out) ? FormattableString.Invariant($"{k.Time} {k.Value} step") : FormattableString.Invariant($"{k.Time} {k.Value} {k.In} {k.Out}")));
}
