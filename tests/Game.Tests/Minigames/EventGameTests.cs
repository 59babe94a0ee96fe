/*
 * Plays the events' small games through their windows and compares what they say, promise and pay
 * with the rows and replies behind them. Begin makes a Play with its layers, Give.Cell writes rows
 * that would take many rounds to reach, and an EventGamePlayer then opens the game and taps in it.
 * Rows that shape a window are written before it is opened. Open windows and the player's data are
 * reached through statics, so a test that needs several plays disposes one before it begins the
 * next.
 */
using GameServer;

namespace GameTests;

/// <summary>What holds for the small games of all events.</summary>
public class EventGameTests
{
    /// <summary>Every event that has a game.</summary>
    public static TheoryData<int> Groups => [.. Design.Rows("event_bingo_groups")
        .Where(static group => group.Row.GetValueOrDefault("minigame_prefab") is string { Length: > 0 }).Select(static group => Values.Int(group.Row["id"]))];

    /// <summary>
    /// The caller owns the Play and disposes it. With a folder, a later Play on the same one finds
    /// what the earlier has left there; the layers are made here because windows need them.
    /// </summary>
    static Play Begin(Func<ServerOptions, ServerOptions>? change = null, string? folder = null)
    {
        Play play = new(Give.Allow(change), folder);
        play.MakeLayers();
        return play;
    }

    /// <summary>
    /// Evaluated anew at each use, so it tells what is due at that moment. The pattern covers both
    /// names before &amp;&amp; applies, so either step must also be due.
    /// </summary>
    static IEnumerable<Step> Waiting => Ridar.Features.Of<Step>().Where(static step => step.Name is "finishClimb" or "finishEventGame" && step.IsDue);

    /// <summary>From the first play to the last prize, and on to the first round again.</summary>
    [Theory, MemberData(nameof(Groups))]
    public void Players_who_go_on_win_every_prize(int group)
    {
        using Play play = Begin();
        var player = new EventGamePlayer(play, group);
        // An event without a track has no prizes to go through, so one opening that uses up its
        // plays is the whole test.
        if (player.Track is not { } track)
        {
            player.Open(bingos: 3);
            player.Play();
            Assert.False(player.HasPlays);
            return;
        }
        int last = 0;
        bool hasRestarted = false;
        // The restart shows only as a change between two updates. With targets 10 and 30 the row
        // goes 10, 30, 0: at 0, last is still 30, which sets the flag. So the comparison must come
        // before last is overwritten, and |= keeps the flag through later updates.
        track.vexmorRow.onUpdate += row =>
        {
            hasRestarted |= last == track.milestones[^1].target && row.getInt("last_claim_target") == 0;
            last = row.getInt("last_claim_target");
        };
        for (int rounds = 0; !hasRestarted; rounds++)
        {
            // Ends the test with the progress reached if the track never restarts, instead of
            // playing for ever.
            Assert.True(rounds < 40, $"After {rounds} rounds the track is at {track.progress}.");
            player.Open(bingos: 3);
            player.Play();
            Assert.False(player.HasPlays);
        }
    }

