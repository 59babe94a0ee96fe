namespace Engine;

/// <summary>
/// Process-wide state that must start afresh with every host. A class with such state registers its reset in its
/// static constructor: <c>static Foo() => Statics.OnReset(Reset);</c>
/// </summary>
public static class Statics
{
    static readonly List<Action> _resets = [];

    public static void OnReset(Action reset)
    {
        lock (_resets)
            _resets.Add(reset);
    }

    internal static void Reset()
    {
        Action[] all;
        lock (_resets)
            all = [.. _resets];
        foreach (Action reset in all)
            reset();
    }
}
