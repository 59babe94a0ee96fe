/*
 * Disturbs rounds in ways that ordinary play doesn't, and checks that the round, the server's
 * commands and the windows stay consistent. Most tests start with Begin, which hands over a player
 * in a running round; from there Run only lets time pass, while PlayFor and PlayTo also tap what a
 * player would. Play starts and stops the server and keeps the posted commands and log lines that
 * the tests read. Some tests measure time, objects and memory instead, by stepping and drawing
 * single frames.
 */
using System.Diagnostics;
using System.Numerics;
using SkiaSharp;

namespace GameTests;

/// <summary>What happens to a room besides being played: players leave, lose their connection, turn the screen, tap twice.</summary>
public sealed class RoomWaysTests
{
    /// <summary>
    /// Room is the row that RoomTests.Rooms writes, so it only exists with that design. Everyday is
    /// there without it.
    /// </summary>
    const int Room = 91, Everyday = 1;

    /// <summary>
    /// Returns once the balls are being called. The caller owns the player and has to dispose it.
    /// </summary>
    static RoomPlayer Begin(int cards, string end = "BallsRemaining")
    {
        var player = new RoomPlayer(RoomTests.Rooms("Default", end, "Manual")) { Skips = true };
        player.Enter(Room, cards);
        player.PlayTo<BingoState.StateGame>();
        return player;
    }

    [Fact]
    public void A_round_can_be_left_half_way_and_another_begun()
    {
        using RoomPlayer player = Begin(cards: 2);
        player.PlayFor(5);
        player.Host.Tap(player.Room.Object.Find("room/leave/button")!);
        player.Run(0.5f);
        player.Host.Tap(RoomPlayer.Open<ModalConfirm>()!.Object.Find("panel/buttons/yes")!);
        // Both conditions are needed before the next round: the context may change while the
        // loading screen still covers everything.
        player.Host.Until(static () => Game.CurrentContext != Constants.Contexts.Bingo && !SharedLoadingScreenController.hasOpenScreen);
        // A round that was left shows no results.
        Assert.Null(RoomPlayer.Open<ModalPostGame>());
        player.Enter(Room, 1);
        player.PlayTo<BingoState.StateAdditionalDaubs>();
    }

    /// <summary>There stand the event rooms, which open with level 3.</summary>
    [Theory]
    [InlineData(2, Constants.Contexts.Pregame)]
    [InlineData(3, Constants.Contexts.Lobby)]
    public void The_round_that_opens_the_event_rooms_leads_to_the_lobby(int level, string context)
    {
        // Levels below the given one ask for next to nothing and the rest for over 90000, so one
        // round ends at exactly that level. For 3, the targets are 1, 2, 90003 and so on.
        using var player = new RoomPlayer(Design.With(("player_levels", "{\"target\": \"int\", \"payout_ml\": \"rule\"}\n" + string.Join('\n', Enumerable.Range(1, 9)
            .Select(row => $$"""{"id": {{row}}, "target": {{(row < level ? row : 90000 + row)}}, "payout_ml": []}"""))))) { Skips = true };
        player.Enter(Everyday, 1);
        player.PlayOut();
        Assert.Equal(context, Game.CurrentContext);
    }

    /// <summary>It would be a way to keep streaks and coins in a round that goes badly. After the last ball, what was won is paid.</summary>
    [Theory]
    [InlineData(false, "BingoGameQuit")]
    [InlineData(true, "BingoGameEnd")]
    public void Closing_the_window_is_leaving(bool isOver, string command)
    {
        using RoomPlayer player = Begin(cards: 2);
        // After the last ball there is nothing left to ask, so the single close at the end has to
        // be enough.
        if (isOver)
            player.PlayTo<BingoState.StateAdditionalDaubs>();
        else
        {
            player.PlayFor(5);
            // The first close only brings up the question. Nothing may be posted until it is
            // answered with yes.
            player.Host.Close();
            player.Run(0.5f);
            Assert.DoesNotContain(command, player.Play.Posts);
            player.Host.Tap(RoomPlayer.Open<ModalConfirm>()!.Object.Find("panel/buttons/yes")!);
        }
        player.Host.Close();
        Assert.Contains(command, player.Play.Posts);
        Assert.Equal("[]", Game.Me!.personal.getString("game_reimbursement_ml"));
    }