    /// <summary>Beside the choice of cards, the event isn't over: there stands what the next round leads to.</summary>
    [Theory]
    [InlineData(Constants.EventBingoRoomGroups.Quaddle)]
    [InlineData(Constants.EventBingoRoomGroups.Oskerin)]
    [InlineData(Constants.EventBingoRoomGroups.Brimlet)]
    [InlineData(Constants.EventBingoRoomGroups.Lunnet)]
    [InlineData(Constants.EventBingoRoomGroups.Fennowtap)]
    [InlineData(Constants.EventBingoRoomGroups.Corvadi)]
    public void Who_wins_the_last_prize_with_the_last_pick_begins_again_at_once(int group)
    {
        using Play play = Begin();
        var player = new EventGamePlayer(play, group);
        PayoutsMilestones track = player.Track!;
        // Single also demands that the track counts exactly one thing; that cell is the one to
        // write progress to.
        var counted = (VexmorMLLeafCell)track.typeRow.getVXM("progress_ml").tokens.Single();
        // Leaves one point to the last prize. With targets 10, 30 and 60 the count becomes 59,
        // claims 2 and the last claim 30; the three cells must agree, and the track needs at least
        // two milestones.
        Give.Cell(play, counted.rowSet, counted.rowKey, counted.column, track.milestones[^1].target - 1);
        Give.Cell(play, "payouts_milestones", track.typeRow.id, "claims", track.milestones.Count - 1);
        Give.Cell(play, "payouts_milestones", track.typeRow.id, "last_claim_target", track.milestones[^2].target);
        for (int picks = 0; track.vexmorRow.getInt("last_claim_target") > 0; picks++)
        {
            Assert.True(picks < 30, "There is no last prize.");
            // Gives means for a single play: the price of one pull where the game is paid with
            // things, otherwise one play on the group's row. That way a prize is won with the last
            // pick.
            if (EventPlays.PullOf(Exchanges.Get(Constants.ExchangeIds.EventBingoGroups).getNode(group)!)?.getCost().tokens[0] is VexmorMLLeafCell price)
                Give.Cell(play, price.rowSet, price.rowKey, price.column, (int)price.target());
            else
                Give.Cell(play, "event_bingo_groups", group, "plays", 1);
            player.Open(bingos: 0);
            player.Play();
            // As many claims as milestones would mean that the track stands finished after the
            // window has closed, where it should have begun again already.
            Assert.NotEqual(track.milestones.Count, track.vexmorRow.getInt("claims"));
        }
    }

    /// <summary>
    /// The stand is built twice, each time in a Play of its own, and the words below its progress
    /// are compared in order.
    /// </summary>
    [Fact]
    public void In_the_holidays_letters_fill_a_stand_that_says_the_same()
    {
        Assert.Equal(Stand(isHoliday: false), Stand(isHoliday: true));

        static List<string> Stand(bool isHoliday)
        {
            using Play play = Begin();
            Give.Cell(play, "holiday_themes", 1, "active", isHoliday ? 1 : 0);
            Give.Cell(play, "holiday_themes", 1, "end_time", isHoliday ? ServerTime.Now + 1000 : 0);
            new EventGamePlayer(play, Constants.EventBingoRoomGroups.Brimlet).Open(bingos: 1);
            AbstractBrimletStand stand = EventGamePlayer.Game!.Object.GetBelow<AbstractBrimletStand>()!;
            // Makes sure that the theme has really chosen the stand; otherwise the same stand
            // could be compared with itself.
            Assert.Equal(isHoliday, stand is BrimletStandChristmas);
            return Words.Of(stand.Object.Find("progress")!);
        }
    }

    /// <summary>Better rooms are open to the player, who chooses the simplest.</summary>
    [Theory]
    [InlineData(Constants.EventBingoRoomGroups.Quaddle)]
    [InlineData(Constants.EventBingoRoomGroups.Pelmar)]
    [InlineData(Constants.EventBingoRoomGroups.Lunnet)]
    [InlineData(Constants.EventBingoRoomGroups.Oskerin)]
    public void What_a_game_promises_before_the_first_round_is_there_after_it(int group)
    {
        using Play play = Begin();
        Give.Cell(play, "personal", "", "economy_level", 4);
        var player = new EventGamePlayer(play, group);
        // No bingos are sent here. The window gets room 1 as its choice, which fits the round
        // below, as its bingo is earned with the default boost of 1.
        player.Open(bingos: 0, looks: true, room: 1);
        Dictionary<(string Set, string Key), int> promised = Promise.Things(EventGamePlayer.Game!.Object);
        EventGamePlayer.Game.close();
        // The closed window must be gone before the next opens, because Game takes the first one
        // that it finds.
        play.Host.Run(1);
        player.Open(bingos: 1, looks: true);
        // Two empty promises would be equal as well, so there has to be something in the first.
        Assert.NotEmpty(promised);
        Assert.Equal(promised, Promise.Things(EventGamePlayer.Game!.Object));
    }

