/*
 * Plays rounds up to the offer of a last shot and then works its screen by taps, as a player
 * would. AtTheLastBall sets up the player's rows and a short round, and GoToTheLastBall steps it
 * until the button that shoots can be used. From there a test taps, lets time run and reads cells,
 * coins, balls or bubbles. Shots and Fire look the screen up anew each time and are null while it
 * isn't there, so what they return shouldn't be kept across steps that may close or turn it.
 */
namespace GameTests;

/// <summary>The last shot through its screen.</summary>
public sealed class LuckyShotTests
{
    /// <summary>
    /// Has coins and two cosmic balls, type 3. One shot is on record and its lesson seen, so that
    /// no tutorial comes between the tests and the screen.
    /// </summary>
    const string Rich = """
        {"id": 990, "row_set": "currencies", "key": "1", "data": {"amount": 10000}}
        {"id": 991, "row_set": "expirables", "key": "2", "data": {"type": 3, "expiry": 2000000000}}
        {"id": 994, "row_set": "expirables", "key": "3", "data": {"type": 3, "expiry": 2000000000}}
        {"id": 992, "row_set": "stats", "key": "lucky_shot_used", "data": {"c": 1}}
        {"id": 993, "row_set": "tutorials", "key": "ftue_lucky_shot", "data": {"seen": 1}}
        """;

    /// <summary>Somebody without special balls, who has shot that often.</summary>
    internal static string Poor(int coins, int shots) => $$$"""
        {"id": 990, "row_set": "currencies", "key": "1", "data": {"amount": {{{coins}}}}}
        {"id": 992, "row_set": "stats", "key": "lucky_shot_used", "data": {"c": {{{shots}}}}}
        {"id": 993, "row_set": "tutorials", "key": "ftue_lucky_shot", "data": {"seen": 1}}
        {"id": 994, "row_set": "expirables", "key": "1", "data": {"type": 2, "expiry": 1}}
        """;

    static ModalAdditionalDaubs? Shots => RoomPlayer.Open<ModalAdditionalDaubs>();

    /// <summary>A round that ends with cards that lack one number.</summary>
    static RoomPlayer AtTheLastBall(string player = Rich, int cards = 2, Func<GameServer.ServerOptions, GameServer.ServerOptions>? change = null,
        Action<RoomPlayer>? meanwhile = null)
    {
        // Thirty balls at intervals of 0.2 are over in about six seconds. Both ranges have equal
        // ends, so a plain ball daubs exactly 4 on a card and a magnet 6.
        var design = Design.With(Design.FourCards, ("new_player", player),
            ("bingo_room_rules", """{"like": 1, "id": 91, "ball_call_count": 30, "ball_call_interval": 0.2, "additional_daub_range": [4, 4], "magnet_daub_range": [6, 6]}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_rules": 91}"""));
        // A test's own change is applied on top of the design and so has the last word.
        var made = new RoomPlayer(options => change == null ? design(options) : change(design(options)));
        made.Enter(91, cards);
        GoToTheLastBall(made, meanwhile);
        return made;
    }

    /// <param name="meanwhile">What they do before the shot is offered.</param>
    internal static void GoToTheLastBall(RoomPlayer player, Action<RoomPlayer>? meanwhile = null)
    {
        // Steps the round until the shot is due. The limit of 5000 steps of 0.1 turns a round that
        // hangs into a failure that names its state and the open windows.
        for (int i = 0; RoomPlayer.Round.state is not BingoState.StateAdditionalDaubs; i++)
        {
            Assert.True(i < 5000, $"the round hangs in {RoomPlayer.Round.state} with {string.Join(", ", MonoModal.OpenModals)}");
            player.Run(0.1f);
            // Missed cells are daubed late, except those that would complete a bingo. They stay
            // open, so that the cards still lack a number and there is something to shoot for.
            foreach (BingoCardCell cell in RoomPlayer.Cards.bingoCards.SelectMany(static card => card.cells).ToArray())
                if (cell is { isMissedCell: true, isBlockingBingo: false })
                    cell.requestDaub(BingoCardCell.DaubReason.BallCalled);
        }
        meanwhile?.Invoke(player);
        // The button appears before it can be used, and the screen has to accept taps as well.
        player.Host.Until(static () => Fire() is { IsUsable: true } && Shots!.isInteractable, 20);
        player.Run(1);
    }

