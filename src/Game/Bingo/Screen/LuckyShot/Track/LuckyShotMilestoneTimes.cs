/*
 * Names the live feature and makes its start and end from an id.
 */
namespace Ridar;

sealed class LuckyShotMilestoneTimes() : LiveFeature("lucky_shot_milestone",
    static id => new Server.LuckyShotMilestoneStart(id), static id => new Server.LuckyShotMilestoneEnd(id));
