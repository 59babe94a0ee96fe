/*
 * Holds the ways to pay for an offer, one class each: a sale, a store product, a watched
 * advertisement or things of the game. Each answers the same questions about price, cost, payout,
 * discount and availability, and does the buying. ParentState checks what the row itself demands,
 * and the others add their own conditions. A change in the requirement, the sale or the ad
 * placement calls the item's checkAvailable, so a state has to be disposed to end those
 * subscriptions. Buy returns the server's reply, or null with a text for the player, where an
 * empty text means there is nothing to tell.
 */
namespace Ridar;

public sealed partial class ShopItem
{
    /// <summary>How an offer is paid for. By itself it is for those that only stand in their row, and can't be bought.</summary>
    class ParentState
    {
        protected const string Failed = "The purchase didn't go through. Please try again.";

        protected readonly ShopItem _m;
        readonly VexmorMLNode? _reqML;

        public ParentState(ShopItem item)
        {
            _m = item;
            // Without a row there is no requirement to watch; _reqML stays null, which dispose
            // checks for.
            if (item.type == null)
                return;
            _reqML = item.type.getVXM("req_ml");
            _reqML.activateEvents(0);
            _reqML.onProgress += updateReqML;
        }

        public virtual string Price => "";
        public virtual VexmorMLNode? Cost => null;
        public virtual VexmorMLNode? Payout => null;
        public virtual int Discount => 0;

        /// <summary>
        /// An item without a row passes. Otherwise the row must be active, its requirement
        /// affordable and its buys below max_buys, where -1 means no limit: with a max_buys of 3,
        /// two earlier buys pass and three don't.
        /// </summary>
        public virtual bool isAvailable() => _m.type is not { } type ||
            type.getInt("active") == 1 && _reqML!.canAfford() && type.getInt("max_buys") is var most && (most == -1 || _m._row!.getInt("buys") < most);

        public virtual void setupDisplayContent(Map shown) { }

        /// <summary>The server's reply; or null, and what the player is to be told, if anything.</summary>
        public virtual Task<(ServerRequest? Reply, string WhyNot)> Buy(Map data, bool convertItems) => Task.FromResult(No());

        protected static (ServerRequest?, string) No(string whyNot = Failed) => (null, whyNot);

        void updateReqML(VexmorML rule) => _m.checkAvailable();

        public virtual void dispose()
        {
            if (_reqML == null)
                return;
            _reqML.onProgress -= updateReqML;
            _reqML.dispose();
        }
    }

    sealed class StateSale : ParentState
    {
        public StateSale(ShopItem item, SalePackages.Sale? sale) : base(item)
        {
            // The sale may be null: then isAvailable is false, the display gets nothing and Buy
            // falls back to the base's refusal.
            Sale = sale;
            if (sale != null)
                sale.onUpdateAvailablilty += updateSaleAvailable;
        }

        public SalePackages.Sale? Sale { get; }
        /// <summary>
        /// isIAP decides between this text and Cost, so a sale fills one of them and never both.
        /// Developers who have the setting on also see the sale's id on a second line.
        /// </summary>
        public override string Price => Sale is { isIAP: true } sale ? $"{sale.iapPrice}{(SeesIds ? $"\n(id: {sale.id})" : "")}" : "";
        public override VexmorMLNode? Cost => Sale is { isIAP: false } sale ? sale.cost : null;
        public override VexmorMLNode? Payout => Sale?.payout;
        public override int Discount => Sale?.discount ?? 0;

        static bool SeesIds => Game.Me!.isDev() && Game.Me.getInt("sale_id_visible") > 0;

        public override bool isAvailable() => base.isAvailable() && Sale?.isAvailable() == true;

