/*
 * Plays through the window that comes before a round: rooms, number of cards, price, lessons and
 * the start of the round itself. Begin builds a player of a given level with chosen lessons
 * already seen, Open shows the window and runs the host until it has settled, and the small
 * readers below fetch what is on screen. Most tests then tap or change stored cells, run the host
 * so that the change can arrive, and compare the window with what the server did. Layers must be
 * made before a window is opened.
 */
using Microsoft.Data.Sqlite;

namespace GameTests;

/// <summary>The choice of cards and boost, tapped as a player would.</summary>
public class PregameTests
{
    /// <summary>
    /// Fetched again at each use, so it follows Game.Me instead of holding on to the row of an
    /// earlier player.
    /// </summary>
    static VexmorRow Coins => Game.Me!.getRowSet("currencies").getOrCreate(1);

    static Play Begin(int level, params string[] seen) => Begin(level, [], seen);

    /// <summary>
    /// The level is stored as the claims of milestone 1, and each seen lesson becomes a row with an
    /// id from 91 upwards, so three lessons take 91 to 93. Rows are parted by line breaks; each
    /// lesson brings its own in front, because the join leaves none at the end.
    /// </summary>
    static Play Begin(int level, (string, string)[] design, params string[] seen)
    {
        string rows = string.Join('\n', Design.Row(90, "payouts_milestones", "1", $$"""{"claims": {{level}}, "last_claim_target": 5000}"""),
            Design.Row(190, "personal", "", """{"last_pavilo_claimed": 1}"""), Design.Row(191, "race_to_pavilo", "1", """{"claims": 1}"""));
        for (int i = 0; i < seen.Length; i++)
            rows += $$$"""{{{"\n"}}}{"id": {{{91 + i}}}, "row_set": "tutorials", "key": "{{{seen[i]}}}", "data": {"seen": 1}}""";
        Play play = new(Give.Allow(Design.With([("new_player", rows), .. design])));
        play.MakeLayers();
        return play;
    }