    /// <summary>The round is paid for with the tap that begins it. The question stays until it is answered, also when the room is there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_closes_the_window_on_the_way_to_the_room_is_asked_too(bool takesTime)
    {
        using var player = new RoomPlayer();
        Helpers.StartBingoGame(BingoGameTypes.Episodic, Everyday, 1);
        // A tenth of a second is enough to begin the round but not to open the room, so the close
        // falls in between.
        player.Run(0.1f);
        player.Host.Close();
        player.Run(0.4f);
        Assert.False(Device.IsQuitting);
        // Here the room finishes loading and the balls begin behind the question, which must still
        // be there to be tapped.
        if (takesTime)
            player.Host.Until(static () => Context.Get<BingoState>()?.state is BingoState.StateGame);
        player.Host.Tap(RoomPlayer.Open<ModalConfirm>()!.Object.Find("panel/buttons/yes")!);
        Assert.True(Device.IsQuitting);
        player.Host.Close();
        Assert.Contains("BingoGameQuit", player.Play.Posts);
    }

    [Fact]
    public void No_ball_is_called_below_the_window_of_a_lost_connection()
    {
        using RoomPlayer player = Begin(cards: 1);
        player.PlayFor(5);
        player.Play.StopServer();
        // The loss is only noticed when something is asked of the server, so a request is made by
        // hand. Retry is set once the window is there.
        _ = new ServerBase.GetMe(null);
        player.Host.Until(static () => Play.Retry != null, 60);
        int called = Context.Get<BingoBallCaller>()!.numBallsCalled;
        // At 0.9 seconds a ball, this would bring about 16 of them if the caller didn't wait.
        player.Run(15);
        Assert.Equal(called, Context.Get<BingoBallCaller>()!.numBallsCalled);
        // The server has to be back before the tap, or the retry would fail again.
        player.Play.StartServer();
        player.Host.Tap(Play.Retry!);
        player.Run(10);
        Assert.True(Context.Get<BingoBallCaller>()!.numBallsCalled > called);
    }

    [Fact]
    public void The_question_whether_to_leave_goes_with_the_round()
    {
        using RoomPlayer player = Begin(cards: 1);
        AnimatedBingoCard card = player.Room.animatedBingoCards[0];
        // Points at the middle cell, as a lesson does, so that there is a hand to be hidden.
        SharedTapigator.GetInstance().pointToTarget(card.getAnimatedCellTransform(card.bingoCard.cells[12]));
        Group hand = SharedTapigator.GetInstance().Object.Get<Group>()!;
        player.Run(0.5f);
        Assert.Equal(1, hand.Alpha);
        player.Room.tapQuit();
        player.Run(0.5f);
        Assert.NotNull(RoomPlayer.Open<ModalConfirm>());
        Assert.Equal(0, hand.Alpha); // a lesson waits behind the question
        // Host.Until taps nothing, so the question stays unanswered while the round runs out by
        // itself: 45 balls at 0.9 seconds take about 40 of the 90 allowed.
        player.Host.Until(static () => RoomPlayer.Round.state is BingoState.StateAdditionalDaubs, 90);
        player.Run(1);
        // The question has closed without an answer, because there is no round left to leave.
        Assert.Null(RoomPlayer.Open<ModalConfirm>());
        // The hand is shared and still points at a cell, so it is taken away before the round is
        // played out.
        SharedTapigator.ClearInstance();
        player.PlayOut();
    }

    [Fact]
    public void A_round_waits_for_a_server_that_is_away_at_its_end()
    {
        using RoomPlayer player = Begin(cards: 1);
        player.PlayTo<BingoState.StateAdditionalDaubs>();
        player.Play.StopServer();
        // Plays on for up to 30 seconds, but stops as soon as the window of the lost connection is
        // there, since taps are of no use below it.
        for (int i = 0; i < 60 && Play.Retry == null; i++)
            player.PlayFor(0.5f);
        player.Run(5);
        // While the server is away there may be an offer to try again, but no message besides.
        Assert.Null(RoomPlayer.Open<ModalMessage>());
        player.Play.StartServer();
        player.Host.Tap(Play.Retry!);
        player.PlayOut();
    }

