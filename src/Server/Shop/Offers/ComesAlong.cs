namespace GameServer;

/// <summary>What comes free after something that was bought for money is owed from then on, also when the offer is over or the game is closed.</summary>
sealed class ComesAlong : ClaimEffect
{
    const int Chains = 16;

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (node.Product == 0 || node.parent is not { Row: not null, Set: Chains })
            return;
        for (ExchangeNode? free = node.siblingNext; free is { claimed: false } && free.Cost.tokens.Count == 0; free = free.siblingNext)
        {
            Order.Along(StoreOffer.Of(free.OfferName, Call)!, Call);
            if (free.Player["offer_end"] != null)
                free.Player["offer_end"] = int.MaxValue; // the game's windows let the player take it
        }
    }
}
