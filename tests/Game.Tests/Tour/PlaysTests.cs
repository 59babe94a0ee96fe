/*
 * Plays whole rounds and games of chance with fixed time and luck, and compares what they showed
 * with what is written down. Begin makes a tour at a fixed moment, the tests then set cells and
 * odds, and Said plays one round from the lobby back to the lobby. Said returns lines by side:
 * what a Transcript noted, what a Gain counted, and what changed in the lobby. The order matters:
 * cells are set before the round opens, and luck is fixed just before it. The wheel, the tiles and
 * the surprises have shorter paths of their own.
 */
using System.Text.RegularExpressions;
using static Common.Constants;

namespace GameTests;

public sealed class PlaysTests
{
    /// <summary>
    /// One plain room with two cards and everything running at once, and one with four cards and
    /// nothing added.
    /// </summary>
    [Theory]
    [InlineData(3, 2)]
    [InlineData(11, 4)]
    public void Rounds_say_what_is_written_down(int room, int cards) => Script.Plays.AssertSame($"room-{room}", () =>
    {
        using Tour tour = Begin();
        ExchangeNode node = Exchanges.Get(ExchangeIds.BingoRooms).getNode(room)!;
        // Claims the episodes before the one that holds the room: for an episode with typeId 3
        // these are 1 and 2.
        for (int done = 1; done < node.parent!.typeId; done++)
            Give.Cell(tour.Play, "bingo_episodes", done, "claims", 1);
        if (cards == 2)
            Enrich(tour.Play);
        return Said(tour, node.parent, room, cards);
    });

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    [InlineData(8)]
    [InlineData(9)]
    [InlineData(10)]
    [InlineData(LongClimb)]
    public void Rounds_of_events_say_what_is_written_down(int theme) => Script.Plays.AssertSame($"event-{theme}", () =>
    {
        using Tour tour = Begin();
        // Themes 1 to 10 are played in the group of the same number. LongClimb is only a theme, so
        // it borrows the group of Vantorels, and its theme is written into that group's row below.
        int group = theme == LongClimb ? EventBingoRoomGroups.Vantorels : theme;
        EventStops.Begin(tour.Play, group);
        Give.Cell(tour.Play, "event_bingo_groups", group, "theme", theme);
        if (theme % 2 == 0)
            Enrich(tour.Play);
        ExchangeNode place = Exchanges.Get(ExchangeIds.EventBingoGroups).getNode(group)!;
        // Sets the balance to a third of the first token price, but at least 1: a price of 10
        // leaves 3, and a price of 2 leaves 1 rather than 0. A place whose pull costs no tokens is
        // left as it is.
        if (EventPlays.PullOf(place)?.getCost().tokens is [VexmorMLLeafCell price, ..]) // something is left of the last round
            Give.Cell(tour.Play, price.rowSet, price.rowKey, price.column, Math.Max(1, (int)price.target() / 3));
        return Said(tour, place, group,
            cards: group is EventBingoRoomGroups.Pelmar or EventBingoRoomGroups.Vantorels ? 4 : 2); // a single bingo shows little of their games
    });

    /// <summary>
    /// Without a bingo there are as many shots as there may be. Who has no balls left goes on with those that cost coins. In a better room more is
    /// at stake, and each shot wins a card.
    /// </summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(2, 2)]
    [InlineData(1, 5)]
    public void Last_shots_say_what_is_written_down(int magnets, int room) => Script.Plays.AssertSame($"shots-{magnets}", () =>
    {
        // In room 5 the odds "[0, 100]" give each card exactly one bingo from shots, while "[100]"
        // gives none.
        const int magnet = 2, best = 5;
        using Tour tour = Begin(options => Unlucky(options, shots: room == best ? "[0, 100]" : "[100]"));
        for (int done = 1; done < room && room == best; done++)
            Give.Cell(tour.Play, "bingo_episodes", done, "claims", 1);
        Give.Cell(tour.Play, "stats", "lucky_shot_used", "c", 1); // the first one ever is free
        // Both balls are written in each case. With one magnet, ball 1 runs for 30 days and ball 2
        // gets an expiry of 1, which is long past.
        for (int ball = 1; ball <= 2; ball++)
        {
            Give.Cell(tour.Play, "expirables", ball, "type", magnet);
            Give.Cell(tour.Play, "expirables", ball, "expiry", ball <= magnets ? ServerTime.Now + 30 * 86400 : 1);
        }
        return Said(tour, Exchanges.Get(ExchangeIds.BingoRooms).getNode(room)!.parent!, room, cards: room == best ? 4 : 2, usesPowerups: false)
            .Where(static side => side.Key is "AdditionalDaubs" or "Gain").ToDictionary();
    });

