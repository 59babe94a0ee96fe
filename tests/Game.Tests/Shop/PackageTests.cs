/*
 * Plays the windows that open when a player has too few coins, and the sale packages, through to
 * the payment and the resulting amount. A requirement on a currency cell goes to
 * ModalNotEnough.Make, whose task completes when the requirement is met. Tests find the offers in
 * the open window, buy one and compare the coins with those read before. Enter gives a Play that
 * has reached the lobby, and tests that don't need that build their own. The game moves on only
 * while the host runs, so a test runs it between a step and the check of its result.
 */
namespace GameTests;

public sealed class PackageTests
{
    static int Amount(int currency) => Game.Me!.getRowSet("currencies").getOrCreate(currency).getInt("amount");

    /// <summary>
    /// Starts the game as far as a lobby at rest: the packages are ready and the lobby's queue is
    /// completed before a test opens windows of its own. The caller has to dispose the Play.
    /// </summary>
    static Play Enter()
    {
        Play play = new(Give.Allow());
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        Game.loadContext(Constants.Contexts.Lobby);
        play.Host.Until(static () => SalePackages.ready && Context.Get<LobbyMainQueue>() is { completed: true });
        return play;
    }

    /// <summary>
    /// Looked up anew on each use. Single makes this throw unless exactly one such window is open.
    /// </summary>
    static SceneObject Offers => MonoModal.OpenModals.OfType<ModalNotEnough>().Single().Object.Find("panel/paper/offers/closest")!;

    static void Buy(string name) => Offers.Children.Single(offer => offer.Find("name")!.Get<Text>()!.Value == name).GetBelow<ShopItemButtonMachine>()!.tapBuy();

