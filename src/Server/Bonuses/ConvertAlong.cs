namespace GameServer;

/// <summary>Whoever claims something may let the server convert at once what that makes too much of.</summary>
sealed class ConvertAlong : ClaimEffect
{
    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (Call.Post["item_conversions_auto"] != "1")
            return;
        Map results = [];
        foreach (IDesignRow group in Rules.Table("item_conversion_groups") ?? [])
            if (ItemConversions.Run(group, Call) is { } result)
                results[Values.Text(group.Id)] = result;
        if (results.Count > 0)
            Reply["item_conversions"] = results;
    }
}