    /// <summary>
    /// One after the other on a Sunday, when most things run: one leads to diamonds, the next is played with them and followed by an advertisement
    /// for its tags, and the last has no bingo and is left against all warnings.
    /// </summary>
    [Fact]
    public void Rounds_of_a_sunday_say_what_is_written_down() => Script.Plays.AssertSame("sunday", () =>
    {
        const int beehive = 2, hopeless = 12;
        using Tour tour = Begin(static options => Unlucky(options, odds: 2), TimeSpan.FromDays(6));
        Give.Cell(tour.Play, "bingo_episodes", 1, "claims", 1);
        Change(tour.Play, "bingo_streaks", ("type", beehive), ("current_streak", 2));
        Change(tour.Play, "progress_streaks", ("progress_streak", 2));
        Dictionary<string, List<string>> said = [];
        // All three rounds use the same tour, so what one leaves behind is there for the next.
        // Index counts from 0 and Said from 1, which makes the second round the one with the
        // advertisement and the third the one without shots.
        foreach ((int before, int room) in new[] { 2, 2, hopeless }.Index())
            foreach ((string side, List<string> lines) in Said(tour, Exchanges.Get(ExchangeIds.BingoRooms).getNode(room)!.parent!, room, cards: 2, before + 1))
                said[$"{before + 1}. {side}"] = lines;
        return said;
    });

    /// <summary>Two bingos on each card, and numbers that the player's balls have: all of it brings the racer on, and not beyond the finish.</summary>
    [Theory]
    [InlineData("race", 0)]
    [InlineData("race-finish", 200)]
    public void A_round_of_a_race_says_what_is_written_down(string name, int before) => Script.Plays.AssertSame(name, () =>
    {
        const int room = 2;
        using Tour tour = Begin(static options => Lucky(options, "[0, 0, 100]"), TimeSpan.FromDays(4));
        // The race is measured and joined before time moves on, and the distance already run is
        // set last, just before the round.
        RaceStops.MeasureBy(tour.Play, room);
        RaceStops.Join(tour.Play);
        tour.Play.Time.Advance(TimeSpan.FromMinutes(3));
        RaceStops.Run(tour.Play, before);
        return Said(tour, Exchanges.Get(ExchangeIds.BingoRooms).getNode(room)!.parent!, room, cards: 2);
    });

    [Fact]
    public void The_wheel_says_what_is_written_down() => Script.Plays.AssertSame("modal_gyrvane", () =>
    {
        const string window = "modal_gyrvane";
        using Tour tour = Begin();
        Luck.Fix(tour.Play);
        Dictionary<string, List<string>> said = [];
        // Cuts the window's name off the front of each side, so "modal_gyrvane.x" is kept as "x"
        // and the bare name as an empty key.
        tour.Reader = (name, shown) => said[name[window.Length..].TrimStart('.')] = Transcript.Counted(Words.Of(shown, isRound: true));
        tour.Visit(window);
        return said;
    });

    /// <summary>Each of the three prizes is won once.</summary>
    [Theory]
    [InlineData("modal_krandel", 0)]
    [InlineData("modal_krandel-event", 1)]
    public void Money_tiles_say_what_is_written_down(string name, int isEvent) => Script.Plays.AssertSame(name, () =>
    {
        using Tour tour = Begin();
        Give.Cell(tour.Play, "personal", "", "economy_level", 3);
        Dictionary<string, List<string>> said = [];
        foreach (int outcome in TypeSelect.Select("krandel_outcomes")!.rows.Select(static row => row.id))
        {
            // Fixed anew for each outcome, so that no game depends on how much the one before has
            // drawn.
            Luck.Fix(tour.Play);
            foreach ((string column, int value) in (ReadOnlySpan<(string, int)>)[("reward", 1), ("event", isEvent), ("outcome", outcome)])
                Give.Cell(tour.Play, "krandel", 1, column, value);
            Uncover(tour.Play, (side, lines) => said[$"{outcome}. {side}"] = lines);
        }
        return said;
    });

