/*
 * Follows the pregame milestones from the rounds that collect for them to the prizes, on the
 * server's side and in the windows. Begin sets up a room whose card yields three of the things and
 * a track of milestones, Sync starts or renews the track, Round plays, and Claims or an opened
 * window collects what is due. Collected and Track read the player's rows, which these steps
 * share. Time matters throughout: a round takes 20 seconds, and a quick prize depends on when the
 * previous milestone was claimed.
 */
namespace GameTests;

public class MilestoneTests
{
    const int Day = 86400;

    static VexmorRow Collected => Game.Me!.getRowSet("currencies").getOrCreate(20);
    static VexmorRow Track => Game.Me!.getRowSet("payouts_milestones").getOrCreate(15);

    /// <summary>
    /// The command's callback stores the reply before it calls done, because play.Ask waits for
    /// done and the reply is read right after it.
    /// </summary>
    static ServerRequest Ask(Play play, Func<Action<ServerRequest>, ServerBase.ServerCommand> command)
    {
        ServerRequest? reply = null;
        play.Ask(done => command(request =>
        {
            reply = request;
            done();
        }));
        return reply!;
    }

    /// <summary>
    /// The continuation runs however the sync ends, so a failed one does not leave the test
    /// waiting. It runs on the thread that finished the sync.
    /// </summary>
    static void Sync(Play play) => play.Ask(static done => LiveOpsSync.syncAll().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));

    /// <summary>Collects three of the things in a round with one card.</summary>
    static void Round(Play play)
    {
        Assert.True(Ask(play, static reply => new Server.BingoGameBegin(2, 91, 1, after: new(reply))).wasSuccessful);
        // The 20 seconds lie between begin and end, so a time limit or a doubler can run out in
        // the middle of a round.
        play.Host.Run(20);
        List<Map> cards = [new() { ["bingos"] = 0, ["items"] = new Map { ["40"] = 3 } }];
        Assert.True(Ask(play, reply => new Server.BingoGameEnd(2, 91, cards, 9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: new(reply))).wasSuccessful);
    }

    /// <summary>
    /// Sends the amount collected so far and returns the ids of the milestones the server paid. A
    /// reply without success gives an empty list, the same as nothing being due.
    /// </summary>
    static List<object?> Claims(Play play) =>
        Ask(play, static reply => new Server.PregameMilestonesClaim(Collected.getInt("amount"), after: new(reply))) is { wasSuccessful: true } reply
        ? (List<object?>)reply.parsed!["milestone_claimed_ids"]!
        : [];

    /// <summary>Three of the things lie on each card there.</summary>
    static readonly (string Table, string Text)[] _room =
    [
        ("new_player", """
            {"id": 90, "row_set": "feature_unlocks", "key": "13", "data": {"claims": 1}}
            {"id": 91, "row_set": "tutorials", "key": "ftue_pregame_milestones", "data": {"seen": 1}}
            {"id": 92, "row_set": "tutorials", "key": "ftue_quessant", "data": {"seen": 1}}
            """),
        ("settings", """{"id": 990, "name": "pregame_milestone_animation_lock", "value": 1}"""),
        ("bingo_room_payouts", """{"like": 1, "id": 90, "bingo_card_items": [40]}"""),
        ("bingo_room_odds", """{"like": 1, "id": 90, "items": {"40": {"amount": 3}}}"""),
        ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90, "bingo_room_payouts": 90}"""),
    ];

    /// <summary>
    /// Adds the given milestones to the room's tables under a line that names their columns, so
    /// callers pass rows alone. The optional answer sees each reply on its way and may hold it up
    /// or change it.
    /// </summary>
    static Play Begin(string milestones, Func<string, string, string?>? answer = null) => new(options => Design.With(
    [
        .. _room,
        ("pregame_milestones", $"{{\"target\": \"int\", \"payout_ml\": \"rule\", \"fast_payout_ml\": \"rule\", \"fast_time\": \"int\"}}\n{milestones}"),
    ])(options) with { AlterReply = answer });

    /// <summary>
    /// With targets of 2, 5 and 11, the first round brings 3 and pays milestone 1, the second
    /// brings 6 and pays milestone 2 in time, which starts a doubler of 600 seconds. The third
    /// round begins 590 seconds later and ends at 610, but still counts double: 6 + 2 * 3 = 12,
    /// enough for milestone 3. Undoubled it would be 9.
    /// </summary>
    [Fact]
    public void What_is_collected_pays_in_its_time_and_more_to_the_quick()
    {
        using Play play = Begin("""
            {"id": 1, "target": 2, "payout_ml": [], "fast_payout_ml": [], "fast_time": 0}
            {"id": 2, "target": 5, "payout_ml": [], "fast_payout_ml": [{"type": "abstract", "class": "MLTokenPregameDoublerTimeExtend", "construct": [600]}], "fast_time": 100}
            {"id": 3, "target": 11, "payout_ml": [], "fast_payout_ml": [{"type": "abstract", "class": "MLTokenPregameDoublerTimeExtend", "construct": [600]}], "fast_time": 100}
            """);
        Sync(play);
        int theme = Track.getInt("theme");
        Assert.True(Track.getInt("end_time") > ServerTime.Now);

        Round(play);
        Assert.Equal(3, Collected.getInt("amount"));
        Assert.Equal([1], Claims(play).Select(Values.Int));
        // A milestone pays once: the same amount sent again brings nothing.
        Assert.Empty(Claims(play));
        Round(play);
        Assert.Equal([2], Claims(play).Select(Values.Int));
        Assert.Equal(ServerTime.Now + 600, Track.getInt("doubler_end_time"));
        play.Time.Advance(TimeSpan.FromSeconds(590)); // too late for another prize of the kind, and the doubler ends during the round
        Round(play);
        Assert.Equal(12, Collected.getInt("amount")); // the last three count twice
        Assert.Equal([3], Claims(play).Select(Values.Int));
        // Milestone 3 came long after its 100 seconds, so its quick prize did not extend the
        // doubler.
        Assert.True(Track.getInt("doubler_end_time") < ServerTime.Now + 600);

        // More is confirmed than was collected, and the server cuts it down: 99 becomes 12.
        Ask(play, static reply => new Server.PregameMilestonesSetConf(99, after: new(reply)));
        Assert.Equal(12, Collected.getInt("amount_confirmed"));

        // Another thing is collected next, and from the beginning.
        play.Time.Advance(TimeSpan.FromSeconds(Track.getInt("end_time") + 1 - ServerTime.Now));
        // The track's end has passed by one second, so this sync starts the next one and sets
        // amounts and claims to zero.
        Sync(play);
        Assert.Equal((0, 0, 0), (Collected.getInt("amount"), Collected.getInt("amount_confirmed"), Track.getInt("claims")));
        Assert.NotEqual(theme, Track.getInt("theme"));
        Assert.True(Track.getInt("end_time") > ServerTime.Now + Day);
    }

    /// <summary>Each next one has 100 seconds; a round takes 20.</summary>
    /// <param name="wait">Before the round that reaches the second one.</param>
    /// <param name="playsOn">Without claiming it first.</param>
    [Theory]
    [InlineData(90, false, 40, 50)]
    [InlineData(110, false, 0, 50)]
    [InlineData(90, true, 40, 50)]
    public void Who_begins_the_round_in_time_is_quick_however_late_they_claim_it(int wait, bool playsOn, int second, int third)
    {
        using Play play = Begin($$"""
            {"id": 1, "target": 2, "payout_ml": [], "fast_payout_ml": [], "fast_time": 0}
            {"id": 2, "target": 5, "payout_ml": [], "fast_payout_ml": [{{Design.Coins(40)}}], "fast_time": 100}
            {"id": 3, "target": 11, "payout_ml": [], "fast_payout_ml": [{{Design.Coins(50)}}], "fast_time": 100}
            """);
        play.MakeLayers();
        Sync(play);
        Round(play);
        // The claim of the first milestone starts the 100 seconds of the second.
        Claims(play);
        // The start of the round decides. After 90 seconds it begins in time and ends at 110, and
        // the quick prize of 40 is still paid; after 110 seconds it begins too late.
        play.Time.Advance(TimeSpan.FromSeconds(wait));
        Round(play);
        // This makes 9, still short of 11, so the late claim below finds the second milestone
        // alone.
        if (playsOn)
            Round(play);
        // Claiming an hour late must not cost the quick prize, which was earned by the round.
        play.Time.Advance(TimeSpan.FromHours(1));
        _ = ModalPregameMilestones.Make();
        play.Host.Run(2);
        Assert.Equal(second > 0, MonoModal.OpenModals[^1].Object.GetAllBelow<VuzavoviPregameMilestones>().ElementAt(1).Object.Find("fast")!.Active);
        Assert.Equal(second, Won());
        // Either way four rounds are played by the next claim, which makes 12. The time for the
        // third milestone counts from the late claim of the second, so its 50 are still paid.
        if (!playsOn)
            Round(play);
        Round(play);
        Assert.Equal(third, Won());

        // Claims and returns by how much the coins grew. Exactly one milestone may be paid, or the
        // difference would mix two prizes.
        int Won()
        {
            int before = Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
            Assert.Single(Claims(play));
            return Game.Me.getRowSet("currencies").getOrCreate(1).getInt("amount") - before;
        }
    }

    [Fact]
    public void What_was_collected_arrives_and_pays_before_the_next_round()
    {
        // Adds 100 to the player's amount of currency 1.
        const string coins = """[{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": 100}]""";
        using Play play = Begin($$"""
            {"id": 1, "target": 2, "payout_ml": {{coins}}, "fast_payout_ml": [], "fast_time": 0}
            {"id": 2, "target": 5, "payout_ml": {{coins}}, "fast_payout_ml": {{coins}}, "fast_time": 100}
            {"id": 3, "target": 11, "payout_ml": {{coins}}, "fast_payout_ml": [], "fast_time": 100}
            """);
        play.MakeLayers();
        Sync(play);
        Round(play);
        Round(play);
        int before = Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
        _ = ModalPregame1.Make(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0]);
        // Long enough for both milestones to be paid one after the other. Nothing here claims
        // them; opening the window does.
        play.Host.Run(12);
        ModalPregame1 modal = MonoModal.OpenModals.OfType<ModalPregame1>().Single();
        // Counted from the last milestone reached: 6 collected less 5 is 1, and 11 less 5 is 6.
        Assert.Equal("1/6", modal.Object.Find("content/milestones/body/bar/label")!.Get<Text>()!.Value);
        // The first milestone pays 100, the second 100 and another 100 to the quick.
        Assert.Equal(before + 300, Game.Me.getRowSet("currencies").getOrCreate(1).getInt("amount"));
        Assert.Equal(Helpers.Number(before + 300), modal.Object.Find("content/coins/body/amount")!.Get<Text>()!.Value);
        Assert.Equal(0, modal.milestones.unconfirmedAmount);
        Assert.True(modal.isInteractable);
    }

    const string Coins = """[{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": 100}]""";

    /// <summary>In front of the last milestone, in time for what it pays to the quick.</summary>
    static ModalPregame1 OpenAtTheLast(Play play)
    {
        play.MakeLayers();
        Sync(play);
        Round(play);
        // The first milestone is claimed here, so that the window finds one left to pay: 6 are
        // collected and the second needs 5.
        Claims(play);
        Round(play);
        _ = ModalPregame1.Make(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0]);
        return MonoModal.OpenModals.OfType<ModalPregame1>().Single();
    }

    /// <summary>
    /// Two milestones, so that the second is also the last. Reached in time it pays 200, half of it
    /// for being quick.
    /// </summary>
    static Play BeginWithTwo(Func<string, string, string?>? answer = null) => Begin($$"""
        {"id": 1, "target": 2, "payout_ml": {{Coins}}, "fast_payout_ml": [], "fast_time": 0}
        {"id": 2, "target": 5, "payout_ml": {{Coins}}, "fast_payout_ml": {{Coins}}, "fast_time": 100}
        """, answer);

    [Fact]
    public void A_surprise_is_named_before_it_flies_off()
    {
        using Play play = Begin("""
            {"id": 1, "target": 2, "payout_ml": [{"type": "payouts_random", "id": 16, "target": 1}], "fast_payout_ml": [], "fast_time": 0}
            {"id": 2, "target": 50, "payout_ml": [], "fast_payout_ml": [], "fast_time": 0}
            """);
        play.MakeLayers();
        Sync(play);
        Round(play);
        Round(play);
        // Taken before the window opens, since opening it claims the milestone and the prize is
        // known by comparison alone.
        Dictionary<int, int> before = PowerUps();
        _ = ModalPregame1.Make(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0]);
        play.Host.Until(static () => Scene.Root.GetBelow<TooltipText>() != null);
        // Single also checks that one kind of power-up grew and no other.
        int won = PowerUps().Single(now => now.Value > before[now.Key]).Key;
        Assert.Equal(TypeSelect.Select("power_ups", won)!.getString("name"), Scene.Root.GetBelow<TooltipText>()!.Object.GetBelow<Text>()!.Value);

        // Has an entry for every power-up in the table, also those the player has none of, so the
        // lookup by key above cannot miss.
        static Dictionary<int, int> PowerUps() => TypeSelect.Select("power_ups")!.rows.ToDictionary(static row => row.id,
            static row => Game.Me!.getRowSet("power_ups").getOrCreate(row.id).getInt("amount"));
    }

    [Fact]
    public void Who_has_reached_one_and_not_come_back_in_time_is_paid_too()
    {
        using Play play = BeginWithTwo();
        Sync(play);
        Round(play);
        Round(play);
        int before = Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
        // Both milestones are reached but unclaimed when the track ends. The next sync pays them,
        // 100 + 100 + 100, and the step checkLeftOvers becomes due.
        play.Time.Advance(TimeSpan.FromSeconds(Track.getInt("end_time") + 1 - ServerTime.Now));
        Sync(play);
        Assert.Equal((before + 300, true), (Game.Me.getRowSet("currencies").getOrCreate(1).getInt("amount"),
            Features.Of<Step>().Single(static step => step.Name == "checkLeftOvers").IsDue));
    }

    [Fact]
    public void What_the_last_milestone_pays_to_the_quick_is_seen_until_it_flies_off()
    {
        using Play play = BeginWithTwo();
        ModalPregame1 modal = OpenAtTheLast(play);
        List<bool> canTap = [];
        // The first entry is taken as the claim begins, when taps must be blocked, the second when
        // it is over and the window is free again.
        modal.milestones.onMilestoneClaim += () => canTap.Add(modal.isInteractable);
        modal.milestones.afterMilestoneClaim += () => canTap.Add(modal.isInteractable);
        play.Host.Until(() => canTap.Count == 2);
        Assert.Equal([false, true], canTap);
        // The quick prize has to stay visible for a while after the claim, and to be gone 6
        // seconds later.
        play.Host.Run(1.5f);
        Assert.True(modal.Object.Find("content/milestones/body/fast")!.Active);
        play.Host.Run(6);
        Assert.False(modal.Object.Find("content/milestones/body/fast")!.Active);
        // With no milestone ahead the bar stays full at the last target, although 6 were
        // collected.
        Assert.Equal("5/5", modal.Object.Find("content/milestones/body/bar/label")!.Get<Text>()!.Value);
    }

    /// <summary>The bar in front of the cards, and the list of all milestones.</summary>
    [Fact]
    public void What_is_next_says_what_it_pays_and_how_long_the_quick_get_more()
    {
        using Play play = Begin($$"""
            {"id": 1, "target": 2, "payout_ml": {{Coins}}, "fast_payout_ml": [], "fast_time": 0}
            {"id": 2, "target": 8, "payout_ml": [{{Design.Coins(70)}}], "fast_payout_ml": [{{Design.Coins(40)}}], "fast_time": 100}
            {"id": 3, "target": 20, "payout_ml": [{{Design.Coins(90)}}], "fast_payout_ml": [{{Design.Coins(50)}}], "fast_time": 500}
            """);
        play.MakeLayers();
        Sync(play);
        Round(play);
        Claims(play);
        // The second milestone's 100 seconds run from this claim, so the times shown are checked
        // against it.
        int claimed = ServerTime.Now;
        _ = ModalPregame1.Make(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0]);
        play.Host.Run(10);
        SceneObject bar = MonoModal.OpenModals.OfType<ModalPregame1>().Single().Object.Find("content/milestones/body")!;
        Check(bar);
        _ = ModalPregameMilestones.Make();
        play.Host.Run(2);
        VuzavoviPregameMilestones[] all = [.. MonoModal.OpenModals[^1].Object.GetAllBelow<VuzavoviPregameMilestones>()];
        // The list begins with the highest milestone: the third is ahead, the second is next, the
        // first is claimed.
        Assert.Equal(["StateFuture", "StateIncomplete", "StateComplete"], all.Select(static one => one.state!.GetType().Name));
        Check(all[1].Object);
        // The third has a quick prize too, but it is not shown before its turn.
        Assert.False(all[0].Object.Find("fast")!.Active);
        // Together with the 12 seconds above this passes the limit of 100, and the quick prize
        // must vanish from both the list and the bar.
        play.Host.Run(100);
        Assert.False(all[1].Object.Find("fast")!.Active);
        Assert.False(bar.Find("fast")!.Active);

        void Check(SceneObject next)
        {
            Assert.Equal((70, 40), (Promise.Things(next.Find("prize")!).Values.Single(), Promise.Things(next.Find("fast")!).Values.Single()));
            // One second of leeway, as the clock shown may be a second behind.
            Assert.InRange(TimeCheck.SecondsAt(next.Find("fast")!), claimed + 99 - ServerTime.Now, claimed + 100 - ServerTime.Now);
        }
    }

    /// <summary>The answer comes when the window is gone.</summary>
    [Fact]
    public void Whoever_leaves_while_a_milestone_pays_finds_all_numbers_in_step()
    {
        // Begins open, so that the replies needed to get to the window pass through. Declared
        // before play and thus disposed after it, because the replies wait on it.
        using var answers = new ManualResetEventSlim(true);
        using Play play = BeginWithTwo((command, reply) =>
        {
            answers.Wait();
            return reply;
        });
        ModalPregame1 modal = OpenAtTheLast(play);
        // Closes the gate as the claim starts, so its reply stays out until Set is called below.
        modal.milestones.onMilestoneClaim += answers.Reset;
        play.Host.HoldsClock = false;
        play.Await(() => !answers.IsSet);
        Assert.True(MonoShared.AreUpdatesPaused);
        // The window goes while the reply is still held back. Closing it has to lift the pause of
        // updates, which the reply can no longer do for it.
        modal.forceClose();
        play.Host.Run(1);
        Assert.False(MonoShared.AreUpdatesPaused);
        answers.Set();
        play.Host.HoldsClock = true;
        play.Host.Run(1);
        // The late reply must still be taken in: one claim before the window and one from it.
        Assert.Equal(2, Track.getInt("claims"));
    }

    [Fact]
    public void It_lies_on_the_cards_until_the_last_prize_is_reached()
    {
        using Play play = new(Give.Allow(Design.With(_room)));
        play.MakeLayers();
        Sync(play);
        int last = TypeSelect.Select("pregame_milestones")!.rows.Max(static row => row.getInt("target"));
        (int shown, bool lies) = With(last - 1);
        Assert.True(lies);
        // At the last target the window shows one reward less, and the round just begun no longer
        // has item 40 on its cards.
        Assert.Equal((shown - 1, false), With(last));

        (int Shown, bool Lies) With(int collected)
        {
            Give.Cell(play, "currencies", 20, "amount", collected);
            ServerRequest begun = Ask(play, static reply => new Server.BingoGameBegin(2, 91, 1, after: new(reply)));
            _ = ModalPregame1.Make(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0]);
            ModalPregame1 modal = MonoModal.OpenModals.OfType<ModalPregame1>().Single();
            int shown = modal.Object.GetAllBelow<VuzavoviPregameRewards1>().Count();
            // Closed before the next call, which looks for its window with Single.
            modal.closeNoAnimation();
            play.Host.Run(1);
            return (shown, Values.Text(begun.parsed!["data"]).Contains("\"40\""));
        }
    }

    [Fact]
    public void Their_window_has_a_place_for_what_comes_up_by_itself()
    {
        using Play play = new(Design.With(("roll_calls", """
            {"id": 990, "name": "News", "roll_call_type": "PrefabKey", "roll_call_data": {"prefab_key": "modal_boost_unlock"}, "active": 1,
            "req_ml": [], "priority": 1, "active_locations": [13], "force_time": -1, "max_roll_calls": -1}
            """)));
        play.MakeLayers();
        Sync(play);
        _ = ModalPregameMilestones.Make();
        // The window that comes up by itself opens over the list of milestones, and closing it
        // must make the list respond to taps again.
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalBoostUnlock>().Any());
        MonoModal.OpenModals.OfType<ModalBoostUnlock>().Single().close();
        play.Host.Run(1);
        Assert.True(MonoModal.OpenModals.OfType<ModalPregameMilestones>().Single().isInteractable);
    }
}
