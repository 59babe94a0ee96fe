/*
 * Tells whether a number is the one set in FAULT.
 */
namespace Common;

public static class Fault
{
    /// <summary>
    /// Read once per process; unset means 0, non-numeric text throws.
    /// </summary>
    static readonly int _now = int.Parse(System.Environment.GetEnvironmentVariable("FAULT") ?? "0");
    public static bool Is(int number) => number == _now;
}
