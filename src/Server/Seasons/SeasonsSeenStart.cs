/*
 * Marks the start of the regular season as seen, through SeasonSeen.
 */
namespace GameServer;

sealed class SeasonsSeenStart() : SeasonSeen("seasons");
