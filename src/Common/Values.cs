using System.Globalization;

namespace Common;

/// <summary>
/// How loosely typed data is read, the same on client and server: null is 0, fractions round to the nearest whole number
/// (halves to the even one), text is read as a number, flags are 1 and 0. The Try forms give false for what does not
/// convert, the others throw.
/// </summary>
public static class Values
{
    static readonly CultureInfo _plain = CultureInfo.InvariantCulture;

    public static int Int(object? value) => TryInt(value, out int result) ? result : throw No(value, "a whole number");

    public static long Long(object? value) => TryLong(value, out long result) ? result : throw No(value, "a whole number");

    public static float Float(object? value) => (float)Double(value);

    public static double Double(object? value) => TryDouble(value, out double result) ? result : throw No(value, "a number");

    /// <summary>The number, or 0 for what is none.</summary>
    public static int IntOrZero(object? value) => TryInt(value, out int result) ? result : 0;

    public static bool TryInt(object? value, out int result)
    {
        if (value is long usual && usual == (int)usual) // what JSON gives
        {
            result = (int)usual;
            return true;
        }
        result = 0;
        if (!TryLong(value, out long wide) || wide is < int.MinValue or > int.MaxValue)
            return false;
        result = (int)wide;
        return true;
    }

    public static bool TryLong(object? value, out long result)
    {
        result = 0;
        switch (value)
        {
            case null: return true;
            case int number: result = number; return true;
            case long number: result = number; return true;
            case uint number: result = number; return true;
            case bool flag: result = flag ? 1 : 0; return true;
            case string text: return long.TryParse(text, NumberStyles.Integer, _plain, out result);
            case Enum member: result = Convert.ToInt64(member, _plain); return true;
            case float or double:
                double rounded = Math.Round(Convert.ToDouble(value, _plain), MidpointRounding.ToEven);
                if (!(rounded >= long.MinValue && rounded < long.MaxValue))
                    return false;
                result = (long)rounded;
                return true;
            default: return false;
        }
    }

    public static bool TryDouble(object? value, out double result)
    {
        result = 0;
        switch (value)
        {
            case null: return true;
            case double number: result = number; return true;
            case float number: result = number; return true;
            case string text: return double.TryParse(text, NumberStyles.Float | NumberStyles.AllowThousands, _plain, out result);
            default:
                if (!TryLong(value, out long whole))
                    return false;
                result = whole;
                return true;
        }
    }

    /// <summary>The text form: nothing for null, True and False for flags, JSON for lists and maps.</summary>
    public static string Text(object? value) => value switch
    {
        null => "",
        string text => text,
        System.Collections.IDictionary or System.Collections.IList => Json.Write(value),
        IFormattable formattable => formattable.ToString(null, _plain),
        _ => value.ToString() ?? "",
    };

    static FormatException No(object? value, string what) => new($"'{Text(value)}' is not {what}.");
}
