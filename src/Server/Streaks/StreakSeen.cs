namespace GameServer;

/// <summary>Notes what the player was shown of the streak that runs.</summary>
abstract class StreakSeen(string rowSet, string column) : Command
{
    protected override void Run() => See(Rules.Running(rowSet) ?? throw new Refusal(ReplyCode.Refused, "none runs"));

    protected virtual void See(IRuleRow streak) => streak.Set(column, 1);
}