    /// <summary>
    /// There are several panels and the live one belongs to the chosen ball. Null if the screen is
    /// closed or no panel is live.
    /// </summary>
    internal static Button? Fire() => Shots?.Object.GetAllBelow<LuckyShotPanel>().Find(static panel => panel.Object.IsLive)?.fireButton;

    /// <summary>
    /// Goes by the reason of the daub, so called numbers and free daubs don't count.
    /// </summary>
    static int Daubed => RoomPlayer.Cards.bingoCards.Sum(static card => card.cells.Count(static cell => cell.daubReason == BingoCardCell.DaubReason.AdditionalDaubs));

    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Each_ball_is_paid_with_itself_and_brings_what_it_promises(int steps)
    {
        using RoomPlayer player = AtTheLastBall();
        for (int i = 0; i < steps; i++) // from the cosmic ball to the magnet and the plain one
        {
            player.Host.Tap(Shots!.Object.Find("container/panel/left")!);
            player.Run(0.4f);
        }
        // Each tap on the left goes one ball down: no step is 2, the cosmic ball, one is 1, the
        // magnet, and two are 0, the plain one.
        var ball = (BingoAdditionalDaubs.GolfBalls)(2 - steps);
        // The panel's text is the promise to be kept. The cosmic ball gets 0 here, since it is
        // checked below by full cards instead.
        int most = steps == 0 ? 0 : Promise.NumberAt(Shots!.Object.GetAllBelow<LuckyShotPanel>().Find(static panel => panel.Object.IsLive)!.Object.Find("text")!);
        // The plain ball has no stock, it is paid with coins.
        int coins = Coins, balls = steps < 2 ? BingoAdditionalDaubs.Balance(ball) : 0;
        player.Host.Tap(Fire()!.Object);
        player.Host.Tap(Shots!.Object.Find("container")!); // a second tap shoots no second ball
        player.Host.Tap(Shots!.Object.Find("container/panel/left")!); // and it is too late for another one
        player.Run(0.5f);
        // The promise holds for each of the two cards: 8 daubs for the plain ball, 12 for the
        // magnet. A second ball from the extra taps would show here.
        if (steps > 0)
            Assert.Equal(2 * most, Daubed);
        // This bounds the cosmic ball, too: 48 is two cards of 25 cells without their given
        // centres.
        Assert.InRange(Daubed, 2, 48);
        // A special ball costs one of its kind and no coins.
        if (steps < 2)
            Assert.Equal((balls - 1, coins), (BingoAdditionalDaubs.Balance(ball), Coins));
        else
            Assert.True(Coins < coins);
        player.Run(3);
        if (steps == 0)
            Assert.All(RoomPlayer.Cards.bingoCards, static card => Assert.True(card.cells.All(static cell => cell.daubed) && card.bingosClaimed > 0));
        player.PlayOut();
    }

    /// <summary>The button comes up where they were tapping, and looks as if it can't be tapped yet.</summary>
    [Fact]
    public void Late_taps_for_a_bingo_shoot_no_ball()
    {
        // The moment when the button was first within the window.
        double? seen = null;
        using RoomPlayer player = AtTheLastBall(meanwhile: player =>
        {
            // Taps at each step until the button can be used, for at most 200 steps of 0.1.
            for (int i = 0; i < 200 && Fire() is not { IsUsable: true }; i++)
            {
                // The button exists before it has moved into view, so its centre must lie within
                // the window to be tapped.
                if (Fire() is { } button && Scene.Root.Rect.Contains(button.Object.WorldRect.Center))
                {
                    foreach (string name in (ReadOnlySpan<string>)["left", "right"])
                        Assert.False(Shots!.Object.Find($"container/panel/{name}")!.Get<Button>()!.IsUsable);
                    Assert.True(button.Object.Get<Group>()!.Grey > 0.5f);
                    seen ??= Clock.Now;
                    player.Host.Tap(button.Object.WorldRect.Center);
                }
                player.Run(0.1f);
            }
            // The button refuses taps for one to two seconds after it came into view. If it was
            // never seen, the missing value makes the test fail.
            Assert.InRange(Clock.Now - seen!.Value, 1, 2);
        });
        // No daub, both cosmic balls still there, and the button no longer grey.
        Assert.Equal((0, 2, 0), (Daubed, BingoAdditionalDaubs.Balance(BingoAdditionalDaubs.GolfBalls.Cosmic), Fire()!.Object.Get<Group>()!.Grey));
        player.PlayOut();
    }

