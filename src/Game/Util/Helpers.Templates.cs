namespace Ridar;

public static partial class Helpers
{
    /// <summary>The asset that a reference in the data names.</summary>
    public static T? Create<T>(string reference) where T : class, IAsset<T> => reference.Length == 0 ? null : Assets.Get<T>(reference); // LATER: bundles, addresses

    /// <summary>Changes to templates that the player's tests ask for; null takes them all back.</summary>
    public static void SetPrefabOverrides(Map? overrides)
    {
        // LATER: built with content creation by key.
    }
}
