namespace Ridar;

/// <summary>Somebody has answered a request: the team's requests are looked at again, by one question at a time.</summary>
public sealed class SpecialChatGiftSent : SpecialChatHandler
{
    bool _isAsking, _isOld;

    public override int Kind => Constants.Chat.Messages.GiftSent;

    public override async void messageReceived(SocketManager.Quote line)
    {
        _isOld = true;
        if (_isAsking)
            return;
        _isAsking = true;
        while (_isOld)
        {
            _isOld = false;
            await new Server.TeamsSyncRequests();
        }
        _isAsking = false;
    }
}
