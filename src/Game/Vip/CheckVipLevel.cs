/*
 * Runs VipSync's mainQueue as a lobby step when canLevelUp is true; Run relies on IsDue having
 * found a VipSync.
 */
namespace Ridar;

sealed class CheckVipLevel : LobbyStep
{
    static VipSync? Levels => Context.Get<VipSync>();

    public override string Name => "checkVipLevel";
    public override string After => "checkVIPTierUp";
    public override bool IsDue => Levels is { canLevelUp: true };

    public override Task Run() => Levels!.mainQueue();
}
