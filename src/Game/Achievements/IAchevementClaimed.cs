namespace Ridar;

/// <summary>Tells the player of an achievement, and calls back when that is over. It stands on the root of a template that <see cref="AchievementClaimer"/> is given.</summary>
public interface IAchevementClaimed
{
    void make(int typeId, Action? afterAnimationCallback);
}
