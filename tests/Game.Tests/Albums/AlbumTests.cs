/*
 * Follows the cards of both kinds of season: packs, doubles, wild cards, sets, the whole album and
 * what happens when a season ends. Begin brings a player to the early days of the wanted season,
 * Give.Cell sets up what they own, and Send or Claim asks for something and waits for the answer.
 * Sleep moves on by days and lets the game run, which is how seasons change. Some tests work with
 * commands alone, others open the windows, tap them and compare what was shown with what was paid.
 */
namespace GameTests;

/// <summary>Cards from the first pack to the end of their season.</summary>
public class AlbumTests
{
    const int Day = 86400, Cards = 72, Stars = Constants.Currencies.DuplicatePackCurrency;

    /// <summary>
    /// Creates the row when the player has none, so a thing they don't own reads as 0 instead of
    /// failing.
    /// </summary>
    static VexmorRow Mine(string rowSet, int key = 1) => Game.Me!.getRowSet(rowSet).getOrCreate(key);

    /// <summary>
    /// Counts doubles too, while Seasons.CurrentProgress counts different cards. The two are equal
    /// when no card is there twice.
    /// </summary>
    static int Copies(string cards = "seasons_collectables") => Game.Me!.getRowSet(cards).Sum(static card => card.getInt("amount"));

    /// <summary>
    /// Turns a command with a callback into a plain call: the host runs until the reply is there. A
    /// refused command returns as well, so the caller has to look at wasSuccessful.
    /// </summary>
    static ServerRequest Send(Play play, Func<Action<ServerRequest>, ServerBase.ServerCommand> command)
    {
        ServerRequest? answer = null;
        play.Ask(done => command(reply =>
        {
            answer = reply;
            done();
        }));
        return answer!;
    }

    static ServerRequest Claim(Play play, ExchangeNode node) => Send(play, reply => node.claim(null, reply));

