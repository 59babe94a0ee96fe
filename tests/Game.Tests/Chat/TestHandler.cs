/*
 * Collects in `Heard` the chat lines of kind 99, which `TestTools` gives to lines being sent.
 */
namespace Ridar;

/// <summary>Notes the lines of that kind.</summary>
sealed class TestHandler : SpecialChatHandler
{
    public const int Like = 99;

    public List<string> Heard { get; } = [];
    public override int Kind => Like;

    public override void messageReceived(SocketManager.Quote line) => Heard.Add($"{line.message}: {line.metaData}");
}
