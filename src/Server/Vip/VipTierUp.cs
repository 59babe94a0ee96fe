/*
 * Moves the player to the tier that is due, or refuses.
 */
namespace GameServer;

sealed class VipTierUp : Command
{
    protected override void Run() => Me.Main["vip_tier_id"] = (VipTiers.Due(Rules) ?? throw new Refusal(ReplyCode.Refused, "the player has no higher tier yet")).Id;
}
