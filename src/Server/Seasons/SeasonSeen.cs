namespace GameServer;

/// <summary>The player has seen that a season has begun, and what the last one still had for them.</summary>
abstract class SeasonSeen(string rowSet) : Command
{
    protected override void Run()
    {
        Me[rowSet][1]["seen_start"] = 1;
        LateRewards.Seen(Call);
    }
}
