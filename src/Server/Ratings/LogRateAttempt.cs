namespace GameServer;

/// <summary>The player was asked to rate the game.</summary>
sealed class LogRateAttempt : Command
{
    protected override void Run()
    {
        Me.Personal.Add("rate_attempts", 1);
        Me.Personal["rate_attempt_time"] = Now;
    }
}