    /// <summary>Who comes back to many plays of a game that plays by itself.</summary>
    [Theory]
    [InlineData(Constants.EventBingoRoomGroups.Pelmar)]
    [InlineData(Constants.EventBingoRoomGroups.Thimsel)]
    public void A_tap_hurries_a_game_that_plays_by_itself(int group)
    {
        // If the game takes 40 seconds by itself, the tapped one must take between 1 and 20. The
        // lower bound rules out a window that is gone at once.
        Assert.InRange(Watch(taps: true), 1, Watch(taps: false) / 2);

        // Measures on the game's clock how long the window stays open. Prizes are claimed in both
        // runs, so that only the taps make the difference.
        double Watch(bool taps)
        {
            using Play play = Begin();
            new EventGamePlayer(play, group).Open(bingos: 20);
            double start = Clock.Now;
            while (EventGamePlayer.Game != null)
            {
                MonoModal.OpenModals.OfType<ModalItemsReceived>().LastOrDefault()?.tapClaim();
                if (taps)
                    play.Host.Tap(System.Numerics.Vector2.Zero);
                play.Host.Run(0.5f);
                // A game that never closes fails here after 600 seconds instead of holding up the
                // loop.
                Assert.InRange(Clock.Now - start, 0, 600);
            }
            return Clock.Now - start;
        }
    }

    /// <summary>Also when the doubler of the stars ends before the first cup is chosen.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(3600)]
    public void The_cups_pay_what_was_seen_to_vanish_under_them(int doubledFor)
    {
        // Holds set, key and amount of what was visible, written in the same form as the paid
        // things below; if the two forms differed, nothing would match.
        HashSet<string> seen = [];
        List<string> paid = [], unseen = [];
        using Play play = Begin(options => options with
        {
            AlterReply = (command, reply) =>
            {
                // A reset begins a new deal, so what was seen before it must not vouch for a later
                // payout.
                if (command == "EventRoomsCorvadiReset")
                    seen.Clear();
                if (command != "EventRoomsCorvadiPayout")
                    return reply;
                string[] things = [.. ((List<object?>)Json.ParseMap(reply)!["paid"]!).OfType<Map>()
                    .Select(static thing => $"{thing["rowSet"]} {thing["rowKey"]}: {thing["target"]}")];
                paid.AddRange(things);
                // Compared while the reply arrives, since the next reset empties what was seen.
                // The reply itself goes on unchanged.
                unseen.AddRange(things.Except(seen));
                return reply;
            },
        });
        // With 0 the doubler ends right at the start, with 3 while the game is being played, and
        // with 3600 it outlasts the test.
        Give.Cell(play, "event_bingo_groups", Constants.EventBingoRoomGroups.Corvadi, "doubler_end_time", ServerTime.Now + doubledFor);
        var player = new EventGamePlayer(play, Constants.EventBingoRoomGroups.Corvadi);
        player.Open(bingos: 4);
        for (int i = 0; i < 400 && EventGamePlayer.Game is { } game; i++, play.Host.Run(0.25f))
        {
            List<VuzavoviEventMinigameShell> cups = game.Object.GetAllBelow<VuzavoviEventMinigameShell>();
            // Things are read only while no cup is open, so that what an opened cup shows of its
            // payout can't count as seen beforehand.
            if (cups.TrueForAll(static cup => !cup.isOpen))
                seen.UnionWith(cups.SelectMany(static cup => Promise.Things(cup.Object).Select(static thing => $"{thing.Key.Set} {thing.Key.Key}: {thing.Value}")));
            MonoModal.OpenModals.OfType<ModalItemsReceived>().LastOrDefault()?.tapClaim();
            // One tap at a time hands control back to this loop, which then looks under the cups
            // again before the next choice.
            if (game.isInteractable)
                player.Play(taps: 1);
        }
        // Four bingos bring four paid things; without this count, a game that paid nothing would
        // pass the check below.
        Assert.Equal(4, paid.Count);
        Assert.Empty(unseen);
    }

