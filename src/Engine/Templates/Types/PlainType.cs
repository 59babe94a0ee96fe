/*
 * Picks a parser for a type once and uses it to turn texts into constants. For returns null when
 * there is no parser, and FieldType.Of then goes on to references, lists, maps and classes.
 * Parsers report bad text by throwing, and Read turns those exceptions into an error at the place
 * of the text. As parsing happens while the plan is made, instances only receive the finished
 * value.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>A value that stands in one text: a number, a colour, a word, the name of an asset.</summary>
sealed class PlainType(Func<string, object> parse) : FieldType
{
    public override bool IsShared => true;

    public override object? Copy(object? value) => value;

    public override Value Read(Planner planner, Given text)
    {
        try
        {
            return new Value.Constant(parse(text.Text));
        }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentException)
        {
            throw planner.Wrong(text, error.Message);
        }
    }

    public static PlainType? For(Type type)
    {
        Type bare = Nullable.GetUnderlyingType(type) ?? type;
        Func<string, object>? parse = Parser(bare);
        if (parse == null)
            return null;
        // Only a nullable value type takes an empty text as null; a string stays empty, and a
        // plain number refuses it.
        return new(bare == type ? parse : text => text.Length == 0 ? null! : parse(text));
    }

    static Func<string, object>? Parser(Type type)
    {
        if (type == typeof(string))
            return static text => text;
        if (type == typeof(bool))
            return static text => text switch { "true" => true, "false" => false, _ => throw new FormatException($"'{text}' is neither true nor false") };
        if (type == typeof(float))
            return static text => Number(text);
        // The invariant culture keeps the point as decimal sign on every machine. Infinity and NaN
        // parse but are refused here.
        if (type == typeof(double))
            return static text => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double d) && double.IsFinite(d) ? d : throw NoNumber(text);
        // One number fills both parts: "3" gives (3, 3).
        if (type == typeof(Vector2))
            return static text => Numbers(text) switch
            {
                [var both] => new Vector2(both),
                [var x, var y] => new Vector2(x, y),
                _ => throw new FormatException($"'{text}' should be two numbers, such as '10 -4.5'"),
            };
        if (type == typeof(Vector3))
            return static text => Numbers(text) switch
            {
                [var all] => new Vector3(all),
                [var x, var y, var z] => new Vector3(x, y, z),
                _ => throw new FormatException($"'{text}' should be three numbers, such as '0 0 90'"),
            };
        if (type.IsEnum)
            return text => Word(type, text);
        // Types such as int come here. Parsed is bound to the type once by reflection, and it
        // returns object so that the delegate fits value types too.
        return Is(type, typeof(IParsable<>))
            ? typeof(PlainType).GetMethod(nameof(Parsed), BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(type).CreateDelegate<Func<string, object>>()
            : null;
    }

    public static float Number(string text) =>
        Notation.IsNumber(text, out float f) ? f : throw NoNumber(text);

    static FormatException NoNumber(string text) => new($"'{text}' is no number");

    /// <summary>
    /// Spaces and commas separate alike, so "10 -4.5" and "10, -4.5" both give two numbers. An
    /// empty text gives none, which the vector parsers refuse.
    /// </summary>
    static float[] Numbers(string text) => Array.ConvertAll(text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries), Number);

    static object Word(Type type, string text)
    {
        string[] names = Enum.GetNames(type);
        // Enum.TryParse would also accept "7" or "-1" as a raw value, even where no name has it,
        // so texts that begin like that are refused first. Upper and lower case do not matter.
        if (text.Length > 0 && !char.IsAsciiDigit(text[0]) && text[0] != '-' && Enum.TryParse(type, text, ignoreCase: true, out object? value))
            return value;
        // Without a close match the message lists all names instead.
        string hint = Hint.Closest(text, names);
        throw new FormatException($"'{text}' is no {type.Name}{(hint.Length > 0 ? hint : $"; expected {string.Join(", ", names)}")}");
    }

    static object Parsed<T>(string text) where T : IParsable<T> => T.Parse(text, CultureInfo.InvariantCulture);
}