    /// <summary>
    /// The task from Make is dropped because it lasts until the window closes. Single makes the
    /// helper fail when another pregame window is still open, so a test that opens several has to
    /// remove the earlier one first.
    /// </summary>
    static ModalPregame1 Open(Play play)
    {
        _ = ModalPregame1.Make(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0]);
        play.Host.Run(2);
        return MonoModal.OpenModals.OfType<ModalPregame1>().Single();
    }

    static SceneObject Part(ModalPregame1 modal, string path) => modal.Object.Find(path)!;

    /// <summary>
    /// Joins all texts below the row, so a price drawn in several pieces still reads as one string
    /// such as "180".
    /// </summary>
    static string Price(ModalPregame1 modal) => string.Concat(Part(modal, "content/deck/play/face/price/row").GetAllBelow<Text>().Select(static text => text.Value));

    static string Chest(ModalPregame1 modal) => Part(modal, "content/area/right/panel/paper/rewards").Children[0].Find("face/StateIdle/token")!.Get<Image>()!.Picture!.Name;

    /// <summary>
    /// Asks the server directly, past the window and its buttons, so a refusal here is the server's
    /// own. The reply is stored before done is called, which is why it can be read once Ask has
    /// returned.
    /// </summary>
    static bool Begins(Play play, ModalPregame1 modal, int cards)
    {
        ServerRequest? reply = null;
        play.Ask(done => _ = new Server.BingoGameBegin(Constants.ExchangeIds.BingoRooms, modal.bingoRoom.typeId, cards, after: request =>
        {
            reply = request;
            done();
        }));
        return reply!.wasSuccessful;
    }

    /// <summary>Those behind it have their turn, and the player can go on.</summary>
    [Fact]
    public void A_step_that_fails_holds_nobody_up()
    {
        using Play play = Begin(2, "ftue_second_game", "ftue_vantorels_pregame", "ftue_pinata_party");
        // Makes the steps of this test assembly known, so that Fails can be found among the others
        // without being handed over.
        Classes.Add(typeof(Fails).Assembly, "GameTests");
        Fails.IsOn = true;
        // The step throws NotSupportedException, but Assert.Throws wants exactly
        // InvalidOperationException from Open. The window outlives the failure, and the lines
        // below find it again.
        Assert.Throws<InvalidOperationException>(() => Open(play));
        Fails.IsOn = false;
        play.Host.Run(2);
        Assert.True(MonoModal.OpenModals.OfType<ModalPregame1>().Single().isInteractable);
    }

    /// <summary>
    /// A step that is due only while IsOn is set, so it stays idle in the other tests even after
    /// its assembly has been added. The switch is static because the test never holds the instance.
    /// </summary>
    sealed class Fails : PregameStep
    {
        public static bool IsOn { get; set; }
        public override string Name => "fails";
        public override string After => "checkEventPuzzleReady";
        public override bool IsDue => IsOn;

        public override Task Run() => throw new NotSupportedException();
    }

    [Fact]
    public void Cards_and_boosts_are_chosen_and_the_price_is_what_the_server_takes()
    {
        using Play play = Begin(2, "ftue_pinata_party");
        ModalPregame1 modal = Open(play);
        Assert.Equal((1, 1, "60"), (modal.cardCount, modal.bingoRoom.sequenceNumber, Price(modal)));
        SceneObject cards = Part(modal, "content/deck/cards");
        // Children count from zero, so index 2 is the choice of three cards: 3 times 60 makes 180.
        // Index 3 is still locked, and tapping it leaves the count at three.
        play.Host.Tap(cards.Children[2]);
        Assert.Equal((3, "180"), (modal.cardCount, Price(modal)));
        play.Host.Tap(cards.Children[3]); // says when it opens
        Assert.Equal(3, modal.cardCount);
        play.Host.Run(0.5f);
        Assert.Contains("3", Scene.Root.GetBelow<TooltipText>()!.Object.GetBelow<Text>()!.Value);

        int coins = Coins.getInt("amount");
        // The same three cards are begun on the server, which must take exactly the 180 that the
        // window showed. Four cards are then refused although the request goes around the locked
        // button.
        Assert.True(Begins(play, modal, 3));
        Assert.Equal(coins - 180, Coins.getInt("amount"));
        Assert.False(Begins(play, modal, 4));

        // The first room has nothing to its left. The next one to the right can be looked at with
        // its own chest, but it is locked at level 2, so Play stays off.
        Assert.False(Part(modal, "content/area/middle/stage/left").Get<Button>()!.Interactable);
        Assert.Equal("art/kit/chest-wood.svg", Chest(modal));
        play.Host.Tap(Part(modal, "content/area/middle/stage/right"));
        Assert.Equal("art/kit/chest-super.svg", Chest(modal));
        Assert.Contains("4", Part(modal, "content/deck/locked/text").Get<Text>()!.Value);
        Assert.False(Part(modal, "content/deck/play").Get<Button>()!.Interactable);
    }

    [Fact]
    public void A_new_level_is_celebrated_and_chosen()
    {
        using Play play = Begin(4, "ftue_four_card_unlock");
        ModalPregame1 modal = Open(play);
        // The celebration opens by itself above the pregame window, so the test waits for it to be
        // on top. Its button then has to move the window below to room 2, without a further tap on
        // an arrow.
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalBoostUnlock, 5);
        play.Host.Run(2);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalBoostUnlock>().Single().Object.Find("panel/go")!);
        play.Host.Run(3);
        Assert.Equal(2, modal.bingoRoom.sequenceNumber);
        Assert.True(Part(modal, "content/deck/play").Get<Button>()!.Interactable);
        Assert.Null(ZEMBTutorials.ActiveTutorial);
    }

    /// <summary>The last round may have won what they lack.</summary>
    [Fact]
    public void Who_cannot_pay_goes_through_what_precedes_a_round_before_they_are_offered_coins()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        ModalPregame1 modal = Open(play);
        // Emptied only after the window is open, so the lack is met when Play is tapped.
        Give.Cell(play, "currencies", Constants.Currencies.BingoToken, "amount", 0);
        Preferences.Set($"unpaid_round_{Game.Me!.id}", "{}");
        bool wasKept = false;
        // Looks at each opening of a window whether the unpaid round is still kept. Because the
        // results are gathered with "or", a single window that came too early would leave wasKept
        // true, even if the round was dropped later.
        MonoModal.OnModalOpen += _ => wasKept |= UnpaidRound.IsKept;
        modal.Object.Get<PregamePlay>()!.tapPlay();
        play.Host.Until(static () => MonoModal.OpenModals[^1] is not ModalPregame1);
        Assert.Equal((false, false), (wasKept, UnpaidRound.IsKept));
    }

    [Fact]
    public void A_joker_fills_the_bar_of_the_puzzle()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        ModalPregame1 modal = Open(play);
        TypeRow[] pieces = [.. PuzzleDisplay.PiecesOf(modal.bingoRoomParent)];
        // Each piece names its own table, so the gift lands in the right one whatever kind of
        // piece the episode uses.
        Give.Cell(play, pieces[0].table.name, pieces[0].id, "amount", 1);
        play.Host.Run(1);
        // One piece of n fills 1/n of the bar; with nine pieces that is about 0.111.
        Assert.Equal(1f / pieces.Length, Part(modal, "content/area/left/panel/paper/bar").Get<SharedProgressBar>()!.fillAmount, 0.001f);
    }

    /// <summary>Who has completed no place opens them by their level; the lessons come there by places.</summary>
    [Theory]
    [InlineData(10, null)]
    [InlineData(11, "Mega")]
    [InlineData(14, "Epic")]
    [InlineData(17, "Legendary")]
    [InlineData(30, "Mythic")]
    public void Rooms_are_announced_as_soon_as_they_are_open(int level, string? rooms)
    {
        using Play play = Begin(level);
        // Marks all lessons as seen but those whose name ends with the expected room, so that
        // nothing else is announced. For level 10 the Mega lesson is left unseen on purpose: it
        // must stay away because of the level, not because it was seen.
        foreach (string lesson in TypeSelect.Select("tutorials")!.rows.Select(static row => row.getString("key_name")))
            if (!lesson.EndsWith(rooms ?? "Mega", StringComparison.OrdinalIgnoreCase))
                Give.Cell(play, "tutorials", lesson, "seen", 1);
        Give.Features(play);
        foreach (TypeRow prize in TypeSelect.Select("race_to_pavilo")!.rows)
            Give.Cell(play, "race_to_pavilo", prize.id, "claims", 1);
        Open(play);
        play.Host.Run(2);
        // The first word of the text is the name of the rooms. Without a window the whole chain
        // gives null, which is what level 10 expects, and SingleOrDefault fails if two
        // announcements are open together.
        Assert.Equal(rooms, MonoModal.OpenModals.OfType<ModalBoostUnlock>().SingleOrDefault()?.Object.Find("panel/text")!.Get<Text>()!.Value.Split(' ')[0]);
    }

    [Fact]
    public void Only_a_puzzle_that_can_still_be_won_is_promised()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        foreach (bool isWon in (ReadOnlySpan<bool>)[false, true])
        {
            // Sets the claims of all episodes in both passes, to 0 and then to 1, so neither pass
            // depends on the one before.
            foreach (ExchangeNode episode in Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes))
                Give.Cell(play, "bingo_episodes", episode.typeId, "claims", isWon ? 1 : 0);
            ModalPregame1 modal = Open(play);
            Assert.Equal((!isWon, !isWon), (Part(modal, "content/area/left/panel").IsLive, PuzzleData.PiecesIn(modal.bingoRoom, 1) > 0));
            // Removed at once, or else Open would find two pregame windows in the second pass.
            modal.Object.Destroy();
            play.Host.Run(0.1f);
        }
    }

    /// <summary>Pieces of the puzzle, and points for the season.</summary>
    [Fact]
    public void Each_number_of_cards_brings_what_stands_on_it()
    {
        using Play play = Begin(2, [Design.FourCards, ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90}"""),
            ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 100], "items": {}}""")], "ftue_pinata_party");
        Give.Cell(play, "feature_unlocks", Constants.ExchangeNodeIds.FeatureUnlocks.SeasonsPass, "claims", 1);
        VexmorRow points = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.SeasonPassPoints);
        ModalPregame1 modal = Open(play);
        // Room 91 comes from the design given above, so it is chosen by hand; the pieces and
        // points on the four choices are read only after the window has run with it.
        modal.updateBingoRoom(Exchanges.Get(Constants.ExchangeIds.BingoRooms).getNode(91)!);
        play.Host.Run(1);
        (int Pieces, int Points)[] shown = [.. Part(modal, "content/deck/cards").Children.Select(static choice =>
            (choice.Find("face/pieces")!.Children.Count(static piece => piece.Active), Promise.NumberAt(choice.Find("face/points")!)))];
        Assert.Equal(4, shown.Length);
        foreach ((int before, (int Pieces, int Points) choice) in shown.Index())
        {
            // Index counts from zero and cards from one. The points are noted before each round,
            // since they add up over the four rounds.
            int cards = before + 1, had = points.getInt("amount"), pieces = 0;
            // Refilled each time, so that no round fails for lack of coins.
            Give.Cell(play, "currencies", 1, "amount", 9999);
            play.Ask(done => _ = new Server.BingoGameBegin(Constants.ExchangeIds.BingoRooms, 91, cards, after: begun =>
            {
                // Adds up the pieces over all cards of the round; a card without an episode_items
                // list counts as none.
                pieces = Json.ParseList(Values.Text(begun.parsed!["data"]))!.Cast<Map>().Sum(static card => (card["episode_items"] as List<object?>)?.Count ?? 0);
                done();
            }));
            play.Host.Run(20);
            // One result per card with one bingo each, and card_num starting at zero.
            List<Map> results = [.. Enumerable.Range(0, cards).Select(static card => new Map { ["bingos"] = 1, ["card_num"] = card })];
            play.Ask(done => _ = new Server.BingoGameEnd(Constants.ExchangeIds.BingoRooms, 91, results, 9,
                0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
            // Pieces are promised for the whole round, but points for each card: a choice of three
            // cards that shows 5 points has to bring 15.
            Assert.Equal((cards, choice.Pieces, choice.Points * cards), (cards, pieces, points.getInt("amount") - had));
        }
    }

    /// <summary>There were rooms above the highest ones once, and a round may have been cut off there.</summary>
    [Fact]
    public void Who_played_where_no_room_is_any_more_goes_on_in_the_best_that_they_have()
    {
        const int epic = 14, best = 4;
        string folder = Directory.CreateTempSubdirectory("older").FullName;
        // The block ends this game before its database is opened by hand, and the second game
        // below starts from the same folder with what was changed.
        using (Play play = new(Give.Allow(), folder))
        {
            Give.Cell(play, "bingo_episodes", 1, "claims", 1);
            Give.Cell(play, "bingo_episodes", 3, "claims", 1);
            Give.Cell(play, "personal", "", "economy_level", best);
            play.Ask(static done => _ = new Server.BingoGameBegin(Constants.ExchangeIds.BingoRooms, epic, 1, after: reply =>
            {
                Assert.True(reply.wasSuccessful);
                done();
            }));
        }
        // Without pooling the connection lets go of the file when it is disposed; a pooled one
        // could keep it open and get in the way of deleting the folder.
        using (SqliteConnection store = new($"Data Source={Path.Combine(folder, "server", "players.db")};Pooling=False"))
        {
            store.Open();
            using SqliteCommand age = store.CreateCommand();
            // json_set changes the named fields and leaves the rest of each row alone. The
            // unfinished round is moved to room 17, and user_version, a number that SQLite leaves
            // to the program, is set to 4 before the server reads the file again.
            age.CommandText = """
                update rows set data = json_set(data, '$.last_was_luxury', 1, '$.last_bingo_boost_played', 2) where row_set = 'personal';
                update rows set data = json_set(data, '$.room', 17) where row_set = 'round';
                pragma user_version = 4
                """;
            age.ExecuteNonQuery();
        }
        using (Play play = new(folder: folder))
        {
            play.MakeLayers();
            // The round that was cut off is settled first, and only then does the window choose a
            // room, which has to be the fourth.
            play.Ask(static done => _ = new Server.BingoGameReimbursement(_ => done()));
            Assert.Equal(best, Open(play).bingoRoom.sequenceNumber);
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Whoever_lacks_coins_or_finds_another_price_is_told_and_can_go_on()
    {
        using Play play = Begin(2, "ftue_pinata_party");
        ModalPregame1 modal = Open(play);
        // One card costs 60 here, so with 3 coins the window has to name the missing 57.
        Coins["amount"] = 3;
        play.Host.Tap(Part(modal, "content/deck/play"));
        play.Host.Run(1);
        SceneObject help = MonoModal.OpenModals.OfType<ModalNotEnough>().Single().Object;
        Assert.Contains("57", help.Find("panel/paper/message")!.Get<Text>()!.Value);
        play.Host.Tap(help.Find("panel/close")!);
        play.Host.Run(2);
        Assert.True(modal.isInteractable);

        Costs(2); // such as with a new level, which has a window of its own
        // The price is read again when a window above closes: the new cost is in the table
        // already, and after this message is gone 120 stands there.
        ModalMessage.Make(new("OK"));
        play.Host.Run(1);
        MonoModal.OpenModals[^1].close();
        play.Host.Run(1);
        Assert.Equal("120", Price(modal));

        // This time nothing opens in between, so the window still shows 120 when Play is tapped.
        // The tap must bring a message and the new price.
        Costs(3);
        play.Host.Tap(Part(modal, "content/deck/play"));
        play.Host.Run(1);
        Assert.Single(MonoModal.OpenModals.OfType<ModalMessage>());
        Assert.Equal("180", Price(modal));

        // Copies the cost of another row over row 1 in the loaded table, so the price changes
        // while the window is open.
        static void Costs(int row) => TypeSelect.Select("bingo_room_costs", 1)!.columns["cost_ml"] = TypeSelect.Select("bingo_room_costs", row)!.columns["cost_ml"];
    }

    /// <summary>Two cards in a room of the second level cost 240.</summary>
    [Theory]
    [InlineData(130, "content/deck/cards", "Fewer cards cost less.")]
    [InlineData(70, "content/area/middle/stage/left", "Lower room levels cost less.")]
    [InlineData(30, "", null)]
    public void Who_cant_pay_for_a_round_reads_what_costs_less(int coins, string at, string? hint)
    {
        using Play play = Begin(4, "ftue_four_card_unlock", "boost_unlock_super");
        // The window starts from what was played last, here the second room with two cards, which
        // gives the price of 240 without any tap.
        Give.Cell(play, "personal", "", "last_bingo_boost_played", 2);
        Give.Cell(play, "personal", "", "last_card_amount_played", 2);
        Give.Cell(play, "currencies", 1, "amount", coins);
        ModalPregame1 modal = Open(play);
        // Lessons are left with Escape. The limit of nine keeps a lesson that won't end from
        // hanging the test.
        for (int lessons = 0; ZEMBTutorials.ActiveTutorial != null && lessons < 9; lessons++)
        {
            play.Host.Press(Key.Escape);
            play.Host.Run(2);
        }
        // With 130 coins one card for 120 is within reach, so fewer cards are advised. With 70 it
        // is not, but one card in the first room costs 60, so the lower room is advised. With 30
        // nothing can be paid, and no hint may appear.
        Assert.Equal("240", Price(modal));
        play.Host.Tap(Part(modal, "content/deck/play"));
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalNotEnough>().Single().Object.Find("panel/close")!);
        play.Host.Run(1);
        TooltipText? bubble = Scene.Root.GetBelow<TooltipText>();
        // The bubble may break its text into lines, so line ends become spaces before the
        // comparison.
        Assert.Equal(hint, bubble?.Object.GetBelow<Text>()!.Value.ReplaceLineEndings(" "));
        Assert.True(bubble == null || bubble.parent.IsWithin(Part(modal, at)));
    }

    [Fact]
    public void The_second_round_is_begun_with_two_cards()
    {
        // One completed game makes the next round the second one, and no lesson is marked as seen,
        // so the lesson about two cards can hold the player to its own steps.
        string rows = """{"id": 95, "row_set": "stats", "key": "games_completed", "data": {"c": 1}}""";
        using Play play = new(Design.With(("new_player", rows)));
        play.MakeLayers();
        ModalPregame1 modal = Open(play);
        play.Host.Run(2);
        Assert.Throws<InvalidOperationException>(() => play.Host.Tap(Part(modal, "content/close"))); // only what is lit can be tapped
        play.Host.Tap(Part(modal, "content/deck/cards").Children[1]);
        play.Host.Run(1);
        Assert.Equal(2, modal.cardCount);
        play.Host.Tap(Part(modal, "content/deck/play"));
        play.Host.Until(() => play.Posts.Contains("BingoGameBegin"));
        Assert.Equal(2, Game.Me!.personal.getInt("last_card_amount_played"));
    }

    /// <summary>
    /// Plays the part of the lobby behind the window: it counts celebrations and remembers whether
    /// the lobby can be reached.
    /// </summary>
    sealed class Stage : IPregameStage
    {
        public int Celebrated { get; private set; }
        public bool IsReachable { get; private set; } = true;

        public Sequence spotLightExit(Action? complete = null) => new();

        public void playEpisodeCompleteAnimation() => Celebrated++;

        /// <summary>
        /// Hands back the action that ends the pause. autoRelease is ignored, so the lobby becomes
        /// reachable only when the window calls that action.
        /// </summary>
        public Action interactabilityPause(float autoRelease)
        {
            IsReachable = false;
            return () => IsReachable = true;
        }
    }

    [Fact]
    public void An_episode_whose_last_piece_comes_meanwhile_is_celebrated_behind_it()
    {
        using var player = new RoomPlayer();
        Stage stage = new();
        ExchangeNode episode = Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0];
        // The stage is set through the initialization, so the window has it from the start. The
        // task ends when the window closes, which the test uses to see the moment.
        Task closed = ModalPregame1.Make(episode, initialization: modal => modal.modalLobby = stage);
        player.Host.Run(0.1f);
        Assert.False(stage.IsReachable); // or else it could be opened twice
        player.Host.Run(2);
        Assert.True(stage.IsReachable);
        // Gives the nine pieces one by one and checks before each that the window is still open,
        // so only the last may close it.
        for (int piece = 101; piece <= 109; piece++)
        {
            Assert.False(closed.IsCompleted);
            Game.Me!.getRowSet("bingo_episode_items").getOrCreate(piece)["amount"] = 1;
            player.Host.Step();
        }
        player.Host.Until(() => closed.IsCompleted, within: 3);
        player.Host.Step();
        Assert.Equal(1, stage.Celebrated);
    }

    [Fact]
    public void A_round_begins_as_soon_as_the_server_is_back()
    {
        using var player = new RoomPlayer();
        Play play = player.Play;
        ModalPregame1 modal = Open(play);
        // Stopped before the tap, so the request to begin fails and Retry appears. Once the server
        // is back, tapping Retry alone has to lead into the round; Play is not tapped again.
        play.StopServer();
        play.Host.Tap(Part(modal, "content/deck/play"));
        play.Host.Until(static () => Play.Retry != null);
        play.Host.Run(1);
        play.StartServer();
        play.Host.Tap(Play.Retry!);
        play.Host.Until(static () => RoomPlayer.Open<ModalBingo>() != null);
    }
}
