/*
 * Ties the schedule's event_bingo_group entries to the server commands that start and end them.
 */
namespace Ridar;

sealed class EventRooms : LiveFeature
{
    public override string Key => "event_bingo_group";

    public override ServerBase.ServerCommand Start(int schedulerId) => new Server.EventRoomsStart(schedulerId);

    public override ServerBase.ServerCommand End(int schedulerId) => new Server.EventRoomsEnd(schedulerId);
}
