/*
 * Gives LiveFeature the server requests that start and end an event season by id.
 */
namespace Ridar;

sealed class EventSeasonTimes() : LiveFeature("event_season", static id => new Server.EventSeasonsStart(id), static id => new Server.EventSeasonsEnd(id));
