namespace Ridar;

/// <summary>The progress display of the start.</summary>
public sealed class SharedLoading : Component // LATER
{
    public static SharedLoading Make() => new();

    public void dispose() { }
}
