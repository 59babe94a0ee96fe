/*
 * Plays through the shop windows as a player would: the shelves and their counters, buying with
 * gems, the free present, and the shop for stars. Open prepares the scene and the store, starts
 * ModalShop on a tab and hands back the topmost window; Tile finds an offer in it. The tests seed
 * the player's rows through new_player, tap, let the host run, and compare the amounts with those
 * noted before the tap.
 */
namespace GameTests;

public class ShopTests
{
    static int Amount(string set, int key) => Game.Me!.getRowSet(set).getOrCreate(key).getInt("amount");

    /// <summary>
    /// The store must have answered before the shop is made, and the 2.5 seconds let the shelf fill
    /// up. The tab is an id from the design, not a position.
    /// </summary>
    static ModalShop Open(Play play, int tab, int offer = 0)
    {
        play.MakeLayers();
        play.Ask(done => PublishingIAP.Initialize(done));
        ModalShop.Make(shop => shop.initStartTab(tab, offer));
        play.Host.Run(2.5f);
        return (ModalShop)MonoModal.OpenModals[^1];
    }

    /// <summary>
    /// Throws if the offer is missing or stands there twice, so a test can't go on with the wrong
    /// tile.
    /// </summary>
    static VuzavoviShopItem Tile(ModalShop shop, int offer) => shop.Object.GetAllBelow<VuzavoviShopItem>().Single(item => item.shopItemExchange.typeId == offer);

    [Fact]
    public void Each_shelf_shows_how_many_coins_and_gems_there_are_for_what_it_sells()
    {
        using Play play = new(Give.Allow());
        ModalShop shop = Open(play, tab: 1);
        List<string> wrong = [];
        foreach (VuzavoviShopTab tab in shop.Object.GetAllBelow<VuzavoviShopTab>().ToArray())
        {
            // The tab that is already on needs no tap.
            if (tab.state is not VuzavoviShopTab.StateOn)
                play.Host.Tap(tab.Object);
            play.Host.Run(2);
            int[] counted = [.. shop.Object.GetAllBelow<SharedInventoryVexmorRow>().Where(static counter => counter.isVisible())
                .Select(static counter => counter.observedRowId)];
            // Collects costs in coins (row 1) or gems (row 27) that have no visible counter on the
            // shelf. They are gathered across the tabs as sentences, so a failure names all of
            // them at once.
            wrong.AddRange(shop.Object.GetAllBelow<VuzavoviShopItem>().SelectMany(static item => item.shopItemExchange.getCost().tokens).OfType<VexmorMLLeafCell>()
                .Where(cost => cost is { rowSet: "currencies", rowKey: "1" or "27" } && !counted.Contains(int.Parse(cost.rowKey)))
                .Select(cost => $"{tab.tabTypeRow.getString("display_name")} sells for {Helpers.GetName(cost)}, and counts {string.Join(", ", counted)}").Distinct());
        }
        Assert.Empty(wrong);
    }

    [Fact]
    public void Things_are_bought_with_gems_and_whoever_has_none_finds_them_on_their_shelf()
    {
        // The player starts with 2 gems, and the sack counts as bought before, so that no
        // first-purchase bonus disturbs the sum at the end.
        const int powerups = 3, gems = 4, wildDaubs = 64, fewGems = 51, sackOfGems = 53;
        using Play play = new(Design.With(("new_player", Design.Row(90, "currencies", "27", """{"amount": 2}""") + '\n' +
            Design.Row(91, "shop_items", $"{sackOfGems}", """{"first_purchase_last_claim": 1}"""))));
        ModalShop shop = Open(play, powerups);
        int before = Amount("power_ups", 5);
        play.Host.Tap(Tile(shop, wildDaubs).Object.Find("tile/buy")!); // 8 gems, and there are 2
        play.Host.Run(2.5f);
        // The shortage opens a second shop above the first, and its active tab must be the one for
        // gems.
        var second = (ModalShop)MonoModal.OpenModals[^1];
        Assert.Equal(gems, second.Object.GetAllBelow<VuzavoviShopTab>().Single(static tab => tab.state is VuzavoviShopTab.StateOn).tabTypeRow.id);
        // Compares gems per dollar with those of the small offer: a ratio of 1.32 means 32% more.
        // The tolerance of 1 allows for the rounding on the tile.
        Assert.Equal(100 * (PerDollar(sackOfGems) / PerDollar(fewGems) - 1), Promise.NumberAt(Tile(second, sackOfGems).Object.Find("tile/discount")!), 1d); // "32% more"
        play.Host.Tap(Tile(second, sackOfGems).Object.Find("tile/buy")!);
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/first")!);
        Assert.Equal(2, play.TakeWatching(27)); // no counter goes down because some were bought
        play.Take();
        play.Host.Run(2);
        // The second shop has closed, and the purchase that was waiting went through without
        // another tap: 2 + 100 - 8 = 94 gems, and four more of the power-up.
        Assert.Equal([shop], MonoModal.OpenModals); // back where the player was, with what they wanted
        Assert.Equal((before + 4, 2 + 100 - 8), (Amount("power_ups", 5), Amount("currencies", 27)));
        Assert.True(shop.isInteractable);

        // Divides the amount paid out by the product's price in dollars. An offer that is missing,
        // or whose first cost isn't a store product, gives 0.
        static double PerDollar(int offer) => TypeSelect.Select("shop_items", offer) is { } row && row.getVXM("cost_ml").tokens[0] is VexmorMLLeafIAP { typeId: var product }
            ? row.getVXM("payout_ml").target() / TypeSelect.Select("iaps", product)!.getFloat("price_usd") : 0;
    }

