namespace Ridar;

/// <summary>Notes the lines of that kind.</summary>
sealed class TestHandler : SpecialChatHandler
{
    public List<string> Heard { get; } = [];
    public override int Kind => Constants.Chat.Messages.TeamRecruitment;

    public override void messageReceived(SocketManager.Quote line) => Heard.Add($"{line.message}: {line.metaData}");
}