    /// <summary>Every command is refused once, or every answer gets lost once.</summary>
    [Theory, MemberData(nameof(Groups))]
    public void No_play_is_lost_when_the_server_refuses_or_says_nothing(int group)
    {
        // Both flags are flipped by the commands themselves. After a lost reply loses is true, so
        // the next command isn't refused, and its reply flips loses back and gets through.
        // Failures thus can't go on without end, and the player's limit of retries isn't reached.
        bool refuses = false, loses = false, isOn = false;
        using Play play = Begin(options => options with
        {
            Refuses = _ => isOn && !loses && (refuses = !refuses),
            AlterReply = (_, reply) => isOn && (loses = !loses) ? null : reply,
        });
        var player = new EventGamePlayer(play, group);
        player.Open(bingos: 3);
        // Switched on only now, so that earning the bingos and opening the window go undisturbed
        // and just the playing meets failures.
        isOn = true;
        player.Play();
        isOn = false;
        Assert.False(player.HasPlays);
    }

    /// <summary>The table of the rally takes a moment to slide away.</summary>
    [Fact]
    public void Who_leaves_a_refused_game_is_asked_nothing_more()
    {
        bool refuses = false;
        List<string> asked = [];
        using Play play = Begin(options => options with
        {
            Refuses = command =>
            {
                // Commands are noted only while they are refused, which leaves out those that
                // earning and opening have sent.
                if (refuses)
                    asked.Add(command);
                return refuses;
            },
        });
        var player = new EventGamePlayer(play, Constants.EventBingoRoomGroups.Duvessa);
        player.Open(bingos: 3);
        refuses = true;
        play.Host.Until(() =>
        {
            // Taps until a first command has been refused. From then on it only waits for the
            // question to appear, as another tap could send a second command and spoil the count.
            if (asked.Count == 0)
                player.Play(taps: 1);
            return MonoModal.OpenModals[^1] is ModalConfirm;
        });
        ((ModalConfirm)MonoModal.OpenModals[^1]).tapNo();
        play.Host.Until(static () => MonoModal.OpenModals.Count == 0);
        // The one command is that of the tap: saying no has neither repeated it nor sent another
        // while the window went away.
        Assert.Single(asked);
    }

