namespace GameServer;

/// <summary>Counts players whom a link has brought. What it said is the game's business: a code in it, for one, comes in a command of its own.</summary>
sealed class LogRunParameters : Command
{
    protected override void Run() => Count("links_followed");
}
