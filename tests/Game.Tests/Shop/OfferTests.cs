/*
 * Follows calendar offers as a player meets them: in the lobby's queue, in the carousel, after a
 * refusal, past their end and after the game was killed. Begin starts a Play and lets Sync tell
 * the server what the calendar begins and ends; after a jump of days a test calls Sync again when
 * it needs the new day's offers. Arrive makes one whole visit to the lobby, and Choose answers the
 * payment window. Offer, Mine, Node and Coins look into the running game at each use, so a value
 * to compare with later has to be kept in a variable.
 */
using System.Globalization;

namespace GameTests;

public sealed class OfferTests
{
    /// <summary>
    /// Keys of roll calls, as Mine and Node take them.
    /// </summary>
    const int Daily = 1, Weekend = 2, Welcome = 3;

    /// <summary>For whom all offers are open.</summary>
    static readonly Func<GameServer.ServerOptions, GameServer.ServerOptions> _experienced =
        Design.With(("new_player", """{"id": 90, "row_set": "payouts_milestones", "key": "1", "data": {"claims": 8}}"""));

    /// <summary>
    /// The last one opened, since the carousel can have two of them open at once; null when there
    /// is none.
    /// </summary>
    static ModalBundleSaleTemplate? Offer => MonoModal.OpenModals.OfType<ModalBundleSaleTemplate>().LastOrDefault();
    static VexmorRow Mine(int rollCall) => Game.Me!.getRowSet("roll_calls").getOrCreate(rollCall);
    /// <summary>
    /// The way goes over the player's own row: its shop_data_id names the shop item, and that
    /// item's node holds the claims and the payout.
    /// </summary>
    static ExchangeNode Node(int rollCall) => Exchanges.Get(Constants.ExchangeIds.ShopItems).getNode(Mine(rollCall).getInt("shop_data_id"))!;
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    /// <summary>
    /// A change given here takes the place of _experienced instead of adding to it, so whoever
    /// wants both has to call _experienced inside the change.
    /// </summary>
    static Play Begin(Func<GameServer.ServerOptions, GameServer.ServerOptions>? change = null, string? folder = null)
    {
        Play play = new(change ?? _experienced, folder);
        play.MakeLayers();
        Sync(play);
        return play;
    }

    /// <summary>The server hears from the game what the calendar begins and ends.</summary>
    static void Sync(Play play)
    {
        Task told = LiveOpsSync.syncAll();
        play.Host.Until(() => told.IsCompleted);
    }

    /// <summary>Comes to the lobby. The name of the offer that came up there, which is closed again.</summary>
    /// <param name="said">What each offer says.</param>
    static string Arrive(Play play, Dictionary<string, List<string>>? said = null)
    {
        // The visit either ends without a window or stops at one. The task ends only after the
        // offer is closed, and waiting for that keeps two visits from overlapping. An empty string
        // means that no offer came up.
        Task seen = RollCallLocation.Fire(Constants.RollCallLocations.MainQueue);
        play.Host.Until(() => seen.IsCompleted || MonoModal.OpenModals.Count > 0);
        if (MonoModal.OpenModals.OfType<AbstractModalLTO>().SingleOrDefault() is not { } offer)
            return "";
        play.Host.Run(2);
        string name = offer.Object.Find("panel/title/label")!.Get<Text>()!.Value;
        // TryAdd keeps what an offer said the first time and ignores later visits.
        said?.TryAdd(name, Words.Of(offer.Object));
        offer.close();
        play.Host.Until(() => seen.IsCompleted);
        return name;
    }

