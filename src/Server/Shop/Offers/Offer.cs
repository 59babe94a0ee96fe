namespace GameServer;

/// <summary>What a roll call sells for a while.</summary>
static class Offer
{
    /// <summary>Lets an offer begin for the player. It is as new, also when they have seen and bought it another time.</summary>
    /// <param name="shopData">What it sells; 0 for what its template sells by itself.</param>
    /// <param name="theme">How it looks; 0 for the template's own look.</param>
    public static void Begin(DesignRow rollCall, int shopData, int theme, int end, Call call)
    {
        DesignTables design = call.Design;
        Row mine = call.Me["roll_calls"][rollCall.Id];
        (mine["seen_total"], mine["attempts_current"], mine["last_seen_time"]) = (0, 0, 0);
        if (rollCall["roll_call_data"] is not Map data || !data.TryGetValue("lto_template_id", out object? id) || design["lto_templates"][Values.Int(id)] is not { } template)
            return;
        (mine["shop_data_id"], mine["theme_id"]) = (shopData > 0 ? shopData : template.Int("default_shop_data_id"), theme > 0 ? theme : template.Int("default_theme_id"));
        if (design["shop_data"][mine.Int("shop_data_id")] is { } offered)
            Open(ExchangeTree.Of(template.Int("exchange"), call)[offered.Int("shop_id")], end);
    }

    static void Open(ExchangeNode node, int end)
    {
        (node.Player["claims"], node.Player["offer_end"]) = (0, end);
        foreach (ExchangeNode below in node.children)
            Open(below, end);
    }
}