    [Fact]
    public void After_the_last_magnet_nobody_is_led_to_a_better_ball()
    {
        using RoomPlayer player = new(Design.With(Design.FourCards, ("new_player", Rich),
            ("bingo_room_odds", """{"like": 1, "id": 91, "bingos": [100], "shot_bingos": [100], "items": {}}"""),
            ("bingo_room_rules", """{"like": 1, "id": 91, "ball_call_count": 30, "ball_call_interval": 0.2, "magnet_daub_range": [1, 1]}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_rules": 91, "bingo_room_odds": 91}""")));
        player.Enter(91, 2);
        GoToTheLastBall(player);
        // One step to the left of the cosmic ball is the magnet. It daubs one cell a card and the
        // odds give it no bingo, so another shot is offered afterwards.
        player.Host.Tap(Shots!.Object.Find("container/panel/left")!);
        player.Run(0.4f);
        player.Host.Tap(Fire()!.Object);
        player.Host.Until(static () => Fire() is { IsUsable: true }, 20);
        // The cosmic balls are still in stock, yet the screen must come back with the plain one.
        Assert.Equal(typeof(ModalAdditionalDaubs.StateBasic), Shots!.state!.GetType());
    }

    [Fact]
    public void What_rocks_daub_is_seen_when_the_magnet_takes_them()
    {
        const int rock = 25;
        using RoomPlayer player = AtTheLastBall();
        // The last three open cells of each card get a rock. The list is a copy, so adding items
        // doesn't disturb the walk.
        foreach (BingoCard card in RoomPlayer.Cards.bingoCards)
            foreach (BingoCardCell cell in card.freeCellsCopy[^3..])
                card.bingoCardItems.addCardItem(cell, rock);
        player.Host.Tap(Shots!.Object.Find("container/panel/left")!);
        player.Run(0.4f);
        player.Host.Tap(Fire()!.Object);
        player.Run(6);
        AnimatedBingoCardCell[] cells = [.. player.Room.animatedBingoCards.SelectMany(static card => card.Object.GetAllBelow<AnimatedBingoCardCell>())];
        // At least one daub must have come from a rock. Asking for a number leaves out the given
        // centre, which would otherwise satisfy this by itself.
        Assert.Contains(cells, static cell => cell.cell is { daubReason: BingoCardCell.DaubReason.Free, number: > 0 });
        // Compares each cell's state with what is drawn, so a daub that counts but isn't shown
        // fails, and so does the reverse.
        Assert.All(cells, static cell => Assert.Equal(cell.cell.daubed, cell.isDaubShown));
        player.PlayOut();
    }

    /// <summary>The first card has its bingo. Of the balls only the cosmic one still goes there.</summary>
    [Fact]
    public void Only_cells_shine_that_the_ball_can_reach()
    {
        using RoomPlayer player = AtTheLastBall();
        BingoCard won = RoomPlayer.Cards.bingoCards[0];
        // One number for each card. The first may win twice, so that it has a bingo left after the
        // one claimed next.
        RoomPlayer.Cards.grantShotBingos([2, 1]);
        // The instant bingo is asked for on a cell that is daubed already.
        won.requestInstantBingo(won.cells.First(static cell => cell.daubed));
        player.Run(3);
        // Shining needs a cell that is one daub away from a bingo. Where a card has none, cells
        // are daubed in order until there is one.
        foreach (BingoCard card in RoomPlayer.Cards.bingoCards)
            for (int i = 0; card.blockingBingoCells.Count == 0; i++) // no line may be that far by itself
                card.cells[i].requestDaub(BingoCardCell.DaubReason.Free, force: true);
        // The magnet first, to the left, then back to the right to the cosmic ball.
        foreach (bool isCosmic in (bool[])[false, true])
        {
            player.Host.Tap(Shots!.Object.Find($"container/panel/{(isCosmic ? "right" : "left")}")!);
            player.Run(0.4f);
            // The second card shines for both balls, the first just for the cosmic one.
            Assert.Equal([isCosmic, true], player.Room.animatedBingoCards.Select(static card =>
                card.Object.GetAllBelow<AnimatedBingoCardCell>().Exists(static cell => cell.Object.Find("CellReady") != null)));
        }
        player.PlayOut();
    }

