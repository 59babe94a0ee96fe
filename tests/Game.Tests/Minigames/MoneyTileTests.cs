/*
 * Tests the game of tiles, from the order its tiles lie in to its window and the rounds that lead
 * there. The reply to KrandelStart names the outcome, and the tiles are ordered so that this
 * outcome is the first to have three alike. PlayToEnd plays the window through Answer, which deals
 * with what lies on top, and returns the promised amounts to be compared with the coins. A design
 * row gives a new player one game, and isWaiting tells whether one is still to be played.
 */
namespace GameTests;

public class MoneyTileTests
{
    static readonly (string, string) _waiting = ("new_player", Design.Row(280900, "krandel", "1", """{"reward": 1, "event": 0}"""));

    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    /// <summary>Uncovers tiles until the game is over, and takes what it pays.</summary>
    /// <returns>What the window says that each outcome pays, the best one first.</returns>
    static int[] PlayToEnd(Play play, Task closed)
    {
        int[] promised = [];
        play.Host.Until(() =>
        {
            // Read again while the window takes input, so the last reading is kept. The amounts
            // lie in the order of the outcomes: outcome 1 is at index 0.
            if (MonoModal.OpenModals is [ModalKrandel { isInteractable: true } window])
                promised = [.. new[] { "jackpot", "high", "low" }.Select(name => Promise.NumberAt(window.Object.Find($"stand/{name}/amount")!))];
            Answer();
            return closed.IsCompleted;
        });
        return promised;
    }