        public override void setupDisplayContent(Map shown)
        {
            if (Sale is not { } sale)
                return;
            // TryAdd keeps looks that are already in the map, while the name, price, cost and
            // times below overwrite whatever is there, the theme's overrides included.
            foreach ((string key, object? look) in sale.themeType is { } theme && theme.hasColumn("sprite_overrides") ? theme.getJsonDictionary("sprite_overrides") ?? [] : [])
                shown.TryAdd(key, look);
            (shown["name"], shown["price"], shown["cost"]) = (sale.definition.GetValueForKey("name", ""), Price, Cost);
            (shown["end_time"], shown["time_left"]) = (sale.endTime, sale.timeLeft);
            shown["value"] = sale.isIAP ? sale.localizedValue : "";
            // The payout goes into the map only for sales claimed more than once, with its amounts
            // rewritten: 500 coins claimed 3 times read "3 × 500". The texts are written into the
            // tokens of the very node that is displayed.
            if (sale.claimCount > 1)
                foreach (VexmorMLLeaf token in ((VexmorMLNode)(shown["payout"] = sale.payout)).tokens.OfType<VexmorMLLeaf>())
                    token.data["amount_override"] = $"{sale.claimCount} × {Helpers.Number(token.target())}";
        }

        public override Task<(ServerRequest? Reply, string WhyNot)> Buy(Map data, bool convertItems) =>
            Sale?.buy(data, Helpers.ServerAdditionalParameters(true)) ?? base.Buy(data, convertItems);

        void updateSaleAvailable(SalePackages.Sale sale) => _m.checkAvailable();

        public override void dispose()
        {
            base.dispose();
            if (Sale != null)
                Sale.onUpdateAvailablilty -= updateSaleAvailable;
        }
    }

    sealed class StateIAP(ShopItem item) : ParentState(item)
    {
        /// <summary>
        /// Needs an item with a row. The product may still be missing; then the offer has no price
        /// or payout and isn't available.
        /// </summary>
        readonly TypeRow? _iap = TypeSelect.Select("iaps", item.type!.getInt("iap"));

        public override string Price => _iap == null ? "" : PublishingIAP.FormattedPrice(_iap.id);
        public override VexmorMLNode? Payout => _iap == null ? null : ShopPayout.OfProduct(RuleWorld.Instance, _iap, _m.type);
        public override int Discount => _iap == null ? 0 : PublishingIAP.DiscountPercent(_iap.id);

        public override bool isAvailable() => _iap?.getInt("active") == 1 && base.isAvailable();

        public override void setupDisplayContent(Map shown)
        {
            if (_iap == null)
                return;
            // A name that is already there stays, but price and value are overwritten. The value
            // is left empty unless there is a discount.
            shown.TryAdd("name", _iap.getStringLocalized("name"));
            (shown["price"], shown["value"]) = (Price, Discount > 0 ? PublishingIAP.LocalizedValue(_iap.id, _iap.getFloat("value_usd")) : "");
        }

        public override async Task<(ServerRequest? Reply, string WhyNot)> Buy(Map data, bool convertItems)
        {
            // Relies on the product being there, which isAvailable has to confirm first.
            PublishingIAP.Outcome outcome = await PublishingIAP.Buy(_iap!.id, data, Helpers.ServerAdditionalParameters(convertItems));
            if (outcome.Reply == null)
                return No(outcome.WhyNot);
            // Reached only with a reply, so a purchase that ended without one isn't logged.
            AnalyticsManager.LogTransactionEvent("transaction", new()
            {
                ["iapTypeID"] = _iap.id, ["shopItemID"] = _m.id, ["salePackageID"] = 0, ["productInfo"] = outcome.Record, ["usd_cost"] = _iap.getString("price_usd"),
            }, Helpers.ServerRequestPayout(outcome.Reply));
            return (outcome.Reply, "");
        }
    }

    sealed class StateAdView : ParentState
    {
        readonly TypeRow? _adRow;
        AdPlacement? _placement;

        public StateAdView(ShopItem item) : base(item)
        {
            _adRow = TypeSelect.Select("ad_placements", item.type!.getInt("ad_placement"));
            initPlacement();
        }