    /// <summary>What luck has brought is told while it is opened, and is there in the end.</summary>
    [Fact]
    public void Surprises_say_what_is_written_down() => Script.Plays.AssertSame("surprises", static () =>
    {
        const int classic = 1, golden = 3, token = 54, pinata = 14;
        using Play play = new(Give.Allow(options => Design.Dye(Design.With()(options))));
        play.MakeLayers();
        AlbumTests.Begin(play, newStyle: true);
        // Every card with an even id is owned already, so packs can bring both new cards and ones
        // the player has.
        foreach (TypeRow card in TypeSelect.Select("seasons_collectables")!.rows.Where(static card => card.id % 2 == 0))
            Give.Cell(play, "seasons_collectables", card.id, "amount", 1);
        Give.Cell(play, "seasons_boxes", classic, "amount", 1);
        Give.Cell(play, "seasons_boxes", golden, "amount", 2);
        Give.Cell(play, "currencies", token, "amount", 1);
        Give.Cell(play, "pinatas", pinata, "amount", 1);
        Luck.Fix(play);
        Transcript transcript = new SceneObject("transcript", Scene.Root).Add<Transcript>();
        foreach ((string side, Func<Task> open) in new (string, Func<Task>)[]
                 {
                     ("Packs", MIRDisplayCardPackOpen.OpenWaiting), ("Gumball", static () => ModalLuckyShotPull.Make()),
                     ("Piñata", static () => ModalPinataReward.Make()),
                 })
        {
            transcript.Moment = side;
            Gain gain = new();
            // Not awaited, because the task only ends when its windows have been answered, and the
            // loop below does that.
            Task closed = open();
            for (int tenth = 0; !closed.IsCompleted; tenth++)
            {
                // 900 tenths are 90 seconds, after which the open windows are named instead of
                // waiting forever.
                Assert.True(tenth < 900, $"{side}: {string.Join(", ", MonoModal.OpenModals)}");
                play.Host.Run(0.1f);
                // The piñata is hit at tenths 2, 5, 8 and so on, other windows are answered at 2,
                // 22, 42, which leaves time for them to be noted.
                if (tenth % (MonoModal.OpenModals is [.., ModalPinata] ? 3 : 20) == 2)
                    GoOn(play);
            }
            // The task is complete by now, so this doesn't wait. It throws what went wrong inside,
            // if anything did.
            closed.GetAwaiter().GetResult();
            transcript.Tell($"{side}: Gain", gain.Lines);
        }
        transcript.End();
        return transcript.Sides;
    });

    /// <summary>Does what waits for the player.</summary>
    static void GoOn(Play play)
    {
        // Only the topmost window is answered. One that isn't interactable yet matches no case and
        // gets its turn at a later call.
        switch (MonoModal.OpenModals.LastOrDefault())
        {
            case ModalPinata { isInteractable: true } pinata: play.Host.Tap(pinata.Object.Find("hit")!); break;
            case ModalLuckyShotPull { isInteractable: true } machine: play.Host.Tap(machine.Object.Find("machine/take")!); break;
            // Has to stand before the plain ModalItemsReceived, which would otherwise claim while
            // a pack still waits to be opened.
            case ModalItemsReceived when Scene.Root.GetBelow<MIRDisplayCardPackOpen>() is { Object.IsLive: true } pack:
                pack.tapToOpenCardPack();
                if (pack.Object.Find("all") is { IsLive: true })
                    pack.tapAll();
                break;
            case ModalItemsReceived received: received.tapClaim(); break;
        }
    }

