namespace GameServer;

/// <summary>What the commands of a round share.</summary>
abstract class RoundCommand : Command
{
    protected const int EventRooms = 22;

    protected IDesignRow Room(Round round) => Exchange(round.Exchange)[round.Room].Row;

    /// <summary>The row that a room names for one of its aspects, in the column called like the table.</summary>
    protected IDesignRow Of(IDesignRow room, string table) => Rules.Row(table, room.Int(table));
}