    [Fact]
    public void Who_does_nothing_is_told_what_is_lost_and_goes_on()
    {
        using RoomPlayer player = AtTheLastBall();
        for (int i = 0; i < 3; i++)
            player.Host.Tap(Shots!.Object.Find("container")!); // which is no reason to hurry them
        // Nothing is said in the first 7 seconds, the warning is there after 11, and some 11 later
        // the round goes on without a shot.
        player.Run(7);
        Assert.Null(Scene.Root.GetBelow<TooltipText>());
        player.Run(4);
        Assert.NotNull(Scene.Root.GetBelow<TooltipText>()); // a piece of the puzzle
        player.Run(11);
        player.Host.Until(static () => RoomPlayer.Round.state is BingoState.StatePostGame, 5);
        Assert.Null(Shots);
        Assert.Equal(0, Daubed);
    }

    [Fact]
    public void What_is_at_stake_explains_itself_by_how_far_it_is()
    {
        using RoomPlayer player = AtTheLastBall($$$"""
            {{{Rich}}}
            {"id": 983, "row_set": "payouts_milestones", "key": "1", "data": {"claims": 10}}
            """, change: Give.Allow());
        List<string> said = [];
        // Asks twice, before and after the streaks have something to lose. Four stakes answer each
        // time: the first two change their words, the last two don't.
        Explain();
        Give.Cell(player.Play, "bingo_streaks", BingoStreaks.BingoStreaksPRow!.storedKey!, "current_streak", 2);
        Give.Cell(player.Play, "progress_streaks", ProgressStreaks.ProgressStreaksPRow!.storedKey!, "bonus_active", 1);
        Explain();
        const string road = "Waiting at the end of the road: [Coins] [Gems]";
        Assert.Equal(
        [
            "A bingo starts a streak, and every win adds a bonus.", "Win 5 rounds, and your free daubs cover one extra square!", road, "[Coins]",
            "Your next round starts with: [Extra daub] [Fast charge]", "Without a bingo, you'll lose your diamond daubs!", road, "[Coins]",
        ], said);

        // Who goes on all the same is warned of what weighs most.
        said.Clear();
        player.Host.Tap(Shots!.Object.Find("container/panel/skip/button")!);
        // A bubble stays for several steps of half a second, so its words are noted only when they
        // differ from the last ones. The loop ends when the screen closes.
        for (int i = 0; i < 100 && Shots != null; i++)
        {
            player.Run(0.5f);
            if (Scene.Root.GetBelow<TooltipBase>() is { } warning && Said(warning) is var words && (said.Count == 0 || said[^1] != words))
                said.Add(words);
        }
        Assert.Equal(
        [
            "A bingo here would win you a new puzzle piece! (New) <bingo/tag-new> New!",
            "Without a bingo, you'll lose your streak and its bonuses! <items> [Extra daub] [Fast charge]",
        ], said);

        // Leaves out the bubble's last line and keeps of each other line what stands before the
        // separator.
        static string Said(TooltipBase bubble) =>
            string.Join(' ', Words.Of(bubble.Object, isRound: true).SkipLast(1).Select(static line => line.Split(Words.Between)[0]));

        void Explain()
        {
            foreach (AbstractVuzavoviLuckyShotPostgameProgress stake in Shots!.Object.GetAllBelow<AbstractVuzavoviLuckyShotPostgameProgress>())
            {
                stake.tapTooltip();
                player.Run(0.4f);
                TooltipBase bubble = Scene.Root.GetBelow<TooltipBase>()!;
                said.Add(Said(bubble));
                // The bubble is removed at once, or the next lookup could find it again instead of
                // the next stake's.
                bubble.Object.Destroy();
            }
        }
    }

