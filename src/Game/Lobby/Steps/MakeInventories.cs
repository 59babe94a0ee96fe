/*
 * Requests the inventory bar's instance and ends at once.
 */
namespace Ridar;

sealed class MakeInventories : LobbyStep
{
    public override string Name => "makeInventories";

    public override Task Run()
    {
        InventoryBar.GetInstance();
        return Task.CompletedTask;
    }
}
