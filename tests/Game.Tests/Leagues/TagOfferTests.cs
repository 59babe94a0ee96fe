namespace GameTests;

public sealed class TagOfferTests
{
    /// <summary>Takes its time.</summary>
    sealed class LongAds : IAdService
    {
        public const float Length = 15;

        public bool IsReady(AdPlayer.AdType type, string unit) => true;

        public Task<bool> Load(AdPlayer.AdType type, string unit) => Task.FromResult(true);

        public async Task<IAdService.Showing> Show(AdPlayer.AdType type, string unit, string placement, Action earned)
        {
            await Await.Callback(static done => Game.DelayedCallback(done, Length));
            return new(AdPlayer.ViewResult.Watched);
        }
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)] // who leads has nobody to overtake
    public void The_results_wait_for_an_advertisement_only_when_it_is_watched(bool watches, bool leads)
    {
        using Play play = PostGameTests.Start(Give.Allow());
        AdPlayer.Service = new LongAds();
        play.Host.Until(static () => Context.Get<LobbyMainQueue>()?.completed == true);
        Give.Cell(play, "feature_unlocks", 4, "claims", 1);
        foreach (Func<Task> step in (Func<Task>[])[TournamentSync.SyncTournaments, static () => TournamentSync.FindCurrentTournamentByType(1)!.joinTournament()])
        {
            Task done = step();
            play.Host.Until(() => done.IsCompleted);
        }
        if (leads)
            Give.Cell(play, "tournament_joins", TournamentSync.FindCurrentTournamentByType(1)!.id, "score", 100_000);
        ModalPostGame results = PostGameTests.Round(play);
        SceneObject? offer = null;
        play.Host.Until(() => (offer = results.Object.GetBelow<AnimatedAfterBingoTournamentsAdController>()?.Object.Find("watch")) != null);
        play.Host.Run(2.5f); // to read it, and to think
        double begun = Clock.Now;
        if (watches)
            play.Host.Tap(offer!);
        play.Host.Until(() => !Exists(results));
        Assert.Equal(watches, Clock.Now - begun > LongAds.Length);
        Assert.Equal(watches, play.Posts.Contains("BingoDoubleEarnedTags"));
    }
}
