namespace GameServer;

/// <summary>The player would like news by e-mail. The address stays with whoever sends them.</summary>
sealed class OptInEmail : Command
{
    protected override void Run() => Me.Personal["email_opted_in"] = 1;
}
