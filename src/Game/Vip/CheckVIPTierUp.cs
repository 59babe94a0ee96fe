namespace Ridar;

/// <summary>Celebrates a VIP tier that the player has earned.</summary>
sealed class CheckVIPTierUp : LobbyStep
{
    public override string Name => "checkVIPTierUp";
    public override bool IsDue => VipTiers.Due(RuleWorld.Instance) != null;

    public override Task Run() => ModalVIPTierUp.CelebrateAll();
}
