using System.Globalization;

namespace Ridar;

public static partial class Helpers
{
    public enum NumberToHumanFormat { Standard = 0, TwoLine = 1, SmallWord = 2, TwoLineSmallWord = 3, Condensed = 4 }

    /// <summary>A number as 12.3K: <paramref name="power"/> is the 3 of the thousands.</summary>
    public readonly record struct SigFigNumber(float significance, int power)
    {
        static readonly string[] Magnitutes = ["", "K", "M", "B", "T", "Q", "AA", "BB", "CC", "DD", "EE", "FF", "GG"];

        public override string ToString() => Text("0.##");

        /// <summary>Always with three digits: 1.50M.</summary>
        public string ToStringPadded() => Text(Math.Abs(significance) switch { < 10 => "0.00", < 100 => "00.0", _ => "0.##" });

        string Text(string format) => significance.ToString(format, Localizations2.Numbers) + Magnitutes[power / 3];
    }

    static readonly string[] _thousands = ["", "K", "M", "B", "T", "Q"];

    /// <summary>1,500, or as the player's language writes it: for every number that is shown.</summary>
    public static string Number(double number) => number.ToString("N0", Localizations2.Numbers);

    /// <summary>25%, 12.5%: a share of one.</summary>
    public static string Percent(double share) => share.ToString("0.##%", Localizations2.Numbers);

    /// <summary>1.5x, 2x: what something is multiplied by.</summary>
    public static string Times(double factor) => factor.ToString("0.##x", Localizations2.Numbers);

    /// <summary>1.5K, 2M: the number in the largest thousands that it reaches.</summary>
    public static string KiloFormat(long numberToFormat, int decimalPlaces)
    {
        (decimal value, int power) = InThousands(numberToFormat, _thousands.Length - 1);
        return Math.Round(value, decimalPlaces).ToString("0.#########", Localizations2.Numbers) + _thousands[power];
    }

    /// <summary>
    /// The same with one decimal and the words that the table "number_groups" has for thousands, millions and so on. Numbers with
    /// no more digits than the cut-off are written out.
    /// </summary>
    public static string NumberToHuman(double number, NumberToHumanFormat format = NumberToHumanFormat.Condensed, int fontSize = 0, int cutOffLength = 3)
    {
        decimal whole = (decimal)Math.Round(number);
        TypeTable? groups = TypeSelect.Select("number_groups");
        (decimal value, int power) = InThousands(whole, groups?.count ?? 0);
        if (power == 0 || Math.Abs(whole) < (decimal)Math.Pow(10, Math.Min(cutOffLength, 28)))
            return Number((double)whole);
        string text = Math.Round(value, 1).ToString("0.0", Localizations2.Numbers), word = groups!.row($"{power}")!.getString("name");
        return format switch
        {
            NumberToHumanFormat.Standard => $"{text} {word}",
            NumberToHumanFormat.SmallWord => $"{text} <size={fontSize}>{word}</size>",
            NumberToHumanFormat.TwoLine or NumberToHumanFormat.TwoLineSmallWord => $"{text}\n<size={fontSize}>{word}</size>",
            _ => text + word,
        };
    }

    /// <summary>The first three digits, and how many follow in steps of three.</summary>
    public static SigFigNumber SigFigs(float f)
    {
        string digits = MathF.Round(MathF.Abs(f)).ToString("F0", CultureInfo.InvariantCulture);
        if (digits.Length < 4)
            return new(MathF.Round(f), 0);
        int leading = int.Parse(digits.AsSpan(0, 3)) + (digits[3] >= '5' ? 1 : 0), behind = digits.Length - 3, missing = (3 - behind % 3) % 3;
        return new(MathF.CopySign(leading / MathF.Pow(10, missing), f), behind + missing);
    }

    /// <summary>1st, 2nd, 3rd, 4th, or as the player's language writes it; numbers below 1 stay as they are.</summary>
    public static string Ordinal(int number) => number < 1 ? $"{number}" : (number % 100, number % 10) switch
    {
        _ when Localizations2.MyLanguageCode() != Localizations2.English => new StringLocalized("localizations_number_ordinal", number).value,
        (11 or 12 or 13, _) => $"{number}th",
        (_, 1) => $"{number}st",
        (_, 2) => $"{number}nd",
        (_, 3) => $"{number}rd",
        _ => $"{number}th",
    };

    /// <summary>Numbers in random order that add up to the value, with at least so much in each group as far as it goes.</summary>
    public static List<int> distibuteValue(int value, int groups, int softMin)
    {
        int remaining = Math.Max(0, value);
        List<int> parts = [];
        for (int group = 0; group < groups && softMin >= 1 && remaining > 0; group++)
        {
            parts.Add(Math.Min(softMin, remaining));
            remaining -= parts[^1];
        }
        for (int group = 0; remaining > 0; group++)
        {
            int part = group < groups - 1 ? Rng.Int(0, remaining) : remaining;
            if (group < parts.Count)
                parts[group] += part;
            else
                parts.Add(part);
            remaining -= part;
        }
        Rng.Shuffle(parts);
        return parts;
    }

    static (decimal Value, int Power) InThousands(decimal number, int highest)
    {
        int power = 0;
        for (; Math.Abs(number) >= 1000 && power < highest; power++)
            number /= 1000;
        return (number, power);
    }
}
