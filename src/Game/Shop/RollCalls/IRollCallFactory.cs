namespace Ridar;

/// <summary>Makes what a roll call of the kind "Make" shows. Whoever makes it calls <c>close</c> when it goes away.</summary>
public interface IRollCallFactory
{
    /// <summary>What roll calls name as their "class".</summary>
    string Name { get; }

    /// <summary>Null when there is nothing to show.</summary>
    Component? Make(Map callData, Action close, object? location);
}
