namespace Ridar;

/// <summary>From here on the messaging service may say something, and what it has kept so far comes first.</summary>
sealed class ShowInAppMessages : LobbyStep
{
    public override string Name => "enableIAM";

    public override Task Run()
    {
        NotificationWrapper.EnableInAppMessages();
        return NotificationWrapper.DisplayNextInAppMessage();
    }
}