    /// <summary>Taps tiles until the game is over. It pays what stands beside the symbol that was found last.</summary>
    static void Uncover(Play play, Action<string, List<string>> tell)
    {
        Task closed = ModalKrandel.Make();
        play.Host.Run(3);
        SceneObject game = RoomPlayer.Open<ModalKrandel>()!.Object;
        Gain gain = new();
        List<string> before = Words.Of(game);
        tell("board", before);
        Picture? found = null;
        // Takes the first tile that is still covered, looked up anew after each tap, and ends when
        // none is left.
        for (int tap = 1; game.GetAllBelow<VuzavoviKrandelTile>().Find(static tile => !tile.isRevealed) is { } tile; tap++)
        {
            play.Host.Tap(tile.Object);
            play.Host.Run(2);
            // Overwritten with each tile, so after the loop it holds the symbol that was uncovered
            // last.
            found = tile.Object.Find("symbol")!.Get<Image>()!.Picture;
            List<string> now = Words.Of(game);
            tell($"tile {tap}", Script.Changes(before, now));
            before = now;
        }
        // Single also checks that exactly one place on the stand shows that symbol.
        SceneObject prize = game.Find("stand")!.Children.Single(place => place.GetAllBelow<Image>().Exists(image => image.Picture == found));
        string coins = $"+{prize.Find("amount")!.Get<Text>()!.Value} Coins";
        play.Host.Until(static () => RoomPlayer.Open<ModalItemsReceived>() != null);
        play.Host.Run(2);
        tell("prize", Words.Of(RoomPlayer.Open<ModalItemsReceived>()!.Object));
        play.Take();
        play.Host.Until(() => closed.IsCompleted);
        // Compares the amount printed beside the symbol with what the player really got, which the
        // transcript alone wouldn't show.
        Assert.Contains($"currencies: {coins}", gain.Lines);
    }

    /// <summary>Another game of the same event, at other times.</summary>
    const int LongClimb = 11;

    /// <summary>Until windows have shown what they came for.</summary>
    const float Arriving = 5;

    /// <summary>Some of it happens at certain times.</summary>
    static readonly DateTimeOffset _start = new ManualTime().GetUtcNow().AddHours(1);

    /// <summary>
    /// Tests that pass a change of their own replace Design.Dye, which is why Lucky ends with it.
    /// </summary>
    static Tour Begin(Func<GameServer.ServerOptions, GameServer.ServerOptions>? change = null, TimeSpan later = default)
    {
        Tour tour = new("en", 1280, 720, areTricky: true, change: change ?? Design.Dye, later: later);
        // Advances by what is missing to the start, however much time making the tour has taken,
        // so that rounds begin at the same moment each time.
        tour.Play.Time.Advance(_start + later - tour.Play.Time.GetUtcNow());
        tour.GoToLobby(isAnew: true);
        return tour;
    }

    /// <summary>Neither balls nor shots win a bingo, in any room or in those with such odds.</summary>
    static GameServer.ServerOptions Unlucky(GameServer.ServerOptions options, int? odds = null, string shots = "[100]") => Lucky(options, "[100]", odds, shots);

    /// <param name="bingos">How likely a card has none, one, two…</param>
    /// <param name="shots">The same for what shots bring.</param>
    static GameServer.ServerOptions Lucky(GameServer.ServerOptions options, string bingos, int? odds = null, string? shots = null)
    {
        // Works line by line, with one row to a line. Without odds each row is changed, otherwise
        // only the one with that id; the comma after the number keeps 2 from matching 20. The name
        // before "bingos" decides what goes in: "shot_bingos" gets shots, or bingos when there are
        // none, and a plain "bingos" gets bingos. Tables are dyed only after that.
        foreach (string file in Design.Files("bingo_room_odds", options.DesignFolder))
            File.WriteAllLines(file, File.ReadAllLines(file).Select(row =>
                odds == null || row.Contains($"\"id\": {odds},") ? Regex.Replace(row, """(?<="(\w*)bingos": )\[.*?]""",
                    found => found.Groups[1].Value is "shot_" or "magnet_" or "cosmic_" ? shots ?? bingos : bingos) : row).ToArray());
        return Design.Dye(options);
    }

