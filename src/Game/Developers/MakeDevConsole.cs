/*
 * Creates the developers' overlay once the lobby is there, on the DoNotDestroy layer, and opens
 * its stats at once when the player's own row has dev_stats at 1.
 */
namespace Ridar;

/// <summary>Developers get their tools with the lobby; nobody else ever does.</summary>
sealed class MakeDevConsole : LobbyStep
{
    const string Key = "zemb_dev_console";

    public override string Name => "makeDevConsole";
    public override bool IsDue => Game.Me!.isDev() && Helpers.GetPrefabRow(Key) != null;

    public override Task Run()
    {
        if (Helpers.CreatePrefab<DeveloperOverlayController>(Key, CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy)) is not { } overlay || !Exists(overlay.Object))
            return Task.CompletedTask;
        // IsDue has already found this row, so Run counts on being called only when that holds.
        overlay.initialize(Helpers.GetPrefabRow(Key)!);
        if (Game.Me!.defaultRow.getInt("dev_stats") == 1)
            overlay.openStats();
        return Task.CompletedTask;
    }
}
