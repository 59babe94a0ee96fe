namespace GameServer;

/// <summary>Counts a group of offers when the player has had all of them, and lets it begin anew as often as it may be had.</summary>
sealed class CompleteGroup : ClaimEffect
{
    const int Categories = 13, Chains = 16;

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (node.parent is not { Row: not null } group || group.Set is not (Categories or Chains) || group.children.Any(static offer => !offer.claimed))
            return;
        group.Player.Add("claims", 1);
        int most = group.Row.Int("max_exchanges");
        if (most != -1 && group.claims >= most)
            return;
        foreach (ExchangeNode offer in group.children)
            offer.Player["claims"] = 0;
    }
}
