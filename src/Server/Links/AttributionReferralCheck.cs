/*
 * Leaves the whole check to Referrals.Settle, which gets the current call.
 */
namespace GameServer;

sealed class AttributionReferralCheck : Command
{
    protected override void Run() => Referrals.Settle(Call);
}
