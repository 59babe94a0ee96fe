namespace Ridar;

/// <summary>Somebody has answered a request: the team's requests are looked at again.</summary>
public sealed class SpecialChatGiftSent : SpecialChatHandler
{
    public override int Kind => Constants.Chat.Messages.GiftSent;

    public override void messageReceived(SocketManager.Quote line) => _ = new Server.TeamsSyncRequests();
}
