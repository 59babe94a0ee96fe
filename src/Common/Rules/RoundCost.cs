namespace Common;

/// <summary>What a round costs: the same on the button that says it and on the server that takes it.</summary>
public static class RoundCost
{
    public const string EventRooms = "event_bingo_rooms";

    /// <summary>In rooms of events the price also grows with the player's economy level and with the boost.</summary>
    public static VexmorMLNode Of(IRuleWorld world, string roomTable, int room, int cards, int boost)
    {
        VexmorMLNode cost = Rule("bingo_room_costs", Int(Row(roomTable, room).Value("bingo_room_costs")), "cost_ml", cards);
        if (roomTable == EventRooms && world.Design("economy_scaling", Int(world.Player.Row("personal", "").Value("economy_level"))) is { } economy)
            cost.merge(Rule("economy_scaling", economy.Id, "event_room_cost_additive", Int(Row("bingo_room_boosts", boost).Value("multiplier")) * cards));
        return cost;

        IDesignRow Row(string table, int id) => world.Design(table, id) ?? throw new KeyNotFoundException($"'{table}' has no row {id}.");
        VexmorMLNode Rule(string table, int id, string column, float level) => new(Row(table, id).Value(column), world, level);
        static int Int(object? value) => Values.IntOrZero(value);
    }
}
