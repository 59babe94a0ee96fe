namespace GameServer;

/// <summary>One start of the game.</summary>
sealed class LogSession : Command
{
    protected override void Run() => Me["stats"]["sessions"].Add("c", 1);
}
