namespace Ridar;

public static partial class Helpers
{
    /// <summary>Changes to templates that the player's tests ask for; null takes them all back.</summary>
    public static void SetPrefabOverrides(Map? overrides)
    {
        // LATER: built with content creation by key.
    }
}
