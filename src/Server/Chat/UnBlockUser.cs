/*
 * Lifts only the player's own block; somebody not blocked changes nothing.
 */
namespace GameServer;

sealed class UnBlockUser : Command
{
    protected override void Run()
    {
        if (Me["blocked_users"].TryFind(Text("userId"), out Row? blocked))
            Me["blocked_users"].Delete(blocked);
    }
}