    [Fact]
    public void What_ends_meanwhile_stays_as_it_was()
    {
        using RoomPlayer player = AtTheLastBall($$$"""
            {{{Rich}}}
            {"id": 983, "row_set": "payouts_milestones", "key": "1", "data": {"claims": 10}}
            """);
        // Time is moved to the latest end among the three rows and the track, so that all of them
        // are over while the screen is still open.
        int end = ((string[])["bingo_streaks", "progress_streaks", "mirrendo"]).Max(static rows => Helpers.RunningRow(rows)!.getInt("end_time"));
        player.Play.Time.Advance(TimeSpan.FromSeconds(Math.Max(end, LuckyShotTrack.EndTime) - ServerTime.Now));
        // The bars are read after the time has moved, so a difference can come only from
        // playAfter.
        float[] before = Bars();
        Shots!.progress.playAfter();
        player.Run(1);
        Assert.Equal(before, Bars());
        Assert.True(Shots.Object.GetBelow<VuzavoviLuckyShotPostgameProgressMilestone>()!.isAvailable()); // a shot of this round counts for it all the same
        Shots.Object.GetBelow<VuzavoviLuckyShotPostgameProgressDiamondDaubs>()!.tapTooltip();
        Assert.StartsWith("Win 5 rounds,", Scene.Root.GetBelow<TooltipText>()!.Object.GetBelow<Text>()!.Value);

        static float[] Bars() => [.. Shots!.progress.Object.GetAllBelow<SharedProgressBar>().Select(static bar => bar.fillAmount)];
    }

    /// <summary>The server says no, or isn't there: nothing is shown that did not happen, and the player can go on either way.</summary>
    [Fact]
    public void A_shot_that_the_server_refuses_is_none()
    {
        // The options below read this flag at each reply, so the refusals can be switched off in
        // the middle of the test.
        bool refuses = true;
        using RoomPlayer player = AtTheLastBall(change: options => options with
        {
            AlterReply = (command, reply) => refuses && command == "ExpirablesGolfBallExchange" ? """{"code": -1}""" : reply,
        });
        player.Host.Tap(Fire()!.Object);
        player.Run(1);
        // The refused shot leaves no daub, and the button can be used again.
        Assert.Equal((0, true), (Daubed, Fire()!.IsUsable));

        refuses = false;
        // Now the reply fails to come at all. The button to try again appears, and until it is
        // tapped nothing is daubed.
        player.Play.StopServer();
        player.Host.Tap(Fire()!.Object);
        player.Host.Until(static () => Play.Retry != null, 60);
        Assert.Equal(0, Daubed);
        player.Play.StartServer();
        player.Run(1);
        player.Host.Tap(Play.Retry!);
        // The shot arrives by the retry alone, without another tap on the button that shoots.
        player.Host.Until(static () => Daubed > 0, 20);
        player.PlayOut();
    }

    /// <summary>It is shown step by step before it counts.</summary>
    [Fact]
    public void A_path_of_eight_steps_is_a_bingo()
    {
        using RoomPlayer player = new(Design.With(("new_player", Poor(coins: 10000, shots: 1)),
            ("bingo_room_odds", """{"like": 1, "id": 91, "bingos": [100], "shot_bingos": [0, 100], "items": {}}"""),
            ("bingo_room_rules", """{"like": 1, "id": 91, "bingos_allowed": "Wendrake", "max_bingos_per_card": 1, "ball_call_count": 5, "ball_call_interval": 0.2}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_rules": 91, "bingo_room_odds": 91}""")));
        player.Enter(91, 1);
        player.PlayTo<BingoState.StateGame>();
        BingoCard card = RoomPlayer.Cards.bingoCards[0];
        foreach (int near in (int[])[0, 4]) // from both corners, along the edge and back to the middle
        {
            // The row in which this side starts; 4 - top is the opposite corner. On the left with
            // top 0 this daubs (0, 1), (0, 3), (0, 4) and (1, 4), and leaves (0, 2) open as the
            // one cell for the shot to fill.
            int top = card.startCells.First(cell => cell.column == near).row;
            foreach ((int column, int row) in ((int, int)[])[(near, 1), (near, 2), (near, 3), (near, 4 - top), (near == 0 ? 1 : 3, 4 - top)])
                if ((column, row) != (0, 2))
                    card.cellMap[column, row].forceDaub(BingoCardCell.DaubReason.Free);
        }
        // The middle column without its centre, which is given.
        foreach (int row in (int[])[0, 1, 3, 4])
            card.cellMap[2, row].forceDaub(BingoCardCell.DaubReason.Free);
        foreach (BingoCardCell open in card.freeCellsCopy)
            if ((open.column, open.row) != (0, 2))
                card.bingoCardItems.addCardItem(open, 25); // there is no shorter way
        player.Host.Until(static () => Fire() is { IsUsable: true } && Shots!.isInteractable, 60);
        player.Run(1);
        // The path must not be complete before the shot, or the test would prove nothing.
        Assert.Equal(0, card.totalBingoCount);
        player.Host.Tap(Fire()!.Object);
        player.PlayTo<BingoState.StateWaitingBingoEnd>();
        // Eight steps join nine cells.
        Assert.Equal((1, 9), (card.bingosClaimed, card.listOfBingosClaimed[0].bingoCells.Count));
    }

