/*
 * Opens the pocket named by "pocketId" on the Envelopes board, through BoardPick.
 */
namespace GameServer;

sealed class EventRoomsBrimletOpen() : BoardPick(PrizeBoard.Envelopes, "pocketId");
