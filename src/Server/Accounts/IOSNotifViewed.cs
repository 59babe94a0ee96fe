namespace GameServer;

/// <summary>The player was asked whether they want push messages.</summary>
sealed class IOSNotifViewed : Command
{
    protected override void Run() => Count("notif_prompts");
}
