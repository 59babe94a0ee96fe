/*
 * Draws a Locks layout for the round, kept in "oskerin_layout".
 */
namespace GameServer;

sealed class EventRoomsOskerinSetPattern() : BoardPattern(PrizeBoard.Locks, "event_oskerin_lock_layouts", "oskerin_layout");