    /// <summary>A player with everything open, on the first day of a season of that kind.</summary>
    internal static void Begin(Play play, bool newStyle)
    {
        Scene.Add("lobby").Add<LiveOpsSync>();
        play.Ask(static done => Scheduler.Bootstrap().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        Give.Cell(play, "payouts_milestones", 1, "claims", 9);
        Give.Cell(play, "feature_unlocks", Constants.ExchangeNodeIds.FeatureUnlocks.Collections, "claims", 1);
        Give.Cell(play, "feature_unlocks", Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms, "claims", 1);
        play.Host.Run(61, 0.3f);
        // Goes from season to season until the kind is right and enough of it is left, 27 days for
        // the new style and 13 for the other. Left() / Day + 1 passes the end: with 100000 seconds
        // left it gives 2 days, or 172800 seconds. Four tries keep it from looping forever.
        for (int seasons = 0; seasons < 4 && (Seasons.IsNewStyleSeason != newStyle || Left() < (newStyle ? 27 : 13) * Day); seasons++)
            Sleep(play, Left() / Day + 1);
        Assert.Equal(newStyle, Seasons.IsNewStyleSeason);
        // Marks the season's start as seen, so tests that are about that news have to set it back
        // to 0.
        Give.Cell(play, newStyle ? "seasons" : "event_seasons", 1, "seen_start", 1);
    }

    /// <summary>
    /// Seconds until the season ends, below zero when the clock was moved past the end and the row
    /// hasn't changed yet.
    /// </summary>
    static int Left() => Seasons.SeasonsPRow.getInt("end_time") - ServerTime.Now;

    static void Sleep(Play play, int days)
    {
        // The jump alone leaves the game where it was. The minute that follows gives it the steps
        // to notice the new day or season.
        play.Time.Advance(TimeSpan.FromDays(days));
        play.Host.Run(61, 0.3f);
    }

    /// <summary>Those that the player has, and some of the simplest kind.</summary>
    static void OpenPacks(Play play, int more = 0)
    {
        // Adds to what is there, because setting the amount would lose packs that were paid out
        // before.
        if (more > 0)
            Give.Cell(play, "seasons_boxes", 1, "amount", Mine("seasons_boxes").getInt("amount") + more);
        // Looks for a pack anew after each one, since opening changes what can be claimed. The
        // assert also ends the loop if a pack can't be opened.
        while (Exchanges.Get("seasons_boxes")!.rootNodes.FirstOrDefault(static pack => pack.isClaimable()) is { } pack)
            Assert.True(Claim(play, pack).wasSuccessful);
    }

    [Fact]
    public void A_season_fills_the_album_and_pays_everything_once()
    {
        using Play play = new(Give.Allow());
        Begin(play, newStyle: true);
        PayoutsTimed daily = PayoutsTimed.Get(Constants.PayoutsTimed.SeasonsDailyPack);
        ExchangeNode starPack = Exchanges.Get(Constants.ExchangeIds.SeasonsStarShop).getNode(5)!;
        int full = 0;
        // Stops two days early at the latest, so that the season is still running for the wild
        // cards and the album's prize below.
        while (Left() > 2 * Day && Seasons.CurrentProgress < Cards)
        {
            Assert.True(Send(play, reply => daily.claim(null, reply)).wasSuccessful);
            OpenPacks(play, 3);
            // Copies without the different cards leave the doubles: three of one card and one of
            // another are 4 - 2 = 2. Stars are read before the exchange for the comparison after
            // it.
            int doubles = Copies() - Seasons.CurrentProgress, stars = Mine("currencies", Stars).getInt("amount");
            Assert.True(Send(play, static reply => new Server.SeasonsConvertDupes(null, reply)).wasSuccessful);
            Assert.Equal(Seasons.CurrentProgress, Copies());
            // A double is worth between 5 and 25 stars, so two of them have to bring 10 to 50.
            Assert.InRange(Mine("currencies", Stars).getInt("amount") - stars, doubles * 5, doubles * 25);
            // Stars may pay for several packs on one day. Doubles out of these wait for the next
            // day's exchange.
            while (starPack.isClaimable())
            {
                Assert.True(Claim(play, starPack).wasSuccessful);
                OpenPacks(play);
            }
            foreach (ExchangeNode set in Exchanges.GetRootNodes(Constants.ExchangeIds.SeasonsSets).Where(static set => set.isClaimable()))
            {
                Assert.True(Claim(play, set).wasSuccessful);
                // The same set asked for a second time must be refused, as its prize is paid once.
                Assert.False(Claim(play, set).wasSuccessful);
                full++;
            }
            Sleep(play, 1);
        }
        Assert.InRange(Seasons.CurrentProgress, 60, Cards); // four packs a day, and those for stars, come close
        Assert.InRange(full, 2, 8);

        // Wild cards fill the gaps, once each and only where a card is missing.
        foreach (int card in (int[])[102, 103]) // however lucky the player was
            Give.Cell(play, "seasons_collectables", card, "amount", 0);
        VexmorRowSet mine = Game.Me!.getRowSet("seasons_collectables");
        // Made into an array right away. The gaps close while the wild cards are used, and a query
        // read later would give fewer.
        TypeRow[] missing = [.. TypeSelect.Select("seasons_collectables")!.rows.Where(card => mine.getOrCreate(card.id).getInt("amount") == 0)];
        int wild = SharedExpirableDisplay.Balance(Constants.Expirables.WildCardExpiryId); // a pack may have had one
        // The request is sent just when there is a gap and no wild card, and must then be refused.
        // In other cases the condition is false before it gets there.
        Assert.False(wild == 0 && missing.Length > 0 && Send(play, reply => new Server.ExpirablesWildCard("seasons_collectables", missing[0].id, null, reply)).wasSuccessful);
        // Fills up to one more than there are gaps: with 1 wild card and 3 gaps, i goes from 1 to
        // 3 and makes 4. If luck gave more than that, none is added.
        for (int i = wild; i <= missing.Length; i++)
        {
            Give.Cell(play, "expirables", 100 + i, "type", Constants.Expirables.WildCardExpiryId);
            // Later ones run out sooner, by three hours each, so the order of the rows is the
            // opposite of the order in which they should be used.
            Give.Cell(play, "expirables", 100 + i, "expiry", ServerTime.Now + 40 * Day - i * Day / 8);
        }
        // Has to be read before they are used, to know which one should be left.
        int last = WildCards().Max();
        foreach (TypeRow card in missing)
            Assert.True(Send(play, reply => new Server.ExpirablesWildCard("seasons_collectables", card.id, null, reply)).wasSuccessful);
        // The gaps are closed, so card 101 is there already. A wild card is left over and must not
        // be spent on it.
        Assert.False(Send(play, static reply => new Server.ExpirablesWildCard("seasons_collectables", 101, null, reply)).wasSuccessful);
        Assert.Equal(last, Assert.Single(WildCards())); // those went first that would have run out

        // The whole album pays, with the sets that were not claimed yet, and begins anew.
        Assert.True(Seasons.CanCompleteSeason);
        long coins = Mine("currencies").getLong("amount");
        Assert.True(Send(play, static reply => new Server.SeasonsCompleteReward(null, reply)).wasSuccessful);
        Assert.InRange(Mine("currencies").getLong("amount") - coins, 7500, 40000);
        // The album has just been paid and emptied, so it can't be complete a second time.
        Assert.False(Send(play, static reply => new Server.SeasonsCompleteReward(null, reply)).wasSuccessful);
        Assert.Equal((true, 0), (Seasons.IsPrestiged, Seasons.CurrentProgress));

        // Reads the rows at each call and leaves out those that have run out, so it can be
        // compared before and after.
        static IEnumerable<int> WildCards() => Game.Me!.getRowSet("expirables")
            .Where(static one => one.getInt("type") == Constants.Expirables.WildCardExpiryId && one.getInt("expiry") > ServerTime.Now).Select(static one => one.getInt("expiry"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_stays_away_at_the_end_gets_what_was_earned_and_keeps_the_packs(bool newStyle)
    {
        using Play play = new(Give.Allow());
        Begin(play, newStyle);
        string cards = newStyle ? "seasons_collectables" : "event_hyper_collectables";
        string packs = newStyle ? "seasons_boxes" : "event_hyper_boxes", next = newStyle ? "event_hyper_boxes" : "seasons_boxes";
        // Two copies each of the first nine cards are enough for a set, and they leave doubles
        // behind at the end of the season.
        foreach (TypeRow card in TypeSelect.Select(cards)!.rows.Take(9))
            Give.Cell(play, cards, card.id, "amount", 2);
        // The cells were written directly, so the season's progress has to be brought in line with
        // them by its own command.
        _ = Send(play, reply => newStyle ? new Server.SeasonsCollectionProgressSync(1, null, reply) : new Server.EventSeasonsCollectionProgressSync(11, null, reply));
        Give.Cell(play, packs, 2, "amount", 3);
        long coins = Mine("currencies").getLong("amount");
        // Two days more than the full days left, so the season is surely over and the next one has
        // begun.
        Sleep(play, Left() / Day + 2);
        Assert.Equal(!newStyle, Seasons.IsNewStyleSeason);
        // Nobody has claimed the set, and its coins came all the same when the season ended.
        Assert.InRange(Mine("currencies").getLong("amount") - coins, 200, 4000);
        Assert.NotEmpty(Game.Me!.personal.getString("late_season_rewards"));
        // The three packs have changed to the same kind of the next season, and none is left under
        // the old name.
        Assert.Equal((0, 3), (Mine(packs, 2).getInt("amount"), Mine(next, 2).getInt("amount")));
        coins = Mine("currencies").getLong("amount");
        _ = Send(play, reply => newStyle ? new Server.EventSeasonsSeenStart(1, null, reply) : new Server.SeasonsSeenStart(1, null, reply));
        // Seeing the new season's start clears the note about late rewards. The coins were paid at
        // the change and must not come again.
        Assert.Equal(("", coins), (Game.Me.personal.getString("late_season_rewards"), Mine("currencies").getLong("amount")));
        // A pack that was carried over has to open like one that was earned in the new season.
        Assert.True(Claim(play, Exchanges.Get(next)!.getNode(2)!).wasSuccessful);
    }

    [Fact]
    public void A_complete_set_pays_what_its_window_says_under_its_name()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Begin(play, newStyle: true);
        ExchangeNode set = Exchanges.GetRootNodes(Constants.ExchangeIds.SeasonsSets)[1];
        foreach (TypeRow card in TypeSelect.Select("seasons_collectables")!.where("set_id", "=", set.typeId).rows)
            Give.Cell(play, "seasons_collectables", card.id, "amount", 1);
        // The window shows the set as complete only if the progress knows of the cards just given,
        // so this comes before it.
        _ = Send(play, static reply => new Server.SeasonsCollectionProgressSync(1, null, reply));
        ModalSeasonsSetDetails.Make(set);
        play.Host.Run(2);
        SceneObject side = MonoModal.OpenModals[^1].Object.Find("panel/paper/side")!;
        // What the window promises has to be noted before the tap, as it is compared with what
        // arrives after the claim.
        Promise prize = Promise.Of(side.Find("rewards")!);
        play.Host.Tap(side.GetAllBelow<Button>().Single(static button => button.Object.Name == "claim").Object);
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalItemsReceived);
        play.Host.Run(2);
        Assert.Equal($"{set.typeRow.getString("name")}: complete!", MonoModal.OpenModals[^1].Object.Find("ribbon/label")!.Get<Text>()!.Value);
        prize.AssertKept();
    }

    [Fact]
    public void A_wild_card_becomes_the_card_that_was_tapped()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Begin(play, newStyle: true);
        Give.Cell(play, "expirables", 100, "type", Constants.Expirables.WildCardExpiryId);
        Give.Cell(play, "expirables", 100, "expiry", ServerTime.Now + Day);
        ModalSeasonsSetDetails.Make(Exchanges.GetRootNodes(Constants.ExchangeIds.SeasonsSets)[1]);
        play.Host.Run(2);
        List<VuzavoviEventHyperFrameDetails> cards = MonoModal.OpenModals[^1].Object.GetAllBelow<VuzavoviEventHyperFrameDetails>();
        // The fifth card of a set that is still empty, so that a wrong choice such as the first
        // card would be noticed.
        play.Host.Tap(cards[4].Object);
        play.Host.Run(1);
        SceneObject question = Assert.IsType<ModalConvertWildCard>(MonoModal.OpenModals[^1]).Object;
        Assert.Equal(cards[4].collectable, question.GetBelow<VuzavoviEventHyperFrameDetails>()!.collectable);
        play.Host.Tap(question.Find("panel/paper/yes")!);
        // The pattern wants exactly one window: the question is gone and the set's window is still
        // open underneath.
        play.Host.Until(static () => MonoModal.OpenModals is [ModalSeasonsSetDetails]);
        play.Host.Run(1);
        // Exactly this tile has changed, in the window that was open all along.
        Assert.Equal([4], cards.Index().Where(static card => card.Item.state is VuzavoviEventHyperFrameDetails.StateObtained).Select(static card => card.Index));
        Assert.Equal(1, Mine("seasons_collectables", cards[4].collectable!.id).getInt("amount"));
        Assert.Equal(0, SharedExpirableDisplay.Balance(Constants.Expirables.WildCardExpiryId));

        // Gives the set everything but its first card, so that the wild card tapped in next
        // completes it.
        foreach (VuzavoviEventHyperFrameDetails other in cards.Skip(1)) // and now the last one that is missing
            Give.Cell(play, "seasons_collectables", other.collectable!.id, "amount", 1);
        // A new row, because the wild card in row 100 has been spent.
        Give.Cell(play, "expirables", 101, "type", Constants.Expirables.WildCardExpiryId);
        Give.Cell(play, "expirables", 101, "expiry", ServerTime.Now + Day);
        play.Host.Tap(cards[0].Object);
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/yes")!);
        play.Take();
        // No claim was sent by the test: the set was claimed in the course of using its last wild
        // card.
        Assert.True(Exchanges.GetRootNodes(Constants.ExchangeIds.SeasonsSets)[1].claimed);
    }

    /// <summary>The album's own prize is another one each time, also in a window that stays open.</summary>
    [Fact]
    public void Each_time_the_album_is_complete_it_pays_what_stands_there()
    {
        using Play play = new(options => Design.Dye(Give.Allow(Design.With())(options)));
        play.MakeLayers();
        Begin(play, newStyle: true);
        Give.Cell(play, "tutorials", Constants.Tutorial.Collections.Key, "seen", 1);
        ModalSeasons.Make();
        play.Host.Run(2);
        // Held over all four rounds. The album's window is not opened again, so its prize has to
        // change while it stands there.
        SceneObject whole = MonoModal.OpenModals[^1].Object.Find("content/StateCollections/progress/reward")!;
        List<Dictionary<(string, string), int>> wholes = [], sets = [];
        for (int times = 0; times < 4; times++)
        {
            foreach (TypeRow card in TypeSelect.Select("seasons_collectables")!.rows)
                Give.Cell(play, "seasons_collectables", card.id, "amount", 1);
            _ = Send(play, static reply => new Server.SeasonsCollectionProgressSync(1, null, reply));
            foreach (ExchangeNode set in Exchanges.GetRootNodes(Constants.ExchangeIds.SeasonsSets))
            {
                ModalSeasonsSetDetails.Make(set);
                play.Host.Run(1);
                SceneObject rewards = MonoModal.OpenModals[^1].Object.Find("panel/paper/side/rewards")!;
                // Noted while the set's window is open, for the window is destroyed before the
                // claim and its rewards go with it.
                Promise prize = Promise.Of(rewards);
                sets.Add(Promise.Things(rewards));
                MonoModal.OpenModals[^1].Object.Destroy();
                Assert.True(Claim(play, set).wasSuccessful);
                prize.AssertKept();
            }
            // Gives the open album a second to follow the claimed sets before its prize is read.
            play.Host.Run(1);
            Promise reward = Promise.Of(whole);
            wholes.Add(Promise.Things(whole));
            Assert.True(Send(play, static reply => new Server.SeasonsCompleteReward(null, reply)).wasSuccessful);
            reward.AssertKept();
            play.Host.Run(1);
        }
        // Dictionaries are compared by reference, so they are written as text to find equal ones.
        // Four rounds have three different prizes.
        Assert.Equal(3, wholes.Select(static prize => Json.Write(prize.Select(static thing => $"{thing}"))).Distinct().Count());
        // From the third time on the prize stays the same.
        Assert.Equal(wholes[2], wholes[3]);
        // The sets of all rounds are in one list, so a quarter of its length is the first set of
        // the second round. With 8 sets the list has 32 entries, and index 8 is compared with
        // index 0.
        Assert.NotEqual(sets[0], sets[sets.Count / 4]);
    }

    /// <summary>Whatever luck says. The last one has to be as good as the first.</summary>
    [Theory]
    [InlineData("seasons_boxes", "seasons_collectables")]
    [InlineData("event_hyper_boxes", "event_hyper_collectables")]
    public void A_pack_has_as_many_cards_as_it_says_and_the_good_one_among_them(string packs, string cards)
    {
        const int draws = 30;
        // The place in the list is the number itself, so Array.IndexOf turns "three" into 3 and
        // gives -1 for a word that is no number.
        string[] numbers = ["no", "one", "two", "three", "four", "five"];
        using Play play = new(Give.Allow());
        Begin(play, newStyle: packs == "seasons_boxes");
        foreach (ExchangeNode pack in Exchanges.Get(packs)!.rootNodes)
        {
            string[] words = pack.typeRow.getString("tooltip").ToLowerInvariant().Split(' ');
            // Keeps numbers from two up, in the order of the text: the first is the count of
            // cards, a second one the stars of the best card. Words with "three" and then "four"
            // make [3, 4]. A number with a comma or hyphen attached isn't recognised.
            int[] promised = [.. words.Select(word => Array.IndexOf(numbers, word)).Where(static number => number > 1)];
            Give.Cell(play, packs, pack.typeId, "amount", draws);
            for (int draw = 0; draw < draws; draw++)
            {
                // The cast fails if a pack pays anything that isn't a single cell. The key of each
                // cell leads to its card, whose rarity is the number of stars.
                int[] stars = [.. Helpers.ServerRequestPayout(Claim(play, pack)).tokens.Cast<VexmorMLLeafCell>()
                    .Select(card => TypeSelect.Select(cards, Values.Int(card.rowKey))!.getInt("rarity"))];
                Assert.Equal(promised[0], stars.Length);
                // A pack that names one number promises nothing about stars. Otherwise the best
                // card has to reach the second number in each of the 30 draws.
                Assert.True(promised.Length == 1 || stars.Max() >= promised[1], $"{string.Join(' ', words)} Its cards have {string.Join(", ", stars)} stars.");
            }
        }
    }

    /// <summary>
    /// What it costs to open the third pack is the pack itself, and that is what the prize window
    /// gets to show and open.
    /// </summary>
    static VexmorMLNode Pack(string packs) => Exchanges.Get(packs)!.getNode(3)!.getCost();

    [Fact]
    public void A_pack_that_is_bought_opens_at_once()
    {
        const int goldenPack = 300051;
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Begin(play, newStyle: true);
        Give.Cell(play, "currencies", Constants.Currencies.BingoToken, "amount", 100_000);
        ModalShop.Make(static shop => shop.initStartTab(2, goldenPack));
        play.Host.Run(2.5f);
        play.Host.Tap(MonoModal.OpenModals[^1].Object.GetAllBelow<VuzavoviShopItem>().Single(static item => item.shopItemExchange.typeId == goldenPack).Object.Find("tile/buy")!);
        // No tap and no way to the album lie between the purchase and the pack on the screen.
        play.Host.Until(static () => Scene.Root.GetBelow<MIRDisplayCardPackOpen>()?.Object.IsLive == true);
        Scene.Root.GetBelow<MIRDisplayCardPackOpen>()!.tapToOpenCardPack();
        play.Host.Until(static () => Scene.Root.GetAllBelow<VuzavoviCardPackOpen>().Count == 5);
    }

    [Fact]
    public void The_free_pack_that_is_tapped_as_its_season_ends_pays_something_else()
    {
        using Play play = new(Give.Allow());
        Begin(play, newStyle: true);
        long coins = Mine("currencies").getLong("amount");
        // The host doesn't run after this jump, so the claim leaves while the game still shows the
        // old season. It has to succeed, with coins in place of the pack.
        play.Time.Advance(TimeSpan.FromSeconds(Left() + 2));
        Assert.True(Send(play, static reply => PayoutsTimed.Get(Constants.PayoutsTimed.SeasonsDailyPack).claim(null, reply)).wasSuccessful);
        Assert.True(Mine("currencies").getLong("amount") > coins);
    }

    [Fact]
    public void Packs_of_a_season_that_is_over_pay_something_else_to_who_doesnt_collect_the_next_ones_cards()
    {
        using Play play = new(Give.Allow());
        Begin(play, newStyle: false);
        // Closes the collections again after Begin has opened them, so the next season's cards are
        // out of this player's reach.
        Give.Cell(play, "feature_unlocks", Constants.ExchangeNodeIds.FeatureUnlocks.Collections, "claims", 0);
        Give.Cell(play, "event_hyper_boxes", 3, "amount", 2);
        long coins = Mine("currencies").getLong("amount");
        Sleep(play, Left() / Day + 1);
        // The packs are gone from the old season and were not carried over to the new one. Coins
        // have come for them instead.
        Assert.Equal((true, 0, 0), (Seasons.IsNewStyleSeason, Mine("event_hyper_boxes", 3).getInt("amount"), Mine("seasons_boxes", 3).getInt("amount")));
        Assert.True(Mine("currencies").getLong("amount") > coins);
        Assert.NotEmpty(Game.Me!.personal.getString("late_season_rewards"));
    }

    [Fact]
    public void A_pack_deals_its_cards_half_a_second_after_the_tap_and_goes_on_by_itself()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Begin(play, newStyle: true);
        Give.Cell(play, "seasons_boxes", 3, "amount", 2);
        Task seen = ModalItemsReceived.Make(Pack("seasons_boxes"));
        for (int pack = 0; pack < 2; pack++)
        {
            MIRDisplayCardPackOpen? display = null;
            bool isEarly = pack == 0;
            // The first pack is tapped as soon as it is live, while it is still appearing. The
            // second is tapped when it has its full size.
            play.Host.Until(() => (display = Scene.Root.GetBelow<MIRDisplayCardPackOpen>())?.Object.IsLive == true && (isEarly || display.Object.Find("open")!.Scale.X == 1));
            display!.tapToOpenCardPack();
            play.Host.Run(0.5f);
            List<VuzavoviCardPackOpen> cards = Scene.Root.GetAllBelow<VuzavoviCardPackOpen>();
            // Half a second after the tap the five cards exist, and the first has grown enough to
            // be seen.
            Assert.True(cards.Count == 5 && cards[0].Object.Scale.X > 0.3f);
            if (isEarly)
            {
                play.Host.Run(1);
                // The opened pack has shrunk to nothing while its cards still lie there.
                Assert.Equal(0, display.Object.Find("open")!.Scale.X);
                cards.ForEach(static card => card.tapReveal());
            }
            else
            {
                play.Host.Run(10);
                // Whoever looks at the next pack has as long as for the first.
                Assert.All(cards, static card => Assert.Equal(VuzavoviCardPackOpen.FlipStates.Facedown, card.flipState));
            }
            // One pack fewer must be owned and its cards be gone. With the last pack the whole
            // window may end first, which also counts. In the second pass no card was tapped, so
            // the display has to finish by itself.
            play.Host.Until(() => Mine("seasons_boxes", 3).getInt("amount") == 1 - pack && !cards.Exists(Exists) || seen.IsCompleted);
        }
        play.Host.Until(() => seen.IsCompleted);
        // No packs are left, and copies equal different cards, so doubles haven't stayed in the
        // album.
        Assert.Equal((0, Seasons.CurrentProgress), (Mine("seasons_boxes", 3).getInt("amount"), Copies()));
        Assert.False(MonoShared.AreUpdatesPaused);
    }

