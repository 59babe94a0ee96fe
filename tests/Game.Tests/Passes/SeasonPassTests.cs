/*
 * Plays through seasons on a clock that the tests move, and checks points, passes, claims,
 * rankings and the shop against the player's own data. Seasons come in two kinds that take turns,
 * told apart by Seasons.IsNewStyleSeason; the other kind is the event season. GoTo moves to a
 * season of the wanted kind, Have sets a balance, and Claim and Pay act as the player. Time alone
 * changes nothing that is read here until a sync or a running host takes notice, so most jumps are
 * followed by BingoPass.Sync. The test runner makes a new instance for each case, so no case sees
 * another's player.
 */
namespace GameTests;

/// <summary>A season's pass and shop, over one season and into the next.</summary>
public sealed class SeasonPassTests : IDisposable
{
    /// <summary>
    /// Currencies are keys of rows in the player's data, and Day is in seconds, as the server's
    /// times are.
    /// </summary>
    const int Coins = 1, Day = 86400, Points = Constants.Currencies.SeasonPassPoints, Tickets = Constants.Currencies.SeasonPoints,
        Premium = Constants.PayoutsMilestones.SeasonPassPremium;

    /// <summary>
    /// Room 91 has odds of its own, and Bingo() below counts on points from a single round there.
    /// Tests that play in room 1 have to repeat rounds until one pays.
    /// </summary>
    readonly Play play = new(static options => Give.Allow(Design.With(
        ("new_player", """{"id": 90, "row_set": "payouts_milestones", "key": "1", "data": {"claims": 9}}"""),
        ("new_player", """{"id": 91, "row_set": "feature_unlocks", "key": "21", "data": {"claims": 1}}"""),
        ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90}"""),
        ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 100], "items": {}}""")))(options) with { IsDeveloper = static _ => true });

    /// <summary>
    /// The layers come first, then the unlocks and the calendar. The points start at zero, so
    /// whatever a test finds later was earned or set by it.
    /// </summary>
    public SeasonPassTests()
    {
        play.MakeLayers();
        PassStops.Begin(play, Points, 0);
    }

    public void Dispose() => play.Dispose();

    static int Amount(int currency) => Game.Me!.getRowSet("currencies").getOrCreate(currency).getInt("amount");

    /// <summary>
    /// Ask again after a change of season: a track held from before still has the steps of its own
    /// season, and the first test compares the two.
    /// </summary>
    static PayoutsMilestones Track(bool isPremium) => PayoutsMilestones.Get(isPremium ? Premium : Constants.PayoutsMilestones.SeasonPassBasic);

    /// <summary>
    /// Counts coins only. The rewards of the steps are summed, and the cells for row "1" of the
    /// currencies, the same row as Coins, are added up; whatever else the steps give is left out.
    /// </summary>
    static int Worth(IEnumerable<PayoutsMilestones.PayoutsMilestone> milestones) =>
        (int)PassShop.Sum(milestones).tokens.OfType<VexmorMLLeafCell>()
            .Where(static token => (token.rowSet, token.rowKey) == ("currencies", "1")).Sum(static token => token.target());

    /// <summary>
    /// Sets the balance and does not add to it.
    /// </summary>
    void Have(int currency, int amount) => Give.Cell(play, "currencies", currency, "amount", amount);

    /// <summary>
    /// Gives the code of the server's reply, where 1 means that the claim went through. The tests
    /// look for 1 or for anything else, not for particular refusals.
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

    /// <param name="meanwhile">Comes to pass while the player is still paying.</param>
    void Pay(Action? meanwhile = null)
    {
        // Expects that a purchase has just been started, and waits for the window that stands in
        // for the store. Whatever is to happen meanwhile runs while that window is open, before
        // the tap that pays.
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalInPlaceOf>().Any());
        play.Host.Run(2);
        meanwhile?.Invoke();
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find("panel/paper/first")!);
        play.Take();
    }

    /// <summary>
    /// Goes on day by day, with a sync after each, until the season is of the wanted kind and has
    /// at least two days left. A season of the right kind with one day left is therefore passed
    /// over, and the search goes through the other kind to the next one. When the present season
    /// already fits, nothing moves. After 44 days without success the test fails instead of looping
    /// on.
    /// </summary>
    void GoTo(bool isNewStyle)
    {
        for (int day = 0; Seasons.IsNewStyleSeason != isNewStyle || Seasons.SeasonsPRow.getInt("end_time") < ServerTime.Now + 2 * Day; day++)
        {
            Assert.InRange(day, 0, 43);
            play.Time.Advance(TimeSpan.FromDays(1));
            play.Ask(static done => BingoPass.Sync().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_whole_season_pays_every_step_once_and_leaves_nothing_behind(bool isNewStyle)
    {
        GoTo(isNewStyle);
        PayoutsMilestones premium = Track(true), basic = Track(false);
        Assert.Equal(isNewStyle ? 31 : 21, premium.milestones.Count);
        // Index 9 is the tenth step, hence Take(10) wherever the worth of this half is counted.
        int half = premium.milestones[9].target, before = Amount(Coins);
        Have(Points, half);
        Assert.Equal(1, Claim(basic, half));
        // The second claim for the same target must be refused, and so must the premium track as
        // long as no pass is paid for.
        Assert.NotEqual(1, Claim(basic, half));
        Assert.NotEqual(1, Claim(premium, half));
        // The expected balance is raised within the assertion, so it runs on through the test and
        // each check covers only what came since the last.
        Assert.Equal(before += Worth(basic.milestones.Take(10)), Amount(Coins));

        ModalShopItem.Make(null, "modal_seasons_pass_single"); // late, and with all that was reached
        play.Host.Run(2);
        MonoModal.OpenModals.OfType<ModalShopItem>().Single().tapBuy();
        Pay();
        play.Host.Until(static () => !MonoModal.OpenModals.OfType<ModalShopItem>().Any());
        // The purchase itself brings 500 coins. The rewards already reached on the premium track
        // are not in that sum; they need the claim that follows.
        Assert.Equal((before += 500, 1), (Amount(Coins), Seasons.SeasonsPRow.getInt("has_pass")));
        Assert.Equal(1, Claim(premium, half));
        Assert.Equal(before += Worth(premium.milestones.Take(10)), Amount(Coins));

        Have(Points, premium.milestones[11].target);
        // Steps eleven and twelve of both tracks are reached but not claimed. Their worth is taken
        // now, because the tracks belong to another season after the jump.
        int due = Worth(premium.milestones.Skip(10).Take(2)) + Worth(basic.milestones.Skip(10).Take(2)), end = Seasons.SeasonsPRow.getInt("end_time");
        play.Time.Advance(TimeSpan.FromSeconds(end + 3 * Day - ServerTime.Now)); // nobody was there at the end
        play.Ask(static done => BingoPass.Sync().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        Assert.Equal((!isNewStyle, 0, 0), (Seasons.IsNewStyleSeason, Amount(Points), Amount(Tickets)));
        // The unclaimed steps were paid by the sync without any claim, the pass is gone, and the
        // new track starts with nothing claimed.
        Assert.Equal((before + due, false, 0), (Amount(Coins), Track(true).reqML.canAfford(), Track(true).vexmorRow.getInt("last_claim_target")));
        Assert.NotEqual(premium.milestones.Count, Track(true).milestones.Count);
        Assert.NotEmpty(Game.Me!.personal.getString("late_season_rewards"));
    }

    [Theory]
    [InlineData("modal_seasons_pass_single")]
    [InlineData("modal_seasons_pass_pack")]
    public void A_bingo_brings_what_the_choice_of_cards_says_and_with_the_pass_as_much_more_as_its_shop_says(string pass)
    {
        GoTo(isNewStyle: true);
        _ = ModalPregame1.Make(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0]);
        play.Host.Run(2);
        // This window may or may not come up over the cards, so it is closed only if it is there.
        MonoModal.OpenModals.OfType<ModalRaceToPavilo>().SingleOrDefault()?.close();
        play.Host.Run(2);
        // Read from the first card choice, before any pass is owned; it is the measure for both
        // rounds.
        int plain = Promise.NumberAt(MonoModal.OpenModals[0].Object.GetAllBelow<VuzavoviPregameCardCount1>()[0].Object.Find("face/points")!);
        MonoModal.CloseAll();
        Assert.Equal(plain, Bingo());
        ModalShopItem.Make(null, pass);
        play.Host.Run(2);
        ModalShopItem shop = MonoModal.OpenModals.OfType<ModalShopItem>().Single();
        // All digits of this text are joined into one number below, so it must hold no other
        // figure than the percentage.
        string more = shop.Object.GetAllBelow<Text>().Select(static text => text.Value).Single(static text => text.Contains("% more"));
        shop.tapBuy();
        Pay();
        play.Host.Until(() => !Exists(shop));
        // The division drops fractions: if the card said 10 and the shop 25% more, 10 * 125 / 100
        // would give 12.
        Assert.Equal(plain * (100 + int.Parse(string.Concat(more.Where(char.IsDigit)))) / 100, Bingo());

        // Plays one round in room 91 and gives the points it added. The coins are set anew each
        // time, so that an earlier round does not decide whether this one can be played.
        int Bingo()
        {
            int before = Amount(Points);
            Have(Coins, 1000);
            play.Ask(static done => _ = new Server.BingoGameBegin(2, 91, 1, after: _ => done()));
            play.Host.Run(20);
            play.Ask(static done => _ = new Server.BingoGameEnd(2, 91, [new() { ["bingos"] = 1 }], 9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
            return Amount(Points) - before;
        }
    }

    [Fact]
    public void Whoever_pays_as_a_season_ends_has_the_pass_of_the_next()
    {
        GoTo(isNewStyle: true);
        ModalShopItem.Make(null, "modal_seasons_pass_pack");
        play.Host.Run(2);
        MonoModal.OpenModals.OfType<ModalShopItem>().Single().tapBuy();
        // The clock is moved exactly to the end of the season while the store's window is still
        // open, so the payment arrives after it.
        Pay(() => play.Time.Advance(TimeSpan.FromSeconds(Seasons.SeasonsPRow.getInt("end_time") - ServerTime.Now)));
        play.Ask(static done => BingoPass.Sync().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        Assert.Equal((false, 1, true), (Seasons.IsNewStyleSeason, Seasons.SeasonsPRow.getInt("has_bundle_pass"), Track(true).reqML.canAfford()));
        // Through a season of each kind, to another of the kind that had the pass: it must have
        // been good for one season only.
        GoTo(isNewStyle: true);
        GoTo(isNewStyle: false);
        Assert.Equal((0, false), (Seasons.SeasonsPRow.getInt("has_bundle_pass"), Track(true).reqML.canAfford()));
    }

    [Fact]
    public void Whoever_pays_for_two_passes_has_one_in_each_of_two_seasons()
    {
        GoTo(isNewStyle: true);
        PassStops.Order(play, Constants.ExchangeNodeIds.ShopItems.SeasonsPass, later: true);
        PassStops.Order(play, Constants.ExchangeNodeIds.ShopItems.SeasonsPassBundle, later: false);
        // The single pass was ordered first but is finished only here, when the bundle already
        // holds the present season. It therefore waits for the next one, as the pairs below show:
        // (0, 1), then (1, 0), then (0, 0).
        play.Ask(static done => PublishingIAP.Unfinished().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        Assert.Equal((0, 1), Owned());
        GoTo(isNewStyle: false);
        Assert.Equal((1, 0), Owned());
        GoTo(isNewStyle: true);
        Assert.Equal((0, 0), Owned());

        static (int, int) Owned() => (Seasons.SeasonsPRow.getInt("has_pass"), Seasons.SeasonsPRow.getInt("has_bundle_pass"));
    }

    /// <summary>Also for who comes back a week later, or in the season after the next. It looks like the season that it is about.</summary>
    [Theory]
    [InlineData(7)]
    [InlineData(20)]
    public void The_end_of_a_season_pays_for_the_place_once(int daysLater)
    {
        GoTo(isNewStyle: true);
        // Noted before the season ends, since the window must later show these pictures although
        // another theme is current by then.
        string logo = Seasons.SeasonsTheme!.getString("logo"), points = Seasons.SeasonsTheme.getString("point_sprite");
        play.Ask(static done => TournamentSync.SyncTournaments().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        TournamentSync.Tournament ranking = TournamentSync.FindCurrentTournamentByType(Constants.Tournaments.SeasonsTournament)!;
        play.Ask(done => ranking.joinTournament().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        Give.Cell(play, "tournament_joins", ranking.id, "joined_time", ranking.endTime - 3600); // an hour is too short for others to catch up
        Give.Cell(play, "tournament_joins", ranking.id, "score", 10_000_000);
        play.Time.Advance(TimeSpan.FromSeconds(ranking.endTime + daysLater * Day - ServerTime.Now));
        play.Ask(static done => BingoPass.Sync().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        // Everything is synced twice, so that a result that was paid or reported a second time
        // would show in the amounts below. The tournaments come before the messages in each turn.
        for (int i = 0; i < 2; i++)
        {
            play.Ask(static done => TournamentSync.SyncTournaments().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
            play.Ask(static done => _ = new ServerBase.MessagesSync(_ => done(), afterTime: -1, sendProfiles: false));
        }
        VexmorRow result = ModalSeasonEnd.Unseen!;
        int before = Amount(Coins);
        // The task ends when the window has been dealt with, which is why it is only awaited after
        // the claim.
        Task seen = ModalSeasonEnd.Make(result);
        play.Host.Run(2);
        ModalSeasonEnd window = MonoModal.OpenModals.OfType<ModalSeasonEnd>().Single();
        Assert.Equal(Assets.Get<Picture>(logo), window.Object.Find("panel/logo")!.Get<Image>()!.Picture);
        Assert.All(window.Object.GetAllBelow<RankRow>(), row => Assert.Equal(Assets.Get<Picture>(points), row.Object.Find("icon")!.Get<Image>()!.Picture));
        window.tapClaim();
        play.Take();
        play.Host.Until(() => seen.IsCompleted);
        // The coins grow with the player's economy level: 300 at level 1, 600 at level 2. There is
        // exactly one name tag, and no result is left to be seen.
        Assert.Equal((before + 300 * Game.Me!.personal.getInt("economy_level"), 1, null),
            (Amount(Coins), Game.Me.getRowSet("name_tags").getOrCreate(5).getInt("amount"), ModalSeasonEnd.Unseen));
    }

    [Fact]
    public void The_ranking_has_each_round_as_soon_as_it_is_over()
    {
        GoTo(isNewStyle: true);
        int points = 0;
        // Chance decides whether a round in room 1 pays, so up to 40 are played to find three that
        // do.
        for (int round = 0; round < 40 && points < 3; round++)
        {
            int before = Amount(Points);
            Have(Coins, 1000);
            play.Ask(static done => _ = new Server.BingoGameBegin(2, 1, 1, after: _ => done()));
            play.Host.Run(20);
            play.Ask(static done => _ = new Server.BingoGameEnd(2, 1, [new() { ["bingos"] = 1 }], 9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
            if (Amount(Points) == before)
                continue;
            play.Ask(static done => TournamentSync.SyncTournaments().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
            float score = TournamentSync.FindCurrentTournamentByType(Constants.Tournaments.SeasonsTournament)!.join!.score;
            // The score adds up while the balance is emptied after each paying round. With 10
            // points a round it would read 10, 20 and 30, while the balance showed 10 each time.
            // The check relies on paying rounds being worth the same.
            Assert.Equal(++points * (Amount(Points) - before), score);
            Have(Points, 0); // as the last reward uses them up
        }
        Assert.Equal(3, points);
    }

    /// <summary>The next season has its own points.</summary>
    [Fact]
    public void A_round_counts_for_the_season_that_it_began_in()
    {
        GoTo(isNewStyle: true);
        // Ten seconds remain, enough to begin a round but not to finish it.
        play.Time.Advance(TimeSpan.FromSeconds(Seasons.SeasonsPRow.getInt("end_time") - ServerTime.Now - 10));
        // Rounds are begun until the server's reply holds one with a bingo. Those without are left
        // as they are, since only the last is ended.
        for (bool wins = false; !wins;)
        {
            Have(Coins, 1000);
            play.Ask(done => _ = new Server.BingoGameBegin(2, 1, 1, after: begun =>
            {
                wins = Values.Text(begun.parsed!["data"]).Contains("\"bingos\":1");
                done();
            }));
        }
        // Carries the round over the end of the season, which the next line makes sure of before
        // the round is ended.
        play.Host.Run(20);
        Assert.False(Seasons.IsNewStyleSeason);
        play.Ask(static done => _ = new Server.BingoGameEnd(2, 1, [new() { ["bingos"] = 1 }], 9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
        Assert.InRange(Amount(Points), 1, 1000);
    }

    /// <summary>Events open long before the seasons of the other kind.</summary>
    [Fact]
    public void An_event_season_pays_who_knows_nothing_but_events()
    {
        GoTo(isNewStyle: false);
        // Takes back the unlock that Begin gave, so that only the event season is open to this
        // player.
        Give.Cell(play, "feature_unlocks", Constants.ExchangeNodeIds.FeatureUnlocks.SeasonsPass, "claims", 0);
        int reached = Track(true).milestones[2].target;
        Have(Points, reached);
        // The claim and the offer must both work without the unlock.
        Assert.Equal((1, true), (Claim(Track(false), reached), ModalShopItem.IsAvailable("modal_seasons_pass_single")));
        foreach (int episode in (ReadOnlySpan<int>)[1, 2, 3, 4])
            Give.Cell(play, "bingo_episodes", episode, "claims", 1);
        play.Ask(static done => Exchanges.Get(Constants.ExchangeIds.FeatureUnlocks)
            .getNode(Constants.ExchangeNodeIds.FeatureUnlocks.SeasonsPass)!.claim(onAfterProcess: _ => done()));
        // Neither the finished episodes nor the unlock may move the targets of a season that is
        // under way: the third step stays where it was.
        Assert.Equal((true, reached), (Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.SeasonsPass), Track(true).milestones[2].target));
    }

    /// <summary>Who plays for more needs more, and has it as soon.</summary>
    [Fact]
    public void Targets_are_farther_for_who_plays_in_later_rooms()
    {
        GoTo(isNewStyle: true);
        int near = Track(true).milestones[5].target;
        foreach (int episode in (ReadOnlySpan<int>)[1, 2, 3, 4])
            Give.Cell(play, "bingo_episodes", episode, "claims", 1);
        // Targets follow the player's progress only from one season to the next, so the test
        // leaves and comes back to the same kind, whose steps can be compared.
        GoTo(isNewStyle: false);
        GoTo(isNewStyle: true);
        // Two and a half times as far, halved first in whole numbers: 200 would become 500, and 25
        // would become 60.
        Assert.Equal(near / 2 * 5, Track(true).milestones[5].target);
    }

    [Fact]
    public void The_shop_opens_shelf_by_shelf_and_pays_for_empty_ones()
    {
        GoTo(isNewStyle: false);
        // Just enough for everything on the first shelf, as the balance of zero at the end shows.
        Have(Tickets, 70);
        SharedEventSeason season = Template.Create("passes/SharedEventSeason", CanvasManager.GetLayer(CanvasManager.Layer.Modal)).Get<SharedEventSeason>()!;
        play.Host.Run(2);
        // The alert is raised once the season is shown with tickets to spend, and goes when the
        // shop is opened.
        Assert.Equal(1, Game.Me!.personal.getInt("season_shop_alert"));
        season.tapTabShop();
        play.Host.Until(static () => Game.Me!.personal.getInt("season_shop_alert") == 0);
        play.Host.Run(2);
        VuzavoviSeasonShopSection[] shelves = [.. season.Object.GetAllBelow<VuzavoviSeasonShopSection>()];
        Assert.Equal((true, false, false), (shelves[0].isSectionActive, shelves[1].isSectionActive, shelves[^1].isSectionActive));
        Assert.False(shelves[1].node.children[0].isClaimable());
        int before = Amount(Coins);
        // The list is taken before the first purchase, because buying may change the objects that
        // are being walked through.
        foreach (VuzavoviEventShopItem item in shelves[0].Object.GetAllBelow<VuzavoviEventShopItem>().ToList())
        {
            item.tapBuy();
            play.Host.Run(4);
        }
        play.Take();
        // The next shelf opens some time after the last purchase, so its state is waited for by
        // name.
        play.Host.Until(() => shelves[1].state!.GetType().Name == "StateActive");
        Assert.Equal((before + 150 + 300 + 300, 0, true), (Amount(Coins), Amount(Tickets), shelves[0].node.claimed));
    }

    /// <summary>Its looks come together, and their window leaves when both are worn. Who has had it already gets others.</summary>
    [Theory]
    [InlineData(0, 28, "avatar/white-tiger")]
    [InlineData(1, 29, "avatar/white-lion")]
    public void Whoever_has_bought_the_shop_empty_wears_its_grand_prize(int before, int frame, string picture)
    {
        GoTo(isNewStyle: false);
        // Frame and avatar are set together: with 1 the player has had the first pair already and
        // must get the second.
        Give.Cell(play, "frames", 28, "amount", before);
        Give.Cell(play, "customizations", 38, "unlocked", before);
        // Goods and shelves are marked as bought, but not the root, so the grand prize is still to
        // be had when the shop opens.
        foreach (ExchangeNode shelf in Exchanges.Get(Constants.ExchangeIds.SeasonsShop).getNode(Constants.ExchangeNodeIds.SeasonShop.SeasonRoot)!.children)
            foreach (ExchangeNode sold in shelf.children.Append(shelf))
                Give.Cell(play, "event_seasons_shop", sold.typeId, "claims", 1);
        SharedEventSeason season = Template.Create("passes/SharedEventSeason", CanvasManager.GetLayer(CanvasManager.Layer.Modal)).Get<SharedEventSeason>()!;
        play.Host.Run(2);
        season.tapTabShop();
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalItemsReceived]);
        play.Host.Run(2);
        // The first window of rewards is left by the back key, and the looks are waited for in
        // whichever window is then on top.
        MonoModal.OpenModals[^1].processBackInput();
        MIRDisplaySeasonRewardsCollection? looks = null;
        play.Host.Until(() => (looks = MonoModal.OpenModals[^1].Object.GetBelow<MIRDisplaySeasonRewardsCollection>()) != null);
        play.Host.Run(2);
        foreach (string look in (ReadOnlySpan<string>)["avatar", "frame"])
        {
            // Checked before each tap: wearing the avatar alone must not close the window, only
            // wearing the frame as well.
            Assert.True(looks!.Object.IsLive);
            play.Host.Tap(looks.Object.Find($"rewards/{look}/wear/StateNotEquipped")!);
            play.Host.Run(1.5f);
        }
        Assert.False(looks!.Object.IsLive);
        Assert.Equal((frame, picture), (Game.Me!.getInt("avatar_frame"), Values.Text(Game.Me.val("image"))));
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalPinataReward]);
        MonoModal.CloseAll();
        // With the prize taken, the golden shelf stands first and is open.
        play.Host.Until(() => season.Object.GetAllBelow<VuzavoviSeasonShopSection>()[0] is { node.typeId: Constants.ExchangeNodeIds.SeasonShop.GoldenShop, isSectionActive: true });
    }

    [Fact]
    public void Each_season_has_a_look_and_a_sound_of_its_own()
    {
        GoTo(isNewStyle: true);
        // Each theme adds six things: music, skin, two pictures of the road, scenery and head. A
        // set drops repeats, so after the third theme it must hold 18, and anything shared between
        // themes makes the count fall short.
        HashSet<object?> seen = [];
        int themes = TypeSelect.Select("seasons_themes")!.rows.Count;
        for (int theme = 1; theme <= themes; theme++)
        {
            Give.Cell(play, "seasons", 1, "theme", theme);
            _ = ModalSeasons.Make(ModalSeasons.Tabs.Season);
            play.Host.Run(2);
            SceneObject window = MonoModal.OpenModals.Single().Object;
            seen.Add(MusicPlayer.Singleton.currentPlaylist);
            seen.Add(window.GetBelow<SeasonHost>()!.Object.GetBelow<RigPlayer>()!.Skin);
            foreach (string picture in (ReadOnlySpan<string>)["next/point", "names/premium/picture"])
                seen.Add(window.GetBelow<PassRoad>()!.Object.Find(picture)!.Get<Image>()!.Picture);
            SceneObject place = window.GetAllBelow<PassStep>()[^1].Object.Find("place/window")!;
            seen.Add(place.Find("scenery")!.Get<Image>()!.Picture);
            seen.Add(place.Find("who/head")!.Get<Image>()!.Picture);
            Assert.Equal(6 * theme, seen.Count);
            MonoModal.CloseAll();
            // Lets the closed window go before the next theme, as Single above accepts only one.
            play.Host.Run(1);
        }
    }

    /// <summary>The album has nothing more to show then.</summary>
    [Fact]
    public void The_season_leaves_with_a_frame_that_was_won_there()
    {
        _ = ModalSeasons.Make();
        play.Host.Run(2);
        _ = ModalItemsReceived.Make(VexmorML.Make("""[{"type": "cell", "rowSet": "frames", "rowKey": "17", "column": "amount", "operator": "+=", "target": 1}]"""));
        MIRDisplayFrameCollection? frame = null;
        play.Host.Until(() => (frame = MonoModal.OpenModals[^1].Object.GetBelow<MIRDisplayFrameCollection>()) != null);
        play.Host.Run(2);
        // Only the frame's window is dismissed, yet the season's window beneath it must go too,
        // within the time given.
        frame!.tapDismiss();
        play.Host.Until(static () => MonoModal.OpenModals.Count == 0, within: 5);
    }
}
