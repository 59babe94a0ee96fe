/*
 * Claims one payout, as a lobby step, from each package row whose claims due by now exceed its
 * "claims" count, and shows what was received.
 */
namespace Ridar;

/// <summary>Packages that pay for days: what is due today.</summary>
sealed class ClaimSalePackages : LobbyStep
{
    public override string Name => "claimSalePackages";
    public override string After => "checkBackstagePass";
    public override bool IsDue => Due.Any();

    static IEnumerable<VexmorRow> Due => Game.Me!.getRowSet("sale_packages").Where(static row => SalePackageClaims.Due(row, ServerTime.Now) > row.getInt("claims"));

    public override async Task Run()
    {
        // Due reads the live rows lazily, so the array fixes the list before the first await.
        foreach (VexmorRow row in Due.ToArray())
            await ModalItemsReceived.Make(await new ServerBase.SalePackagesClaim(row.getInt("id")), new("Today from your package!"));
    }
}
