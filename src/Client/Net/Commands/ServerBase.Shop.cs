/*
 * Commands for the shop, chance drops, sale packages, store purchases and bonus codes. ShopBuy and
 * ChanceDropsPull first look up a cost and go through doAfford, which receives the request as a
 * delegate. The others pass their entries straight to ServerCommand. Aborting a purchase and
 * claiming a sale package are queued but never batched.
 */
namespace Ridar;

public partial class ServerBase
{
    public sealed class ShopBuy : ServerCommand
    {
        /// <summary>
        /// The cost comes from the shop_items row as it applies to Game.Me; an id without a row
        /// gives a null cost. Because the request is wrapped in a delegate, constructing ShopBuy
        /// doesn't in itself send anything: doAfford decides between that delegate and fail.
        /// </summary>
        public ShopBuy(int id, Reply? callback, bool checkAfford, Action? fail, Dictionary<string, string>? additionalParameters = null) =>
            doAfford(TypeSelect.Select("shop_items", id)?.getVXM("cost", who: Game.Me), checkAfford,
                () => syncRequest("ShopBuy", null, callback, Form(additionalParameters, ("id", id))), fail);
    }

    public sealed class ChanceDropsPull : ServerCommand
    {
        /// <summary>
        /// Same path as ShopBuy with the cost from chance_drop_groups. The optional arguments stand
        /// in another order, with fail last, and the id goes under the key chanceDropGroup.
        /// </summary>
        public ChanceDropsPull(int chanceDropType, Reply? callback, bool checkAfford, Dictionary<string, string>? additionalParameters = null, Action? fail = null) =>
            doAfford(TypeSelect.Select("chance_drop_groups", chanceDropType)?.getVXM("cost", who: Game.Me), checkAfford,
                () => syncRequest("ChanceDropsPull", null, callback, Form(additionalParameters, ("chanceDropGroup", chanceDropType))), fail);
    }

    public sealed class SalePackagesGet(Reply? callback = null) : ServerCommand("SalePackagesGet", null, callback);

    public sealed class SalePackagesRecover(Reply? callback = null) : ServerCommand("SalePackagesRecover", null, callback);

    /// <summary>
    /// The postGame argument travels as afterGame.
    /// </summary>
    public sealed class SalePackagesOpen(bool postGame, Reply? callback = null)
        : ServerCommand("SalePackagesOpen", null, callback, ("afterGame", postGame));

    public sealed class SalePackagesBuy(int salePackageId, Reply? callback = null)
        : ServerCommand("SalePackagesBuy", null, callback, ("salePackageId", salePackageId));

    public sealed class SalePackagesClaim(int salePackageId, Reply? callback = null)
        : ServerCommand("SalePackagesClaim", ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.DoNotBatch, callback, ("salePackageId", salePackageId));

    public sealed class IAPInitiate(int typeId, Map parameters, Reply? callback = null)
        : ServerCommand("IAPInitiate", null, callback, ("typeId", typeId), ("params", parameters));

    /// <summary>
    /// Needs the logId as well as the typeId, since a type alone doesn't say which attempt is
    /// meant.
    /// </summary>
    public sealed class IAPAbort(int typeId, int logId, Reply? callback = null)
        : ServerCommand("IAPAbort", ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.DoNotBatch, callback, ("typeId", typeId), ("logId", logId));

    /// <summary>What the store sold, by its receipt. The reply has "payout" where the product gives something at once.</summary>
    public sealed class IAPCredit(string receipt, Reply? callback = null) : ServerCommand("IAPCredit", null, callback, ("receipt", receipt));

    /// <summary>Claims what was bought before the game was closed. The reply has "paid".</summary>
    public sealed class IAPRecover(Reply? callback = null) : ServerCommand("IAPRecover", null, callback);

    public sealed class ClaimMobileBonus(Reply? callback = null) : ServerCommand("ClaimMobileBonus", null, callback);

    /// <summary>
    /// This form demands both callbacks, null included, which keeps it distinct from the shorter
    /// constructor below.
    /// </summary>
    public sealed class BonusCode(string code, Reply? before, Reply? after) : ServerCommand("BonusCode", before, after, ("code", code))
    {
        /// <summary>
        /// Chosen for one or two arguments. Its callback goes to the after slot, so it runs on the
        /// reply like a callback of the other commands.
        /// </summary>
        public BonusCode(string code, Reply? callback = null) : this(code, null, callback) { }
    }
}
