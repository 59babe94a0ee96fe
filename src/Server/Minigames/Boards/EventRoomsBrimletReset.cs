/*
 * Closes the Envelopes board and restarts its rounds, through BoardReset.
 */
namespace GameServer;

sealed class EventRoomsBrimletReset() : BoardReset(PrizeBoard.Envelopes);