    /// <summary>
    /// Adds 200 offers, ids 1000 to 1199, to tab 7, and steps frame by frame to see how many tiles
    /// are added at a time.
    /// </summary>
    [Fact]
    public void A_shelf_of_200_offers_opens_in_a_moment()
    {
        using Play play = new(Design.With(("modal_shop_items", string.Join('\n', Enumerable.Range(1000, 200).Select(static id =>
            $$"""{"like": 107, "id": {{id}}, "tab": 7, "size": "{{(id % 3 == 0 ? "Small" : "TallLeft")}}"}""")))));
        ModalShop shop = Open(play, 7);
        VuzavoviShopTab tab = shop.Object.GetAllBelow<VuzavoviShopTab>().Single(static tab => tab.tabTypeRow.id == 7);
        tab.selectTab();
        int before = Offers(), most = 0;
        for (int frame = 0; frame < 90; frame++)
        {
            play.Host.Step();
            // Keeps the largest rise between two neighbouring frames; a frame that removes tiles
            // gives a negative number and doesn't count.
            most = Math.Max(most, Offers() - before);
            before = Offers();
        }
        // A shelf that stayed empty would meet the limit per frame too, so the full number is
        // checked first.
        Assert.True(before >= 200);
        Assert.True(most <= 30, $"{most} offers are made in one frame");

        int Offers() => shop.Object.GetAllBelow<VuzavoviShopItem>().Count;
    }

    [Fact]
    public void The_shop_has_a_present_every_few_hours()
    {
        using Play play = new();
        ModalShop shop = Open(play, 1);
        VuzavoviGiftboxShopItem box = shop.Object.GetBelow<VuzavoviGiftboxShopItem>()!;
        int before = Amount("currencies", 1);
        play.Host.Tap(box.Object.Find("StateReady/take")!);
        // Claims again right after the tap; the 30 coins must still arrive just once.
        box.tapClaim();
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalGiftboxOpen]);
        Assert.Equal(before + 30, Amount("currencies", 1));
        Assert.IsType<VuzavoviGiftboxShopItem.StateCooldown>(box.state);
        // Moving the clock doesn't update the box by itself, so the host has to run before the
        // state is read.
        play.Time.Advance(TimeSpan.FromHours(5));
        play.Host.Run(3);
        Assert.IsType<VuzavoviGiftboxShopItem.StateReady>(box.state);
    }

    [Fact]
    public void Stars_buy_what_they_are_enough_for()
    {
        using Play play = new(Design.With(("new_player", """{"id": 90, "row_set": "currencies", "key": "22", "data": {"amount": 70}}""")));
        play.MakeLayers();
        ModalStarShop.Make();
        play.Host.Run(1.5f);
        VuzavoviStarShop[] prizes = [.. MonoModal.OpenModals[0].Object.GetAllBelow<VuzavoviStarShop>()];
        // With 70 stars just the first prize is within reach. It costs 60 and pays 16 coins, and
        // the 10 stars that are left no longer suffice for it, so it ends up inactive.
        Assert.Equal([true, false, false, false], prizes.Select(static prize => prize.state is VuzavoviStarShop.StateActive));
        Assert.Equal(70, Promise.NumberAt(MonoModal.OpenModals[0].Object.Find("panel/stars")!));
        int before = Amount("currencies", 1);
        play.Host.Tap(prizes[0].Object.Find("StateActive/buy")!);
        prizes[0].tapBuy();
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalItemsReceived]);
        play.Host.Run(0.5f);
        Assert.Equal((before + 16, 10, false), (Amount("currencies", 1), Amount("currencies", 22), prizes[0].state is VuzavoviStarShop.StateActive));
    }

    [Fact]
    public void Each_prize_for_stars_is_what_its_bubble_says_and_costs_what_stands_there()
    {
        using Play play = new(Design.With(("new_player", string.Join('\n',
            Design.Row(90, "currencies", "22", """{"amount": 5000}"""), Design.Row(91, "feature_unlocks", "21", """{"claims": 1}"""),
            Design.Row(92, "seasons", "1", """{"end_time": 2000000000}""")))));
        play.MakeLayers();
        ModalStarShop.Make();
        play.Host.Run(1.5f);
        List<VuzavoviStarShop> prizes = MonoModal.OpenModals[0].Object.GetAllBelow<VuzavoviStarShop>();
        foreach (VuzavoviStarShop prize in prizes)
        {
            SceneObject chest = prize.Object.Find("chest")!;
            prize.tapChestTooltip();
            play.Host.Run(0.5f);
            // The picture on the chest has to be among the icons of the things its bubble lists.
            Assert.Contains(chest.Get<Image>()!.Picture, chest.GetBelow<TooltipML>()!.Object.GetAllBelow<VuzavoviMLToken>().Select(static thing => thing.icon.Picture));
            // Both numbers are read before buying, as the purchase changes the stars and may
            // change the button.
            int stars = Amount("currencies", 22), price = Promise.NumberAt(prize.Object.Find("StateActive/buy")!);
            prize.tapBuy();
            play.Host.Until(() => Amount("currencies", 22) != stars);
            Assert.Equal(stars - price, Amount("currencies", 22));
            play.Host.Run(1);
            // Clears the windows above the star shop, which is the first in the list, so that the
            // next prize can be reached. The copy is needed because destroying windows changes the
            // list being walked.
            foreach (MonoModal news in MonoModal.OpenModals.Skip(1).ToArray())
                news.Object.Destroy();
        }
        // Guards against a loop that checked too few prizes, or none.
        Assert.Equal(4, prizes.Count);
    }
}
