namespace GameServer;

sealed class DeleteAccount : Command
{
    protected override void Run() => World.Accounts.Delete(Me.Id);
}
