namespace Ridar;

/// <summary>Reports scores to a platform's leaderboards. A desktop has no such platform.</summary>
public static class PublishingLeaderboards
{
    public static void Submit() { }
}
