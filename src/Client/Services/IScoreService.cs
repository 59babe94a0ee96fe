namespace Ridar;

/// <summary>A platform's own leaderboards. No desktop has any.</summary>
public interface IScoreService
{
    void Report(string leaderboard, long score);

    /// <summary>Opens them over the game.</summary>
    void Show();
}
