namespace GameServer;

/// <summary>Turns things that the player has into others, as often as there is enough of them.</summary>
static class ItemConversions
{
    const int Most = 1000;

    /// <summary>What became of what; null when there was nothing to convert.</summary>
    public static Map? Run(IDesignRow group, Call call)
    {
        if (group.Int("active") < 1 || !group.Rule("req_ml", call.Rules).canAfford())
            return null;
        int converted = 0;
        VexmorMLNode charged = new("[]", call.Rules), acquired = new("[]", call.Rules);
        foreach (IDesignRow conversion in call.Rules.Table("item_conversions") ?? [])
        {
            if (conversion.Int("group") != group.Id || conversion.Int("active") < 1)
                continue;
            for (int times = 0; times < Most && conversion.Rule("req_ml", call.Rules).canAfford() &&
                 conversion.Rule("cost", call.Rules) is { tokens.Count: > 0 } cost && cost.canAfford(); times++)
            {
                cost.charge();
                charged.merge(new VexmorMLNode(Payer.Fixed(cost), call.Rules));
                acquired.merge(new VexmorMLNode(Payer.Pay(conversion.Rule("payout_ml", call.Rules), call), call.Rules));
                converted++;
            }
        }
        return converted == 0 ? null : new() { ["items_converted"] = converted, ["items_charged"] = Payer.Fixed(charged), ["items_acquired"] = Payer.Fixed(acquired) };
    }
}
