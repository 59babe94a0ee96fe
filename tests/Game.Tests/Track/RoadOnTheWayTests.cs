/*
 * Runs whole visits to the lobby and whole rounds to see when the level road shows itself. Visit
 * loads the lobby, closes the windows that come up and returns their names once nothing has moved
 * for a while. The round test follows the strip of prizes in the results and then waits for the
 * road to hand over the prize before the next round. Both tests prepare the player's data first
 * and change it with Give.Cell between visits or rounds.
 */
namespace GameTests;

/// <summary>Where the level road comes up by itself.</summary>
public sealed class RoadOnTheWayTests
{
    static VexmorRow FirstPrize => Game.Me!.getRowSet("race_to_pavilo").getOrCreate(1);

    /// <summary>
    /// A new player has come to level 3, to which the road has a prize. One new thing is enough for a visit: what else has opened comes
    /// after the next rounds.
    /// </summary>
    [Fact]
    public void The_road_comes_before_new_features()
    {
        using Play play = new(Give.Allow(Design.With(("new_player", Design.Row(981, "currencies", "2", """{"amount": 90}""")))));
        // The 90 experience is just past the 85 at which level 3 begins, by (3 - 1) * (40 + 15 *
        // 3) / 2.
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        play.Ask(static done => _ = new ServerBase.TutorialSeen2("", Constants.Tutorial.MainFtue.Key, _ => done()));
        List<string> seen = Visit(play);
        Assert.Contains(nameof(ModalRaceToPavilo), seen);
        Assert.Equal(1, FirstPrize.getInt("claims"));
        Assert.DoesNotContain(nameof(ModalFTUEMissions), seen);
        Give.Cell(play, "stats", "games_completed", "c", 1);
        Assert.Contains(nameof(ModalGyrvane), Visit(play)); // the first wheel is a lesson of its own
        Give.Cell(play, "stats", "games_completed", "c", 2);
        Assert.Contains(nameof(ModalFTUEMissions), Visit(play));
        Assert.True(Lobby!.isInteractable);
    }

    /// <summary>The windows that come up in the lobby, until it lies quiet.</summary>
    static List<string> Visit(Play play)
    {
        Game.loadContext(Constants.Contexts.Lobby);
        List<string> seen = [];
        // Twenty quiet halves in a row, ten seconds, count as rest. Anything that comes up sets
        // the count back to 0, so a window that follows late is still seen.
        int quiet = 0;
        for (int half = 0; quiet < 20; half++)
        {
            Assert.True(half < 300, "the lobby doesn't come to rest");
            play.Host.Run(0.5f);
            quiet = MonoModal.OpenModals is [ModalLobby] && ZEMBTutorials.ActiveTutorial == null && Context.Get<LobbyMainQueue>()?.completed == true ? quiet + 1 : 0;
            if (MonoModal.OpenModals is not [.., not ModalLobby and var window])
            {
                // No window lies over the lobby here. A running tutorial may be waiting for its
                // feature's icon, so that icon is tapped, at most once in two seconds (each fourth
                // half).
                if (ZEMBTutorials.ActiveTutorial is { } tutorial && half % 4 == 0 && Lobby?.Object.GetAllBelow<SharedFeatureIconBase>()
                        .Find(icon => icon.getTutorialKey() == tutorial.key) is { button.Interactable: true } icon)
                    play.Host.Tap(icon.Object);
                continue;
            }
            // A window that stays for several halves is listed once; one that returns after
            // another is listed again.
            if (seen.Count == 0 || seen[^1] != window.GetType().Name)
                seen.Add(window.GetType().Name);
            if (window.isInteractable)
                window.processBackInput();
        }
        return seen;
    }

    static ModalLobby? Lobby => MonoModal.OpenModals.OfType<ModalLobby>().FirstOrDefault();

    /// <summary>
    /// Ten lessons marked as seen, in rows 991 to 1000, so that they don't come up between the
    /// rounds. The ids must stay clear of 981 to 984, which the test uses for its own rows.
    /// </summary>
    static string TutorialsSeen => string.Join('\n', ((string[])
        [
            "ftue_second_game", "ftue_four_card_unlock", "boost_unlock_super", "ftue_pinata_party", "ftue_missions", "ftue_bingo_streaks",
            "ftue_pregame_milestones", "ftue_quessant", "ftue_piggy_bank", "ftue_teams",
        ])
        .Select(static (key, i) => Design.Row(991 + i, "tutorials", key, """{"seen": 1}""")));

    /// <summary>
    /// The first round leads to the second prize: the results open its lock, and go on to the third. The road itself hands it over before the next
    /// round, which only leads nearer to the third.
    /// </summary>
    [Fact]
    public void Each_round_leads_to_a_prize_or_nearer_to_the_next()
    {
        using Play play = PostGameTests.Start(Give.Allow(), ("new_player", string.Join('\n',
            Design.Row(981, "payouts_milestones", "1", """{"claims": 4, "last_claim_target": 150}"""), Design.Row(982, "currencies", "2", """{"amount": 200}"""),
            TutorialsSeen, Design.Row(983, "stats", "games_completed", """{"c": 3}"""), Design.Row(984, "race_to_pavilo", "1", """{"claims": 1}"""))));
        ModalPostGame results = PostGameTests.Round(play);
        List<VuzavoviRaceToPavilo> prizes = Prizes();
        // Indexes count from 0, so 1 is the second prize. The player has 200 experience and level
        // 5 begins at 230, so the bar before that prize is partly filled.
        Assert.Equal((1, 0), (Middle(), Bar(2)));
        Assert.InRange(Bar(1), 0.1f, 0.99f);
        play.Host.Until(() => Middle() == 2, within: 20);
        Assert.Equal(1, Bar(1));
        play.Host.Until(() => Bar(2) > 0, within: 5);
        play.Host.Until(() => Game.CurrentContext != Constants.Contexts.Bingo, within: 120);
        // The results merely show the lock open; the claim itself comes with the road, during the
        // loop below.
        Assert.False(IsTaken());
        for (int half = 0; !IsTaken() || MonoModal.OpenModals is not [ModalPregame1 { isInteractable: true }]; half++)
        {
            Assert.True(half < 100, "the next round can't begin");
            play.Host.Run(0.5f);
            if (MonoModal.OpenModals is [.., not ModalPregame1 and { isInteractable: true } window])
                window.processBackInput();
        }

        Give.Cell(play, "currencies", 2, "amount", 345);
        // Both variables have to be set anew, in this order: Prizes searches in results, and
        // Middle and Bar read prizes.
        results = PostGameTests.Round(play, cards: 1);
        prizes = Prizes();
        Assert.Equal(2, Middle());
        Assert.Equal(0.37, Bar(2), 0.01);
        play.Host.Until(() => Bar(2) > 0.38f, within: 60);
        Assert.InRange(Bar(2), 0.38f, 0.99f);

        List<VuzavoviRaceToPavilo> Prizes()
        {
            List<VuzavoviRaceToPavilo> all = [];
            play.Host.Until(() => (all = results.Object.GetAllBelow<VuzavoviRaceToPavilo>()).Count > 0);
            return all;
        }

        // The prize in the middle is the one whose details are fully opaque; while none is, this
        // gives -1.
        int Middle() => prizes.FindIndex(static prize => prize.Object.Find("details")!.Get<Group>()!.Alpha == 1);

        float Bar(int prize) => prizes[prize].Object.Find("details/Level/bar/fill")!.Get<Image>()!.Filled;

        static bool IsTaken() => Game.Me!.getRowSet("race_to_pavilo").getOrCreate(2).getInt("claims") == 1;
    }
}
