/*
 * Plays purchases for money from the order to the credited gems, also when the game is killed, the
 * payment comes late or a request comes twice. PublishingIAP.Purchase places an order, the store
 * opens a window in which Choose taps an outcome, and a Buyer notes the callbacks. The payment is
 * credited by its receipt, and an offer with a claim of its own then uses it up, which Unused
 * tracks. Tests that restart the game build two Plays in turn on one folder, and the second
 * collects what is still owed through PublishingIAP.Unfinished or the lobby.
 */
using System.Text;
using GameServer;

namespace GameTests;

public sealed class PurchaseTests
{
    const int Purse = 2;

    /// <summary>
    /// Notes the callbacks in the order in which they come, so that a test can compare the whole
    /// course of a purchase, and keeps the receipt of the last one credited.
    /// </summary>
    internal sealed class Buyer : PublishingIAP.IIAPDelegate
    {
        public List<string> Heard { get; } = [];
        public string Receipt { get; private set; } = "";

        public void onFailedToInitialize() => Heard.Add("failed to initialize");
        public void onInvalidProduct() => Heard.Add("invalid");
        public void onNotInitialized() => Heard.Add("not initialized");
        public void onProductNotAvailable() => Heard.Add("not available");
        public void onTransactionFailed(string reason) => Heard.Add("failed");
        public void onTranscationAlreadyInProgress() => Heard.Add("in progress");
        public void onTransactionPending() => Heard.Add("pending");
        public void onServerSuccess(ServerRequest reply, Map purchase)
        {
            Heard.Add("credited");
            Receipt = (string)purchase["receipt"]!;
        }

        public void onServerFailed(ServerRequest reply) => Heard.Add("refused");
        public void onTranscationEnd() => Heard.Add("end");
    }

    /// <summary>
    /// Payments for Purse that no offer has used yet: 1 after a credit that still waits for its
    /// claim, 0 when all is settled. The var pattern matches whatever the row is and only names it.
    /// </summary>
    static int Unused => Game.Me!.getRowSet("iaps").getOrCreate(Purse) is var row ? row.getInt("buys") - row.getInt("uses") : 0;
    static int Gems => Game.Me!.getRowSet("currencies").getOrCreate(27).getInt("amount");

    /// <summary>They may choose how a purchase goes.</summary>
    static ServerOptions ForDevelopers(ServerOptions options) => options with { IsDeveloper = static _ => true };

