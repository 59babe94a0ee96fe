namespace Ridar;

/// <summary>Plays advertisements.</summary>
public static partial class AdPlayer
{
    public enum ViewResult { Unwatched = 0, Watched = 1, Skipped = 2, Failed = 3 }

    /// <summary>The player knows whether there are advertisements.</summary>
    public static event Action? OnLoaded;

    static AdPlayer() => Statics.OnReset(() => OnLoaded = null);

    /// <summary>The place for advertisements with that id, if the game has it.</summary>
    public static AdPlacement? GetPlacement(int id) => null;

    /// <summary>Whether advertisers may choose by what they know about the player.</summary>
    public static void SetTargetedAdsConsent(bool consent) => MaxWrapper.Instance.hasUserConsent = consent;

    public static void Initialize() => OnLoaded?.Invoke();
}