    [Fact]
    public void A_second_tap_on_everything_changes_nothing()
    {
        // Skips is left off, so the last shots are taken and tapped twice as well.
        using var player = new RoomPlayer(RoomTests.Rooms("Default", "BallsRemaining", "Manual")) { TapsTwice = true, UsesPowerups = true };
        for (int i = 0; i < 2; i++)
        {
            player.Enter(Room, 2);
            player.PlayTo<BingoState.StateAdditionalDaubs>();
            // A second tap on the claim button must not count as a false call, which would leave
            // the card locked.
            Assert.All(player.Room.animatedBingoCards, static card => Assert.True(card.complete || card.state is AnimatedBingoCard.StateReady));
            player.PlayOut();
        }
        // Two rounds were played, so a count of 3 or more would mean that a doubled tap ended one
        // twice.
        Assert.Equal(2, Game.Me!.getRowSet("stats").getOrCreate("games_completed").getInt("c"));
        Assert.DoesNotContain(player.Play.Lines, static line => line.Contains("was refused"));
    }

    [Fact]
    public void A_computer_that_slept_goes_on_where_it_was()
    {
        using RoomPlayer player = Begin(cards: 2);
        player.PlayFor(6);
        int called = Context.Get<BingoBallCaller>()!.numBallsCalled;
        // One frame that lasts three hours. Taken at its word, it would hold 12000 balls at 0.9
        // seconds each; at most one may come.
        player.Host.Step(3 * 3600);
        player.Run(0.5f);
        Assert.InRange(Context.Get<BingoBallCaller>()!.numBallsCalled, called, called + 1);
        player.PlayTo<BingoState.StateAdditionalDaubs>();
        player.Run(1);
        // The same during the last shots, with an hour. The round must still end and be accepted
        // by the server.
        player.Host.Step(3600);
        player.PlayOut();
        Assert.DoesNotContain(player.Play.Lines, static line => line.Contains("was refused"));
    }

    /// <summary>From one frame of the loading screen to the next.</summary>
    [Fact]
    public void Four_cards_are_there_within_a_moment()
    {
        using var player = new RoomPlayer(Design.With(Design.FourCards));
        using SKSurface surface = SKSurface.Create(new SKImageInfo(1280, 720));
        // The best of three attempts counts, so a single slow start on a busy machine doesn't fail
        // the test.
        double least = double.MaxValue;
        for (int i = 0; i < 3; i++)
        {
            Helpers.StartBingoGame(BingoGameTypes.Episodic, Everyday, 4);
            double longest = 0;
            // Frames are only measured from the moment the room exists until the loading screen is
            // gone, since that is where a stall would be seen.
            for (int frames = 0; RoomPlayer.Open<ModalBingo>() == null || SharedLoadingScreenController.hasOpenScreen; frames++)
            {
                Assert.True(frames < 3600, "the room doesn't open");
                double time = Frame();
                if (RoomPlayer.Open<ModalBingo>() != null)
                    longest = Math.Max(longest, time);
            }
            player.Host.Until(static () => RoomPlayer.Round.state is BingoState.StateGame, 30);
            // Sixty frames of the running round, sorted, so that index 30 is the median. It makes
            // the limit independent of the machine: a longest frame of 30 ms against a usual 3 ms
            // gives 10, which is below 15.
            double[] usual = [.. Enumerable.Range(0, 60).Select(_ => Frame()).Order()];
            least = Math.Min(least, longest / usual[30]);
            // The round is left by way of the question, so that the next attempt builds its cards
            // anew.
            player.Room.tapQuit();
            player.Run(0.5f);
            player.Host.Tap(RoomPlayer.Open<ModalConfirm>()!.Object.Find("panel/buttons/yes")!);
            player.Host.Until(static () => Game.CurrentContext != Constants.Contexts.Bingo && !SharedLoadingScreenController.hasOpenScreen);
        }
        Assert.True(least < 15, $"the cards take as long as {least:N0} frames of a round");

        double Frame()
        {
            TimeSpan before = Environment.CpuUsage.TotalTime; // whatever else the machine does
            player.Host.Step(1 / 60f);
            Renderer.Draw(surface.Canvas);
            return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
        }
    }