    /// <summary>Those who like the shots are offered balls, the others what helps everybody.</summary>
    [Theory]
    [InlineData(5, typeof(ModalShopItem))]
    [InlineData(1, typeof(ModalNotEnough))]
    public void Who_cant_pay_for_a_shot_is_helped(int shots, Type help)
    {
        using RoomPlayer player = AtTheLastBall(Poor(coins: 120, shots));
        player.Host.Tap(Fire()!.Object);
        player.Run(2);
        Assert.IsAssignableFrom(help, MonoModal.OpenModals[^1]);
        // One window of help may follow another, so they are closed one by one, with time in
        // between for the next to open.
        while (MonoModal.OpenModals[^1] is ModalShopItem or ModalNotEnough)
        {
            MonoModal.OpenModals[^1].close();
            player.Run(2);
        }
        Assert.True(Fire()!.IsUsable); // they are told what they would lose, and may think again
        // This player can't pay and has to decline the shot for the round to end.
        player.Skips = true;
        player.PlayOut();
    }

    /// <summary>The first time Ridar has something to explain.</summary>
    [Theory]
    [InlineData(false, 0.5f)]
    [InlineData(false, 5)]
    [InlineData(true, 5)]
    public void The_shot_waits_for_who_looks_into_the_shop(bool isFirst, float after)
    {
        using RoomPlayer player = AtTheLastBall(isFirst ? """{"id": 990, "row_set": "currencies", "key": "1", "data": {"amount": 10000}}""" : Rich, meanwhile: player =>
        {
            // The shop opens shortly or well after the shot is due, and stays open for 20. An
            // undecided player would be sent on after about that time, so the offer has to wait
            // behind the shop.
            player.Run(after);
            ModalShop.Make();
            player.Run(20);
            RoomPlayer.Open<ModalShop>()!.close();
        });
        player.PlayOut();
    }

    [Fact]
    public void All_four_cards_are_there_also_when_they_were_just_turned()
    {
        using RoomPlayer player = AtTheLastBall($$$"""
            {{{Rich}}}
            {"id": 995, "row_set": "personal", "key": "", "data": {"four_card_layout": 0}}
            {"id": 996, "row_set": "tutorials", "key": "ftue_four_card_switch", "data": {"seen": 1}}
            {"id": 997, "row_set": "stats", "key": "four_cards", "data": {"c": 50}}
            """, cards: 4, meanwhile: static player =>
        {
            // The pages are turned just before the shot, so the cards may still be moving when it
            // is offered.
            player.Run(1.3f);
            player.Host.Tap(player.Room.Object.Find("room/tools/pages/button")!);
        });
        Assert.All(player.Room.animatedBingoCards, card =>
        {
            // The group two levels above the card carries the fading of its page. It must be fully
            // visible for all four.
            Assert.Equal(1, card.Object.Parent!.Parent!.Get<Group>()!.Alpha);
            Assert.False(card.Object.WorldRect.Overlaps(player.Room.Object.Find("purse")!.WorldRect));
        });
    }

    [Fact]
    public void The_window_may_change_its_size_meanwhile()
    {
        using RoomPlayer player = AtTheLastBall(cards: 4);
        // A very wide window, a nearly square one and one in between. The cards have to keep clear
        // of the panel in each, and the ball is changed each time as well.
        foreach ((int width, int height) in ((int, int)[])[(2340, 1080), (1024, 768), (1280, 720)])
        {
            Screen.Resize(width, height);
            player.Run(0.5f);
            Assert.All(player.Room.animatedBingoCards, static card => Assert.False(card.Object.WorldRect.Overlaps(Shots!.Object.Find("container/panel")!.WorldRect)));
            player.Host.Tap(Shots!.Object.Find("container/panel/right")!);
        }
        player.Host.Tap(Shots!.Object.Find("container/panel/skip/button")!);
        // After the first tap the screen may stay open with a warning of what is lost. The second
        // confirms.
        player.Host.Tap(Shots!.Object.Find("container/panel/skip/button")!);
        player.PlayOut();
    }
}
