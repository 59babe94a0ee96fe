/*
 * Plays through the bingo pass as a player would: points are set, steps claimed, passes bought
 * through the shop's windows or as orders, and the clock moved past the ends of passes. Each test
 * starts from the same Play, made for it by the field and the constructor, with the pass Three
 * running and no points. Expected payments come from the design data through Worth and are
 * compared with the coins the player holds. A pass that has ended is settled by BingoPass.Sync or
 * by a round that ends after it, so tests that move the clock call one of these before they
 * compare.
 */
namespace GameTests;

/// <summary>The bingo pass, from its first point to what it leaves behind.</summary>
public sealed class BingoPassTests : IDisposable
{
    /// <summary>
    /// The tracks that hold the state of the passes: First is for beginners, Three is three passes
    /// in a row, and Classic comes after those.
    /// </summary>
    const int Coins = 1, Points = Constants.Currencies.BingoPassPoints, First = Constants.PayoutsMilestones.BingoPassPremiumFTUE,
        Three = Constants.PayoutsMilestones.BingoPassPremium2,
        Classic = Constants.PayoutsMilestones.BingoPassPremium;

    /// <summary>
    /// The design is changed so that a new player has claimed feature unlocks 6 and 21 from the
    /// start, without playing up to them.
    /// </summary>
    readonly Play play = new(static options => Give.Allow(Design.With(("new_player", """{"id": 90, "row_set": "feature_unlocks", "key": "6", "data": {"claims": 1}}"""),
        ("new_player", """{"id": 91, "row_set": "feature_unlocks", "key": "21", "data": {"claims": 1}}""")))(options) with { IsDeveloper = static _ => true });

    public BingoPassTests()
    {
        play.MakeLayers();
        PassStops.Begin(play, Points, 0);
    }

    public void Dispose() => play.Dispose();

    /// <summary>
    /// The state of a track, such as current_pass, end_time or left_over. A row that doesn't exist
    /// yet is created, so reading one that is missing gives no error.
    /// </summary>
    static VexmorRow Row(int track) => Game.Me!.getRowSet("payouts_milestones").getOrCreate(track);

    /// <summary>
    /// Reads the amount that the game shows by default; "amount_confirmed" can be asked for
    /// instead.
    /// </summary>
    static int Amount(int currency, string column = "amount") => Game.Me!.getRowSet("currencies").getOrCreate(currency).getInt(column);

    /// <summary>
    /// Counts only the coins, which are row "1" of the currencies. Cards, piñatas and other rewards
    /// of the milestones are left out, so the result can be compared with Amount(Coins).
    /// </summary>
    static int Worth(IEnumerable<PayoutsMilestones.PayoutsMilestone> milestones) =>
        (int)PassShop.Sum(milestones).tokens.OfType<VexmorMLLeafCell>()
            .Where(static token => (token.rowSet, token.rowKey) == ("currencies", "1")).Sum(static token => token.target());

    /// <summary>
    /// Sets the points to this number and doesn't add to them, so a later call can also lower them.
    /// </summary>
    void Have(int points) => Give.Cell(play, "currencies", Points, "amount", points);