    /// <summary>Four cards in the middle of a celebration, against the same picture drawn with nothing behind it and its sprites turned already.</summary>
    [Fact]
    public void A_busy_frame_takes_little_more_than_its_drawing()
    {
        using RoomPlayer player = Begin(cards: 4);
        // Plays for up to 60 seconds until some card has its first bingo, so that the measured
        // frames fall into the celebration.
        for (int i = 0; i < 600 && RoomPlayer.Cards.bingoCards.All(static card => card.bingosClaimed == 0); i++)
            player.PlayFor(0.1f);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(1280, 720));
        List<double> shares = [];
        for (int frame = 0; frame < 60; frame++)
        {
            long start = Stopwatch.GetTimestamp();
            player.Host.Step(1 / 60f);
            Renderer.Draw(surface.Canvas);
            double whole = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            // Records the drawing commands of the same frame. Playing them back costs the drawing
            // alone, without stepping or walking the scene.
            using var recorder = new SKPictureRecorder();
            Renderer.Draw(recorder.BeginRecording(new SKRect(0, 0, 1280, 720)));
            using SKPicture bare = recorder.EndRecording();
            start = Stopwatch.GetTimestamp();
            surface.Canvas.DrawPicture(bare);
            shares.Add(whole / Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        shares.Sort();
        // With 60 sorted values, index 15 is the lower quartile, so three quarters of the frames
        // may be disturbed by other work. A frame of 12 ms whose drawing takes 8 gives 1.5 and
        // passes.
        Assert.True(shares[15] < 1.6, $"a frame takes {shares[15]:N2} times its drawing");
    }

    /// <summary>Wherever the window is pulled, all cards are in it, and nothing lies on them.</summary>
    [Theory]
    [InlineData(1, "BallsRemaining")]
    [InlineData(2, "BingosRemaining")]
    [InlineData(4, "BingosRemaining")]
    public void The_window_may_change_its_size(int cards, string end)
    {
        using RoomPlayer player = Begin(cards, end);
        foreach ((int width, int height) in ((int, int)[])[(2340, 1080), (1440, 1080), (1024, 768), (1920, 1200), (2560, 1080), (1280, 720)])
        {
            Screen.Resize(width, height);
            // Two seconds let the layout settle, and playing on shows that taps still find their
            // cells at the new size.
            player.PlayFor(2);
            Rect window = Scene.Root.Rect;
            // The cards come first, so in the messages an index below the number of cards is a
            // card, and the four after it are the other parts of the room.
            Rect[] places = [.. player.Room.animatedBingoCards.Select(static card => card.Object.WorldRect),
                .. ((string[])["room/balls", "room/count", "room/leave", "purse"]).Select(path => player.Room.Object.Find(path)!.WorldRect)];
            for (int i = 0; i < places.Length; i++)
            {
                Assert.True(Within(places[i], window), $"{width}×{height}: {i} of {cards} cards is at {places[i]} in {window}");
                // Comparing only with earlier places checks each pair once and never a place with
                // itself.
                for (int other = 0; other < i; other++)
                    Assert.False(Overlap(places[i], places[other]), $"{width}×{height}: {i} lies on {other}");
            }
        }
        player.PlayTo<BingoState.StateAdditionalDaubs>();

        // One unit of tolerance on each side absorbs rounding.
        static bool Within(Rect inner, Rect outer) => inner.Left >= outer.Left - 1 && inner.Right <= outer.Right + 1 &&
            inner.Bottom >= outer.Bottom - 1 && inner.Top <= outer.Top + 1;
        // They have to share more than one unit in both directions, so neighbours that touch don't
        // count: one that ends at 100 and one that begins at 99 are still apart.
        static bool Overlap(Rect a, Rect b) => a.Left + 1 < b.Right && b.Left + 1 < a.Right && a.Bottom + 1 < b.Top && b.Bottom + 1 < a.Top;
    }

    /// <summary>Who has played for a while finds bingos alone, unless their highlighter runs.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    public void A_bingo_shows_itself_while_daubs_do(int highlighter)
    {
        // New players start with 60 games played and the given amount of currency 6. With 0 the
        // highlighter is off; -1 counts as running.
        using var player = new RoomPlayer(Design.With(("new_player", Design.Row(901, "currencies", "6", $$"""{"amount": {{highlighter}}}""") + '\n' +
            Design.Row(902, "stats", "games_played", """{"c": 60}""")))) { Skips = true };
        player.Enter(Everyday, 1);
        player.PlayTo<BingoState.StateGame>();
        AnimatedBingoCard view = player.Room.animatedBingoCards[0];
        // Daubs the middle row in all five columns, whatever balls have come, which makes exactly
        // the bingo to be found.
        for (int column = 0; column < 5; column++)
            view.bingoCard.cellMap[column, 2].forceDaub(BingoCardCell.DaubReason.BallCalled);
        // Run doesn't tap, so the bingo is still unclaimed when the button is looked at.
        player.Run(5);
        SceneObject lit = view.Object.Find("foot/claim/ready")!;
        Assert.Equal(highlighter != 0, lit.IsLive);
        // The bingo can be claimed either way; the highlighter only decides which face of the
        // button is shown.
        player.Host.Tap(lit.IsLive ? lit : view.Object.Find("foot/claim/normal")!);
        Assert.Equal(1, view.bingoCard.bingosClaimed);
    }

    [Fact]
    public void A_false_call_locks_the_card_for_a_while_and_a_second_tap_on_a_true_one_does_not()
    {
        using RoomPlayer player = Begin(cards: 4);
        AnimatedBingoCard first = player.Room.animatedBingoCards[0];
        // The round has only just begun, so there is no bingo to call yet.
        player.Host.Tap(first.Object.Find("foot/claim/normal")!);
        Assert.IsType<AnimatedBingoCard.StateLocked>(first.state);
        // Long enough for the lock to run out, while the other cards are played.
        player.PlayFor(7);
        Assert.IsType<AnimatedBingoCard.StateReady>(first.state);

        AnimatedBingoCard? won = null;
        // Remembers only the first card that claims a bingo; later claims leave it as it is.
        foreach (AnimatedBingoCard card in player.Room.animatedBingoCards)
            card.bingoCard.onBingosClaimed += _ => won ??= card;
        for (int i = 0; i < 600 && won == null; i++)
            player.PlayFor(0.1f);
        // Asks again right after the claim, as a double tap would. The bingo is already taken, yet
        // this must not pass for a false call.
        won!.claim.tapRequestBingo();
        Assert.True(won.state is AnimatedBingoCard.StateReady || won.complete);

        player.PlayTo<BingoState.StateAdditionalDaubs>(); // where a lock would lie over the last shots
        player.Run(1);
        // A card with neither a full score nor a waiting bingo, so that the call on it is
        // certainly false.
        AnimatedBingoCard other = player.Room.animatedBingoCards.First(static card => !card.complete && !card.bingoCard.hasPendingBingos);
        other.claim.tapRequestBingo();
        Assert.IsType<AnimatedBingoCard.StateReady>(other.state);
    }

    [Fact]
    public void Four_cards_are_light_and_nothing_is_made_while_nothing_changes()
    {
        using var player = new RoomPlayer(Design.With(Design.FourCards));
        player.Enter(Everyday, 4);
        player.PlayTo<BingoState.StateGame>();
        player.PlayFor(15);
        // Counts the room and everything below it. The lower limit makes sure that the cards are
        // really there.
        Assert.InRange(Count(player.Room.Object), 400, 900);

        using SKSurface surface = SKSurface.Create(new SKImageInfo(1280, 720));
        int quiet = 0;
        // Nobody taps during these ten seconds, so only the balls and what they set off can change
        // the picture.
        for (int frame = 0, still = 0; frame < 600; frame++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            player.Host.Step(1 / 60f);
            Renderer.Draw(surface.Canvas);
            // Counts frames in a row without any allocation on this thread and starts again at 0
            // after one that allocates. Runs of 5 and then 25 give a quiet of 25, which is enough.
            still = GC.GetAllocatedBytesForCurrentThread() == before ? still + 1 : 0;
            quiet = Math.Max(quiet, still);
        }
        Assert.True(quiet >= 20, $"no more than {quiet} frames in a row leave no garbage");

        static int Count(SceneObject o) => 1 + o.Children.Sum(Count);
    }
}
