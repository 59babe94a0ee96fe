namespace GameServer;

/// <summary>Only carries what rides along with every request.</summary>
sealed class EmptyRequest : Command
{
    protected override void Run() { }
}