    /// <summary>The round brings something for all that fills up by playing, and everything that doubles it runs at once.</summary>
    static void Enrich(Play play)
    {
        const int golden = 3, shots = 2;
        Change(play, "bingo_streaks", ("type", golden), ("current_streak", 4));
        Change(play, "progress_streaks", ("progress_streak", 1));
        // The bank starts at 480 and takes 30 for each bingo, so its growth in the round can be
        // told from the bingos.
        PiggyBankTests.Has(play, shots, PiggyBankPhase.Filling, 480);
        Give.Cell(play, PiggyBank.RowSet, shots, "deposit_per_bingo", 30);
        Give.Cell(play, PiggyBank.RowSet, shots, "end_time", ServerTime.Now + 30 * 86400);
        int later = ServerTime.Now + 5 * 86400;
        Give.Cell(play, "pavilo_quorvents", 1, "end_time", later);
        // Written straight to its row, whereas Change below reaches only rows whose end_time is
        // still ahead.
        Give.Cell(play, "payouts_milestones", Constants.PayoutsMilestones.PlayerLevel, "doubler_end_time", later);
        Change(play, "payouts_milestones", ("doubler_end_time", later), ("premium_active", 1));
        Change(play, "event_bingo_groups", ("doubler_end_time", later));
        Change(play, "seasons", ("has_pass", 1));
    }

    /// <summary>Of whatever runs now.</summary>
    static void Change(Play play, string set, params (string, int)[] cells)
    {
        // Copied to an array first, because giving cells may change the set that is being gone
        // through.
        foreach (VexmorRow running in Game.Me!.getRowSet(set).Where(static row => row.getInt("end_time") > ServerTime.Now).ToArray())
            foreach ((string column, int value) in cells)
                Give.Cell(play, set, running.storedKey!, column, value);
    }

