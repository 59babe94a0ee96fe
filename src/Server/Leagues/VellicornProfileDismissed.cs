namespace GameServer;

/// <summary>The player keeps the name they have, and isn't asked again.</summary>
sealed class VellicornProfileDismissed : Command
{
    protected override void Run() => Me.Personal[VellicornProfileUpload.Offered] = 1;
}
