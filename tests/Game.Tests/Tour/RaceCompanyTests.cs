/*
 * Plays four cups of one race in a row and then the beginning of the next race, reading the
 * windows at each stage. Begin starts the race on the server, Open shows its window, and Drive
 * takes one cup from Join and Choose to the claimed prize. The steps share one clock that only
 * moves forward, and each cup joins from the race window that the step before has left on top, so
 * their order matters.
 */
namespace GameTests;

/// <summary>Reads the race from cup to cup: the queue, the way, the finish and its prize, and the next one two weeks later.</summary>
public sealed class RaceCompanyTests : CompanyReader
{
    const int FirstRace = 701_00000, FirstDay = 8, Between = 14, Final = 4;

    [Fact]
    public void A_race_says_what_is_written_down() => Tell("company-race", days: 4, () => // to the Friday of a race
    {
        Luck.Fix(play);
        Give.Cell(play, "payouts_milestones", 1, "claims", 12);
        Begin();
        Open();
        Read("cups");
        for (int cup = 1; cup <= Final; cup++)
            Drive(TypeSelect.Select("skelpin_cups", cup)!);
        Close();
        // The four cups have used at least 48 hours, 1 and 11 for each, so even with 40 taken off
        // this lands more than 14 days after the first Begin, and the next one asks for a higher
        // id.
        play.Time.Advance(TimeSpan.FromDays(Between) - TimeSpan.FromHours(40));
        Begin();
        Open();
        Read("the next race");
        Join(1);
        Choose();
        Close();
        play.Time.Advance(TimeSpan.FromDays(3));
        Open();
        ReadOn("too late");
    }, static options => Design.Dye(Tour.Trick(Give.Allow(Design.With())(options))));

    /// <summary>
    /// Integer division raises the id by one every 14 days: server days 8 to 21 give 70100000, day
    /// 22 gives 70100001.
    /// </summary>
    void Begin() => play.Ask(done => _ = new Server.SkelpinStart(FirstRace + (ServerTime.Now / 86400 - FirstDay) / Between, after: _ => done()));

    void Open()
    {
        ModalSkelpin.Make();
        play.Host.Run(8);
    }

    static SceneObject Part(string path) => Window.Find($"panel/paper/{path}")!;

    /// <summary>
    /// Needs the race window on top, or the cast throws. Cups count from 1, children from 0.
    /// </summary>
    void Join(int cup)
    {
        ModalSkelpin window = (ModalSkelpin)MonoModal.OpenModals[^1];
        if (cup == Final)
            window.toTabGrandBrix();
        else
            window.toTabRace();
        play.Host.Run(2);
        SceneObject join = (cup == Final ? Part("StateGrandBrix/cup").Children[0] : Part("StateCupSelection/cups").Children[cup - 1]).Find("StateStartingSoon/join")!;
        for (int minutes = 0; !join.IsLive && minutes < 15; minutes++) // the final can be joined just before it begins
        {
            play.Time.Advance(TimeSpan.FromMinutes(1));
            play.Host.Run(1);
        }
        play.Host.Tap(join);
        play.Host.Run(2);
    }

    void Choose()
    {
        foreach (SceneObject ball in new[] { 5, 17, 63 }.Select(static number => Part("StateRatSelection/balls").Children[number - 1]))
            if (!ball.Get<VuzavoviSkelpinLuckyBall>()!.isSelected) // as in the cup before
                play.Host.Tap(ball);
        play.Host.Tap(Part("StateRatSelection/go"));
        play.Host.Run(3);
    }

    /// <summary>Each time it takes the player half a day.</summary>
    void Drive(TypeRow cup)
    {
        string name = cup.getString("name");
        Join(cup.id);
        Choose();
        ReadOn($"{name}: queue");
        play.Time.Advance(TimeSpan.FromSeconds(Skelpin.SkelpinRow!.getInt("active_tournament_start") - ServerTime.Now + 1));
        play.Host.Run(6);
        ReadOn($"{name}: start");
        // The hours are steps, not totals: half the score, rounded down, comes after 1 hour, and
        // all of it 11 hours later. A max_score of 25 gives 12, then 25.
        foreach ((string where, int score, int hours) in new[] { ("on the way", cup.getInt("max_score") / 2, 1), ("finish", cup.getInt("max_score"), 11) })
        {
            Close();
            play.Time.Advance(TimeSpan.FromHours(hours));
            // The score goes into the join and also into the cup's own currency, both before the
            // sync.
            foreach ((string column, int value) in new[] { ("score", score), ("score_time", ServerTime.Now) })
                Give.Cell(play, "tournament_joins", Skelpin.ActiveTournamentId, column, value);
            Give.Cell(play, "currencies", cup.getInt("tournament_currency_id"), "amount", score);
            play.Ask(static done => TournamentSync.SyncTournaments().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
            ReadIcon($"{name}: {where}, in the lobby", "races/SharedSkelpinLobbyIcon");
            Count($"{name}: {where}", () =>
            {
                Open();
                if (MonoModal.OpenModals[^1] is ModalItemsReceived) // on the way to the last finish
                    play.Take();
                play.Host.Run(2);
            });
            ReadOn($"{name}: {where}");
        }
        Count($"{name}: prize", () =>
        {
            Tap("panel/paper/StateRaceProgress/result/claim");
            play.Take();
            play.Host.Run(3);
        });
        ReadOn($"{name}: over");
    }
}
