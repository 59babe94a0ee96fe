namespace GameServer;

/// <summary>An event shop opens to the player with the first that is heard of them while it runs, with full shelves.</summary>
sealed class OpenEventShop : NewDay
{
    public override void Begin(int day)
    {
        foreach (Occasion occasion in Calendar.Between(Design["calendar"], Now, Now))
            if (occasion.Int("event_shop") is > 0 and var id && Design["event_shops"][id] is { } shop && Me["scheduler_data"][occasion.Id] is var mine && mine.Int("started") == 0)
            {
                mine["started"] = 1;
                int root = shop.Int("event_shops_item_root");
                foreach (DesignRow item in Design["event_shop_items"])
                    if (item.Id == root || item.Int("parent_node") == root)
                        Me["event_shop_items"][item.Id]["claims"] = 0;
                Row open = Me["event_shops"][id];
                (open["start_time"], open["end_time"], open["launch_seen"]) = (occasion.Start, occasion.End, 0);
                if (Me["feature_unlocks"].Find(Unlocks.EventRooms)?.Int("claims") > 0)
                    Me.Personal["event_shop_alert"] = 1;
            }
    }
}
