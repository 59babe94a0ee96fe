namespace Ridar;

/// <summary>Pays the levels that the player has reached since they were last here.</summary>
sealed class CheckLevelUp : LobbyStep
{
    public override string Name => "checkLevelUp";
    public override bool IsDue => AreDue;

    internal static bool AreDue
    {
        get
        {
            PayoutsMilestones levels = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel);
            levels.updateMilestoneTargets();
            return levels.claimable;
        }
    }

    public override Task Run() => Pay();

    internal static async Task Pay()
    {
        ServerRequest request = await PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel).claim();
        if (request.wasSuccessful)
            RidarVoice.Say("level-up");
        await Show(request, new("Level {0}!", Game.Me!.playerLevel));
    }
}
