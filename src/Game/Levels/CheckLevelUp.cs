namespace Ridar;

/// <summary>Celebrates the levels that the player has reached since they were last here.</summary>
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

    public override Task Run() => Celebrate(Lobby.modal!);

    /// <summary>What the levels bring goes to the counters of that screen.</summary>
    internal static Task Celebrate(MonoModal screen) => ModalLevelUp.Make(window => window.setInventories([.. screen.Object.GetAllBelow<AtoBReceiverAnimator>()]));
}
