/*
 * Keeps event 3's five digits, each from 1 to 9, in event_quaddle_number.
 */
namespace GameServer;

sealed class EventRoomsQuaddleReset() : NumberReset(3, "event_quaddle_number");
