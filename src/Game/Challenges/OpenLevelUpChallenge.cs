namespace Ridar;

/// <summary>A new race begins, or a level of one that runs can be claimed. The new one comes first; who closes its window is paid for the other, too.</summary>
sealed class OpenLevelUpChallenge : PregameStep
{
    public override string Name => "openLevelUpChallenge";

    /// <summary>What was reached doesn't.</summary>
    public override bool CanWait => Claimable == null;

    static VexmorRow? Claimable => LevelUpChallenges.Running.FirstOrDefault(LevelUpChallenges.IsClaimable);

    public override Task Run() => (ModalLevelUpChallenge.PendingNewChallenge ?? Claimable) is { } race ? ModalLevelUpChallenge.Make(race) : Task.CompletedTask;
}
