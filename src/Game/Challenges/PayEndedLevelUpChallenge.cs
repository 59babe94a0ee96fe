namespace Ridar;

/// <summary>A race has ended while the player was away or in a round.</summary>
sealed class PayEndedLevelUpChallenge : LobbyStep
{
    public override string Name => "payEndedLevelUpChallenge";
    public override string After => "checkLevelUp";

    public override Task Run() => LevelUpChallenges.PayEnded();
}
