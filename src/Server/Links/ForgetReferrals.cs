/*
 * When a player parts, clears their referral ties on both sides through Referrals.Forget.
 */
namespace GameServer;

sealed class ForgetReferrals : Farewell
{
    public override void Part() => Referrals.Forget(Call);
}
