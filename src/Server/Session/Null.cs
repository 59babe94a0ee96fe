/*
 * A command that does nothing of its own when it runs.
 */
namespace GameServer;

sealed class Null : Command
{
    protected override void Run() { }
}
