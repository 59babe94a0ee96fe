using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// Up to four numbers over time, written as keys: <c>"0 0, 0.4 12 OutBack, 1 0"</c> is 0 at the start, 12 after 0.4 seconds
/// and 0 again after one. A word tells how the key is reached, <c>step</c> with a jump; without one it is
/// <see cref="Ease.InOutSine"/>.
/// </summary>
sealed class Track
{
    readonly record struct Key(float Time, Vector4 Value, Ease? Ease);

    readonly Key[] _keys;

    Track(Key[] keys) => this._keys = keys;

    public float End => _keys[^1].Time;

    public Vector4 At(float time)
    {
        int next = 0;
        while (next < _keys.Length && _keys[next].Time <= time)
            next++;
        if (next == 0)
            return _keys[0].Value;
        ref readonly Key from = ref _keys[next - 1];
        if (next == _keys.Length)
            return from.Value;
        ref readonly Key to = ref _keys[next];
        return to.Ease is { } ease ? Vector4.Lerp(from.Value, to.Value, ease.At((time - from.Time) / (to.Time - from.Time))) : from.Value;
    }

    /// <summary>Keys of <paramref name="count"/> numbers; a single one stands for all where <paramref name="alike"/> is set.</summary>
    public static Track OfNumbers(JsonPart part, int count, bool alike = false) => Read(part, words =>
    {
        Span<float> numbers = stackalloc float[4];
        int found = 0;
        while (found < Math.Min(words.Length, 4) && Notation.IsNumber(words[found], out float number))
            numbers[found++] = number;
        if (found == 1 && alike)
            numbers[..count].Fill(numbers[0]);
        else if (found != count)
            return null;
        return (new(numbers), found);
    }, $"{(alike ? "one number or " : "")}{count switch { 1 => "a number", 2 => "two numbers", _ => $"{count} numbers" }}");

    public static Track OfColors(JsonPart part) => Read(part, static words =>
        words.Length > 0 && Color.TryParse(words[0], out Color color) ? (new(color.R, color.G, color.B, color.A), 1) : null, "a colour such as #ff8800");

    static Track Read(JsonPart part, Func<string[], (Vector4 Value, int Words)?> read, string form)
    {
        (float Time, string[] Words)[] written = Moments(part);
        var keys = new Key[written.Length];
        for (int i = 0; i < keys.Length; i++)
        {
            (float time, string[] words) = written[i];
            Ease? ease = Ease.InOutSine;
            if (read(words) is not var (value, used) || words.Length > used + 1)
                throw part.Wrong($"'{time.ToString(CultureInfo.InvariantCulture)} {string.Join(' ', words)}' in '{part.Name}' should be a time, {form} and perhaps an easing");
            if (words.Length > used)
                ease = ReadEase(part, words[used]);
            keys[i] = new(time, value, ease);
        }
        return new(keys);
    }

    static Ease? ReadEase(JsonPart part, string word)
    {
        if (word is "step")
            return null;
        if (char.IsAsciiLetter(word[0]) && Enum.TryParse(word, ignoreCase: true, out Ease ease))
            return ease;
        throw part.Wrong($"'{word}' is no easing{Hint.Closest(word, Enum.GetNames<Ease>())}; expected 'step' or one like 'OutBack'");
    }

    /// <summary>Times with the name of what happens then.</summary>
    public static (float Time, string Name)[] Events(JsonPart part) => Array.ConvertAll(Moments(part), m => m.Words.Length == 1 ? (m.Time, m.Words[0])
        : throw part.Wrong($"'{string.Join(' ', m.Words)}' should be the name of an event, in one word"));

    /// <summary>What an animation says of its length, or else the end of its last track.</summary>
    public static float Length(JsonPart animation, float end)
    {
        float length = animation.Get("length")?.Number ?? end;
        return length >= end ? length
            : throw animation.Get("length")!.Wrong($"the animation goes on until {end.ToString(CultureInfo.InvariantCulture)}, which is after its length");
    }

    /// <summary>Times in order, each with the words behind it.</summary>
    public static (float Time, string[] Words)[] Moments(JsonPart part)
    {
        string[] written = part.Text.Split(',');
        var moments = new (float Time, string[])[written.Length];
        for (int i = 0; i < written.Length; i++)
        {
            string[] words = written[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length < 2 || !Notation.IsNumber(words[0], out float time) || time < 0)
                throw part.Wrong($"'{written[i].Trim()}' in '{part.Name}' should begin with a time in seconds, with something behind it");
            if (i > 0 && time <= moments[i - 1].Time)
                throw part.Wrong($"the times in '{part.Name}' should go up, but {words[0]} follows {moments[i - 1].Time.ToString(CultureInfo.InvariantCulture)}");
            moments[i] = (time, words[1..]);
        }
        return moments;
    }
}
