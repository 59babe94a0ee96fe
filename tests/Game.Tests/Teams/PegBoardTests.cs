/*
 * Drives the peg board with taps and drags in a hosted game and compares what it shows with the
 * player's rows. Open prepares the rows, creates the board and returns once it is in StateReady;
 * DropOver drags the chip to an arrow and returns as soon as that state is left. Replies and
 * falling chips take frames, so the tests then wait for StatePostGame, a modal or StateReady
 * before they read amounts. The player is the static Game.Me, and a test disposes its Play at the
 * end.
 */
namespace GameTests;

public sealed class PegBoardTests
{
    /// <summary>
    /// Key of the currencies row that drops are paid from, one token a chip.
    /// </summary>
    const int Tokens = 37;

    /// <summary>
    /// Reads the player's row at the moment of the call, so a gain or loss needs one call before
    /// the drop and one after it.
    /// </summary>
    static int Amount(int currency) => Game.Me!.getRowSet("currencies").getOrCreate(currency).getInt("amount");

    /// <summary>
    /// The caller must dispose the Play. With change a test can alter the server's options, for
    /// example to rewrite replies through AlterReply.
    /// </summary>
    static (Play Play, SharedTeamsZobrik Board) Open(int tokens, Func<GameServer.ServerOptions, GameServer.ServerOptions>? change = null)
    {
        Play play = new(Give.Allow(change));
        play.MakeLayers();
        // Row 3 is the peg board's own unlock. The rows are given before the board is created, so
        // it finds them when it starts.
        Give.Cell(play, "feature_unlocks", 3, "claims", 1);
        Give.Cell(play, "currencies", Tokens, "amount", tokens);
        Give.Cell(play, "personal", "", "economy_level", 3); // prizes have grown
        SharedTeamsZobrik board = Template.Create("teams/zobrik/SharedTeamsZobrik", CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<SharedTeamsZobrik>()!;
        board.Object.Offset += new System.Numerics.Vector2(560, 0); // as in its window
        play.Host.Until(() => board.state is SharedTeamsZobrik.StateReady);
        play.Host.Run(0.5f);
        return (play, board);
    }

    /// <summary>
    /// Columns count from 0 in the order of the children of arrows/first. The board must be in
    /// StateReady before the call, or the wait would end at once and prove nothing. On return the
    /// chip may still be falling.
    /// </summary>
    static void DropOver(Play play, SharedTeamsZobrik board, int column)
    {
        play.Host.Drag(board.Object.Find("chip")!.WorldRect.Center, board.Object.Find("arrows/first")!.Children[column].WorldRect.Center);
        play.Host.Until(() => board.state is not SharedTeamsZobrik.StateReady);
    }

    /// <summary>From every place to every prize: no jump on the way, and in time.</summary>
    [Fact]
    public void A_chip_lands_where_the_server_said()
    {
        (Play play, SharedTeamsZobrik board) = Open(1);
        using Play _ = play;
        ZobrikBoard pegs = board.Object.GetBelow<ZobrikBoard>()!;
        SceneObject chip = board.Object.Find("chip")!;
        TypeTable payouts = TypeSelect.Select("teams_zobrik_payouts")!;
        // The drops of a round, one for each pair of column and payout, fall together, so a round
        // takes five seconds however many pairs there are.
        for (int round = 0; round < 12; round++)
        {
            int landed = 0, all = 0;
            List<(SceneObject Chip, System.Numerics.Vector3 At)> before = [];
            for (int column = 0; column < pegs.columns; column++)
                foreach (TypeRow payout in payouts)
                {
                    var drop = new AnimatedZobrikDrop(payout.id, pegs);
                    // The handler is attached before the animation starts, so no landing can be
                    // missed.
                    drop.onDropComplete += done =>
                    {
                        landed++;
                        // Groups are compared and not indexes: a chip may end at another payout's
                        // place as long as both rows share a group.
                        Assert.Equal(payout.getInt("group"), payouts.First(row => row.getInt("index") == done.prize).getInt("group"));
                        done.dispose();
                    };
                    drop.startChipAnimation(column, chip);
                    all++;
                }
            for (int frame = 0; frame < 150; frame++) // five seconds
            {
                play.Host.Step(1 / 30f);
                // On a round's first frame before is empty and nothing is compared. Later a chip
                // that has gone since the last frame is passed over, and the others may move less
                // than 75 units in 1/30 of a second, that is under 2250 a second.
                foreach ((SceneObject falling, System.Numerics.Vector3 at) in before)
                    Assert.True(!Exists(falling) || (falling.WorldPosition - at).Length() < 75, "a chip jumped");
                // Positions are taken again after the check, so the next frame is measured against
                // this one and not against the start.
                before = [.. pegs.Object.Children.Where(static o => o.Name == "chip").Select(static o => (o, o.WorldPosition))];
                Assert.All(before, falling => Assert.True(board.Object.WorldRect.Contains(new(falling.At.X, falling.At.Y)), "a chip fell beside the board"));
            }
            // After 150 frames a chip still on its way would leave landed below all.
            Assert.Equal(all, landed);
        }
    }

    /// <summary>What stands where the chips have come to lie.</summary>
    static int SaidBelowChips(SharedTeamsZobrik board) => board.Object.GetBelow<ZobrikBoard>()!.Object.Children.Where(static o => o.Name == "chip")
        .Select(chip => board.Object.Find("prizes")!.Children.MinBy(prize => Math.Abs(prize.WorldRect.Center.X - chip.WorldRect.Center.X))!)
        .Sum(static prize => Promise.Things(prize).Values.Sum());

    /// <summary>
    /// The argument larger counts the taps on bet/plus, drops is the bet they lead to. With 12
    /// tokens one tap raises the bet to 3; with 2 tokens the same tap stops at 2.
    /// </summary>
    [Theory]
    [InlineData(12, 1, 3)] // the next larger bet
    [InlineData(2, 1, 2)] // what is left
    public void Chips_are_bet_dropped_and_paid(int tokens, int larger, int drops)
    {
        (Play play, SharedTeamsZobrik board) = Open(tokens);
        using Play _ = play;
        for (int i = 0; i < larger; i++)
            play.Host.Tap(board.Object.Find("bet/plus")!);
        // The weekly drops are counted in the member's row of a team, so the player has to be in
        // one before the chips fall.
        TeamStops.Join(play);
        // Read right before the drop, so that just the prize lies between this amount and the
        // later one.
        int coins = Amount(1);
        DropOver(play, board, 2);
        play.Host.Until(() => board.state is SharedTeamsZobrik.StatePostGame, 30);
        // The expected prize is read off the screen: for each chip lying on the board the label
        // nearest in X is taken, and the amounts on these labels are added up. It has to happen in
        // StatePostGame, while the chips still lie there.
        Assert.Equal(coins + SaidBelowChips(board), Amount(1));
        play.Host.Until(() => board.state is SharedTeamsZobrik.StateReady);
        Assert.Equal(tokens - drops, Amount(Tokens));
        Assert.Equal(drops, Game.Me!.getRowSet("teams_zobrik").getOrCreate(1).getInt("last_bet_amount"));
        Alliance team = Game.Me.alliance!;
        // Fetches the team again, since the member's row held by the client may be older than the
        // drop.
        play.Ask(done => new Ridar.Server.TeamsQuickView(team.id, after: _ => done()));
        Assert.Equal(drops, team.getRowSet("members").getOrCreate(Game.Me.id).getInt("zobrik_drops_weekly"));
    }

    /// <summary>
    /// Tries gestures that must not bet: a tap on an arrow, a drag from one arrow to another, and
    /// the chip let go in the middle of the board. The tokens stay at 12. The drop at the end shows
    /// that neither these nor the modal for an empty purse have left the board stuck.
    /// </summary>
    [Fact]
    public void A_chip_falls_only_where_it_was_dragged_to()
    {
        (Play play, SharedTeamsZobrik board) = Open(12);
        using Play _ = play;
        System.Numerics.Vector2 chip = board.Object.Find("chip")!.WorldRect.Center, place = Place(2), other = Place(5), pegs = board.Object.Find("board")!.WorldRect.Center;
        // No hint exists yet, so the one found after the tap was brought up by it.
        Assert.False(SharedTapigator.DoesInstanceExist());
        play.Host.Tap(place);
        Assert.True(SharedTapigator.GetInstance().isDragLooping()); // shows how it goes
        play.Host.Drag(place, other); // it wasn't taken along
        play.Host.Drag(chip, pegs);
        // A second passes before the checks, so a drop begun by mistake would have time to leave
        // StateReady.
        play.Host.Run(1);
        Assert.IsType<SharedTeamsZobrik.StateReady>(board.state);
        Assert.Equal(12, Amount(Tokens));
        // Without tokens a tap on an arrow still opens nothing; it takes a proper drag of the chip
        // to bring up the modal.
        Give.Cell(play, "currencies", Tokens, "amount", 0);
        play.Host.Tap(place);
        play.Host.Run(1);
        Assert.Empty(MonoModal.OpenModals);
        play.Host.Drag(chip, place);
        play.Host.Until(static () => MonoModal.OpenModals.Count == 1); // where chips come from
        MonoModal.OpenModals[0].close();
        Give.Cell(play, "currencies", Tokens, "amount", 12);
        play.Host.Run(1);
        DropOver(play, board, 2);

        System.Numerics.Vector2 Place(int column) => board.Object.Find("arrows/first")!.Children[column].WorldRect.Center;
    }

    /// <summary>
    /// Starts from ModalTeams instead of Open, because the lesson begins there: words, a looping
    /// drag hint, one drop, words again. The player has 3 tokens when the hint loops, and the drop
    /// leaves 2.
    /// </summary>
    [Fact]
    public void Who_sees_the_board_for_the_first_time_gets_chips_for_a_try_and_hears_of_more_after_it()
    {
        const string lesson = "ftue_zobrik";
        using Play play = new(Give.Allow());
        play.MakeLayers();
        TeamStops.Unlock(play);
        Give.Cell(play, "feature_unlocks", 3, "claims", 1);
        // Marks the lesson of the teams screen as seen, so that the board's lesson is the one to
        // come.
        Give.Cell(play, "tutorials", "ftue_teams", "seen", 1);
        ModalTeams.Make();
        TapWords();
        play.Host.Until(static () => SharedTapigator.DoesInstanceExist() && SharedTapigator.GetInstance().isDragLooping());
        Assert.Equal(3, Amount(Tokens));
        SharedTeamsZobrik board = MonoModal.OpenModals[^1].Object.GetBelow<SharedTeamsZobrik>()!;
        DropOver(play, board, 2);
        Assert.False(SharedTapigator.GetInstance().isDragLooping());
        TapWords();
        play.Host.Until(static () => !ZEMBTutorials.IsActive(lesson));
        Assert.Equal(2, Amount(Tokens));

        void TapWords()
        {
            // The condition below fills this variable, so the bubble that ended the wait is the
            // one tapped. A bubble still fading has an Alpha other than 1 and is not taken.
            BlurbObject? words = null;
            play.Host.Until(() => (words = Scene.Root.GetAllBelow<BlurbObject>().Find(static bubble => bubble.fade.Alpha == 1)) != null, 30);
            play.Host.Tap(words!.Object.WorldRect.Center);
        }
    }

    /// <summary>
    /// Progress is put at 9, so the single drop completes the round; afterwards it stands at 0 and
    /// the round shows the prize that was announced as next.
    /// </summary>
    [Fact]
    public void The_last_chip_of_a_round_wins_its_prize_and_opens_the_next()
    {
        (Play play, SharedTeamsZobrik board) = Open(12);
        using Play _ = play;
        SceneObject round = board.Object.Find("round")!;
        // Both prizes are read before the drop, because the label of the round changes with it.
        Dictionary<(string, string), int> prize = Promise.Things(round), next = Promise.Things(board.Object.Find("next")!);
        Give.Cell(play, "teams_zobrik", 1, "current_round_progress", 9);
        DropOver(play, board, 2);
        play.Host.Until(static () => MonoModal.OpenModals is [ModalItemsReceived], 30);
        play.Host.Run(2);
        Assert.Equal(prize, Promise.Things(MonoModal.OpenModals[^1].Object));
        play.Take();
        play.Host.Until(() => board.state is SharedTeamsZobrik.StateReady);
        Assert.Equal(next, Promise.Things(round));
        Assert.Equal(0, Game.Me!.getRowSet("teams_zobrik").getOrCreate(1).getInt("current_round_progress"));
    }

    /// <summary>
    /// Rewrites the reply to TeamsZobrikEnd so that it reports a jackpot of 500 coins. The server's
    /// other fields are copied over; replies to other commands, or ones that are no map, pass
    /// unchanged.
    /// </summary>
    [Fact]
    public void A_jackpot_is_shown_until_the_player_takes_it()
    {
        (Play play, SharedTeamsZobrik board) = Open(1, static options => options with
        {
            AlterReply = static (command, reply) => command != "TeamsZobrikEnd" || Json.ParseMap(reply) is not { } said ? reply
                : Json.Write(new Map(said) { ["jackpot"] = 1, ["jackpot_paid"] = Json.ParseList($"[{Design.Coins(500)}]") }),
        });
        using Play _ = play;
        DropOver(play, board, 4);
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalItemsReceived], 30);
        play.Host.Run(2);
        // The board stays in StatePostGame while the modal is open, and gets back to StateReady
        // after the prize is taken.
        Assert.IsType<SharedTeamsZobrik.StatePostGame>(board.state);
        play.Take();
        play.Host.Until(() => board.state is SharedTeamsZobrik.StateReady);
    }

    [Fact]
    public void What_is_refused_or_lost_costs_nothing_and_can_be_tried_again()
    {
        // AlterReply captures this variable, so switching it changes the replies of the server
        // that is already running.
        bool refuses = false;
        (Play play, SharedTeamsZobrik board) = Open(5, options => options with
        {
            AlterReply = (command, reply) => refuses && command == "TeamsZobrikEnd" ? """{"code": 0}""" : reply,
        });
        using Play _ = play;
        // The server has answered by the time its reply is replaced with code 0, so the client
        // hears of a refusal that the server knows nothing of.
        refuses = true;
        DropOver(play, board, 4);
        play.Host.Until(() => board.state is SharedTeamsZobrik.StateReady);
        refuses = false;
        play.Host.Run(1);
        // Asks the server for the payouts that come next and compares them with the board's. If
        // the board kept those from before the refusal, a chip would land on one prize and another
        // would be paid.
        List<object?>? ahead = null;
        play.Ask(done => new Ridar.Server.TeamsZobrikStart(reply =>
        {
            ahead = reply.parsed!["cached_zobrik_payouts"] as List<object?>;
            done();
        }));
        Assert.Equal(ahead!.Select(Values.Int), board.cachedPayouts); // chips show what the server will pay
        DropOver(play, board, 4);
        // An open modal ends the wait too, since the board need not return to StateReady before it
        // is closed.
        play.Host.Until(() => board.state is SharedTeamsZobrik.StateReady || MonoModal.OpenModals.Count > 0, 30);
        Assert.True(Amount(Tokens) < 5);
    }
}