    /// <param name="round">Each of several has luck of its own. After the second an advertisement is watched, and the third does without shots.</param>
    static Dictionary<string, List<string>> Said(Tour tour, ExchangeNode place, int room, int cards, int round = 0, bool usesPowerups = true)
    {
        Play play = tour.Play;
        play.ToLobby("the beginning");
        // Kept from before the round, both to leave the lobby's lines out of "Before" and to tell
        // in the end what has changed.
        List<string> lobby = Words.Of(MonoModal.OpenModals[0].Object, isRound: true);
        // Comes after the way to the lobby, so that whatever was drawn there has no influence on
        // the round.
        Luck.Fix(play, round);
        _ = ModalPregame1.Make(place);
        // With two cards only odd rooms use power-ups: room 3 does, room 2 doesn't. With four
        // cards every room does, unless the caller forbids it.
        var player = new RoomPlayer(play) { UsesPowerups = usesPowerups && (room % 2 == 1 || cards == 4), Skips = round == 3 }; // without them cards are left for lucky shots
        player.Run(3);
        ModalPregame1 choice = RoomPlayer.Open<ModalPregame1>()!;
        // Goes back out of at most eight or nine windows that lie over the choice, one a second.
        for (int first = 0; first < 9 && MonoModal.OpenModals[^1] != choice; first++)
        {
            MonoModal.OpenModals[^1].processBackInput(); // they come before it
            player.Run(1);
        }
        // Goes right until the wanted room is shown, so it has to be at or to the right of the one
        // shown first.
        while (choice.bingoRoom.typeId != room)
        {
            player.Host.Tap(choice.Object.GetAllBelow<Control>().Single(static control => control.Object.Name == "right").Object);
            player.Run(1);
        }
        // The children stand for one card, two cards and so on, hence the index of one less.
        player.Host.Tap(choice.Object.Find("content/deck/cards")!.Children[cards - 1]);
        player.Run(1);
        // Inactive until the round has opened, so that loading isn't noted, and surviving, so that
        // it outlasts the change from lobby to round.
        SceneObject listener = new("transcript", Scene.Root) { Survives = true, Active = false };
        Transcript transcript = listener.Add<Transcript>();
        List<string> before = Words.Of(choice.Object, isRound: true);
        transcript.Tell("Before", before.Where(line => !lobby.Exists(other => Script.Same(line, other))));
        player.Host.Tap(choice.Object.Find("content/deck/play")!);
        player.Host.Until(static () => RoomPlayer.Open<ModalBingo>() != null && !SharedLoadingScreenController.hasOpenScreen);
        player.Listen();
        listener.Active = true;
        Gain gain = new();
        List<string> came = [];
        var game = new EventGamePlayer(play, room);
        // In rounds with four cards a bingo is claimed once before there is one, to have the
        // refusal in the transcript as well.
        bool isTooSoon = cards == 4;
        for (int tenth = 0; Game.CurrentContext == Contexts.Bingo; tenth++)
        {
            if (isTooSoon && RoomPlayer.Round.state is BingoState.StateGame)
            {
                player.Run(1);
                player.Host.Tap(player.Room.animatedBingoCards[0].Object.Find("foot/claim/normal")!); // there is no bingo yet
                isTooSoon = false;
            }
            // 6000 steps of a tenth are ten minutes of play.
            Assert.True(tenth < 6000, $"The round doesn't end: {string.Join(", ", MonoModal.OpenModals)}");
            player.Run(0.1f);
            if (RoomPlayer.Open<ModalAdditionalDaubs>() is { } shots)
            {
                if (shots.Panel.Object.Find("picture/lock")!.IsLive)
                    player.Host.Tap(shots.Object.Find("container/panel/left")!); // to a ball that there is
                gain.Hear(shots);
            }
            // A game of the event comes first. The player of the cards acts only when none is
            // open, so the two don't tap in the same step.
            if (EventGamePlayer.Game != null)
                game.Play();
            else if (RoomPlayer.Open<ModalBingo>() != null)
                player.Act();
            // Replaced at each step while the loading screen is up, so the last copy before the
            // context changes is the one that counts.
            if (Game.CurrentContext == Contexts.Bingo && SharedLoadingScreenController.hasOpenScreen)
                came = [.. gain.Lines]; // what comes up behind the curtain may bring more
            if (RoomPlayer.Open<ModalPostGame>() is { } results)
            {
                gain.Hear(results);
                // Called at each step while the results are open. Watch returns at once when there
                // is no live offer.
                if (round == 2)
                    Watch(player, results);
            }
        }
        gain.AssertCounted();
        transcript.End();
        transcript.Tell("Gain", came);
        int news = 0;
        play.ToLobby("the round", window =>
        {
            // A window that has closed by itself in these five seconds is passed over and gets no
            // number.
            play.Host.Run(Arriving, 0.1f);
            if (!Exists(window))
                return;
            List<string> now = Words.Of(window.Object, isRound: true);
            // The choice of rooms is told only by what differs from before the round, other
            // windows in full. ModalRating, for example, would be told as "Rating" after its
            // number.
            transcript.Tell($"News {++news}: {window.GetType().Name["Modal".Length..]}", window is ModalPregame1 ? Script.Changes(before, now) : now);
        });
        transcript.Tell("Lobby", Script.Changes(lobby, Words.Of(MonoModal.OpenModals[0].Object, isRound: true)));
        play.Host.Run(1, 0.1f);
        Gain.AssertNothingIsKeptBack();
        return transcript.Sides;
    }

    /// <summary>The advertisement that the results offer, when they do.</summary>
    static void Watch(RoomPlayer player, ModalPostGame results)
    {
        // Leaves when the controller or its button is missing, and also when the button is there
        // but not live.
        if (results.Object.GetBelow<AnimatedAfterBingoTournamentsAdController>()?.Object.Find("watch") is not { IsLive: true } offer)
            return;
        player.Run(1);
        player.Host.Tap(offer);
        player.Host.Until(static () => RoomPlayer.Open<ModalInPlaceOf>() != null);
        player.Run(8);
        player.Host.Tap(RoomPlayer.Open<ModalInPlaceOf>()!.Object.Find("panel/paper/buttons/first")!);
        player.Host.Until(static () => RoomPlayer.Open<ModalInPlaceOf>() == null);
    }
}
