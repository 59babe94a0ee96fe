/*
 * Tests the windows that ask players to rate the game, and the schedule that decides when to ask.
 * Most tests set cells of the player's data, open a window through Open, tap in it and then read
 * the rating columns back through My. Store stands in for the review service and answers with the
 * codes that a test gives it. Time is moved by hand, as the limits are counted in days.
 */
using Codes = Ridar.IReviewService.ReviewErrorCode;
using Platform = Ridar.PublishingEngine.DistributionPlatform;

namespace GameTests;

public sealed class RatingTests : IDisposable
{
    const int Day = 86400;

    readonly Play play = new(Give.Allow());

    /// <summary>
    /// xUnit makes a new instance for each test and each row of a theory, so no rating state passes
    /// from one to the next.
    /// </summary>
    public RatingTests() => play.MakeLayers();

    public void Dispose() => play.Dispose();

    static int My(string column) => Game.Me!.personal.getInt(column);

    void Set(string column, int value) => Give.Cell(play, "personal", "", column, value);

    /// <summary>
    /// Runs the host for a second after opening, then takes the topmost window. IsType wants
    /// exactly T, so another window on top, or a subclass, fails the test here.
    /// </summary>
    T Open<T>(Action open) where T : MonoModal
    {
        open();
        play.Host.Run(1);
        return Assert.IsType<T>(MonoModal.OpenModals[^1]);
    }

    /// <summary>
    /// Both tasks are complete when handed out, so the flow never waits for the store. A code that
    /// is not set is the default value of the enum.
    /// </summary>
    sealed class Store : IReviewService
    {
        public Codes Requested { get; set; }
        public Codes Launched { get; set; }

        public Task<Codes> RequestReviewFlow() => Task.FromResult(Requested);

        public Task<Codes> LaunchReviewFlow() => Task.FromResult(Launched);
    }

    [Theory]
    [InlineData(Platform.AmazonApps, true)]
    [InlineData(Platform.AppleAppStore, false)]
    [InlineData(Platform.GooglePlay, true)]
    [InlineData(Platform.Dev, true)]
    public void Who_has_been_to_the_store_is_not_asked_again(Platform platform, bool counts)
    {
        // Twenty games are enough for the window to be due, which the next line makes sure of
        // before the visit to the store.
        Give.Cell(play, "stats", "games_played", "c", 20);
        Assert.True(ModalRateUs.ShouldShowModal());
        StoreReview.Service = new Store();
        Config.DistributionPlatform = platform;
        Open<ModalRateUs>(static () => ModalRateUs.Make()).tapRate();
        play.Host.Run(1);
        Assert.Empty(MonoModal.OpenModals);
        // The attempt is counted on each platform, but on AppleAppStore the player is not marked
        // as rated.
        Assert.Equal((1, counts ? 1 : 0), (My("rate_attempts"), My("rated")));
        Assert.False(ModalRateUs.ShouldShowModal()); // nor is anybody on the same day
        play.Time.Advance(TimeSpan.FromDays(8));
        // Eight days on, the attempt alone no longer holds the window back; only the mark in
        // "rated" does.
        Assert.Equal(!counts, ModalRateUs.ShouldShowModal());
    }

    [Fact]
    public void A_store_that_fails_can_be_tried_again()
    {
        Store store = new() { Launched = Codes.ErrorLaunchingFlow };
        StoreReview.Service = store;
        ModalRateUs window = Open<ModalRateUs>(static () => ModalRateUs.Make());
        window.tapRate();
        play.Host.TakeErrors();
        play.Host.Run(1);
        // A failed launch must leave the mark unset and the window usable, because the second try
        // is made in this same window.
        Assert.Equal((0, true), (My("rated"), window.isInteractable));
        store.Launched = Codes.NoError;
        window.tapRate();
        play.Host.Run(1);
        Assert.Equal((1, true), (My("rated"), window.IsClosed));
    }

