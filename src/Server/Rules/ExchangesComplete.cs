namespace GameServer;

/// <summary>Claims a node: takes its price, gives its payout, and counts.</summary>
sealed class ExchangesComplete : Command
{
    protected override void Run()
    {
        ExchangeTree tree = Exchange(Int("exchangesTypeId"));
        ExchangeNode node = tree[Int("exchangeTypeId")];
        List<object?> paid = [];
        int claims = 0, most = Flag("exchangeAllAvailable") ? 1000 : 1;
        while (claims < most && node.IsOpen && node.Row.Rule("cost_ml", Rules) is var cost && cost.canAfford())
        {
            cost.charge();
            paid.AddRange(Pay(node.Row.Rule("payout_ml", Rules)));
            node.Player.Add("claims", 1);
            claims++;
            if (cost.tokens.Count == 0 && node.Row.Int("max_exchanges") == -1)
                break; // free and without end: once is all
        }
        if (claims == 0)
            Refuse("it is locked, or the player can't pay for it");
        Me["exchanges"][tree.Set.Id]["last_claimed"] = node.Row.Id;
        foreach (ClaimEffect feature in World.Features.Each<ClaimEffect>(Call))
            feature.Apply(tree, node, claims);
        Reply["paid"] = paid;
    }
}
