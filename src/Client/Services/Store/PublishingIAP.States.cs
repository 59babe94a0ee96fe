/*
 * Takes the store from StateInitializing to StateReady or StateInitializeFailed, and each purchase
 * from StateReady through StatePurchasing and back. Purchase starts one only in StateReady, so the
 * state itself keeps purchases from overlapping. Receipts from a new sale and those that
 * Unfinished collects both go through Credit, which lets the store drop them only after the server
 * has answered for them.
 */
namespace Ridar;

public sealed partial class PublishingIAP
{
    static readonly (PublishingEngine.DistributionPlatform Store, string Column)[] _stores =
    [
        (PublishingEngine.DistributionPlatform.AppleAppStore, "itunes_package"),
        (PublishingEngine.DistributionPlatform.GooglePlay, "play_package"),
        (PublishingEngine.DistributionPlatform.AmazonApps, "amazon_package"),
    ];

    sealed class StateInitializing : State<PublishingIAP>
    {
        /// <summary>
        /// Without a catalogue the store is never opened, and the game can sell at once. If the
        /// table isn't found, the state stays as it is and Purchase answers onNotInitialized.
        /// </summary>
        public override void enter()
        {
            if (!HasCatalogue)
                toState<StateReady>();
            else if (TypeSelect.Select("iaps") is { } table)
                Open(table);
        }

        /// <summary>
        /// Success and failure both leave through here, so InitCallback comes either way and isn't
        /// told which it was.
        /// </summary>
        public override void exit()
        {
            base.exit();
            InitCallback?.Invoke();
        }

        async void Open(TypeTable table)
        {
            List<IStore.Product> products = Products(table);
            Helpers.Log($"PublishingIAP - IAP Sending {products.Count} products");
            string? failure = await Await.Outside(() => Store.Open(products), static error => error.Message);
            // The machine may have moved on during the wait; a late answer must not pull it out of
            // its new state.
            if (exited)
                return;
            Helpers.Log(failure == null ? "PublishingIAP - On initialized!" : $"PublishingIAP - On Init Failed! {failure}");
            if (failure == null)
                toState<StateReady>();
            else
                toState<StateInitializeFailed>();
        }

        /// <summary>What is sold in some store. An id that two products share belongs to the first.</summary>
        static List<IStore.Product> Products(TypeTable table)
        {
            List<IStore.Product> products = [];
            HashSet<(PublishingEngine.DistributionPlatform, string)> taken = [];
            foreach (TypeRow row in table.rows)
            {
                if (!row.getBool("active") || !_stores.Any(store => IdIn(store.Column).Length > 0))
                    continue;
                Dictionary<PublishingEngine.DistributionPlatform, string> ids = [];
                // Ids are compared within one store only, so the same id may stand in two columns.
                // If rows 1 and 2 share a play_package, row 1 keeps it and row 2 is still added,
                // without an id for Google Play.
                foreach ((PublishingEngine.DistributionPlatform store, string column) in _stores)
                    if (IdIn(column) is { Length: > 0 } id && taken.Add((store, id)))
                    {
                        ids[store] = id;
                        Helpers.Log($"PublishingIAP - IAP Adding {id}");
                    }
                products.Add(new(row.id, ids));

                string IdIn(string column) => row.hasColumn(column) ? row.getString(column) : "";
            }
            return products;
        }
    }

    sealed class StateReady : State;

    sealed class StateInitializeFailed : State;

    /// <summary>The server opens an order, the store sells, and the server credits what the receipt says.</summary>
    sealed class StatePurchasing(int typeId, Map purchaseData, IIAPDelegate buyer) : State<PublishingIAP>
    {
        public override async void enter()
        {
            buyer.onTranscationBegan();
            Action<IIAPDelegate> outcome = await Buy();
            toState<StateReady>(); // whoever is told may buy the next thing
            outcome(buyer);
            buyer.onTranscationEnd();
        }

        /// <summary>
        /// Returns the call that will tell the buyer the outcome instead of making it, so that
        /// enter can change the state first.
        /// </summary>
        async Task<Action<IIAPDelegate>> Buy()
        {
            ServerRequest opened = await new ServerBase.IAPInitiate(typeId, purchaseData);
            if (!opened.wasSuccessful)
                return buyer => buyer.onServerFailed(opened);
            int order = Values.IntOrZero(opened.parsed!.GetValueOrDefault("logId"));
            // An exception from the store becomes a sale without a receipt, and so ends like a
            // refused one, with the order aborted.
            IStore.Sale sale = await Await.Outside(() => Store.Buy(typeId, order), static error => new(null, WhyNot: error.Message));
            // Must come before the receipt check: a pending sale without a receipt would otherwise
            // have its order aborted while the payment may still arrive.
            if (sale.IsPending)
                return static buyer => buyer.onTransactionPending();
            if (sale.Receipt is not { } receipt)
            {
                _ = new ServerBase.IAPAbort(typeId, order);
                return buyer => buyer.onTransactionFailed(sale.WhyNot);
            }
            // Told before the server is asked, so that a buyer who hears onServerFailed afterwards
            // knows that the money is spent.
            buyer.onTranscationSuccess();
            buyer.onServerProcessingBegan();
            ServerRequest credited = await Credit(receipt);
            return credited.wasSuccessful
                ? buyer => buyer.onServerSuccess(credited, new() { ["typeId"] = typeId, ["order"] = order, ["receipt"] = receipt })
                : buyer => buyer.onServerFailed(credited);
        }
    }

    /// <summary>What was paid for and not given, because the game was closed in between or the payment came later.</summary>
    public static async Task<VexmorMLNode> Unfinished()
    {
        List<object?> payout = [];
        // A store that throws counts as having no receipts, so the server is still asked for its
        // own list below.
        foreach (string receipt in await Await.Outside(() => Store.Unfinished(), static _ => []))
            Add(await Credit(receipt), "payout");
        Add(await new ServerBase.IAPRecover(), "paid");
        return VexmorML.Make(payout);

        void Add(ServerRequest reply, string key)
        {
            // A failed reply adds nothing. That includes DoneBefore, so a purchase credited
            // earlier isn't shown as a payout again.
            if (reply.wasSuccessful)
                payout.AddRange(reply.parsed!.GetValueOrDefault(key) as List<object?> ?? []);
        }
    }

    /// <summary>Has the server credit a purchase. The store may forget it as soon as that was done, now or before.</summary>
    static async Task<ServerRequest> Credit(string receipt)
    {
        ServerRequest reply = await new ServerBase.IAPCredit(receipt);
        // After any other failure the store keeps the receipt, and Unfinished can try it again.
        // DoneBefore has to finish it too, or a receipt whose first reply was lost would keep
        // coming back.
        if (reply.wasSuccessful || reply.code == ReplyCode.DoneBefore)
            Store.Finish(receipt);
        return reply;
    }
}
