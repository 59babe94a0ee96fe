namespace Ridar;

/// <summary>The tutorials that guide through a round or a screen, one at a time, by their keys. There is none yet.</summary>
public static partial class ZEMBTutorials
{
    public static bool IsActive(string key) => false;

    /// <summary>Whether that tutorial could start now.</summary>
    public static bool TutorialAvailable(string key) => false;
}
