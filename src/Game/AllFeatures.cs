namespace Ridar;

/// <summary>The whole game: the ground with every feature that stands on it.</summary>
public static class AllFeatures
{
    /// <summary>Lets templates be read before the game begins.</summary>
    public static void Know() => Game.Know(typeof(AllFeatures).Assembly);

    /// <summary>A host has to be there.</summary>
    public static void Begin() => Game.Begin(typeof(AllFeatures).Assembly);
}