    [Theory]
    [InlineData(20)]
    [InlineData(300)]
    public void Who_lacks_coins_is_offered_what_gives_enough_until_there_is(int lacking)
    {
        using Play play = Enter();
        // An end at 1 puts the sale in the past, so that it can't raise the amount that is
        // expected below.
        Give.Cell(play, "sales", 1, "end_time", 1);
        int coins = Amount(1);
        Task helped = ModalNotEnough.Make(VexmorML.Make($"[{Design.Cell("currencies", 1, ">=", coins + lacking)}]"));
        play.Host.Run(2);
        Assert.Equal(["Pocket money", "Coins for gems"], Offers.Children.Select(static offer => offer.Find("name")!.Get<Text>()!.Value));
        Buy("Coins for gems"); // the player has too few of those, and is led to them
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalShop>().Any());
        play.Host.Run(1);
        MonoModal.OpenModals.OfType<ModalShop>().Single().close();
        play.Host.Run(1);
        Buy("Pocket money");
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalInPlaceOf>().Any());
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find("panel/paper/first")!);
        play.Take();
        play.Host.Until(() => helped.IsCompleted);
        // The same offer pays 900 whether 20 or 300 coins are lacking, and covers both.
        Assert.Equal(coins + 900, Amount(1));
    }

    /// <summary>The shop behind it gives more to VIP players, while it has a sale, and with the first purchase.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_lacks_coins_gets_as_much_for_their_money_as_in_the_shop(bool isSale)
    {
        using Play play = new(Design.With(("new_player", Design.Row(90, "users", "", """{"vip_tier_id": 6}""") + '\n' +
            Design.Row(91, "sales", "1", $$"""{"start_time": 1, "end_time": {{(isSale ? 2_000_000_000 : 2)}}}"""))));
        play.MakeLayers();
        play.Ask(static done => PublishingIAP.Initialize(done));
        _ = ModalNotEnough.Make(VexmorML.Make($"[{Design.Cell("currencies", 1, ">=", Amount(1) + 20)}]"));
        play.Host.Run(2);
        ShopItem[] offers = [.. Offers.Get<ShopTray>()!.shopItemsActive.Where(static offer => offer.offeringType == ShopItem.ItemType.IAP)];
        // The loop below would pass without a single check if there were no offers.
        Assert.NotEmpty(offers);
        foreach (ShopItem offer in offers)
        {
            TypeRow product = TypeSelect.Select("iaps", offer.type!.getInt("iap"))!;
            // The shop's counterparts have the same dollar price as their whole cost and pay a
            // single cell, which is coins, so that like is compared with like.
            TypeRow[] shop = [.. TypeSelect.Select("shop_items")!.rows.Where(item => item.getInt("active") == 1 && item.getVXM("cost_ml").tokens is [VexmorMLLeafIAP price] &&
                TypeSelect.Select("iaps", price.typeId)!.getString("price_usd") == product.getString("price_usd") &&
                ShopPayout.Of(RuleWorld.Instance, item).tokens is [VexmorMLLeafCell { rowSet: "currencies", rowKey: "1" }])];
            Assert.NotEmpty(shop);
            // In currency 1 and in currency 27 alike the offer must reach the shop's payout plus
            // its first purchase bonus. If the shop pays 1000 and 200 more the first time, the
            // offer needs at least 1200.
            Assert.All(shop, item => Assert.All((int[])[1, 27], currency => Assert.True(Worth(offer.payout!, currency) >=
                Worth(ShopPayout.Of(RuleWorld.Instance, item), currency) + Worth(ShopPayout.FirstPurchase(RuleWorld.Instance, item)!, currency))));
        }

        // Adds the targets of the cells for one currency, and gives 0 where the payout has none.
        static double Worth(VexmorMLNode payout, int currency) => payout.tokens.OfType<VexmorMLLeafCell>()
            .Where(token => (token.rowSet, token.rowKey) == ("currencies", $"{currency}")).Sum(static token => token.target());
    }

    [Theory]
    [InlineData(5, 0)]
    [InlineData(65, 5)]
    public void Who_lacks_few_coins_can_watch_an_advertisement_for_them(int lacking, int afterwards)
    {
        using Play play = new(Give.Allow());
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        play.GoToLobby();
        Give.Cell(play, "stats", "games_played", "c", 3);
        int coins = Amount(1);
        Task helped = ModalNotEnough.Make(VexmorML.Make($"[{Design.Cell("currencies", 1, ">=", coins + lacking)}]"));
        play.Host.Run(2);
        MonoModal.OpenModals.OfType<ModalNotEnough>().Single().Object.Find("panel/paper/offers/other")!.GetBelow<ShopItemButtonMachine>()!.tapBuy();
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalInPlaceOf>().Any());
        play.Host.Run(7);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find("panel/paper/buttons/first")!);
        play.Take();
        play.Host.Run(1);
        // The advertisement pays 60 coins. Who lacks 5 has enough and the task completes; who
        // lacks 65 still lacks 5, so the task stays open and the window names the new number.
        Assert.Equal((coins + 60, afterwards == 0), (Amount(1), helped.IsCompleted));
        if (afterwards > 0)
            Assert.Equal(afterwards, Promise.NumberAt(MonoModal.OpenModals.OfType<ModalNotEnough>().Single().Object.Find("panel/paper/message")!));
    }

    [Fact]
    public void A_package_for_a_week_pays_each_day_and_keeps_what_nobody_took()
    {
        using Play play = Enter();
        int coins = Amount(1);
        SalePackages packages = Context.Get<SalePackages>()!;
        SalePackages.Sale week = packages.salePackagesSorted.First();
        Task buying = week.buy();
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalInPlaceOf>().Any());
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find("panel/paper/first")!);
        play.Host.Until(() => buying.IsCompleted);
        // The first of the week's payments comes with the purchase itself, so a claim on the same
        // day is refused. The assignment inside the tuple keeps coins as the running total for the
        // checks that follow.
        Assert.Equal((coins += 260, false), (Amount(1), week.isAvailable()));
        Assert.Equal(ReplyCode.Refused, Claim());
        int? again = null;
        _ = new ServerBase.IAPInitiate(week.costId, new() { ["salePackageId"] = week.id }, reply => again = reply.code);
        play.Host.Until(() => again != null);
        Assert.Equal(ReplyCode.Refused, again);
        // Nobody claims for 20 days, well past the week, and yet the six remaining shares are
        // there: with the first that makes 7 times 260, or 1820 coins.
        play.Time.Advance(TimeSpan.FromDays(20));
        // C# evaluates from left to right, so the expected total rises first, then Claim waits for
        // its reply, and only then is the amount read.
        for (int day = 1; day < 7; day++)
            Assert.Equal((ReplyCode.Success, coins += 260), (Claim(), Amount(1)));
        Assert.Equal(ReplyCode.Refused, Claim());

        int Claim()
        {
            ServerRequest? reply = null;
            _ = new ServerBase.SalePackagesClaim(week.id, request => reply = request);
            play.Host.Until(() => reply != null);
            return reply!.code;
        }
    }

    [Fact]
    public void Packages_take_turns_where_there_is_room_for_one_and_can_be_swiped_where_there_is_more()
    {
        using Play play = Enter();
        List<string> names = [];
        for (int visit = 0; visit < 3; visit++)
        {
            _ = ModalNotEnough.Make(VexmorML.Make("""[{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": ">=", "target": 9000}]"""));
            play.Host.Run(2);
            // Single also proves that just one package is on show at a time.
            names.Add(Name(MonoModal.OpenModals.OfType<ModalNotEnough>().Single().Object.Find("panel/paper/offers/other")!.Children.Single(static offer => offer.Active)));
            MonoModal.OpenModals.OfType<ModalNotEnough>().Single().close();
            play.Host.Run(2);
        }
        Assert.Equal(["A week of gems", "A week of wild daubs", "A week of gems"], names);

        _ = MonoModal.Make(null, "modal_shop_packages");
        play.Host.Run(2);
        SceneObject offers = MonoModal.OpenModals.OfType<ModalShopPackages>().Single().Object.Find("panel/offers")!;
        Assert.Equal((4, "A week of coins", false), (offers.Find("row")!.Children.Count, Current(), offers.Find("left")!.Active));
        play.Host.Drag(offers.WorldRect.Center, offers.WorldRect.Center - new System.Numerics.Vector2(300, 0));
        play.Host.Run(1);
        Assert.Equal(("A week of gems", true), (Current(), offers.Find("left")!.Active));

        // The current package is the first whose left edge isn't cut off by the frame, which
        // relies on the children standing in order from left to right.
        string Current() => Name(offers.Find("row")!.Children.First(offer => offer.WorldRect.Left >= offers.WorldRect.Left)); // of those that are seen
        static string Name(SceneObject offer) => offer.Find("name")!.Get<Text>()!.Value;
    }
}