    [Fact]
    public void Whoever_turns_all_cards_of_a_pack_turns_those_of_all_packs_that_wait()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Begin(play, newStyle: true);
        Give.Cell(play, "seasons_boxes", 3, "amount", 5);
        Task seen = ModalItemsReceived.Make(Pack("seasons_boxes"));
        MIRDisplayCardPackOpen? display = null;
        play.Host.Until(() => (display = Scene.Root.GetBelow<MIRDisplayCardPackOpen>())?.Object.IsLive == true);
        display!.tapToOpenCardPack();
        // The button for everything comes after the first pack was opened, so it can't be tapped
        // right away.
        play.Host.Until(() => display.Object.Find("all")!.IsLive);
        display.tapAll();
        double since = Clock.Now;
        // Four packs were still waiting, and their 4 × 5 = 20 cards lie there together instead of
        // one pack after another.
        play.Host.Until(static () => Scene.Root.GetAllBelow<VuzavoviCardPackOpen>().Count == 20);
        play.Host.Until(() =>
        {
            // A prize window without a pack in it waits for the player. One that holds a pack is
            // left alone, as going back there would interfere with the opening.
            if (MonoModal.OpenModals is [.., ModalItemsReceived prize] && prize.Object.GetBelow<MIRDisplayCardPackOpen>() == null)
                prize.processBackInput(); // of a set that is complete
            return seen.IsCompleted;
        });
        Assert.Equal((0, Seasons.CurrentProgress), (Mine("seasons_boxes", 3).getInt("amount"), Copies()));
        Assert.InRange(Clock.Now - since, 0, 30);
    }

    /// <summary>The lobby may not have told of it yet, as when something else had to be told first.</summary>
    [Fact]
    public void The_free_pack_of_the_album_opens_there_also_when_the_season_has_just_begun()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Begin(play, newStyle: false);
        Give.Cell(play, "tutorials", Constants.Tutorial.Collections.Key, "seen", 1);
        // Begin has marked the start as seen. This takes it back, so the album is opened before
        // the news of its season.
        Give.Cell(play, "event_seasons", 1, "seen_start", 0);
        ModalSeasons.Make();
        play.Host.Run(2);
        play.Host.Tap(MonoModal.OpenModals[0].Object.Find("content/StateCollections/eventDaily")!.GetBelow<Button>()!.Object);
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalItemsReceived]);
        play.Host.Run(2);
        ((ModalItemsReceived)MonoModal.OpenModals[^1]).tapClaim();
        // The pack has to open here although the season's start hasn't been seen.
        play.Host.Until(static () => Scene.Root.GetBelow<MIRDisplayCardPackOpen>()?.Object.IsLive == true);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_season_can_end_while_a_pack_is_open(bool newStyle)
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Begin(play, newStyle);
        string packs = newStyle ? "seasons_boxes" : "event_hyper_boxes";
        Give.Cell(play, "tutorials", Constants.Tutorial.Collections.Key, "seen", 1);
        Give.Cell(play, packs, 3, "amount", 2);
        foreach (TypeRow card in TypeSelect.Select(newStyle ? "seasons_collectables" : "event_hyper_collectables")!.rows.Take(2))
            Give.Cell(play, newStyle ? "seasons_collectables" : "event_hyper_collectables", card.id, "amount", 1);
        ModalSeasons.Make();
        ModalSeasonsSetDetails.Make(Exchanges.Get(newStyle ? "seasons_sets" : "event_hyper_collections")!.rootNodes[0]);
        play.Host.Run(2);
        // Sorted by their ids, since the order of the objects in the window needn't be that of the
        // sets. The two cards belong to the first set, so the bars read 2 and 0.
        Assert.Equal([2, 0], MonoModal.OpenModals[0].Object.GetAllBelow<VuzavoviSeasonsSet>().OrderBy(static set => set.node.typeId).Take(2)
            .Select(static set => Promise.NumberAt(set.Object.Find("content/bar")!)));
        Task seen = ModalItemsReceived.Make(Pack(packs));
        play.Host.Run(1);
        Scene.Root.GetBelow<MIRDisplayCardPackOpen>()!.tapToOpenCardPack();
        play.Host.Run(2);
        // The first of two packs lies open with its cards while the season ends, and the second
        // still waits.
        Sleep(play, Left() / Day + 1);
        Assert.Equal(!newStyle, Seasons.IsNewStyleSeason);
        // Prize windows that hold no pack are sent away until the packs are seen and every window
        // is closed. A display stuck in the old season would make this wait fail.
        play.Host.Until(() =>
        {
            if (MonoModal.OpenModals is [.., ModalItemsReceived prize] && prize.Object.GetBelow<MIRDisplayCardPackOpen>() == null)
                prize.processBackInput(); // the other pack can bring a prize of the next season
            return seen.IsCompleted && MonoModal.OpenModals.Count == 0;
        });
        Assert.False(MonoShared.AreUpdatesPaused);
    }

    [Fact]
    public void Whoever_comes_to_the_lobby_gets_what_they_left_and_opens_their_packs()
    {
        using Play play = new(Give.Allow());
        Give.Cell(play, "payouts_milestones", 1, "claims", 9);
        Give.Features(play);
        // Tutorials marked as seen don't come between the visits and what the lobby has to tell.
        foreach (TypeRow tutorial in TypeSelect.Select("tutorials")!.rows)
            Give.Cell(play, "tutorials", tutorial.getString("key_name"), "seen", 1);
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        play.GoToLobby("the start");
        // The date of the start decides which kind of season is running, so the test takes its
        // names from that.
        string cards = Seasons.IsNewStyleSeason ? "seasons_collectables" : "event_hyper_collectables", packs = Seasons.IsNewStyleSeason ? "seasons_boxes" : "event_hyper_boxes";
        foreach (TypeRow card in TypeSelect.Select(cards)!.rows.Take(9))
            Give.Cell(play, cards, card.id, "amount", 1);
        Give.Cell(play, packs, 2, "amount", 1);
        for (int visit = 0; visit < 5 && Mine(packs, 2).getInt("amount") > 0; visit++) // one visit doesn't tell everything that is new
        {
            play.GoToLobby($"visit {visit + 2}");
            // Once the pack is opened, the start of its season must have been seen. As long as the
            // pack is there, either order is fine.
            Assert.True(Seasons.SeasonsPRow.getInt("seen_start") == 1 || Mine(packs, 2).getInt("amount") == 1, "cards came before the news of their season");
        }
        ExchangeNode set = Exchanges.Get(Seasons.IsNewStyleSeason ? "seasons_sets" : "event_hyper_collections")!.rootNodes[0];
        // The full set was claimed and the pack opened by the visits alone, without a tap from the
        // test.
        Assert.Equal((true, 0), (set.claimed, Mine(packs, 2).getInt("amount")));
        Assert.True(Copies(cards) > 9);

        // The same once more, when the next season has begun meanwhile. What this one still pays has packs for the next album.
        Give.Cell(play, packs, 2, "amount", 3);
        Give.Cell(play, "currencies", Constants.Currencies.SeasonPassPoints, "amount", 10_000);
        Sleep(play, Left() / Day + 1);
        packs = Seasons.IsNewStyleSeason ? "seasons_boxes" : "event_hyper_boxes";
        // The new season's start is still unseen, while packs for its album are already waiting,
        // be they carried over or paid by what the last season still owed.
        Assert.Equal((0, true), (Seasons.SeasonsPRow.getInt("seen_start"), Mine(packs, 2).getInt("amount") > 0));
        int? left = null;
        // Notes how many packs are left at the moment the season's start is shown. That has to be
        // more than 0, or packs were opened before the news.
        MonoModal.OnModalOpen += Count;
        for (int visit = 0; visit < 5 && Mine(packs, 2).getInt("amount") > 0; visit++)
        {
            play.GoToLobby($"visit {visit + 1} of the next season");
        }
        // The event is static, so a handler left on it would go on counting for whatever runs
        // afterwards.
        MonoModal.OnModalOpen -= Count;
        // A null fails the comparison too, so the test also notices when the season's start was
        // not shown at all.
        Assert.Equal((true, 0), (left > 0, Mine(packs, 2).getInt("amount")));

        void Count(MonoModal window)
        {
            if (window is ModalSeasonStart)
                left = Mine(packs, 2).getInt("amount");
        }
    }
}
