/*
 * Sends newly earned looks whenever the effects of a claim are applied.
 */
namespace GameServer;

sealed class LooksForClaims : ClaimEffect
{
    public override void Apply(ExchangeTree tree, ExchangeNode node, int times) => EarnedLooks.Send(Call);
}
