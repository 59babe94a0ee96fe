namespace GameServer;

/// <summary>What the commands of a round share.</summary>
abstract class RoundCommand : Command
{
    protected const int EventRooms = 22;

    protected DesignRow Room(int exchange, int room) => Exchange(exchange).Node(room);

    protected DesignRow Row(string table, int id) => Design[table][id] ?? throw new KeyNotFoundException($"'{table}' has no row {id}.");

    protected DesignRow Boost(DesignRow room) => Row("bingo_room_boosts", Math.Max(1, room.Int("node_sequence")));

    /// <summary>A column that scales by the number of cards: {"4": 1.5}.</summary>
    protected static float Factor(DesignRow row, string column, int cards) =>
        row[column] is Map factors && factors.GetValueOrDefault(Values.Text(cards)) is { } factor ? Values.Float(factor) : 1;
}