    /// <summary>
    /// Each visit is a new Play on the same folder, as if the program had been started again. The
    /// first visits leave after one tap, and a later one plays to the end.
    /// </summary>
    [Theory, MemberData(nameof(Groups))]
    public void A_game_that_was_left_goes_on_where_it_was(int group)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            bool isLeft = true;
            int leaves = group == Constants.EventBingoRoomGroups.Duvessa ? 1 : 3; // all of its bingos are one game, of a few throws
            // With three leaves, visits 0, 1 and 2 make one tap each and visit 3 plays on until
            // the window closes.
            for (int visits = 0; isLeft; visits++)
            {
                Assert.True(visits < 10, "There are always plays left.");
                using Play play = Begin(folder: folder);
                var player = new EventGamePlayer(play, group);
                // Bingos are earned only on the first visit. Games paid with things are opened
                // again by hand, while those paid by rounds must be offered by the one waiting
                // step.
                if (visits == 0 || !player.IsPaidByRounds)
                    player.Open(bingos: visits == 0 ? 8 : 0);
                else // the lobby has it
                {
                    _ = Waiting.Single().Run();
                    play.Host.Run(0.1f);
                }
                player.Play(taps: visits < leaves ? 1 : int.MaxValue);
                isLeft = player.HasPlays;
                // The step has to be due exactly when plays are left in a game paid by rounds, and
                // must be gone once they are used up.
                Assert.Equal(isLeft && player.IsPaidByRounds, Waiting.Any());
                // Running out of plays before the last early leave would mean that leaving has
                // cost some.
                Assert.True(isLeft || visits >= leaves);
            }
        }
        finally
        {
            // Each Play is disposed at the end of its turn in the loop, so none is using the
            // folder any more. The finally clears it after a failed assertion too.
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>The dice of the rally go on with the bingos that they were thrown for, whatever has come meanwhile.</summary>
    [Theory, MemberData(nameof(Groups))]
    public void Who_comes_back_finds_it_as_it_was(int group)
    {
        if (group == Constants.EventBingoRoomGroups.Vantorels)
            return; // its climb begins anew, with the same throws
        using Play play = Begin();
        var player = new EventGamePlayer(play, group);
        bool isRally = group == Constants.EventBingoRoomGroups.Duvessa, isOver = false;
        player.Open(bingos: 8);
        for (int visit = 0; visit < 4 && !isOver; visit++)
        {
            player.Play(taps: isRally ? 1 : 2);
            string[] left = Watch();
            // Must be read before CloseAll, after which there is no game in either case.
            isOver = EventGamePlayer.Game == null;
            MonoModal.CloseAll();
            play.Host.Run(1);
            // Where throws are under way, two more bingos are earned on coming back, and the
            // window must still say the same as before. Otherwise nothing is added.
            player.Open(bingos: Game.Me!.getRowSet("event_bingo_groups").getOrCreate(group).getInt("throws") > 0 ? 2 : 0, looks: isOver);
            Assert.Equal(left, Watch());
        }

        // Until nothing changes any more, or to the end.
        string[] Watch()
        {
            List<string> said = [];
            // Twelve equal readings in a row, 0.25 seconds apart, count as rest; a change or a
            // game that can't be tapped sets the count back to 0. If the window closes first, said
            // keeps its last words. After 300 readings it stops anyway.
            for (int i = 0, still = 0; i < 300 && still < 12 && EventGamePlayer.Game is { } game; i++)
            {
                MonoModal.OpenModals.OfType<ModalItemsReceived>().LastOrDefault()?.tapClaim();
                List<string> now = Words.Of(game.Object);
                still = game.isInteractable && now.SequenceEqual(said) ? still + 1 : 0;
                said = now;
                play.Host.Run(0.25f);
            }
            // Lines of things that are off are cut down to the mark, so their remaining text may
            // differ between the two visits.
            IEnumerable<string> lasting = said.Where(static line => !IsPassing(line)).Select(static line => line.StartsWith("(off)", StringComparison.Ordinal) ? "(off)" : line);
            // The rally's lines are sorted because only their content has to agree, not their
            // order. For the cups, the marks of things that are off are left out altogether.
            return [.. isRally ? lasting.Order(StringComparer.Ordinal) : group == Constants.EventBingoRoomGroups.Corvadi ? lasting.Where(static line => line != "(off)") : lasting];
        }

        // What the last pick has brought, and what blinks.
        static bool IsPassing(string line) => line is "<close>" or "<table>" or "0" || line.Contains("/lamps-") || line.EndsWith('¢') && !line.Contains('/');
    }

    /// <summary>
    /// Sets up a track with all prizes claimed and one point too many; opening the game must then
    /// carry that point over.
    /// </summary>
    [Theory, MemberData(nameof(Groups))]
    public void What_is_beyond_the_last_prize_counts_for_the_first_one_of_the_next_time(int group)
    {
        using Play play = Begin();
        var player = new EventGamePlayer(play, group);
        if (player.Track is not { } track)
            return;
        int end = track.milestones[^1].target;
        var counted = (VexmorMLLeafCell)track.typeRow.getVXM("progress_ml").tokens.Single();
        // With a last target of 60 the count is 61, and after the restart the progress must be 61
        // - 60 = 1.
        Give.Cell(play, counted.rowSet, counted.rowKey, counted.column, end + 1);
        Give.Cell(play, "payouts_milestones", track.typeRow.id, "claims", track.milestones.Count);
        Give.Cell(play, "payouts_milestones", track.typeRow.id, "last_claim_target", end);
        player.Open(bingos: 0, looks: true);
        play.Host.Run(2);
        Assert.Equal(1, track.progress);
    }

    /// <summary>Three bingos in the second room and one in the sixth are as good as four in the third.</summary>
    [Fact]
    public void Prizes_go_by_all_bingos_that_have_led_to_them()
    {
        using Play play = new();
        (Game.Me!.personal[BingoPlays.Bingos], Game.Me.personal[BingoPlays.Boost]) = (3, 2);
        // The boosts are weighed by their bingos: (3 × 2 + 1 × 6) / 4 = 3.
        Assert.Equal(3, BingoPlays.BoostAfter(Ridar.RuleWorld.Instance, group: 1, bingos: 1, boost: 6));
        // The factor after the round may be higher than the one shown for the room, but not lower.
        foreach (int room in (int[])[1, 6]) // what stands beside the cards is kept, however many bingos there are
            for (int bingos = 1; bingos <= 12; bingos++)
                Assert.True(BingoPlays.FactorIn(Ridar.RuleWorld.Instance, group: 1, room) <=
                    EconomyLevel.Factor(Ridar.RuleWorld.Instance, BingoPlays.Economy, BingoPlays.BoostAfter(Ridar.RuleWorld.Instance, group: 1, bingos, room)));
    }

    /// <summary>It stands there with how far it is, or in a gift box when it is more than one thing.</summary>
    [Theory, MemberData(nameof(Groups))]
    public void In_front_of_the_rooms_stands_what_the_track_pays_next(int group)
    {
        using Play play = Begin(static options => Design.Dye(Design.With()(options)));
        if (new EventGamePlayer(play, group).Track is not { } track)
            return;
        var counted = (VexmorMLLeafCell)track.typeRow.getVXM("progress_ml").tokens.Single();
        var prizes = Template.Create("pregame/SharedPreGameEventMilestones", CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<SharedPreGameEventMilestones>()!;
        SceneObject shown = prizes.Object;
        prizes.initialize(track.typeRow.id);
        // Targets count from the start of the track, while the bar counts from the last claim.
        // Targets 10 and 30 must read "10 / 10" and then "20 / 20", so the previous target is
        // subtracted.
        int before = 0;
        foreach (Ridar.PayoutsMilestones.PayoutsMilestone next in track.milestones)
        {
            Give.Cell(play, counted.rowSet, counted.rowKey, counted.column, next.target);
            // Boost 1 matches the one given to Show, so promise and payout rest on the same value.
            // The five bingos make sure that there is something for the claim to set back to 0.
            Give.Cell(play, "event_bingo_groups", group, BingoPlays.Boost, 1);
            Give.Cell(play, "event_bingo_groups", group, BingoPlays.Bingos, 5);
            prizes.Show(boost: 1);
            Assert.Equal($"{next.target - before:N0} / {next.target - before:N0}", shown.GetBelow<SharedProgressBar>()!.Object.GetBelow<Text>()!.Value);
            SceneObject box = shown.Find("StateMultiPrize")!;
            // A prize of several things is named only in the window that the box opens. For a
            // single thing no window opens, and the promise is read from the panel itself.
            if (box.Active)
                play.Host.Tap(box);
            play.Host.Run(1);
            Dictionary<(string Set, string Key), int> said = Promise.Things(MonoModal.OpenModals.LastOrDefault()?.Object ?? shown);
            MonoModal.CloseAll();
            play.Host.Run(0.5f);
            ServerRequest? reply = null;
            // The reply has to be stored before done is called, since Ask waits for that and the
            // lines below read it.
            play.Ask(done => track.claimToTarget(next.target, null, paid =>
            {
                reply = paid;
                done();
            }));
            // A payout may hold several cells for the same thing, so their amounts are added up
            // before they are compared with the promise.
            Assert.All(said, thing => Assert.Equal(thing.Value, Helpers.ServerRequestPayout(reply!).tokens.OfType<VexmorMLLeafCell>()
                .Where(cell => (cell.rowSet, cell.rowKey) == thing.Key).Sum(static cell => (int)cell.target())));
            before = next.target;
            Assert.Equal(0, BingoPlays.Since(Ridar.RuleWorld.Instance, group)); // the one after it goes by the rooms that are played from now on
        }
        Assert.Equal("Complete!", shown.GetBelow<SharedProgressBar>()!.Object.GetBelow<Text>()!.Value);
    }

    /// <summary>What is still under way then finds nothing to show anything on.</summary>
    [Theory, MemberData(nameof(Groups))]
    public void It_can_be_left_at_any_moment(int group)
    {
        using Play play = Begin();
        Give.Cell(play, "currencies", Constants.Currencies.Gems, "amount", 10000);
        // The number serves as seed, as count of taps and as measure of the pause, so that each
        // turn leaves the game at another point.
        for (int moment = 0; moment < 24; moment++)
        {
            var player = new EventGamePlayer(play, group, moment);
            player.Open(bingos: 4);
            player.Play(taps: moment);
            // The remainder keeps the pause below two seconds: moment 5 gives 3.05 % 2 = 1.05, and
            // moment 0 closes the window without a tap or a pause.
            play.Host.Run(moment * 0.61f % 2, 0.1f);
            // The game may have closed by itself during the taps, and then there is nothing left
            // to close.
            EventGamePlayer.Game?.close();
            // Time goes on after closing so that whatever is still under way gets to run without
            // its window; an exception there would fail the test.
            play.Host.Run(4, 0.1f);
            MonoModal.CloseAll();
            play.Host.Run(1);
        }
    }

    /// <summary>
    /// Takes the player's way: the choice of cards opens, the launch window on it is closed, and a
    /// tap on the event's panel brings up the game, which must have a working close button.
    /// </summary>
    [Theory, MemberData(nameof(Groups))]
    public void It_can_be_looked_at_from_the_choice_of_cards(int group)
    {
        using Play play = Begin();
        Give.Cell(play, "event_bingo_groups", group, "theme", group);
        Give.Cell(play, "event_bingo_groups", group, "end_time", ServerTime.Now + 1000);
        Give.Cell(play, "event_bingo_groups", group, "education_seen", 1);
        Give.Cell(play, "feature_unlocks", 7, "claims", 1);
        _ = ModalPregame1.Make(Exchanges.Get(Constants.ExchangeIds.EventBingoGroups).getNode(group)!);
        play.Host.Run(3);
        // Single demands that exactly one launch window has come up. It has to go first, as the
        // next tap looks for the panel in the topmost window.
        MonoModal.OpenModals.OfType<ModalEventLaunch>().Single().close();
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("content/area/right/panel/event/game")!);
        play.Host.Run(5);
        Assert.NotNull(EventGamePlayer.Game);
        play.Host.Tap(EventGamePlayer.Game.Object.Find("close")!);
        play.Host.Run(1);
        Assert.Null(EventGamePlayer.Game);
    }

    /// <summary>
    /// Make must also take the prefab of a window that isn't a game, without track or group, and
    /// its task must end only when that window is closed.
    /// </summary>
    [Fact]
    public void An_event_may_have_another_window_in_place_of_a_game()
    {
        using Play play = Begin();
        Task game = ModalEventMinigameBase.Make("modal_notifications_prompt", null, null, 1, canUserClose: false);
        play.Host.Run(1);
        Assert.False(game.IsCompleted); // the round waits
        Assert.IsType<ModalNotificationsPrompt>(MonoModal.OpenModals[^1]).close();
        play.Host.Until(() => game.IsCompleted);
    }
}
