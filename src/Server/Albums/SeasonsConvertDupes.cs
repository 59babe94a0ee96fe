/*
 * Runs ConvertCards on the season album: four copies of a card of rarity 2 leave one and pay 3 * 2
 * * 5 = 30 stars.
 */
namespace GameServer;

sealed class SeasonsConvertDupes() : ConvertCards(CardAlbum.Season);
