/*
 * Deletes one of the player's own messages; an unknown number changes nothing.
 */
namespace GameServer;

sealed class MessagesDelete : Command
{
    protected override void Run()
    {
        if (Me["messages"].TryFind(Text("messageId"), out Row? letter))
            Me["messages"].Delete(letter);
    }
}
