namespace GameTests;

public sealed class TagOfferTests
{
    [Fact]
    public void An_advertisement_for_more_tags_holds_nobody_who_goes_on()
    {
        using Play play = PostGameTests.Start(Give.Allow());
        play.Host.Until(static () => Context.Get<LobbyMainQueue>()?.completed == true);
        Give.Cell(play, "feature_unlocks", 4, "claims", 1);
        foreach (Func<Task> step in (Func<Task>[])[TournamentSync.SyncTournaments, static () => TournamentSync.FindCurrentTournamentByType(1)!.joinTournament()])
        {
            Task done = step();
            play.Host.Until(() => done.IsCompleted);
        }
        ModalPostGame results = PostGameTests.Round(play);
        AnimatedAfterBingoTournamentsAdController? offer = null;
        play.Host.Until(() => (offer = results.Object.GetBelow<AnimatedAfterBingoTournamentsAdController>()) != null);
        play.Host.Run(1);
        Assert.True(offer!.Object.IsLive);
        results.tapHurry();
        play.Host.Run(0.1f);
        Assert.False(offer.Object.Active);
        Assert.Equal(1, Tweens.Speed); // it was only that answer
    }
}
