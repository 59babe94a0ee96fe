/*
 * Closes the Locks board and restarts its rounds, through BoardReset.
 */
namespace GameServer;

sealed class EventRoomsOskerinReset() : BoardReset(PrizeBoard.Locks);