    /// <summary>
    /// The button is a path below the paper of the payment window: "first" pays and "more/last"
    /// turns it down.
    /// </summary>
    static void Choose(Play play, string button)
    {
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalInPlaceOf>().Any());
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find($"panel/paper/{button}")!);
    }

    [Fact]
    public void Each_day_has_an_offer_that_is_written_down_comes_up_once_and_annoys_nobody() => Script.Says.AssertSame("offers", static () =>
    {
        Dictionary<string, List<string>> said = [];
        using (Play newcomer = Begin(Give.Allow(Design.Dye)))
        {
            Give.Cell(newcomer, "currencies", 1, "amount", 100_000);
            PinataTests.Rounds(newcomer, 5);
            // Five rounds bring the welcome offer to a new player. Four days and another round
            // later its end must still lie in the past, so it wasn't started again.
            Assert.Equal("Welcome!", Arrive(newcomer, said));
            newcomer.Time.Advance(TimeSpan.FromDays(4));
            Sync(newcomer);
            PinataTests.Rounds(newcomer, 1);
            Assert.True(Mine(Welcome).getInt("end_time") < ServerTime.Now); // it comes but once
        }
        using Play play = Begin(static options => Design.Dye(_experienced(options)));
        // Six visits an hour apart and 18 hours of rest make one day, so the 28 turns cover four
        // whole weeks.
        for (int day = 0; day < 28; day++)
        {
            List<string> today = [];
            for (int visit = 0; visit < 6; visit++)
            {
                if (Arrive(play, said) is { Length: > 0 } name)
                    today.Add(name);
                play.Time.Advance(TimeSpan.FromHours(1));
            }
            // A day has one or two offers over all six visits, and none may come up twice on the
            // same day.
            Assert.InRange(today.Count, 1, 2);
            Assert.Equal(today.Count, today.Distinct().Count());
            play.Time.Advance(TimeSpan.FromHours(18));
            Sync(play);
        }
        // Counts different titles, with the newcomer's among them. What they say is returned, to
        // be compared with the text that is written down.
        Assert.True(said.Count >= 20, string.Join(", ", said.Keys));
        return said;
    });

    [Fact]
    public void An_offer_is_bought_once_and_gives_what_it_shows()
    {
        using Play play = Begin();
        int coins = Coins, buys = 0;
        Task seen = RollCallLocation.Fire(Constants.RollCallLocations.MainQueue);
        play.Host.Until(static () => Offer != null);
        // The places of the two labels are compared shortly after the window came up, before the
        // two further seconds that precede the tap.
        play.Host.Run(0.3f);
        SceneObject price = Offer!.Object.Find("panel/price")!;
        Assert.Equal(price.Find("buy")!.WorldRect.Center.X, price.Find("worth")!.WorldRect.Center.X, 2f); // the worth is struck through on the button
        play.Host.Run(2);
        ExchangeNode node = Node(Daily);
        double struck = double.Parse(price.Find("worth")!.Get<Text>()!.Value.TrimStart('$'), CultureInfo.InvariantCulture);
        // The struck price must not be below the real one, nor more than 2 percent above what the
        // goods are worth: goods worth 10 dollars allow up to 10.20.
        Assert.InRange(struck, TypeSelect.Select("iaps", Helpers.getIAPToken(node)!.typeId)!.getFloat("price_usd"), node.getPayout().tokens.Sum(WorthTests.Worth) * 1.02);
        play.Host.Tap(price.Find("buy")!);
        // Turning down the payment takes nothing and gives nothing, and the offer stays open for
        // the next try.
        Choose(play, "more/last"); // the player thinks again
        play.Host.Run(2);
        Assert.Equal((coins, 0), (Coins, node.claims));
        // Two taps in a row must lead to one payment window and one purchase. Choose would fail on
        // a second window, and the claims would not be 1.
        Offer.tapBuy();
        Offer.tapBuy();
        Choose(play, "first");
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalItemsReceived>().Any());
        // Read while the received goods are still shown: the purchase counts before the player has
        // put them away.
        buys += node.claims;
        play.Host.Run(3);
        play.Take();
        play.Host.Until(() => seen.IsCompleted);
        Assert.Null(Offer);
        // A payout can hold coins in several tokens and other things besides, so only tokens for
        // currency 1 are added up.
        int gained = node.getPayout().tokens.OfType<VexmorMLLeafCell>()
            .Where(static token => token is { rowSet: "currencies", rowKey: "1" }).Sum(static token => (int)token.target());
        Assert.Equal((1, false, coins + gained),
            (buys, ModalBundleSaleTemplate.IsAvailable(node.typeId), Coins));
    }

    [Theory]
    [InlineData(Daily)]
    [InlineData(11)] // three sizes
    [InlineData(12)] // one, and one more
    [InlineData(13)] // one, and several more
    public void No_price_is_lit_when_the_offer_is_over(int rollCall)
    {
        using Play play = Begin();
        // Goes on day by day until the roll call's end lies ahead, for at most 28 days, because
        // not each of them runs on the first day.
        for (int day = 0; day < 28 && RollCallOffer.EndOf(Mine(rollCall)) < ServerTime.Now; day++)
        {
            play.Host.Step(Seconds.Day);
            Sync(play);
        }
        Map data = TypeSelect.Select("roll_calls", rollCall)!.getJsonDictionary("roll_call_data")!;
        // Makes the window directly from the roll call's template, so no place in the lobby's
        // queue is needed.
        _ = MonoModal.Make(window => ((IRollCallModal)window).setRollCallData(rollCall, data, Constants.RollCallLocations.Carousel),
            TypeSelect.Select("lto_templates", data.GetValueForKey("lto_template_id", 0))!.getString("prefab_key"));
        play.Host.Run(3);
        SceneObject offer = MonoModal.OpenModals.Single().Object;
        // Stops 2 seconds before the end, when something must still be lit. The 4 seconds that
        // follow lead across the end, and then nothing may be.
        play.Host.Step(RollCallOffer.EndOf(Mine(rollCall)) - ServerTime.Now - 2);
        Assert.NotEmpty(Lit());
        play.Host.Run(4);
        Assert.Contains("It's over", Words.Of(offer));
        Assert.Empty(Lit());

        // A button counts as lit when it leads on, can be used and doesn't stand in a greyed item.
        // One outside of any shop item passes the last condition. The list is made anew at each
        // call.
        List<AnimButton> Lit() => offer.GetAllBelow<AnimButton>()
            .FindAll(static button => button is { leadsOn: true, IsUsable: true } && button.Object.GetAbove<VuzavoviShopItem>()?.Get<Group>() is not { Grey: > 0 });
    }

    /// <summary>Monday has one offer for who knows the game, Saturday two. One more takes its place in the row, and more than three take turns.</summary>
    [Fact]
    public void The_lobby_shows_what_can_be_bought_and_arrows_lead_from_one_to_the_next()
    {
        using Play play = Begin();
        // Five days lead from the Monday on which the Play starts to Saturday.
        play.Time.Advance(TimeSpan.FromDays(5));
        Sync(play);
        SceneObject carousel = Template.Create("shop/RollCallCarousel", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        play.Host.Run(1);
        SceneObject[] shown = [.. carousel.Find("offers")!.Children.Where(static item => item.Active)];
        Assert.Equal(2, shown.Length);
        play.Host.Tap(shown[0]);
        play.Host.Until(static () => Offer != null);
        play.Host.Run(2);
        Assert.Contains(Offer!.Object.Find("panel/emblem")!.Get<Image>()!.Picture, shown[0].GetAllBelow<Image>().Select(static image => image.Picture));
        // The clock in the lobby may be up to a minute ahead of the one in the window, but never
        // behind it.
        Assert.InRange(TimeCheck.SecondsAt(shown[0]) - TimeCheck.SecondsAt(Offer.Object.Find("panel/timer")!), 0, 60);
        string first = Offer.Object.Find("panel/title/label")!.Get<Text>()!.Value;
        ModalRollCallCarousel frame = MonoModal.OpenModals.OfType<ModalRollCallCarousel>().Single();
        frame.tapRightButton();
        play.Host.Run(2);
        Assert.NotEqual(first, Offer!.Object.Find("panel/title/label")!.Get<Text>()!.Value);
        // With two offers the second step goes round to the first again. The count of 2 shows that
        // its window was used again and no third was made.
        frame.tapRightButton();
        play.Host.Run(2);
        Assert.Equal(2, MonoModal.OpenModals.OfType<ModalBundleSaleTemplate>().Count());
        // Closing one offer closes the frame and the other offer with it.
        MonoModal.OpenModals.OfType<ModalBundleSaleTemplate>().First().close();
        play.Host.Until(static () => MonoModal.OpenModals.Count == 0);
        // There is no Sync after this jump, so the carousel has to notice by itself, within about
        // a minute, that the offers are over.
        play.Time.Advance(TimeSpan.FromDays(2));
        play.Host.Run(61, 0.3f);
        Assert.DoesNotContain(carousel.Find("offers")!.Children, static item => item.Active);
    }

    [Fact]
    public void More_than_three_offers_take_turns()
    {
        using Play play = Begin(Design.With(
            ("new_player", """{"id": 90, "row_set": "payouts_milestones", "key": "1", "data": {"claims": 8}}"""),
            ("roll_calls", """
                {"like": 6, "id": 91, "roll_call_data": {"prefab_key": "modal_currency_info", "carousel_item": 1, "sprite": "kit/coin"}}
                {"like": 6, "id": 92, "roll_call_data": {"prefab_key": "modal_currency_info_gems", "carousel_item": 1, "sprite": "kit/gem"},
                "req_ml": [{"type": "cell", "rowSet": "currencies", "rowKey": "27", "column": "amount", "operator": ">=", "target": 1}]}
                """)));
        SceneObject carousel = Template.Create("shop/RollCallCarousel", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        play.Host.Run(1);
        Assert.Equal(3, Shown().Length);
        play.Host.Tap(Shown()[0]);
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalRollCallCarousel>().Any());
        play.Host.Run(2);
        ModalRollCallCarousel frame = MonoModal.OpenModals.OfType<ModalRollCallCarousel>().Single();
        // Begins with the window that the tap brought up. Right, right and left then visit the
        // second, the third and the second again.
        List<string> order = [Front()];
        foreach (string arrow in (string[])["right", "right", "left"])
        {
            play.Host.Tap(frame.Object.Find(arrow)!);
            play.Host.Run(2);
            order.Add(Front());
        }
        Assert.Equal([order[0], "modal_currency_info", "modal_currency_info_gems", "modal_currency_info"], order); // as they stand in the lobby
        frame.close();
        play.Host.Until(static () => MonoModal.OpenModals.Count == 0);
        // Saturday has two offers of its own, so with the two added ones there are four. Now just
        // one is shown at a time, and four looks five seconds apart must find four different ones.
        play.Time.Advance(TimeSpan.FromDays(5));
        Sync(play);
        HashSet<SceneObject> seen = [];
        for (int turn = 0; turn < 4; turn++)
        {
            seen.Add(Assert.Single(Shown()));
            play.Host.Run(5);
        }
        Assert.Equal((4, 4), (seen.Count, carousel.Find("dots")!.Children.Count(static dot => dot.IsLive)));
        // Without gems the roll call 92 drops out. Three fit side by side again, so the dots
        // disappear.
        Game.Me!.getRowSet("currencies").getOrCreate(27)["amount"] = 0;
        play.Host.Run(0.1f);
        Assert.Equal((3, false), (Shown().Length, carousel.Find("dots")!.Active));

        SceneObject[] Shown() => [.. carousel.Find("offers")!.Children.Where(static item => item.Active)];
        // The frame keeps its windows and only one is active; the key of that window's type tells
        // which.
        string Front() => frame.Object.Find("offers")!.Children.Single(static window => window.Active).GetBelow<MonoModal>()!.type!.getString("key");
    }

    /// <summary>Balls come up one after the other, coins at the next visit.</summary>
    [Fact]
    public void Who_declines_an_offer_is_offered_less_for_less()
    {
        using Play play = Begin();
        PregameStep balls = Features.Of<PregameStep>().Single(static step => step.Name == "openLuckyShotRepeatingOffers");
        Step coins = Features.Of<Step>().Single(static step => step.Name == "checkPopGiftboxOffers");
        // Each series is made in one visit here, and its offers are gathered until the visit's
        // task ends.
        foreach (Func<Task>[] visits in (Func<Task>[][])[[balls.Run], [coins.Run]])
        {
            List<(int Price, double Things)> offered = [];
            foreach (Func<Task> visit in visits)
            {
                Task seen = visit();
                // Closing an offer declines it. After that either the next one comes up or the
                // visit ends, and the two seconds leave time for both.
                while (!seen.IsCompleted)
                {
                    play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalShopItem>().Any());
                    play.Host.Run(2);
                    ModalShopItem offer = MonoModal.OpenModals.OfType<ModalShopItem>().Single();
                    offered.Add((Promise.NumberAt(offer.Object.Find("panel/price/buy")!), offer.Object.GetAllBelow<VuzavoviMLToken>().Sum(static thing => thing.token.target())));
                    offer.close();
                    play.Host.Run(2);
                }
            }
            Assert.Equal(2, offered.Count);
            // The second offer must cost less and also hold fewer things than the first.
            Assert.True(offered[0].Price > offered[1].Price && offered[0].Things > offered[1].Things, string.Join(", ", offered));
        }
    }

    [Fact]
    public void What_is_paid_for_when_the_offer_ends_is_given()
    {
        using Play play = Begin();
        int coins = Coins;
        _ = RollCallLocation.Fire(Constants.RollCallLocations.MainQueue);
        play.Host.Until(static () => Offer != null);
        play.Host.Run(2);
        play.Host.Tap(Offer!.Object.Find("panel/price/buy")!);
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalInPlaceOf>().Any());
        // The offer runs out while the payment window is open. Who pays then still gets the goods,
        // and the offer counts as taken.
        play.Time.Advance(TimeSpan.FromHours(13));
        Choose(play, "first");
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalItemsReceived>().Any());
        Assert.True(Coins > coins);
        Assert.False(ModalBundleSaleTemplate.IsAvailable(Node(Daily).typeId));
    }

    /// <summary>The game ends when the server has done the named command, before it hears of that.</summary>
    [Theory]
    [InlineData("IAPCredit")]
    [InlineData("ExchangesComplete")]
    public void An_offer_comes_once_wherever_the_game_was_killed(string last)
    {
        string folder = Directory.CreateTempSubdirectory("offer").FullName;
        bool killed = false;
        int coins, given;
        // Once the named command is seen, killed stays true and the reply to it and to all later
        // ones becomes null. The server has done its work, but the game never learns of it.
        using (Play play = Begin(options => _experienced(options) with { AlterReply = (command, reply) => (killed |= command == last) ? null : reply }, folder))
        {
            (coins, given) = (Coins, (int)((VexmorMLLeaf)Node(Daily).getPayout().tokens[0]).target());
            _ = RollCallLocation.Fire(Constants.RollCallLocations.MainQueue);
            play.Host.Until(static () => Offer != null);
            play.Host.Run(2);
            play.Host.Tap(Offer!.Object.Find("panel/price/buy")!);
            Choose(play, "first");
            play.Host.Until(() => killed);
        }
        // The second Play takes the design from the folder, and the player's progress comes from
        // there as well; Begin's usual change would start from other data.
        using (Play play = Begin(options => options with { DesignFolder = Path.Combine(folder, "design") }, folder))
        {
            // Unfinished purchases are taken up twice. Whichever reply was lost, the coins must
            // come exactly once and the claims must be 1.
            for (int start = 0; start < 2; start++)
                play.Ask(static done => PublishingIAP.Unfinished().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
            Assert.Equal((coins + given, 1), (Coins, Node(Daily).claims));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Who_has_no_coins_left_is_offered_some_and_then_less()
    {
        using Play play = Begin(Design.With(("new_player", """
            {"id": 91, "row_set": "stats", "key": "games_completed", "data": {"c": 5}}
            """)));
        Step step = Features.Of<Step>().Single(static step => step.Name == "checkPopGiftboxOffers");
        // Five completed games are not enough while the player has coins; the step becomes due
        // when only 20 are left.
        Assert.False(step.IsDue);
        Game.Me!.getRowSet("currencies").getOrCreate(1)["amount"] = 20;
        Assert.True(step.IsDue);
        Task seen = step.Run();
        // Both titles have to come in this order within one run, the second after the first was
        // declined, and each with a single thing in it.
        foreach (string name in (ReadOnlySpan<string>)["Fresh coins", "A few coins"])
        {
            play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalShopItem>().Any());
            play.Host.Run(2);
            ModalShopItem offer = MonoModal.OpenModals.OfType<ModalShopItem>().Single();
            Assert.Equal(name, offer.Object.Find("panel/title/label")!.Get<Text>()!.Value);
            Assert.Single(offer.Object.Find("panel/goods/row")!.Children);
            offer.close();
            play.Host.Run(2);
        }
        // The player still has 20 coins, but after both offers were declined the step must not be
        // due again at once.
        Assert.Equal((true, false), (seen.IsCompleted, step.IsDue));
    }
}
