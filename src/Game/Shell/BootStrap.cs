namespace Ridar;

/// <summary>The start-up sequence.</summary>
public sealed partial class BootStrap // LATER
{
    public BootStrap(Action ready) => ready();
}
