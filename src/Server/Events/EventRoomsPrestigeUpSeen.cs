/*
 * Clears the flag that RaiseRank sets when a picture completes.
 */
namespace GameServer;

sealed class EventRoomsPrestigeUpSeen : EventRoomCommand
{
    protected override void Run() => Group["puzzle_prestige_up_pending"] = 0;
}
