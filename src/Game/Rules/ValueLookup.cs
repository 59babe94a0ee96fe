namespace Ridar;

/// <summary>Works out computed cells, with those kinds that follow this game's own progress.</summary>
public static partial class ValueLookup
{
    /// <summary>The computed value, or the data unchanged when it is no computed cell or nothing comes of it.</summary>
    public static object? Lookup(object? data) => ComputedCells.Lookup(data, RuleWorld.Instance);

    internal static object? Compute(string kind, Map cell) => null; // LATER: current episode, season themes
}
