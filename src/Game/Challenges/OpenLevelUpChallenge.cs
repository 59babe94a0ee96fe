namespace Ridar;

/// <summary>A new race begins, or a level of it pays. Who has just been paid hears of the next race before another round.</summary>
sealed class OpenLevelUpChallenge : PregameStep
{
    public override string Name => "openLevelUpChallenge";

    /// <summary>What was reached is paid at once.</summary>
    public override bool CanWait => !LevelUpChallenges.Running.Any(LevelUpChallenges.IsClaimable);

    public override async Task Run()
    {
        if (!CanWait)
            await LevelUpChallenges.PayReached();
        else if (ModalLevelUpChallenge.PendingNewChallenge is { } begun)
            await ModalLevelUpChallenge.Make(begun);
    }
}
