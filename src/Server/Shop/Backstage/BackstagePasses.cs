namespace GameServer;

/// <summary>
/// The backstage pass. Whoever buys one can take a reward on each of its days, today included; another one prolongs it. The shop's
/// own items for both stand in the column "shop_item", and come to the same.
/// </summary>
sealed class BackstagePasses : ClaimEffect
{
    const string Table = "backstage_passes";

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        string table = Values.Text(tree.Set.Value("type_table"));
        DesignRow? claimed = table == Table ? Design[Table][node.Row.Id] : table == "shop_items" ? Design[Table].FirstOrDefault(row => row.Int("shop_item") == node.Row.Id) : null;
        if (claimed == null)
            return;
        int today = Now / Seconds.Day;
        DesignRow daily = Design[Table].First(static row => row.Int("duration_days") == 0);
        if (claimed.Int("duration_days") is > 0 and var days)
        {
            Extend(Me[Table][claimed.Id]);
            Extend(Me[Table][daily.Id]);

            void Extend(Row pass) => pass["expire_day"] = Math.Max(pass.Int("expire_day"), today) + days;
        }
        else
            (Me[Table][daily.Id]["last_claim_day"], Me[Table][daily.Id]["last_claim_time"]) = (today, Now);
        foreach (string column in (ReadOnlySpan<string>)["expire_day", "last_claim_day"])
            Me["shop_items"][daily.Int("shop_item")][column] = Me[Table][daily.Id].Int(column);
    }
}
