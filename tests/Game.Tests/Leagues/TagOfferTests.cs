/*
 * Plays a round to its results and checks that the offer to double the tags is settled before the
 * shown score climbs. The cases are watching, skipping and giving no answer, and watching once
 * more as the leader. LongAds stands in for the advertisements and takes 15 seconds of game time.
 * The score is read from the text on the board, so the test sees what the player sees.
 */
namespace GameTests;

public sealed class TagOfferTests
{
    /// <summary>Takes its time.</summary>
    sealed class LongAds : IAdService
    {
        public const float Length = 15;

        public bool IsReady(AdPlayer.AdType type, string unit) => true;

        public Task<bool> Load(AdPlayer.AdType type, string unit) => Task.FromResult(true);

        /// <summary>
        /// Does not call earned: the returned Watched has to be enough for the reward.
        /// </summary>
        public async Task<IAdService.Showing> Show(AdPlayer.AdType type, string unit, string placement, Action earned)
        {
            await Await.Callback(static done => Game.DelayedCallback(done, Length));
            return new(AdPlayer.ViewResult.Watched);
        }
    }

    /// <summary>The offer comes first, in its own time, and the climb waits for the answer. Who leads has nobody to overtake.</summary>
    [Theory]
    [InlineData("watch", false)]
    [InlineData("watch", true)]
    [InlineData("skip", false)]
    [InlineData("", false)]
    public void Tags_are_doubled_before_they_count(string answer, bool leads)
    {
        using Play play = PostGameTests.Start(Give.Allow());
        AdPlayer.Service = new LongAds();
        // The lobby must have finished its own queue before a round starts.
        play.Host.Until(static () => Context.Get<LobbyMainQueue>()?.completed == true);
        Give.Cell(play, "feature_unlocks", 4, "claims", 1);
        // Kept as functions because the second can find the tournament only after the first has
        // completed.
        foreach (Func<Task> step in (Func<Task>[])[TournamentSync.SyncTournaments, static () => TournamentSync.FindCurrentTournamentByType(1)!.joinTournament()])
        {
            Task done = step();
            play.Host.Until(() => done.IsCompleted);
        }
        // 100,000 tags put the player ahead of the others from the start.
        int before = leads ? 100_000 : 0;
        Give.Cell(play, "tournament_joins", TournamentSync.FindCurrentTournamentByType(1)!.id, "score", before);
        ModalPostGame results = PostGameTests.Round(play);
        results.tapFastForwardOn();
        SceneObject? offer = null;
        play.Host.Until(() => (offer = results.Object.GetBelow<AnimatedAfterBingoTournamentsAdController>()?.Object) != null);
        for (int i = 0; i < 2; i++)
            results.tapHurry(); // a tap beside it is no answer
        // The gain of the round before any doubling, which serves as the measure for both
        // outcomes.
        int won = BingoGameInfo.playerBalancesBeforeGameEnd!.Of<TournamentBalances>().tournamentScoreAfterChange - before;
        // Half a second before the offer's time is up nothing may have moved. With an empty answer
        // nobody taps, and the offer lapses by itself.
        play.Host.Run(Helpers.settingFloat(301) - 0.5f);
        Assert.Equal((before, false), (Score(), results.Object.Find("main/fast")!.Active));
        if (answer.Length > 0)
            play.Host.Tap(offer!.Find(answer)!);
        // The climb may have to wait for the whole advertisement, so the limit is its length plus
        // five seconds.
        play.Host.Until(() => Score() > before, within: LongAds.Length + 5);
        double shown = 0;
        play.Host.Until(() =>
        {
            // The board goes with its window, so the last number seen is kept. It must be the full
            // sum: a gain of 30 ends 60 higher after watching, and 30 higher otherwise.
            shown = Exists(results) ? Score() : shown;
            return !Exists(results);
        });
        Assert.Equal(before + won * (answer == "watch" ? 2 : 1), shown);

        double Score() => results.Object.GetBelow<TournamentLeaderboardDisplay>()!.mine!.Object.Find("body/points")!.Get<PolishingTextTween>()!.value;
    }
}
