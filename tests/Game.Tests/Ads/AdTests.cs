/*
 * Plays advertisements that pay a reward, from the tap that starts one to the counters it changes.
 * Most tests go through Watch, which opens an advertisement at a placement, runs the host's clock,
 * taps a button of its panel and returns the outcome. Gems and Credit are then read from the
 * player's rows and compared with values kept from before. Time moves only when a test runs the
 * host or advances the clock, so pauses and daily limits can be checked to the second. The last
 * test puts its own service behind AdPlayer to watch how often it is asked.
 */
namespace GameTests;

public sealed class AdTests : IDisposable
{
    const int Coins = 5, Lto = 15, Present = 91;

    /// <summary>The X of the window, when all was seen.</summary>
    const string Close = "close";

    /// <summary>
    /// Placement 91 pays 3 into currency 27, the cell that Gems reads, at most twice a day and with
    /// 60 seconds between. The tests below rest on these numbers.
    /// </summary>
    readonly Play play = new(static options => Design.With(("ad_placements", """
        {"like": 5, "id": 91, "max_daily": 2, "cooldown": 60,
        "payout": [{"type": "cell", "rowSet": "currencies", "rowKey": "27", "column": "amount", "operator": "+=", "target": 3}]}
        """))(options) with { IsDeveloper = static _ => true }); // they may let one fail

    /// <summary>
    /// xUnit makes a new instance for each test case, so limits and counters used up by one case
    /// don't reach the next.
    /// </summary>
    public AdTests()
    {
        play.MakeLayers();
        AdPlayer.Initialize();
    }

    public void Dispose() => play.Dispose();

    static int Gems => Game.Me!.getRowSet("currencies").getOrCreate(27).getInt("amount");
    /// <summary>
    /// Watched advertisements that were not yet exchanged for their reward. Lto goes to 1 and back
    /// to 0 with the exchange, while Present pays directly and stays at 0.
    /// </summary>
    static int Credit(int placement) => Game.Me!.getRowSet("ad_placements").getOrCreate(placement).getInt("amount");

