namespace Common;

/// <summary>What a round costs: the same on the button that says it and on the server that takes it.</summary>
public static class RoundCost
{
    public const string EventRooms = "event_bingo_rooms";

    /// <summary>The sets that rooms are.</summary>
    public const int RoomSet = 2, EventRoomSet = 22;

    /// <summary>
    /// Nothing while the boost is free. Their set may say what is added, which grows with the player's economy level and with the boost.
    /// </summary>
    public static VexmorMLNode Of(IRuleWorld world, string roomTable, int room, int cards, int boost)
    {
        IDesignRow level = world.Row("bingo_room_boosts", Math.Max(1, boost));
        if (level.Rule("cost_override_ml", world) is { tokens.Count: > 0 } free && free.canAfford())
            return new("[]", world);
        double factor = world.Setting("4_card_multiplier_enabled", 0) > 0 ? Values.Double(world.Row("bingo_card_counts", cards).Value("cost_multiplier")) : cards;
        VexmorMLNode cost = world.Setting("game_scale_from_bingo_room_boosts", 0) > 0 ? level.Rule("base_cost_ml", world, factor)
            : world.Row("bingo_room_costs", world.Row(roomTable, room).Int("bingo_room_costs")).Rule("cost_ml", world, factor);
        if (world.Design("exchanges", roomTable == EventRooms ? EventRoomSet : RoomSet)?.Value("economy_scaling_cost_column") is string { Length: > 0 } column &&
            EconomyLevel.Of(world) is { } economy)
            cost.merge(economy.Rule(column, world, level.Int("multiplier") * factor));
        return cost;
    }

    /// <summary>The price of a lucky shot, after so many in the same round.</summary>
    public static VexmorMLNode OfShot(IRuleWorld world, IDesignRow room, int shots, int cards)
    {
        IDesignRow row = world.Row("bingo_room_additional_daub_costs", room.Int("bingo_room_additional_daub_costs"));
        VexmorMLNode cost = row.Rule("cost_ml", world, shots);
        if (cost.tokens.Count == 0 && Setting(world, "default_additional_daubs_cost_ml") is { } setting)
            cost = setting.Rule("value", world, shots);
        cost.multiplyBy(row.FactorFor("card_number_cost_multiplier", cards));
        cost.setRounding(VexmorML.Rounding.Near);
        return cost;
    }

    /// <summary>Whether the player has a basic shot for nothing, by the rule that the settings have for it.</summary>
    public static bool IsShotFree(IRuleWorld world) =>
        Setting(world, "free_lucky_shot_req_ml") is { } setting && VexmorML.HasVexmorMLContent(Values.Text(setting.Value("value"))) && setting.Rule("value", world).canAfford();

    static IDesignRow? Setting(IRuleWorld world, string name) => world.Table("settings")?.FirstOrDefault(row => Values.Text(row.Value("name")) == name);
}
