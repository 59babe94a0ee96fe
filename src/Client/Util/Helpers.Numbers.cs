namespace Ridar;

public static partial class Helpers
{
    static readonly string[] _thousands = ["", "K", "M", "B", "T", "Q"];

    /// <summary>1,500, or as the player's language writes it: for every number that is shown.</summary>
    public static string Number(double number) => number.ToString("N0", Localizations2.Numbers);

    /// <summary>25%, 12.5%: a share of one.</summary>
    public static string Percent(double share) => share.ToString("0.##%", Localizations2.Numbers);

    /// <summary>1.5K, 2M: the number in the largest thousands that it reaches.</summary>
    public static string KiloFormat(long numberToFormat, int decimalPlaces)
    {
        (decimal value, int power) = InThousands(numberToFormat, _thousands.Length - 1);
        return Math.Round(value, decimalPlaces).ToString("0.#########", Localizations2.Numbers) + _thousands[power];
    }

    /// <summary>The same with one decimal and the words that the table "number_groups" has for thousands, millions and so on.</summary>
    public static string NumberToHuman(double number)
    {
        (decimal value, int power) = InThousands((decimal)Math.Round(number), TypeSelect.Select("number_groups")?.count ?? 0);
        return power == 0 ? $"{value}" : Math.Round(value, 1).ToString("0.0", Localizations2.Numbers) + TypeSelect.Select("number_groups", power)?.getString("name");
    }

    /// <summary>1st, 2nd, 3rd, 4th; numbers below 1 stay as they are.</summary>
    public static string Ordinal(int number) => number < 1 ? $"{number}" : (number % 100, number % 10) switch
    {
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
