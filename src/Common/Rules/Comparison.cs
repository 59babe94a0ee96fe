/*
 * The loose overload of Test converts the left value to the operand's runtime type through TryAs,
 * then either calls Equals or hands two numbers to the double overload for ordering. The list
 * operators call it again for each element. A value that TryAs can't convert fails its comparison.
 */
namespace Common;

/// <summary>How filters compare loosely typed values. The value takes the type of what it is compared with, so 5 equals "5".</summary>
public static class Comparison
{
    /// <summary>The operators as data writes them.</summary>
    public static readonly string[] Operators = ["=", "!=", ">", "<", ">=", "<=", "in", "notin"];

    /// <summary>False for an unknown operator. Without <paramref name="exact"/>, numbers compare as precisely as a float holds them.</summary>
    public static bool Test(object? value, string oper, object? operand, bool exact = true)
    {
        switch (oper)
        {
            // The operand has to be enumerable, or the cast throws. An element that the value
            // can't be converted to counts as not found, so "notin" can hold where "!=" would not.
            case "in":
            case "notin":
                bool found = false;
                foreach (object? element in (System.Collections.IEnumerable)operand!)
                    found |= Test(value, "=", element, exact);
                return found == (oper == "in");
            case "=":
                return TryAs(value, operand, out object? same) && same.Equals(operand);
            case "!=":
                // A value that TryAs rejects gives false here as it does for "=", so this is not
                // the plain negation.
                return TryAs(value, operand, out object? other) && !other.Equals(operand);
            case ">" or ">=" or "<" or "<=":
                // TryAs only guards: both sides are read anew as numbers, and its converted value
                // is dropped.
                return TryAs(value, operand, out _) && Test(Number(value, exact), oper, Number(operand, exact));
            default:
                return false;
        }
    }

    public static bool Test(double value, string? oper, double operand) => oper switch
    {
        ">" => value > operand,
        ">=" => value >= operand,
        "<" => value < operand,
        "<=" => value <= operand,
        "=" => value == operand,
        "!=" => value != operand,
        _ => false,
    };

    static double Number(object? value, bool exact) => exact ? Values.Double(value) : Values.Float(value);

    static bool TryAs(object? value, object? operand, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out object? converted)
    {
        // Each arm is boxed as its own type, which Equals needs: a boxed int never equals a boxed
        // long. A null operand ends in the last arm.
        converted = operand switch
        {
            string => Values.Text(value),
            int when Values.TryInt(value, out int number) => number,
            long when Values.TryLong(value, out long number) => number,
            bool when Values.TryInt(value, out int number) => number != 0,
            double when Values.TryDouble(value, out double number) => number,
            float when Values.TryDouble(value, out double number) => (float)number,
            _ => null,
        };
        return converted != null;
    }
}
