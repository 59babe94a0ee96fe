namespace Ridar;

/// <summary>Works out computed cells as they read for the player.</summary>
public static class ValueLookup
{
    /// <summary>The computed value, or the data unchanged when it is no computed cell or nothing comes of it.</summary>
    public static object? Lookup(object? data) => ComputedCells.Lookup(data, RuleWorld.Instance);
}
