/*
 * Closes the Flowers board and restarts its rounds, through BoardReset.
 */
namespace GameServer;

sealed class EventRoomsFennowtapReset() : BoardReset(PrizeBoard.Flowers);
