namespace Ridar;

/// <summary>Whose racers have run the farthest, in all races together.</summary>
public sealed class SharedGoatsLeaderboard : TournamentBoard
{
    const int GoatsLeaderboardType = 11;

    protected override void Start() => showLeaders(GoatsLeaderboardType);
}
