/*
 * Keeps event 2's five digits, each from 1 to 9, in pel_mar_number.
 */
namespace GameServer;

sealed class EventRoomsPelmarReset() : NumberReset(2, "pel_mar_number");
