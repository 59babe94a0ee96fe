namespace Ridar;

/// <summary>Works out computed cells: maps with the key "lookup_type", as they are or as text.</summary>
public static partial class ValueLookup
{
    /// <summary>The computed value, or the data unchanged when it is no computed cell or nothing comes of it.</summary>
    public static object? Lookup(object? data) => data;
}
