namespace Ridar;

/// <summary>A race has ended while the player was away or in a round. What they have reached in it can be claimed until the next round is over.</summary>
sealed class PayEndedLevelUpChallenge : PlayerStep
{
    public override string Name => "payEndedLevelUpChallenge";
    public override string After => "checkLevelUp";
    public override bool Keeps => false;
    public override bool IsDue => LevelUpChallenges.HasLeft;

    public override Task Run() => LevelUpChallenges.PayEnded();
}
