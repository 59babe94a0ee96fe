namespace Ridar;

/// <summary>Has its place among others of its kind, see <see cref="Step.InOrder"/>.</summary>
public interface IInTurn
{
    /// <summary>As the list of the kind calls it, and the log.</summary>
    string Name { get; }

    /// <summary>For one that the list doesn't name: the one that it follows.</summary>
    string? After { get; }
}
