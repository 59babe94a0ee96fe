namespace Ridar;

/// <summary>Reports achievements to the service of the shop that the game came from. A desktop has no such service.</summary>
public static class PublishingAchievements
{
    public static void Report(string id, double progress) { }
}