    /// <summary>
    /// Returns how the advertisement ended: "first" and Close give Watched after the full time,
    /// "last" gives Skipped and "second" gives Failed. Needs a placement that exists, and no other
    /// advertisement panel open.
    /// </summary>
    AdPlayer.ViewResult Watch(int placement, string button, Action<ServerRequest>? afterReward = null)
    {
        AdPlayer.ViewResult? result = null;
        AdPlayer.GetPlacement(placement)!.play(outcome => result = outcome, afterReward);
        // An outcome that is there at once means no panel has to be waited for, as there would be
        // nothing to tap.
        if (result != null)
            return result.Value;
        play.Host.Until(() => MonoModal.OpenModals.OfType<ModalInPlaceOf>().Any());
        // While one advertisement is on the screen, another placement must not offer its own.
        Assert.False(AdPlayer.IsAdPlacementAvaliable(Coins));
        // Seven seconds see the advertisement to its end, which "first" and Close need. The other
        // buttons are tapped after one second, before it is over.
        play.Host.Run(button is "first" or Close ? 7 : 1);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find(button == Close ? "panel/close" : $"panel/paper/buttons/{button}")!);
        play.Host.Until(() => result != null);
        // A moment more, so that what follows the outcome has happened before the caller reads
        // counters.
        play.Host.Run(0.2f);
        return result!.Value;
    }

    [Fact]
    public void Only_one_that_was_watched_to_the_end_pays_and_only_as_often_as_its_place_allows()
    {
        AdPlacement present = AdPlayer.GetPlacement(Present)!;
        int before = Gems, changes = 0;
        Assert.True(present.isAvailable());
        present.onUpdateAvailable += () => changes++;

        // Tuples are evaluated from left to right, so the skipped one runs before the failed one.
        // Neither begins the pause, or the watch that follows them would fail.
        Assert.Equal((AdPlayer.ViewResult.Skipped, AdPlayer.ViewResult.Failed), (Watch(Present, "last"), Watch(Present, "second")));
        Assert.Equal(before, Gems);

        ServerRequest? reply = null;
        Assert.Equal(AdPlayer.ViewResult.Watched, Watch(Present, "first", request => reply = request));
        Assert.Equal((before + 3, 0), (Gems, Credit(Present)));
        Assert.Single(Helpers.ServerRequestPayout(reply!).tokens);
        // One of the two for today is left, but the 60 seconds have just begun, so this one fails.
        Assert.Equal(AdPlayer.ViewResult.Failed, Watch(Present, "first"));

        // Earlier watches may have raised the event too. From here on, the end of the pause has to
        // raise it exactly once.
        changes = 0;
        play.Host.Run(61, 0.3f); // the pause after each
        Assert.Equal(1, changes);
        Assert.Equal(AdPlayer.ViewResult.Watched, Watch(Present, "first"));
        play.Host.Run(61, 0.3f);
        // The pause is over again, but two were watched today and max_daily is 2.
        Assert.False(present.isAvailable());
        play.Time.Advance(TimeSpan.FromDays(1));
        before = Gems;
        foreach (string end in (string[])[Close, "first"]) // as many as the day before
        {
            Assert.True(present.isAvailable());
            // The expected side comes first, so before grows by 3 ahead of the watch: the first
            // pass expects 3 more than at the start of the day, the second 6.
            Assert.Equal((AdPlayer.ViewResult.Watched, before += 3), (Watch(Present, end), Gems));
            play.Host.Run(61, 0.3f);
        }
        Assert.False(present.isAvailable());
    }

    /// <summary>Whoever closes the program then has watched it all the same. Counters wait until the player can see them.</summary>
    [Fact]
    public void What_was_seen_to_its_end_is_paid_while_its_panel_is_still_open()
    {
        int before = Gems;
        bool isBack = false;
        AdPlayer.GetPlacement(Present)!.play(_ => isBack = true);
        play.Host.Run(5);
        // After five seconds the end isn't reached: nothing is paid and counters move freely.
        // Three seconds later the reward is there, with counters held back and the caller not yet
        // told.
        Assert.Equal((before, false), (Gems, MonoShared.AreUpdatesPaused));
        play.Host.Run(3);
        Assert.Equal((before + 3, true, false), (Gems, MonoShared.AreUpdatesPaused, isBack));
        // Closes the panel without a tap on its buttons. The caller must still be told, and the 3
        // must not be paid a second time.
        MonoModal.CloseAll();
        play.Host.Until(() => isBack);
        play.Host.Run(0.2f);
        Assert.Equal((before + 3, false), (Gems, MonoShared.AreUpdatesPaused));
    }

    /// <summary>The offer that comes when the first rounds are over.</summary>
    [Fact]
    public void An_advertisement_brings_the_highlighter_back_and_its_offer_is_gone()
    {
        ModalFTUEDaubHighlighterEnd.Make();
        play.Host.Run(2);
        ModalFTUEDaubHighlighterEnd offer = MonoModal.OpenModals.OfType<ModalFTUEDaubHighlighterEnd>().Single();
        SceneObject row = offer.Object.Find("panel/goods/row")!;
        Assert.Equal(["ad", "gems", "more"], Shown());
        play.Host.Tap(row.Find("ad/item/tile/buy")!);
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalInPlaceOf>().Any());
        play.Host.Run(7);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find("panel/paper/buttons/first")!);
        play.Take();
        play.Host.Run(1);
        Assert.Equal(["gems", "more"], Shown());
        // This amount is a moment and not a count: it lies an hour after the payment, and the
        // range leaves 100 seconds for the time that has passed since.
        Assert.InRange(Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.DaubHighlighter).getInt("amount"), ServerTime.Now + 3500, ServerTime.Now + 3600);

        play.Host.Tap(row.Find("more/go")!);
        play.Host.Run(2);
        MonoModal.OpenModals.OfType<ModalShop>().Single().close();
        // Closing the shop has to close the offer too, within five seconds and without another
        // tap.
        play.Host.Until(() => offer.IsClosed, 5);

        // Reads the row anew at each call and leaves out the ways that are hidden, so a way that
        // was used up is missing from the names.
        IEnumerable<string> Shown() => row.Children.Where(static way => way.IsLive).Select(static way => way.Name);
    }

    [Fact]
    public void One_pays_for_one_thing_also_when_all_is_claimed_at_once()
    {
        int before = Gems;
        Assert.Equal(AdPlayer.ViewResult.Watched, Watch(Lto, "first"));
        Assert.Equal(1, Credit(Lto));
        List<int> codes = [];
        // Both requests leave before either is answered. There is one credit, so the first takes
        // it and the second must be refused, and not paid as well.
        for (int i = 0; i < 2; i++)
            _ = new ServerBase.ExchangesComplete(Constants.ExchangeIds.AdWatchReward, 1, exchangeAllAvailable: true, null, reply => codes.Add(reply.code));
        play.Host.Until(() => codes.Count == 2);
        Assert.Equal([ReplyCode.Success, ReplyCode.Refused], codes);
        Assert.Equal((before + 5, 0), (Gems, Credit(Lto)));
    }

    /// <summary>
    /// With false the advertisement is watched inside the offer. With true a credit is there
    /// already, so the same tap leads to the reward without a panel to tap. Both ways pay 5 once.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // and then the game was closed
    public void An_offer_pays_for_an_advertisement_and_closes(bool wasWatched)
    {
        int before = Gems;
        if (wasWatched)
            Watch(Lto, "first");
        ModalRewardedAdLto.Make();
        play.Host.Run(1);
        MonoModal.OpenModals.OfType<ModalRewardedAdLto>().Single().tapPlayAd();
        play.Host.Run(8);
        if (!wasWatched)
            play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find("panel/paper/buttons/first")!);
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalItemsReceived>().Any());
        play.Host.Run(3);
        MonoModal.OpenModals.OfType<ModalItemsReceived>().Single().tapClaim();
        play.Host.Until(static () => MonoModal.OpenModals.Count == 0);
        Assert.Equal(before + 5, Gems);
    }

    [Fact]
    public void A_button_is_there_while_one_can_be_watched_and_shows_what_was_paid()
    {
        int before = Gems;
        SceneObject button = Template.Create("ads/WatchButton");
        button.Get<AdWatchButton>()!.SetField("_placementID", $"{Present}");
        button.SetParent(CanvasManager.GetLayer(CanvasManager.Layer.UI));
        foreach (string choice in (string[])["last", "first"])
        {
            // After the skipped one the button has to come back by itself, or this wait would not
            // end well.
            play.Host.Until(() => button.Active);
            play.Host.Tap(button);
            play.Host.Run(choice == "first" ? 8 : 1);
            play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find($"panel/paper/buttons/{choice}")!);
            play.Host.Run(1);
        }
        // Both choices together have paid 3, and the button hides until the 60 seconds are over.
        Assert.Equal((before + 3, false), (Gems, button.Active));
        play.Host.Run(61, 0.3f);
        Assert.True(button.Active);
    }

    /// <summary>
    /// Answers at once with what HasOne says, and notes the second at which a rewarded
    /// advertisement was asked for.
    /// </summary>
    sealed class EmptyService : IAdService
    {
        public List<double> Asked { get; } = [];
        public bool HasOne { get; set; }

        public bool IsReady(AdPlayer.AdType type, string unit) => HasOne;

        public Task<bool> Load(AdPlayer.AdType type, string unit)
        {
            // Other types are loaded as well, and their questions would mix into the times that
            // the test compares.
            if (type == AdPlayer.AdType.Rewarded)
                Asked.Add(Math.Round(Clock.Now));
            return Task.FromResult(HasOne);
        }

        public Task<IAdService.Showing> Show(AdPlayer.AdType type, string unit, string placement, Action earned) =>
            Task.FromResult(new IAdService.Showing(AdPlayer.ViewResult.Watched));
    }

    [Fact]
    public void A_service_without_one_is_asked_ever_more_seldom_until_it_has_one()
    {
        EmptyService service = new();
        AdPlayer.Service = service;
        // The constructor has initialized already. It takes this second call, after the change of
        // service, for the new one to be asked from the start.
        AdPlayer.Initialize();
        int news = 0;
        AdPlayer.GetPlacement(Coins)!.onAdAvailable += () => news++;
        for (int i = 0; i < 40; i++)
        {
            Assert.False(AdPlayer.IsAdPlacementAvaliable(Coins));
            play.Host.Run(1.7f);
        }
        // The loop lasts 40 × 1.7 = 68 seconds. The service is asked at 0, then after 10 and after
        // another 20, and no fourth time before the loop ends.
        Assert.Equal([0, 10, 30], service.Asked);
        service.HasOne = true;
        play.Host.Run(10);
        // By second 78 the service was asked again, and the listeners are told once that there is
        // one.
        Assert.Equal((1, true), (news, AdPlayer.IsAdPlacementAvaliable(Coins)));
    }
}
