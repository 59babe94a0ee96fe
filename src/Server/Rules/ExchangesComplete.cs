namespace GameServer;

/// <summary>Claims a node: takes its price, gives its payout, and counts.</summary>
sealed class ExchangesComplete : Command
{
    protected override void Run()
    {
        ExchangeTree tree = Exchange(Int("exchangesTypeId"));
        DesignRow node = tree.Node(Int("exchangeTypeId"));
        List<object?> paid = [];
        int claims = 0, most = Flag("exchangeAllAvailable") ? 1000 : 1;
        while (claims < most && tree.IsOpen(node) && Rule(node["cost_ml"]) is var cost && cost.canAfford())
        {
            cost.charge();
            paid.AddRange(Pay(Rule(node["payout_ml"])));
            tree.Player(node).Add("claims", 1);
            claims++;
            if (cost.tokens.Count == 0 && node.Int("max_exchanges") == -1)
                break; // free and without end: once is all
        }
        if (claims == 0)
            Refuse("it is locked, or the player can't pay for it");
        Me["exchanges"][tree.Set.Key]["last_claimed"] = node.Id;
        Reply["paid"] = paid;
    }
}