    static void Answer()
    {
        switch (MonoModal.OpenModals.LastOrDefault())
        {
            case ModalConfirm question: question.tapYes(); break;
            case ModalItemsReceived won: won.tapClaim(); break;
            // Uncovered tiles are passed over, and when none is left nothing is tapped.
            case ModalKrandel { isInteractable: true } game: game.Object.GetAllBelow<VuzavoviKrandelTile>().Find(static tile => !tile.isRevealed)?.tapTile(); break;
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void What_was_drawn_is_complete_first(int outcome)
    {
        using var play = new Play();
        for (int i = 0; i < 50; i++)
        {
            // Shuffled anew each time, since a single order could be right by chance.
            List<int> order = MoneyTiles.Order(RuleWorld.Instance, TypeSelect.Select("krandel_outcomes", outcome)!, static tiles => Rng.Shuffle(tiles));
            Assert.Equal(MoneyTiles.Tiles, order.Count);
            // Finds where the third tile of each kind lies and takes the kind with the earliest.
            // In 2, 1, 1, 3, 1 the third 1 is at index 4. ElementAt throws if a kind has fewer
            // than three tiles.
            Assert.Equal(outcome, order.GroupBy(static tile => tile)
                .MinBy(kind => order.Select(static (tile, at) => (tile, at)).Where(one => one.tile == kind.Key).ElementAt(2).at)!.Key);
        }
    }

    /// <summary>Every command is refused once and its reply lost once; and the player leaves after two tiles.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_is_paid_once_whatever_goes_wrong(bool leaves)
    {
        HashSet<string> refused = [], lost = [];
        // A set, so a repeated start with the same outcome leaves one entry; Single fails below if
        // the repeat drew another.
        HashSet<int> outcomes = [];
        static bool IsOfTiles(string command) => command.StartsWith("Krandel", StringComparison.Ordinal);
        using var play = new Play(options => Design.With(_waiting)(options) with
        {
            Refuses = command => IsOfTiles(command) && refused.Add(command),
            AlterReply = (command, reply) =>
            {
                // Noted before the reply may be dropped, because the server has already decided by
                // then.
                if (command == "KrandelStart" && Json.ParseMap(reply)!.GetValueForKey("outcome_id", 0) is > 0 and var outcome)
                    outcomes.Add(outcome);
                return IsOfTiles(command) && reply.Contains("\"code\":1") && lost.Add(command) ? null : reply;
            },
        });
        play.MakeLayers();
        int before = Coins;
        Task closed = ModalKrandel.Make();
        if (leaves)
        {
            play.Host.Until(() =>
            {
                (MonoModal.OpenModals[^1] as ModalConfirm)?.tapYes();
                // Leaving makes sense only when the server has begun the game, which a known
                // outcome shows.
                return MonoModal.OpenModals is [ModalKrandel { isInteractable: true }] && outcomes.Count > 0;
            });
            var game = (ModalKrandel)MonoModal.OpenModals[^1];
            // Two tiles can't make three alike, so the game is still undecided when the player
            // goes.
            foreach (VuzavoviKrandelTile tile in game.Object.GetAllBelow<VuzavoviKrandelTile>()[..2])
                tile.tapTile();
            game.processBackInput();
            play.Host.Until(() => closed.IsCompleted);
            Assert.True(ModalKrandel.isWaiting);
            closed = ModalKrandel.Make();
        }
        int[] promised = PlayToEnd(play, closed);
        // The coins are checked twice, here against what the window said and below against what
        // the rules give.
        Assert.Equal(promised[outcomes.Single() - 1], Coins - before);
        double share = TypeSelect.Select("krandel_outcomes", Assert.Single(outcomes))!.getFloat("multiplier");
        Assert.Equal(GyrvaneResult.Worth(MoneyTiles.Payout(RuleWorld.Instance, 1, share, isEvent: false)), Coins - before);
        Assert.False(ModalKrandel.isWaiting);
        // Two different commands have lost a reply, so the repeats really took place.
        Assert.Equal(2, lost.Count);
    }

    /// <summary>
    /// Room 1 fails with four cards and room 5 with three; only both conditions together show the
    /// tiles.
    /// </summary>
    [Theory]
    [InlineData(1, 4, false)]
    [InlineData(5, 3, false)]
    [InlineData(5, 4, true)]
    public void The_choice_of_cards_says_which_round_can_lead_there(int room, int cards, bool says)
    {
        using Play play = new();
        play.MakeLayers();
        KrandelPregameDisplay tiles = Template.Create("minigames/krandel/KrandelPregameDisplay", CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<KrandelPregameDisplay>()!;
        tiles.updateBingoRoom(Exchanges.Get(Constants.ExchangeIds.BingoRooms).getNode(room)!, cards);
        Assert.Equal(says, tiles.Object.Find("content")!.Active);
    }

    /// <summary>Whatever was played before.</summary>
    [Fact]
    public void They_are_explained_at_the_rooms_that_have_them()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Give.Cell(play, "personal", "", "last_bingo_boost_played", 6);
        PregameStep lesson = Ridar.Features.Of<PregameStep>().Single(static step => step.Name == "openKrandelEducation");
        foreach (ExchangeNode room in Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0].children)
        {
            _ = ModalPregame1.Make(room);
            var rooms = (ModalPregame1)MonoModal.OpenModals[^1];
            KrandelPregameDisplay tiles = rooms.Object.GetBelow<KrandelPregameDisplay>()!;
            tiles.updateBingoRoom(room, 4);
            // The room's id is on both sides only so that a failure names the room.
            Assert.Equal((room.typeId, tiles.Object.Find("content")!.Active), (room.typeId, lesson.IsDue));
            // Closed at once, so that the next turn finds its own window on top.
            rooms.closeNoAnimation();
            play.Host.Run(0.1f);
        }
    }

    /// <summary>After a round in one of the best rooms, with a bingo on every card. A game that was left before is played as well.</summary>
    [Fact]
    public void A_good_round_leads_to_the_tiles()
    {
        using Play play = PostGameTests.Start(null, ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 100], "items": {}}"""),
            ("bingo_rooms", """{"like": 5, "id": 95, "bingo_room_odds": 90}"""),
            ("new_player", $$"""
                {{Design.Row(995, "bingo_episodes", "4", """{"claims": 1}""")}}
                {{Design.Row(996, "krandel", "1", """{"reward": 1, "event": 0, "outcome": 3}""")}}
                """));
        ModalPostGame results = PostGameTests.Round(play, 95);
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalKrandel>().Any(), within: 120);
        int shown = 0;
        play.Host.Until(() =>
        {
            switch (MonoModal.OpenModals.LastOrDefault())
            {
                case ModalItemsReceived won: won.tapClaim(); break;
                case ModalKrandel { isInteractable: true } game: game.Object.GetAllBelow<VuzavoviKrandelTile>().Find(static tile => !tile.isRevealed)?.tapTile(); shown++; break;
            }
            return !ModalKrandel.isWaiting && !MonoModal.OpenModals.OfType<ModalKrandel>().Any();
        }, within: 120);
        Assert.True(shown >= 3);
        // One end belongs to the game left from before, the other to the game this round has won.
        Assert.Equal(2, play.Posts.Count(static command => command == "KrandelEnd"));
        play.Host.Until(() =>
        {
            // Windows above the results are sent back one by one until the results themselves are
            // gone.
            if (MonoModal.OpenModals is [.., not ModalPostGame and var more])
                more.processBackInput(); // what else the round has brought
            return !Exists(results);
        }, within: 300);
    }
}
