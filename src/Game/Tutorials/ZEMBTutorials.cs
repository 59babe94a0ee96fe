namespace Ridar;

/// <summary>Runs the game's tutorials, one at a time, by their keys.</summary>
public static partial class ZEMBTutorials
{
    static string? active;

    static ZEMBTutorials() => Statics.OnReset(() => active = null);

    public static bool IsActive(string key) => active == key;

    /// <summary>Whether that tutorial could start now. There is none yet.</summary>
    public static bool TutorialAvailable(string key) => false;
}