        public override VexmorMLNode? Payout => _adRow?.getVXM("payout");

        /// <summary>
        /// Called from the constructor and again on each availability check, since the ad player
        /// may not be ready at first. Once a placement is found the first condition returns early,
        /// so checkAvailable is subscribed only once.
        /// </summary>
        void initPlacement()
        {
            if (_placement != null || _adRow == null || !AdPlayer.IsReady || AdPlayer.GetPlacement(_adRow.id) is not { } placement)
                return;
            _placement = placement;
            placement.onUpdateAvailable += _m.checkAvailable;
        }

        public override bool isAvailable()
        {
            initPlacement();
            return _placement != null && base.isAvailable() && _placement.isAvailable();
        }

        public override async Task<(ServerRequest? Reply, string WhyNot)> Buy(Map data, bool convertItems)
        {
            ServerRequest? rewarded = null;
            // The wait ends when the view's result is anything but Watched, which leaves rewarded
            // null, or when a successful reply has been stored.
            await Await.Callback(done => _placement!.play(result =>
            {
                if (result != AdPlayer.ViewResult.Watched)
                    done();
            }, reply =>
            {
                if (!reply.wasSuccessful)
                    return; // it has failed, then
                rewarded = reply;
                done();
            }, new() { ["shopItemId"] = Values.Text(_m.id) }));
            // An ad that wasn't watched to the end gives an empty text instead of the failure
            // message.
            return rewarded == null ? No("") : (rewarded, "");
        }

        public override void dispose()
        {
            base.dispose();
            // Only a placement that was found has been subscribed to.
            if (_placement != null)
                _placement.onUpdateAvailable -= _m.checkAvailable;
        }
    }

    /// <summary>Paid with things of the game.</summary>
    sealed class StateVXM(ShopItem item) : ParentState(item)
    {
        public override VexmorMLNode Cost => _m.type!.getVXM("cost");
        public override VexmorMLNode Payout => _m.type!.getVXM("payout");

        public override void setupDisplayContent(Map shown)
        {
            shown["cost"] = Cost;
            // What comes in under "value" is raw token data; it is replaced by the node made from
            // it. Without it there is no discount to work out either.
            if (!shown.TryGetValue("value", out object? tokens))
                return;
            VexmorMLNode value = VexmorML.Make(tokens);
            shown["value"] = value;
            // A cost of 80 against a value of 100 gives 100 * (1 - 0.8) = 20 percent. The check
            // avoids dividing by zero, and a discount that is already in the map wins.
            if (value.target() > 0)
                shown.TryAdd("discount", (int)Math.Round(100 * (1 - Cost.target() / value.target())));
        }

        public override async Task<(ServerRequest? Reply, string WhyNot)> Buy(Map data, bool convertItems)
        {
            Dictionary<string, string> along = Helpers.ServerAdditionalParameters(convertItems);
            // The caller's values are added last and as text, so they replace additional
            // parameters of the same key.
            foreach ((string key, object? value) in data)
                along[key] = Values.Text(value);
            ServerRequest? bought = null;
            // Both the reply and the fail callback end the wait, but only the reply sets bought.
            await Await.Callback(done => _ = new ServerBase.ShopBuy(_m.id, reply =>
            {
                bought = reply;
                done();
            }, checkAfford: true, fail: done, along));
            // A null here means that no reply came, and the player is told nothing; a reply
            // without success gives the general failure text.
            if (bought?.wasSuccessful != true)
                return No(bought == null ? "" : Failed);
            AnalyticsManager.LogTransactionEvent("transaction", new()
            {
                ["iapTypeID"] = 0, ["shopItemID"] = _m.id, ["costML"] = _m.type!.getRaw("cost"), ["salePackageID"] = 0,
            }, Helpers.ServerRequestPayout(bought));
            return (bought, "");
        }
    }
}
