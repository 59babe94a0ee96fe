/*
 * Draws an Envelopes layout for the round, kept in "brimlet_layout".
 */
namespace GameServer;

sealed class EventRoomsBrimletSetPattern() : BoardPattern(PrizeBoard.Envelopes, "event_brimlet_layouts", "brimlet_layout");
