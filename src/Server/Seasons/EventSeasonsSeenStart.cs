/*
 * Marks the start of the event season as seen, through SeasonSeen.
 */
namespace GameServer;

sealed class EventSeasonsSeenStart() : SeasonSeen("event_seasons");
