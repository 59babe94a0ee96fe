namespace GameTests;

public class TournamentTests
{
    const int Day = 86400;

    static T Wait<T>(Play play, Task<T> task)
    {
        play.Host.Until(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    static void Sync(Play play)
    {
        Task sync = TournamentSync.SyncTournaments(), again = TournamentSync.SyncTournaments();
        Assert.Same(sync, again);
        play.Host.Until(() => sync.IsCompleted);
    }

    [Fact]
    public void Players_join_and_rise_by_what_their_rounds_bring()
    {
        using Play play = new(Design.With(
            ("tournaments", """
                {"id": 1, "name": "League", "score_rowset": "currencies", "score_rowkey": "2", "score_a_round": 1, "room_size": 20}
                {"id": 2, "name": "All time", "score_rowset": "currencies", "score_rowkey": "2", "score_a_round": 1, "room_size": 10, "standing_id": 345}
                """),
            ("calendar", """{"id": 90, "thread": 4, "every": 7, "from": 0, "days": 7, "data": {"tournament": 1}}""")));
        Sync(play);
        Assert.Equal(1, play.Posts.Count(static command => command == "TournamentsSync"));
        TournamentSync.Tournament league = TournamentSync.FindCurrentTournamentByType(1)!;
        Assert.True(league.isRunning && !league.hasJoin);
        Assert.NotNull(TournamentSync.FindCurrentTournamentWithId(345));

        Assert.True(Wait(play, league.joinTournament()));
        Assert.True(Wait(play, league.joinTournament())); // once more is no harm
        Sync(play);
        league = TournamentSync.FindCurrentTournamentByType(1)!;
        Assert.Equal((0, 1), (league.join!.score, league.join.league));

        play.Ask(static done => _ = new Server.BingoGameBegin(2, 1, 1, after: _ => done()));
        play.Host.Run(20);
        play.Ask(static done => _ = new Server.BingoGameEnd(2, 1, [new() { ["bingos"] = 1, ["items"] = new Map() }], 9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: reply => { Assert.True(reply.wasSuccessful); done(); }));
        ServerRequest info = Wait(play, league.tournamentInfo());
        Map me = (Map)info.parsed!["me"]!;
        Assert.Equal(20, league.leaders.Count);
        Assert.True(Values.Int(me["score"]) > 0);
        List<int> scores = [.. league.leaders.Select(static leader => Values.Int(((Map)leader!)["score"]))];
        Assert.Equal(scores.OrderDescending(), scores);

        ServerRequest board = Wait(play, TournamentSync.FindCurrentTournamentWithId(345)!.tournamentInfo());
        Assert.InRange(Values.Int(((Map)((List<object?>)board.parsed!["leaders"]!)[0]!)["score"]), 1, 30 * 40); // a month, at most so many rounds a day

        play.Time.Advance(TimeSpan.FromDays(7));
        Assert.False(Wait(play, league.joinTournament()));
        Sync(play);
        Assert.NotEqual(league.id, TournamentSync.FindCurrentTournamentByType(1)!.id);
    }
}
