using GameServer;

namespace GameTests;

/// <summary>Reads how weeks of the league end for the second, the first and the last, and for somebody who stays.</summary>
public sealed class LeagueCompanyTests : CompanyReader
{
    [Fact]
    public void The_weeks_of_the_league_say_what_is_written_down() => Tell("company-league", days: 2, () =>
    {
        Luck.Fix(play);
        Give.Cell(play, "feature_unlocks", 4, "claims", 1);
        Give.Cell(play, "personal", "", "offered_profile_change", 1);
        EndWeek("second", static board => board[0] - 1);
        EndWeek("first", static board => board[0] + 1);
        EndWeek("last", static _ => 0);
        EndWeek("middle", static board => board[board.Length / 2] + 1);
    }, static options => Design.Dye(Tour.Trick(Give.Allow(Design.With())(options))));

    /// <param name="score">What it takes, by what the others have.</param>
    void EndWeek(string name, Func<int[], int> score)
    {
        Wait(TournamentSync.SyncTournaments());
        TournamentSync.Tournament week = TournamentSync.FindCurrentTournamentByType(Vellicorn.TournamentType)!;
        Wait(week.joinTournament());
        play.Time.Advance(TimeSpan.FromSeconds(week.endTime - ServerTime.Now - 60));
        int[] board = [];
        play.Ask(done => _ = new ServerBase.TournamentsInfo(week.id, Vellicorn.TournamentType, false, false, reply =>
        {
            board = [.. TournamentInfoData.Make(reply.parsed!).leaders.Where(static one => !one.isMe).Select(static one => one.score)];
            done();
        }));
        Give.Cell(play, "tournament_joins", week.id, "score", score(board));
        ModalVellicorn.Make();
        Read($"{name} before the end");
        Close();
        play.Time.Advance(TimeSpan.FromMinutes(2));
        Wait(Vellicorn.Refresh());
        Task told = Vellicorn.checkTournamentResults();
        play.Host.Run(1);
        Read($"{name}: results");
        Count(name, () =>
        {
            ((ModalVellicornTournamentResults)MonoModal.OpenModals[^1]).handleClaimButtonTapped();
            play.Host.Run(1);
            if (MonoModal.OpenModals[^1] is ModalItemsReceived)
                play.Take();
            play.Host.Run(1);
        });
        if (MonoModal.OpenModals.Count > 0)
        {
            Read($"{name}: the next league");
            Close();
        }
        Wait(told);
    }

    void Wait(Task task) => play.Host.Until(() => task.IsCompleted);
}
