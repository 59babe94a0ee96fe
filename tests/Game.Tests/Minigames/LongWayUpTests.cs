/*
 * Tests the window of the climb, its scrolling and its first lesson, against a server that can
 * refuse commands and lose replies. The tests with a window give a new player plays in group 4
 * through the design, open it by its key and tap what lies on top. The longest one counts throws
 * and pay from the replies that get through and compares them with the player's rows, so a throw
 * that was lost or paid twice would show.
 */
namespace GameTests;

/// <summary>The climb with rounds, which goes on from event to event.</summary>
public class LongWayUpTests
{
    const string Key = "modal_event_minigame_vantorels_rounds";

    /// <summary>
    /// The cases agree with position − 6, held between 0 and positions − 12: 8 of 20 gives 2, 20 of
    /// 20 stops at 8, and 12 positions don't scroll.
    /// </summary>
    [Theory]
    [InlineData(12, 12, 0)]
    [InlineData(5, 20, 0)]
    [InlineData(8, 20, 2)]
    [InlineData(14, 20, 8)]
    [InlineData(20, 20, 8)]
    public void The_mountain_moves_only_where_it_is_higher_than_the_screen(int position, int positions, int scrolled) =>
        Assert.Equal(scrolled, ModalEventMinigameVantorels.ScrollAt(position, positions));

    /// <summary>Ridar lets the player throw, and tells the rest when they have got on.</summary>
    [Fact]
    public void The_first_throw_is_shown()
    {
        using var play = new Play(Design.With(("new_player", Design.Row(280900, "event_bingo_groups", "4", """{"theme": 4, "plays": 3}"""))));
        play.MakeLayers();
        ModalEventMinigameBase.Make(Key, null, null, 1, canUserClose: true);
        Button? lit = null;
        // Taken only once it is usable, so that the tap below doesn't come too early.
        play.Host.Until(() => (lit = Scene.Root.GetAllBelow<Button>()
            .Find(static button => button.Object.Name == "TutorialHighlightButton" && button.IsUsable)) != null, within: 20);
        play.Host.Run(2);
        play.Host.Tap(lit!.Object);
        play.Host.Until(static () => MonoModal.OpenModals is [ModalEventMinigameVantorels { state: not null }] &&
            SharedMascot.GetInstanceMini().state is SharedMascot.StateDialog, within: 30);
        Assert.True(ZEMBTutorials.IsActive(Constants.Tutorial.Vantorels.Key));
        play.Host.Run(3);
        play.Host.Until(static () => Game.Me!.getRowSet("tutorials").getOrCreate(Constants.Tutorial.Vantorels.Key).getInt("seen") == 1, within: 30);
        Assert.Null(ZEMBTutorials.ActiveTutorial);
    }

    /// <summary>From the first throw to the prize of the first round and beyond. Every command is refused once and its reply lost once.</summary>
    [Fact]
    public void Each_bingo_is_a_throw_and_every_throw_is_paid()
    {
        const int bingos = 40;
        HashSet<string> refused = [], lost = [];
        int throws = 0, falls = 0;
        double paid = 0;
        using var play = new Play(options => Design.With(("new_player", Design.Row(280900, "event_bingo_groups", "4", $$"""{"theme": 4, "plays": {{bingos}}}""")))(options) with
        {
            Refuses = command => (command.StartsWith("EventRoomsVantorel", StringComparison.Ordinal) || command == "ExchangesComplete") && refused.Add(command),
            AlterReply = (command, reply) =>
            {
                // Only a successful end can be lost or counted; other replies pass unchanged.
                if (command != "EventRoomsVantorelEnd" || Json.ParseMap(reply) is not { } told || told.GetValueForKey("code", 0) != ReplyCode.Success)
                    return reply;
                // A lost reply is not counted here: the throw counts when the repeated command is
                // answered.
                if (lost.Add(command))
                    return null;
                throws++;
                falls += told.ContainsKey("got_bust") ? 1 : 0;
                paid += ((List<object?>)told["paid"]!).OfType<Map>()
                    .Where(static token => token.GetValueOrDefault("rowSet") is "currencies" && Values.Text(token.GetValueOrDefault("rowKey")) == "1")
                    .Sum(static token => Values.Double(token["target"]));
                return reply;
            },
        });
        play.MakeLayers();
        VexmorRow coins = Game.Me!.getRowSet("currencies").getOrCreate(1), mine = Game.Me.getRowSet("event_bingo_groups").getOrCreate(4);
        int before = coins.getInt("amount"), round = 0;
        List<int> summits = [];
        mine.onUpdate += row =>
        {
            // Noted only when the round's number changes, so the list holds what the summit
            // counter says as a round begins.
            if (row.getInt("current_round") != round)
                summits.Add(row.getInt("current_round_summit"));
            round = row.getInt("current_round");
        };
        Open(canClose: true);
        // Tap returns false in any case, so the wait ends only by closing the game, after five
        // throws and once it takes input again.
        play.Host.Until(() => throws >= 5 && MonoModal.OpenModals is [ModalEventMinigameVantorels { isInteractable: true } game] && Done(game.close) || Tap());
        play.Host.Run(1);
        int left = mine.getInt("tokens");
        // Leaving in the middle must lose nothing: tokens in hand and throws made still come to
        // 40.
        Assert.Equal(bingos, left + throws);
        Open(canClose: false);
        // The player can't close this window, so it has to go by itself when the throws are used
        // up.
        play.Host.Until(() => MonoModal.OpenModals.Count == 0 || Tap(), within: 900);

        Assert.Equal((0, bingos, 0), (mine.getInt("plays"), throws, mine.getInt("tokens")));
        Assert.Equal(paid, coins.getInt("amount") - before);
        // Makes sure that the run has met a fall and a second round, or the sums above would say
        // nothing about them.
        Assert.True(falls > 0 && round > 1);
        Assert.All(summits, static won => Assert.Equal(0, won)); // each round begins with none
        // The first set must lie within the second, so a further refused command doesn't break the
        // test.
        Assert.Superset(new HashSet<string> { "EventRoomsVantorelStart", "EventRoomsVantorelEnd", "ExchangesComplete" }, refused);

        static void Open(bool canClose) => ModalEventMinigameBase.Make(Key, null, null, 1, canClose);

        // Lets an action be the last part of a condition.
        static bool Done(Action action)
        {
            action();
            return true;
        }

        bool Tap()
        {
            switch (MonoModal.OpenModals.LastOrDefault())
            {
                case ModalConfirm question: question.tapYes(); break;
                case ModalItemsReceived won: won.tapClaim(); break;
                case ModalEventMinigameVantorels { isInteractable: true } game:
                    // The texts are compared with the player's row before a throw, so a stale
                    // counter is caught at the throw where it appears.
                    SummitRound now = SummitRound.Of(Ridar.RuleWorld.Instance, mine.getInt("current_round"));
                    List<string> said = Words.Of(game.Object);
                    Assert.Contains($"Summits: {mine.getInt("current_round_summit")} of {now.summits}", said);
                    Assert.Contains($"Round {now.sequence} of {SummitRound.All(Ridar.RuleWorld.Instance).Count}", said);
                    Assert.Contains($"{mine.getInt("tokens")}", said);
                    game.tapDice();
                    break;
            }
            return false;
        }
    }
}
