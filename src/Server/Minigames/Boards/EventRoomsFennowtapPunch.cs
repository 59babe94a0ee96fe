/*
 * Opens the slot named by "slotId" on the Flowers board, through BoardPick.
 */
namespace GameServer;

sealed class EventRoomsFennowtapPunch() : BoardPick(PrizeBoard.Flowers, "slotId");
