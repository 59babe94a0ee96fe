namespace GameServer;

/// <summary>One start of the game.</summary>
sealed class LogSession : Command
{
    protected override void Run() => Count("sessions");
}
