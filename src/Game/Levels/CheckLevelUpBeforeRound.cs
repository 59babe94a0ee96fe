namespace Ridar;

/// <summary>The same before the next round. New levels may open something here.</summary>
sealed class CheckLevelUpBeforeRound : PregameStep
{
    public override string Name => "checkLevelUp";
    public override bool IsDue => CheckLevelUp.AreDue;

    public override async Task Run()
    {
        await CheckLevelUp.Celebrate(Pregame);
        Pregame.postUnlockFlow();
    }
}
