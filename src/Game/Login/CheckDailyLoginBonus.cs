/*
 * Needs only rows in the bonus table to be due; mainQueue itself checks whether today's bonus is
 * ready.
 */
namespace Ridar;

sealed class CheckDailyLoginBonus : LobbyStep
{
    public override string Name => "checkDailyLoginBonus";
    public override string After => "checkForDailyLoginReward";
    public override bool IsDue => TypeSelect.Select(DailyLoginBonusSync.Table) is { count: > 0 };

    public override Task Run() => Context.Get<DailyLoginBonusSync>()!.mainQueue();
}
