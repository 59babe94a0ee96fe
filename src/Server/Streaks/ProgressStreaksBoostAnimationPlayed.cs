/*
 * Sets "boost_animation_played" to 1 on the running streak; CollectDiamonds sets it back to 0 on a
 * loss.
 */
namespace GameServer;

sealed class ProgressStreaksBoostAnimationPlayed() : StreakSeen(DiamondDaubs.RowSet, "boost_animation_played");
