/*
 * Opens the lock named by "lockRowId" on the Locks board, through BoardPick.
 */
namespace GameServer;

sealed class EventRoomsOskerinUnlock() : BoardPick(PrizeBoard.Locks, "lockRowId");