    [Fact]
    public void What_players_answer_leads_on_and_is_kept()
    {
        ModalRating window = Open<ModalRating>(static () => ModalRating.Make());
        window.tapRating(5); // not asked yet
        window.tapEnjoying();
        window.tapRating(5);
        play.Host.Run(2);
        // Five stars lead to state 4, where sharing is offered. Putting it off gives 7, and a
        // window opened from 7 offers it again; sharing then gives 5 and marks the player as
        // rated.
        Assert.Equal((4, 5), (My("rating_state"), My("rating")));
        window.tapShareLater();
        play.Host.Run(1);
        Assert.Equal((7, true), (My("rating_state"), window.IsClosed));

        StoreReview.Service = new Store();
        window = Open<ModalRating>(static () => ModalRating.Make());
        window.tapShareNow();
        play.Host.Run(1);
        Assert.Equal((5, 1, true), (My("rating_state"), My("rated"), window.IsClosed));

        // The server refuses a state of 9, and a rating of 6 even with state 3, which it takes
        // elsewhere. The stored rating stays at 5.
        List<int> codes = [];
        foreach ((int state, int rating) in ((int, int)[])[(9, -1), (3, 6)])
            play.Ask(done => _ = new ServerBase.RatingStateUpdate(state, rating, reply =>
            {
                codes.Add(reply.code);
                done();
            }));
        Assert.Equal([ReplyCode.Refused, ReplyCode.Refused], codes);
        Assert.Equal(5, My("rating"));
    }

    [Fact]
    public void Each_star_counts_for_itself_and_only_the_last_one_leads_to_the_store()
    {
        for (int stars = 1; stars <= 5; stars++)
        {
            // State 2 makes the window open at the stars. It is set anew in each round because a
            // tap moves the state on.
            Set("rating_state", 2);
            ModalRating window = Open<ModalRating>(static () => ModalRating.Make());
            play.Host.Tap(window.Object.Find("panel/StateGiveRating/stars")!.Children[stars - 1]);
            play.Host.Run(2);
            Assert.Equal((stars, stars == 5 ? "StateShareRating" : "StateGiveFeedback"), (My("rating"), window.state!.GetType().Name));
            window.close();
            play.Host.Run(1);
        }
    }

    /// <summary>
    /// The time since the last answer is in seconds, and the limit itself is still too early. In
    /// state 1, 259200 seconds (three days) do not ask and 259201 do; in state 7, 86401 are enough.
    /// State 3 does not ask even after nine days.
    /// </summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(0, 0, false, "rating_done")]
    [InlineData(1, 3 * Day, false)]
    [InlineData(1, 3 * Day + 1, true)]
    [InlineData(2, Day, false)]
    [InlineData(7, Day + 1, true)]
    [InlineData(3, 9 * Day, false)]
    public void Players_are_asked_when_it_is_time(int state, int since, bool asks, string? done = null)
    {
        Give.Cell(play, "stats", "games_played", "c", 60);
        Set("rate_attempts", 1);
        Set("rating_state", state);
        if (done != null)
            Set(done, 1);
        RatingGet schedule = Scene.Add("Schedule").Add<RatingGet>();
        int answers = 0;
        schedule.run(() => answers++); // the game has just been started
        Assert.Equal(1, answers);
        play.Host.Run(300, 1);
        // Set right before the second run, after the 300 seconds have passed, as one second more
        // would tip the rows that stand exactly on the limit.
        Set("rating_time", ServerTime.Now - since);
        schedule.run(() => answers++);
        play.Host.Run(0.2f, 0.1f);
        // The first run has answered once without a window. If the second one asks, its answer is
        // held back while the window is open, so the count stays at 1; otherwise it is 2.
        Assert.Equal((asks ? 1 : 2, asks ? 1 : 0), (answers, MonoModal.OpenModals.Count));
        // A player with "rating_done" set is not asked but moved to state 8.
        if (done != null)
            Assert.Equal(8, My("rating_state"));
        if (!asks)
            return;
        // Closing the window releases the answer that was held back.
        MonoModal.OpenModals[0].close();
        Assert.Equal(2, answers);
    }
}
