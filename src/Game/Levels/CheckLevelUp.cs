namespace Ridar;

/// <summary>Pays the levels that the player has reached since they were last here.</summary>
sealed class CheckLevelUp : LobbyStep
{
    public override string Name => "checkLevelUp";

    public override async Task Run()
    {
        PayoutsMilestones levels = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel);
        levels.updateMilestoneTargets();
        if (!levels.claimable)
            return;
        ServerRequest request = await levels.claim();
        if (request.wasSuccessful)
            RidarVoice.Say("level-up");
        await Show(request, new("Level {0}!", Game.Me!.playerLevel));
    }
}
