namespace GameServer;

/// <summary>The packages that the game should know of.</summary>
sealed class SalePackagesGet : Command
{
    protected override void Run() => Reply["sales"] = SalePackage.Known(Design, Now).Select(static object? (package) => package.Shown).ToList();
}
