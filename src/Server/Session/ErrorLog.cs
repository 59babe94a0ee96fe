namespace GameServer;

sealed class ErrorLog : Command
{
    protected override void Run() => World.Log($"Player {Me.Id} reports: {Dispatcher.Shown(Text("command"), 500)}");
}
