/*
 * Ends the "skelpin" occasion entirely through the behaviour inherited from OccasionEnd.
 */
namespace GameServer;

sealed class SkelpinEnd() : OccasionEnd("skelpin");
