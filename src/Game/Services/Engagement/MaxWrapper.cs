namespace Ridar;

/// <summary>The service that chooses among advertisers. There is none on a desktop, so it is ready at once.</summary>
public sealed class MaxWrapper
{
    public static MaxWrapper Instance { get; } = new();

    public void initialize(Action callback) => callback();
}
