/*
 * Runs ConvertCards on the event album, leaving one copy of each card and paying stars for the
 * others.
 */
namespace GameServer;

sealed class EventRoomsHyperBurn() : ConvertCards(CardAlbum.EventSeason);