    /// <summary>
    /// The button is a path below the window's paper, such as first or more/second. This waits
    /// until a store window is open, so a purchase must be under way, and two windows at once would
    /// make Single throw.
    /// </summary>
    internal static void Choose(Play play, string button)
    {
        play.Host.Until(() => MonoModal.OpenModals.OfType<ModalInPlaceOf>().Any());
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find($"panel/paper/{button}")!);
    }

    [Theory]
    [InlineData("first", "credited, end", 100)]
    [InlineData("more/second", "pending, end", 0, true)]
    [InlineData("more/third", "failed, end", 0, true)]
    [InlineData("more/last", "failed, end", 0)]
    public void A_purchase_goes_as_it_is_chosen(string button, string outcome, int gems, bool isDeveloper = false)
    {
        using Play play = new(isDeveloper ? ForDevelopers : null);
        play.MakeLayers();
        int before = Gems;
        Buyer buyer = new(), hasty = new();
        PublishingIAP.Purchase(Purse, buyer);
        // Sent while the first purchase is still open, so it is turned away with "in progress"
        // alone and hears no "end".
        PublishingIAP.Purchase(Purse, hasty);
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalInPlaceOf]);
        // Developers get two more buttons, for a payment that is pending and one that fails.
        Assert.Equal(isDeveloper ? 4 : 2, MonoModal.OpenModals[^1].Object.Find("panel/paper")!.GetAllBelow<AnimButton>().Count);
        Choose(play, button);
        play.Host.Until(() => buyer.Heard.Count == 2);
        // A callback too many would arrive now and show in the joined text.
        play.Host.Run(1);
        Assert.Equal((outcome, "in progress", before + gems, 0), (string.Join(", ", buyer.Heard), string.Join(", ", hasty.Heard), Gems, Unused));
    }

    /// <summary>Two offers of 50 gems, the first of which can be bought once.</summary>
    static readonly Func<ServerOptions, ServerOptions> _offer = Design.With(
        ("exchanges", """{"id": 93, "name": "Offers", "type_table": "offers", "players_claim": 1}"""),
        ("offers", """
            {"max_exchanges": "int", "req_ml": "rule", "cost_ml": "rule", "payout_ml": "rule"}
            {"id": 1, "max_exchanges": 1, "req_ml": [], "cost_ml": [{"type": "iap", "typeId": 2}],
            "payout_ml": [{"type": "cell", "rowSet": "currencies", "rowKey": "27", "column": "amount", "operator": "+=", "target": 50}]}
            {"id": 2, "max_exchanges": -1, "req_ml": [], "cost_ml": [{"type": "iap", "typeId": 2}],
            "payout_ml": [{"type": "cell", "rowSet": "currencies", "rowKey": "27", "column": "amount", "operator": "+=", "target": 50}]}
            """));

    /// <summary>What the game says that it buys, what it sends to claim that, and the coins and gems that come of it.</summary>
    static (int Product, Dictionary<string, string> Said, Func<Action, object>? Claim, (int, int) Gain) Kind(string what) => what switch
    {
        "offer" => (Purse, new() { ["iap_exchange_key"] = "offers.1" }, static done => new ServerBase.ExchangesComplete(93, 1, false, null, _ => done()), (0, 50)),
        "bundle" => (138, new() { ["iap_exchange_key"] = "shop_diy_items.1", ["choices"] = "[12, 11, 11]" },
            static done => new Server.ShopDIYClaim(1, [12, 11, 11], after: _ => done()), (2900, 30)),
        "package" => (121, new() { ["salePackageId"] = $"{SalePackage}" }, null, (260, 0)),
        _ => (Purse, [], null, (0, 100)),
    };

    /// <summary>A week of coins, as it is sold now.</summary>
    static int SalePackage { get; set; }

    static (int Coins, int Gems) Owned => (Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount"), Gems);

    /// <summary>
    /// Crosses four kinds of purchase with seven places to stop, less the two claim commands for
    /// kinds that don't send them: 4 times 5 plus 2 gives 22 cases. No command is called "nothing",
    /// so there the game runs to the end.
    /// </summary>
    public static TheoryData<string, string> Kills => new(from what in new[] { "offer", "bundle", "package", "product" }
        from last in new[] { "IAPInitiate", "TrialStoreBuy", "IAPCredit", "TrialStoreFinish", "ExchangesComplete", "ShopDIYClaim", "nothing" }
        where last switch { "ExchangesComplete" => what == "offer", "ShopDIYClaim" => what == "bundle", _ => true }
        select (what, last));

    /// <summary>The game ends when the server has done the named command, before it hears of that.</summary>
    [Theory]
    [MemberData(nameof(Kills))]
    public void What_was_paid_for_comes_once_wherever_the_game_was_killed(string what, string last)
    {
        // Both Plays work on this folder, which is how the second knows the player and the order
        // of the first. It is deleted only after both have ended.
        string folder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        bool killed = false;
        (int Coins, int Gems) before, gain;
        // The server carries out the command and only its reply is dropped. Since killed stays
        // true, the replies after it are lost too, as for a game that is gone.
        using (Play play = new(options => _offer(options) with { AlterReply = (command, reply) => (killed |= command == last) ? null : reply }, folder))
        {
            play.MakeLayers();
            // The id has to be known before Kind is called, which writes it into what the purchase
            // sends.
            play.Ask(static done => _ = new ServerBase.SalePackagesGet(reply =>
            {
                SalePackage = ((List<object?>)reply.parsed!["sales"]!).Cast<Map>().First(static sale => sale["name"] is "A week of coins").GetValueForKey("id", 0);
                done();
            }));
            before = Owned;
            (int product, Dictionary<string, string> said, Func<Action, object>? claim, gain) = Kind(what);
            Buyer buyer = new();
            // A package or a plain product has no claim of its own, as the credit already pays it
            // out.
            bool claimed = claim == null;
            PublishingIAP.Purchase(product, buyer, processData: said);
            // Without the reply to its order the game doesn't open the store, so there would be no
            // window to choose in.
            if (last != "IAPInitiate")
                Choose(play, "first");
            play.Host.Until(() => killed || buyer.Heard.Contains("credited"));
            if (!killed && claim != null)
                _ = claim(() => claimed = true);
            play.Host.Until(() => killed || claimed);
        }
        // The game starts again on the same folder, with the design kept there, and this time
        // hears the replies.
        using (Play play = new(folder: folder, change: options => options with { DesignFolder = Path.Combine(folder, "design") }))
        {
            play.MakeLayers();
            // The first start collects what is owed. The second must find nothing more to give.
            for (int start = 0; start < 2; start++)
                play.Ask(static done => PublishingIAP.Unfinished().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
            // Killed at the order, nothing was paid, so nothing may come.
            if (last == "IAPInitiate")
                gain = default;
            Assert.Equal((before.Coins + gain.Coins, before.Gems + gain.Gems, 0), (Owned.Coins, Owned.Gems, Unused));
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The store opens only for what costs just that product, and what the player may have now.</summary>
    [Theory]
    [InlineData(13, "iap_exchange_key", "shop_items.3", true)]
    [InlineData(11, "iap_exchange_key", "shop_items.3", false)]
    [InlineData(13, "iap_exchange_key", "shop_items.61", false)]
    [InlineData(13, "iap_exchange_key", "shop_chain_items.2", false)]
    [InlineData(102, "iap_exchange_key", "shop_items.501", false)]
    [InlineData(13, "", "", false)]
    [InlineData(2, "", "", true)]
    [InlineData(1, "shopItemId", "602", true)]
    [InlineData(2, "shopItemId", "602", false)]
    [InlineData(121, "salePackageId", "100001", false)]
    public void An_order_is_for_an_offer_that_is_sold_for_it(int product, string key, string offer, bool accepted)
    {
        using Play play = new();
        int? code = null;
        // Product 13 is accepted for shop_items.3, and 11 is refused for the same offer. Without
        // an offer 2 is sold but 13 is not.
        _ = new ServerBase.IAPInitiate(product, new() { [key] = offer }, reply => code = reply.code);
        play.Host.Until(() => code != null);
        Assert.Equal(accepted ? ReplyCode.Success : ReplyCode.Refused, code);
    }

    /// <summary>The payment comes when the sale, or the game itself, is long over.</summary>
    [Theory]
    [InlineData(13, "shop_items.3", "", 3750, 0)]
    [InlineData(138, "shop_diy_items.1", "[11, 11, 12]", 2900, 30)]
    public void What_was_promised_comes_when_it_is_paid(int product, string offer, string choices, int coins, int gems)
    {
        string folder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        (int Coins, int Gems) before;
        // Both Plays share this clock, so the day that passes between them counts for the second.
        ManualTime time = new();
        // The sale ends 60 seconds from now, so it runs at the order and is over when the payment
        // comes.
        Func<ServerOptions, ServerOptions> sale = Design.With(
            ("new_player", Design.Row(91, "sales", "1", $$"""{"start_time": 1, "end_time": {{time.GetUtcNow().ToUnixTimeSeconds() + 60}}}""")),
            ("new_player", Design.Row(92, "shop_items", "3", """{"first_purchase_last_claim": 2000000000}""")));
        using (Play play = new(options => ForDevelopers(sale(options)), folder, time))
        {
            play.MakeLayers();
            before = Owned;
            PublishingIAP.Purchase(product, new Buyer(), processData: new() { ["iap_exchange_key"] = offer, ["choices"] = choices });
            // The order is made now and its payment stays pending. Only developers have this
            // button, hence ForDevelopers above.
            Choose(play, "more/second");
            play.Host.Run(1);
        }
        time.Advance(TimeSpan.FromDays(1));
        using (Play play = new(folder: folder, time: time))
        {
            VexmorMLNode? shown = null;
            play.Ask(done => PublishingIAP.Unfinished().ContinueWith(given =>
            {
                shown = given.Result;
                done();
            }, TaskContinuationOptions.ExecuteSynchronously));
            Assert.Equal((before.Coins + coins, before.Gems + gems), Owned);
            Assert.Equal(coins, shown!.tokens.OfType<VexmorMLLeafCell>().Where(static token => token is { rowSet: "currencies", rowKey: "1" }).Sum(static token => token.target()));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_purchase_pays_for_one_thing_also_when_all_is_claimed_at_once()
    {
        using Play play = new(_offer);
        play.MakeLayers();
        int before = Gems;
        PublishingIAP.Purchase(Purse, new Buyer(), processData: new() { ["iap_exchange_key"] = "offers.2" });
        Choose(play, "first");
        play.Host.Until(static () => Unused == 1);
        List<int> codes = [];
        // Both claims leave before either is answered. Offer 2 has no limit (max_exchanges is -1)
        // and the claims ask for as many as possible, so the one payment alone bounds what they
        // give.
        for (int i = 0; i < 2; i++)
            _ = new ServerBase.ExchangesComplete(93, 2, exchangeAllAvailable: true, null, reply => codes.Add(reply.code));
        play.Host.Until(() => codes.Count == 2);
        Assert.Equal([ReplyCode.Success, ReplyCode.Refused], codes);
        Assert.Equal((before + 50, 0), (Gems, Unused));
    }

    /// <summary>It would come several times for one price otherwise, and each time as if it were the first.</summary>
    [Fact]
    public void Who_orders_the_same_again_before_paying_has_one_order()
    {
        using Play play = new();
        // Each of the five requests is answered before the next, and the set folds equal numbers
        // into one.
        HashSet<int> orders = [];
        for (int i = 0; i < 5; i++)
            play.Ask(done => _ = new ServerBase.IAPInitiate(13, new() { ["iap_exchange_key"] = "shop_items.3" }, reply =>
            {
                orders.Add(Values.Int(reply.parsed!["logId"]));
                done();
            }));
        int order = Assert.Single(orders);
        List<int> codes = [];
        play.Ask(done => _ = new ServerBase.IAPAbort(13, order, _ => done())); // the store was asked before, and may still sell it
        // The order is sold once though it was aborted, and a second sale of it is refused. Ask
        // waits for done, so the failed branch has to call it too.
        for (int i = 0; i < 2; i++)
            play.Ask(done => _ = new Sold(13, order, reply =>
            {
                codes.Add(reply.code);
                if (reply.wasSuccessful)
                    _ = new ServerBase.IAPCredit(Values.Text(reply.parsed!["receipt"]), _ => done());
                else
                    done();
            }));
        Assert.Equal([ReplyCode.Success, ReplyCode.Refused], codes);
    }

    [Fact]
    public void What_waits_for_its_payment_is_not_sold_once_more()
    {
        using Play play = new(ForDevelopers);
        play.MakeLayers();
        int before = Gems;
        Buyer later = new(), again = new(), afterwards = new();
        PublishingIAP.Purchase(Purse, later);
        Choose(play, "more/second");
        // The purchase ends for the buyer while its payment is still pending, so the next call
        // reaches the server instead of being turned away as in progress.
        play.Host.Until(() => later.Heard.Contains("end"));
        PublishingIAP.Purchase(Purse, again);
        play.Host.Until(() => again.Heard.Contains("end"));
        Assert.Equal(["refused", "end"], again.Heard);
        // Collecting the 100 gems closes the waiting order, which frees the product for the
        // purchase after it.
        play.Ask(static done => PublishingIAP.Unfinished().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        Assert.Equal(before + 100, Gems);
        PublishingIAP.Purchase(Purse, afterwards);
        Choose(play, "first");
        play.Host.Until(() => afterwards.Heard.Contains("credited"));
        Assert.Equal(before + 200, Gems);
    }

    /// <summary>
    /// Sends TrialStoreBuy without the store's window, so that a test can buy one order twice.
    /// </summary>
    sealed class Sold(int product, int order, Action<ServerRequest> after)
        : ServerBase.ServerCommand("TrialStoreBuy", null, after, ("typeId", product), ("order", order), ("later", false));

    [Fact]
    public void What_is_paid_later_waits_in_the_lobby_after_the_next_start()
    {
        string folder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        int before;
        using (Play play = new(ForDevelopers, folder))
        {
            play.MakeLayers();
            before = Gems;
            PublishingIAP.Purchase(Purse, new Buyer());
            Choose(play, "more/second");
            play.Host.Run(1);
        }
        using (Play play = new(folder: folder))
        {
            Scene.Load("Game");
            play.Host.Until(static () => BootStrap.Complete);
            Game.loadContext(Constants.Contexts.Lobby);
            // The lobby itself collects the payment, as the test doesn't call Unfinished here.
            play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalItemsReceived>().Any());
            play.Host.Run(3);
            Assert.Equal(before + 100, Gems);

            // So does what was bought in a window that has closed by itself meanwhile.
            MonoModal.CloseAll();
            // With the earlier windows closed, the wait at the end can only be met by a new one.
            Buyer buyer = new();
            PublishingIAP.Purchase(13, buyer, processData: new() { ["iap_exchange_key"] = "shop_items.3" });
            Choose(play, "first");
            play.Host.Until(() => buyer.Heard.Contains("credited"));
            Game.loadContext(Constants.Contexts.Lobby);
            play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalItemsReceived>().Any());
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_receipt_counts_once_as_it_was_signed_and_for_its_own_player()
    {
        using Play play = new();
        play.MakeLayers();
        int before = Gems;
        Buyer buyer = new();
        PublishingIAP.Purchase(Purse, buyer);
        Choose(play, "first");
        play.Host.Until(() => buyer.Receipt.Length > 0);

        // A receipt is two parts joined by a dot: base64 text that names the product, and a second
        // part that must fit it.
        string[] parts = buyer.Receipt.Split('.');
        string larger = Convert.ToBase64String(Encoding.UTF8.GetBytes(Encoding.UTF8.GetString(Convert.FromBase64String(parts[0])).Replace("\"product\":2", "\"product\":3")));
        // If the replacement had found nothing, the changed receipt would equal the real one and
        // prove nothing.
        Assert.NotEqual(parts[0], larger);
        // In order: the same receipt again, one with product 3 before the old second part, one
        // without its second part, and an empty one. The server knows the first as done and
        // refuses the others.
        Assert.Equal(
            [ReplyCode.DoneBefore, ReplyCode.Refused, ReplyCode.Refused, ReplyCode.Refused],
            new[] { buyer.Receipt, $"{larger}.{parts[1]}", parts[0], "" }.Select(Code));
        Assert.Equal(before + 100, Gems);

        Assert.Equal(ReplyCode.Refused, SomebodyElse(play, buyer.Receipt));

        int Code(string receipt)
        {
            int? code = null;
            _ = new ServerBase.IAPCredit(receipt, reply => code = reply.code);
            play.Host.Until(() => code != null);
            return code!.Value;
        }
    }

    /// <summary>Another player sends the receipt, for an order of the same number.</summary>
    static int SomebodyElse(Play play, string receipt)
    {
        using Wire other = new(play.Server!.Address);
        // Signs in as another player, orders the same product and then sends the receipt. The test
        // thread blocks until the reply code is there.
        return Task.Run(async () =>
        {
            await other.SignIn();
            await other.Send("IAPInitiate", fields: new() { ["typeId"] = "2", ["params"] = "{}" });
            return Values.Int((await other.Send("IAPCredit", fields: new() { ["receipt"] = receipt }))["code"]);
        }).GetAwaiter().GetResult();
    }
}