    /// <summary>
    /// Runs the game until the task has ended; blocking on it instead would stop the frames that it
    /// waits for.
    /// </summary>
    void Await(Func<Task> work) => play.Ask(done => work().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));

    /// <summary>
    /// Claims all steps of a track up to a number of points and gives the reply's code: 1 when
    /// something was paid, another when it was refused.
    /// </summary>
    int Claim(PayoutsMilestones track, int upTo)
    {
        int code = 0;
        play.Ask(done => track.claimToTarget(upTo, null, reply =>
        {
            code = reply.code;
            done();
        }));
        return code;
    }

    /// <summary>As the store does when it was paid.</summary>
    /// <param name="meanwhile">Comes to pass while the player is still paying.</param>
    /// <param name="offer">Where it is sold.</param>
    void Buy(bool isBundle, Action? meanwhile = null, Func<Task>? offer = null)
    {
        // Windows with received items may be open already, as when the pass is sold inside one.
        // Their number is handed to Take, so that it can tell them from the one this purchase
        // opens.
        int others = MonoModal.OpenModals.OfType<ModalItemsReceived>().Count();
        // Opens the offer without waiting for it, since it ends only after the purchase below. An
        // offer that is just a tap gives a finished task, and then the wait at the end passes at
        // once.
        Task sold = (offer ?? BingoPass.Offer)();
        play.Host.Run(2);
        ModalShopItem shop = MonoModal.OpenModals.OfType<ModalShopItem>().Single();
        // The window for three passes also holds the single pass as an item. So a single pass is
        // bought through that item if this window is shown, and otherwise through the window's own
        // button.
        if (isBundle || shop.type!.getString("key") != "modal_shop_bingo_pass_pack")
            shop.tapBuy();
        else
            shop.Object.GetBelow<VuzavoviShopItem>()!.tapBuy();
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalInPlaceOf>().Any());
        play.Host.Run(2);
        // The payment window is open and nothing is paid yet, so this is where a pass can end in
        // the middle of a purchase.
        meanwhile?.Invoke();
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find("panel/paper/first")!);
        play.Take(others);
        play.Host.Until(() => sold.IsCompleted);
    }

    [Fact]
    public void Each_step_pays_once_and_late_buyers_get_all_that_they_have_reached()
    {
        PayoutsMilestones premium = BingoPass.PremiumMilestones!, basic = BingoPass.BasicMilestones!;
        Assert.Equal(Three, BingoPass.activePremiumPassId);
        // The third step's points are the mark up to which both tracks are claimed.
        int third = premium.milestones[2].target, before = Amount(Coins);
        Have(third);
        Assert.NotEqual(1, Claim(premium, third)); // not bought
        Assert.Equal(1, Claim(basic, third));
        // The same claim a second time is refused, and the coins below show that it pays nothing
        // more.
        Assert.NotEqual(1, Claim(basic, third));
        // The expected sum is raised inside the comparison, so that before stays right for the
        // next check.
        Assert.Equal(before += Worth(basic.milestones.Take(3)), Amount(Coins));

        Assert.False(Game.Me!.hasPass);
        ModalBingoPass.Make();
        play.Host.Run(4);
        SceneObject sale = MonoModal.OpenModals.Single().Object.Find("panel/paper/content/activate")!;
        Buy(isBundle: false, offer: () =>
        {
            play.Host.Tap(sale);
            return Task.CompletedTask;
        });
        play.Host.Run(2);
        // The purchase itself brings 500 coins and hides the button that sells it.
        Assert.Equal((true, false, before += 500), (Game.Me.hasPass, sale.Active, Amount(Coins)));
        Assert.Equal(1, Claim(premium, third));
        // The points were reached before the pass was bought, and still all three premium steps
        // pay.
        Assert.Equal(before + Worth(premium.milestones.Take(3)), Amount(Coins));
        Assert.False(BingoPass.bingoPassPackPurchaseableOrActive);
    }

    [Fact]
    public void Who_buys_it_beside_other_rewards_gets_at_once_what_they_had_reached()
    {
        IReadOnlyList<PayoutsMilestones.PayoutsMilestone> reached = [.. BingoPass.PremiumMilestones!.milestones.Take(3)];
        // With no points there is no premium reward to miss, so the promotion waits until steps
        // have been reached.
        Assert.False(BingoPassPremiumRewardsPromo.IsDue);
        Have(reached[^1].target);
        Assert.True(BingoPassPremiumRewardsPromo.IsDue);
        Give.Cell(play, "seasons", 1, "seen_start", 1);
        ModalBingoPass.Make();
        play.Host.Run(4);
        play.Host.Tap(MonoModal.OpenModals.Single().Object.GetAllBelow<PassStep>()[2].Object.Find("basic")!); // a pack of cards, which is shown
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalItemsReceived>().Any());
        play.Host.Run(3);
        SceneObject window = MonoModal.OpenModals.OfType<ModalItemsReceived>().Single().Object;
        // Read only after the basic step was taken, so that the difference below holds just the
        // purchase and the premium steps.
        int before = Amount(Coins);
        Buy(isBundle: false, offer: () =>
        {
            play.Host.Tap(window.Find("promo/buttons/buy")!);
            return Task.CompletedTask;
        });
        // Nobody taps these steps: the purchase claims them, and its 500 coins come on top.
        play.Host.Until(() => reached[^1].claimed);
        Assert.Equal(before + 500 + Worth(reached), Amount(Coins));
        play.Host.Run(2);
        Assert.False(window.Find("promo/buttons")!.Active);
        play.Host.Tap(window.Find("collect")!);
        // The card pack that opened the window is still shown after the purchase that came
        // between.
        play.Host.Until(() => window.GetBelow<MIRDisplayCardPackOpen>() is { Object.IsLive: true });
    }

    [Fact]
    public void A_piñata_is_broken_where_it_was_taken()
    {
        Buy(isBundle: true);
        // Looks for the first premium step that pays a piñata and nothing else, as the pattern
        // allows just one token.
        PayoutsMilestones.PayoutsMilestone reached = BingoPass.PremiumMilestones!.milestones
            .First(static step => step.typeRow.getVXM("payout_ml").tokens is [VexmorMLLeafCell { rowSet: "pinatas" }]);
        Have(reached.target);
        ModalBingoPass.Make();
        play.Host.Run(4);
        play.Host.Tap(MonoModal.OpenModals.Single().Object.GetAllBelow<PassStep>().Find(step => step.milestone == reached)!.Object.Find("premium")!);
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalPinataReward]);
    }

    [Fact]
    public void Points_count_for_the_pass_that_runs()
    {
        Have(BingoPass.BasicMilestones!.milestones[2].target);
        // Tracks 2 and 46 aren't running. Even with points enough for three steps, and a target
        // that takes in all steps, they must refuse.
        foreach (int other in (int[])[2, 46])
            Assert.Equal(ReplyCode.Refused, Claim(PayoutsMilestones.Get(other), int.MaxValue));
    }

    [Fact]
    public void The_last_reward_comes_again_for_more_points()
    {
        Buy(isBundle: true);
        PayoutsMilestones premium = BingoPass.PremiumMilestones!;
        PayoutsMilestones.PayoutsMilestone last = premium.milestones[^1];
        // Enough for the last step three times, with 10 points over: once at its target, and twice
        // more for another targetRelative each.
        Have(last.target + 2 * last.targetRelative + 10);
        // Stops one point short of the last step, so that the earlier ones are out of the way and
        // the loop sees only the last one's coins.
        Assert.Equal(1, Claim(premium, last.target - 1));
        int before = Amount(Coins);
        for (int time = 1; time <= 3; time++)
        {
            Assert.Equal(1, Claim(premium, last.target));
            Assert.Equal((before + time * Worth([last]), time), (Amount(Coins), Row(Three).getInt("final_reward_claims")));
        }
        Assert.NotEqual(1, Claim(premium, last.target));
        // Each claim took targetRelative points. From target + 2 × relative + 10, three claims
        // leave target - relative + 10, which is below the target, so the fourth is refused.
        Assert.Equal((last.target - last.targetRelative + 10, false), (Amount(Points), last.claimable));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Three_passes_follow_each_other_and_each_pays_what_was_left(bool isBundle)
    {
        Buy(isBundle);
        PayoutsMilestones premium = BingoPass.PremiumMilestones!, basic = BingoPass.BasicMilestones!;
        Have(premium.milestones[3].target);
        // Nothing is claimed by hand, so the four steps reached on both tracks are still owed when
        // the pass ends.
        int before = Amount(Coins), due = Worth(premium.milestones.Take(4)) + Worth(basic.milestones.Take(4)), pass = Row(Three).getInt("current_pass");
        play.Time.Advance(TimeSpan.FromSeconds(BingoPass.PremiumPassEndTime - ServerTime.Now));
        Await(BingoPass.Sync);
        // The next pass begins without points, and what was owed is paid. Only who bought three
        // still has a pass.
        Assert.Equal((pass + 1, 0, before + due, isBundle), (Row(Three).getInt("current_pass"), Amount(Points), Amount(Coins), Game.Me!.hasPass));
        Assert.NotNull(Row(Three).get<List<object?>>("left_over"));
        // The new pass ends later than now, but not after the whole row of three.
        Assert.InRange(BingoPass.PremiumPassEndTime, ServerTime.Now + 1, Row(Three).getInt("end_time"));
    }

    [Fact]
    public void The_shop_has_one_pass_on_its_shelf_and_three_in_a_row_while_the_first_of_them_runs()
    {
        Assert.Equal([Constants.ExchangeNodeIds.ShopItems.BingoPassPack], Passes());
        // Once the first of the three is over, three in a row can't be had any more, and the
        // single pass takes the place of the pack.
        play.Time.Advance(TimeSpan.FromSeconds(Row(Three).getInt("pass_1_end_time") - ServerTime.Now));
        Await(BingoPass.Sync);
        Assert.Equal([Constants.ExchangeNodeIds.ShopItems.BingoPass], Passes());
        play.Time.Advance(TimeSpan.FromSeconds(Row(Three).getInt("end_time") + 86400 - ServerTime.Now));
        Await(BingoPass.Sync);
        Assert.Equal([Constants.ExchangeNodeIds.ShopItems.BingoPass], Passes());

        int[] Passes()
        {
            ModalShop.Make(static shop => shop.initStartTab(1, 0));
            play.Host.Run(2);
            ModalShop shop = MonoModal.OpenModals.OfType<ModalShop>().Single();
            // Keeps only the items that are passes, by their ids, so that other goods on the shelf
            // don't matter.
            int[] passes = [.. shop.Object.GetAllBelow<VuzavoviShopItem>().Select(static item => item.shopItemExchange.typeId).Where(static id => id is 5 or 77 or 122)];
            shop.close();
            // The next call looks for a single shop window, so this one has to be gone first.
            play.Host.Until(static () => MonoModal.OpenModals.Count == 0);
            return passes;
        }
    }

    /// <summary>A classic pass comes after the three in a row, and who comes back then has been paid.</summary>
    [Fact]
    public void Who_was_away_when_the_pass_ended_has_lost_nothing_and_begins_the_next()
    {
        Buy(isBundle: true);
        Have(BingoPass.PremiumMilestones!.milestones[1].target);
        int before = Amount(Coins), due = Worth(BingoPass.PremiumMilestones.milestones.Take(2)) + Worth(BingoPass.BasicMilestones!.milestones.Take(2));
        // Five days after the last of the three, so passes ended unseen and one Sync has to catch
        // up with them all.
        play.Time.Advance(TimeSpan.FromSeconds(Row(Three).getInt("end_time") + 5 * 86400 - ServerTime.Now));
        Await(BingoPass.Sync);
        // Both tracks paid their two steps once, the points are gone, and the three passes that
        // were bought are used up.
        Assert.Equal((Classic, false, 0, before + due), (BingoPass.activePremiumPassId, Game.Me!.hasPass, Amount(Points), Amount(Coins)));
        Assert.True(BingoPass.bingoPassPurchaseableOrActive);
        Assert.False(BingoPass.bingoPassFtuePurchaseableOrActive);
    }

    /// <summary>The pass ends while its player pays for it: they have the next one, and as many as they paid for.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(30, false)]
    [InlineData(0, true)]
    public void Whoever_pays_when_a_pass_ends_has_the_next_one(int daysLater, bool isBundle)
    {
        Buy(isBundle, () =>
        {
            // With 0 days the pass ends during the payment and is settled only after it. With 30
            // days the Sync below settles it first, so the payment meets a pass that has already
            // changed.
            play.Time.Advance(TimeSpan.FromSeconds(BingoPass.PremiumPassEndTime + daysLater * 86400 - ServerTime.Now));
            if (daysLater > 0)
                Await(BingoPass.Sync);
        });
        Await(BingoPass.Sync);
        Assert.Equal((true, false), (Game.Me!.hasPass, BingoPass.bingoPassFtuePurchaseableOrActive));
        Assert.True(BingoPass.PremiumMilestones!.reqML.canAfford());
        if (!isBundle)
            return;
        // Only for three passes: a day after the row has ended the classic pass runs, and the
        // player still has one, since the first of the row ended before they had paid.
        play.Time.Advance(TimeSpan.FromSeconds(Row(Three).getInt("end_time") + 86400 - ServerTime.Now));
        Await(BingoPass.Sync);
        Assert.Equal((Classic, true), (BingoPass.activePremiumPassId, Game.Me!.hasPass));
    }

    [Theory]
    [InlineData(Constants.ExchangeNodeIds.ShopItems.BingoPass, Constants.ExchangeNodeIds.ShopItems.BingoPassPack)]
    [InlineData(Constants.ExchangeNodeIds.ShopItems.BingoPassPack, Constants.ExchangeNodeIds.ShopItems.BingoPass)]
    public void Who_buys_one_pass_and_three_has_four_of_them_whichever_is_paid_for_late(int late, int atOnce)
    {
        // The late order stays open while the other is paid, and Unfinished then completes it, so
        // the two purchases are granted in the opposite order to the one they were made in.
        PassStops.Order(play, late, later: true);
        PassStops.Order(play, atOnce, later: false);
        Await(PublishingIAP.Unfinished);
        int passes = 0;
        // Counts how many passes in a row the player has by going one second past the end of each.
        // The limit of 9 ends the loop if they never run out.
        for (; Game.Me!.hasPass && passes < 9; passes++)
        {
            play.Time.Advance(TimeSpan.FromSeconds(BingoPass.PremiumPassEndTime + 1 - ServerTime.Now));
            Await(BingoPass.Sync);
        }
        Assert.Equal(4, passes);
    }

    [Fact]
    public void The_first_pass_goes_before_the_others_for_a_week()
    {
        Give.Cell(play, "payouts_milestones", 1, "claims", 12);
        // Takes back the unlock that the constructor's design gave, because claiming it below is
        // what begins the first pass.
        Give.Cell(play, "feature_unlocks", 6, "claims", 0);
        play.Ask(done => Exchanges.Get(Constants.ExchangeIds.FeatureUnlocks).getNode(6)!.claim(null, _ => done()));
        Assert.Equal((First, true), (BingoPass.activePremiumPassId, BingoPass.bingoPassFtuePurchaseableOrActive));
        Have(100);
        // While the first pass runs, three in a row aren't for sale.
        Assert.False(BingoPass.bingoPassPackPurchaseableOrActive);
        play.Time.Advance(TimeSpan.FromDays(7));
        Await(BingoPass.Sync);
        Assert.NotEqual(First, BingoPass.activePremiumPassId);
        // After the week another pass is active, the 100 points are gone and the first pass is no
        // longer offered.
        Assert.Equal((0, false), (Amount(Points), BingoPass.bingoPassFtuePurchaseableOrActive));
    }

    /// <summary>Whoever goes from round to round sees no lobby, in which the next pass begins.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Rounds_between_two_passes_count_for_the_next(bool isFirst)
    {
        if (isFirst)
        {
            // Makes the beginners' pass the running one, with a day left; otherwise the row of
            // three runs.
            Give.Cell(play, "payouts_milestones", First, "end_time", ServerTime.Now + 86400);
            Give.Cell(play, "payouts_milestones", First, "runs", 1);
        }
        Have(270);
        // Counts steps up to 280 and not 270, because the round that is under way when the pass
        // ends still adds its 10 points to it.
        int before = Amount(Coins), due = Worth(BingoPass.BasicMilestones!.milestones.TakeWhile(static milestone => milestone.target <= 280));
        PlayRound(() => play.Time.Advance(TimeSpan.FromSeconds(BingoPass.PremiumPassEndTime - ServerTime.Now)));
        Assert.Equal(280, Amount(Points)); // it began before
        // Nothing is paid out yet, so the whole difference is what one round costs.
        int price = before - Amount(Coins);
        PlayRound();
        PlayRound();
        // Two more rounds give the new pass 2 × 10 points. The old one's steps were paid on the
        // way, less the price of three rounds.
        Assert.Equal((20, before + due - 3 * price), (Amount(Points), Amount(Coins)));
        Await(BingoPass.Sync);
        // The Sync comes after the rounds have already moved on to the next pass, and must neither
        // pay again nor take the new points.
        Assert.Equal((20, before + due - 3 * price), (Amount(Points), Amount(Coins)));
        Assert.NotNull(Row(isFirst ? First : Three).get<List<object?>>("left_over"));
    }

    /// <summary>
    /// Plays one round without a bingo, 60 seconds long. What is given as meanwhile happens before
    /// the end is reported, so a pass can run out during the round.
    /// </summary>
    void PlayRound(Action? meanwhile = null)
    {
        play.Ask(static done => _ = new Server.BingoGameBegin(Constants.ExchangeIds.BingoRooms, 1, 1, after: _ => done()));
        play.Host.Run(60);
        meanwhile?.Invoke();
        play.Ask(static done => _ = new Server.BingoGameEnd(Constants.ExchangeIds.BingoRooms, 1, [new() { ["bingos"] = 0 }],
            9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
    }

    /// <summary>The first of three in a row is over by then, and no lobby has begun the next one.</summary>
    [Fact]
    public void Who_pays_for_two_while_their_first_pass_runs_has_the_one_that_runs_after_it()
    {
        // The beginners' pass is made to end a day after the first of the three, so that one is
        // over before it could be used.
        int end = Row(Three).getInt("pass_1_end_time") + 86400;
        PassStops.Order(play, Constants.ExchangeNodeIds.ShopItems.BingoPass, later: true);
        Give.Cell(play, "payouts_milestones", First, "end_time", end);
        Give.Cell(play, "payouts_milestones", First, "runs", 1);
        Give.Cell(play, "shop_items", Constants.ExchangeNodeIds.ShopItems.BingoPassFTUE, "offer_end", end);
        // The beginners' pass is bought at once, while the order for the other stays open until
        // Unfinished.
        PassStops.Order(play, Constants.ExchangeNodeIds.ShopItems.BingoPassFTUE, later: false);
        Await(PublishingIAP.Unfinished);
        Assert.Equal((First, true), (BingoPass.activePremiumPassId, Game.Me!.hasPass));
        play.Time.Advance(TimeSpan.FromSeconds(end - ServerTime.Now));
        PlayRound();
        // The pass that was paid for late went to the second of the three, the one that runs when
        // the beginners' pass is over. The end of a round was enough to begin it.
        Assert.Equal((2, 1), (Row(Three).getInt("current_pass"), Row(Three).getInt("premium_active")));
    }

    /// <summary>Taps what can be taken, buys the next step, and is there when the pass ends.</summary>
    [Fact]
    public void The_window_counts_claims_sells_and_closes_with_the_pass()
    {
        Give.Cell(play, "currencies", Constants.Currencies.Gems, "amount", 100);
        PayoutsMilestones basic = BingoPass.BasicMilestones!;
        Have(basic.milestones[1].target);
        ModalBingoPass.Make();
        // The points were set from outside, so the window is used only once the confirmed amount
        // agrees with the shown one.
        play.Host.Until(static () => Amount(Points, "amount_confirmed") == Amount(Points));
        ModalBingoPass window = MonoModal.OpenModals.OfType<ModalBingoPass>().Single();
        // Looks the step up anew on each call, and takes its second reward, the one of the basic
        // track.
        VuzavoviBingoPass Reward(int step) => window.Object.GetAllBelow<PassStep>().ElementAt(step).Rewards.ElementAt(1);
        play.Host.Run(2);
        int before = Amount(Coins);
        Reward(1).tapCollect();
        // A tap on the second step claims the first one with it, as claims go up to a target.
        play.Host.Until(() => Reward(0).state!.GetType().Name == "StateClaimed" && Reward(1).state!.GetType().Name == "StateClaimed");
        play.Host.Run(2);
        Assert.Equal(before + Worth(basic.milestones.Take(2)), Amount(Coins));

        Assert.Equal("StateUnavailable", Reward(2).state!.GetType().Name);
        window.Object.GetAllBelow<PassStep>().ElementAt(2).tapCompleteNextMilestone();
        play.Host.Until(() => Reward(2).state!.GetType().Name == "StateReadyToClaim");
        // Completing the third step costs 12 of the 100 gems and makes it ready, but doesn't claim
        // it.
        Assert.Equal(100 - 12, Amount(Constants.Currencies.Gems));

        // What comes again and again after the grand prize isn't worth what steps cost.
        PayoutsMilestones premium = BingoPass.PremiumMilestones!;
        // Remembered because the check of the last step needs other points, and put back
        // afterwards.
        int points = Amount(Points);
        Have(premium.milestones[^2].target);
        play.Host.Run(5);
        window.Object.GetAllBelow<PassStep>()[^1].tapCompleteNextMilestone();
        int? code = null;
        // Asks the server directly as well, so that the refusal doesn't rest on the window having
        // no button for it. Neither gems nor points may change.
        _ = new Server.PassCompleteNextMilestone(premium.milestones[^1].typeRow.id, after: reply => code = reply.code);
        play.Host.Until(() => code != null);
        Assert.Equal((ReplyCode.Refused, 100 - 12, premium.milestones[^2].target), (code, Amount(Constants.Currencies.Gems), Amount(Points)));
        Assert.DoesNotContain(window.Object.GetAllBelow<PassStep>(), static step => step.Object.Find("next")?.IsLive == true);
        Have(points);

        before = Amount(Coins);
        play.Time.Advance(TimeSpan.FromSeconds(BingoPass.PremiumPassEndTime - ServerTime.Now));
        play.Host.Until(() => window.IsClosed);
        Await(BingoPass.Sync);
        // The first two steps were claimed by hand and no premium pass was bought, so only the
        // third basic step, completed with gems, is left to be paid.
        Assert.Equal(before + Worth([basic.milestones[2]]), Amount(Coins));
    }
}
