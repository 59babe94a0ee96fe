/*
 * Tests the prize wheel, from its arm and its table of sums to the commands GyrvaneBegin and
 * GyrvaneEnd. Most window tests give the player a ticket, open the wheel with TryPopGyrvanes and
 * compare the coins before and after. Begin decides a stop and stores it in cached_results, the
 * player goes on or stops, and End pays for the stops made. PlayToEnd drives such a game and
 * returns what the table promised. Tests that need known sums replace gyrvane_spins by a few
 * places of their own, so the wheel can stop at one value only.
 */
using System.Numerics;

namespace GameTests;

public class PrizeWheelTests
{
    /// <summary>
    /// A row of gyrvane_spins. With weight 0 a place gives its sum a line in the table, while the
    /// wheel doesn't stop there.
    /// </summary>
    static string Place(int id, int value, int group, int weight, int coins) => $$"""
        {"id": {{id}}, "value": {{value}}, "sequence": 7, "group": {{group}}, "weight": {{weight}}, "payout_ml": [{{Design.Coins(coins)}}]}
        """.Trim();

    /// <summary>
    /// One ticket on wheel 1, so a second game can't begin once it is used.
    /// </summary>
    static readonly (string, string) _ticket = ("new_player", """{"id": 90, "row_set": "gyrvanes", "key": "1", "data": {"amount": 1}}""");

    /// <summary>A wheel that has one number only, a prize for a dollar, and a bonus wheel that stops at a quarter.</summary>
    static (string, string) Only(int value) => ("gyrvane_spins", $$"""
        {"value": "int", "sequence": "int", "group": "int", "weight": "int", "payout_ml": "rule"}
        {{Place(1, value, 1, 1, 2 * value)}}
        {{Place(2, 25, 2, 1, 25)}}
        {{Place(3, 100, 1, 0, 500)}}
        """);

    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    /// <summary>
    /// Finds the wheel under other windows too, while PlayToEnd looks at the top window only.
    /// </summary>
    static ModalGyrvane? Wheel => MonoModal.OpenModals.OfType<ModalGyrvane>().LastOrDefault();

    /// <summary>
    /// Two different offers may follow the last game, and either one counts.
    /// </summary>
    static bool IsOffering(ModalGyrvane? wheel) => wheel != null && (wheel.Object.Find("adOffer/display")!.Active || wheel.Object.Find("goldenOffer/display")!.Active);

    /// <summary>A game on the wheel of the day that has stopped at these.</summary>
    static GyrvaneResult After(params int[] values) =>
        new(RuleWorld.Instance, 1, [.. values.Select(static value => GyrvaneResult.Group(RuleWorld.Instance, 1).First(place => place.Int("value") == value))]);

    /// <summary>Spins whenever there is an arm to pull, and answers what it is asked: goes on so many times, and wants no offer.</summary>
    /// <returns>What the table of sums says where the player stands at last.</returns>
    internal static int PlayToEnd(Play play, Task closed, int again)
    {
        // answered holds the number of spins whose question has been answered, so one choice isn't
        // tapped twice while the options still show.
        int answered = 0, promised = 0, consolation = 0;
        VexmorRow mine = Game.Me!.getRowSet("gyrvanes").getOrCreate(1);
        play.Host.Until(() =>
        {
            switch (MonoModal.OpenModals.LastOrDefault())
            {
                case ModalConfirm question: question.tapYes(); break;
                case ModalItemsReceived won: won.tapClaim(); break;
                case ModalGyrvane wheel when wheel.Object.Find("options")!.Active:
                    // The player's row has one entry for each decided stop, so the count tells
                    // which choice this is; without a map there is nothing to answer yet.
                    if ((mine["cached_results"] as Map)?.Count is not { } spins || spins == answered)
                        break;
                    answered = spins;
                    // Both figures are read before the tap, since the table may be gone once the
                    // game goes on.
                    consolation = Promise.NumberAt(wheel.Object.Find("table/panel/rest/bust/amount")!);
                    // A sum without a line gives 0, and then the consolation is returned. After 40
                    // and 40 there is no line for 80, and a third 40 goes over a dollar, so the
                    // consolation is indeed what gets paid.
                    promised = wheel.Object.GetAllBelow<VuzavoviGyrvanePayoutTable>().Find(static sum => sum.isCurrent) is { } sum
                        ? Promise.NumberAt(sum.Object.Find("prize")!) : 0;
                    // With again at 1, the first question is answered by going on and the second
                    // by stopping.
                    if (spins <= again)
                        wheel.tapContinuePlaying();
                    else
                        wheel.tapStopButton();
                    break;
                case ModalGyrvane { isInteractable: true } wheel when wheel.Object.GetBelow<GyrvaneArm>() is { } arm: Pull(play, arm); break;
                case ModalGyrvane wheel when IsOffering(wheel): wheel.processBackInput(); break;
            }
            return closed.IsCompleted;
        }, within: 200);
        return promised > 0 ? promised : consolation;
    }

    static void Pull(Play play, GyrvaneArm arm)
    {
        // A drag that fails may be dropped, because PlayToEnd pulls again on a later turn.
        try
        {
            play.Host.Drag(arm.Object, new Vector2(0, -300), 0.2f);
        }
        catch (InvalidOperationException)
        {
            // something lies over it, or the wheel is still on its way
        }
    }

    [Fact]
    public void Whoever_has_met_the_wheel_is_asked_once_whether_they_want_messages()
    {
        using var play = new Play(Design.With(_ticket));
        play.MakeLayers();
        // The parts of a tuple are evaluated from left to right, so the first lesson is over
        // before the second begins.
        Assert.Equal((true, false), (IsAsked(), IsAsked()));

        bool IsAsked()
        {
            Task lesson = LobbyLesson.Of(Constants.Tutorial.DailyReward.Key)!.Play();
            play.Host.Until(static () => Wheel != null);
            // Closed without a spin, as having met the wheel is enough to be asked.
            Wheel!.close();
            // Either the lesson ends by itself or it waits at the question; only the second means
            // that the player was asked.
            play.Host.Until(() => lesson.IsCompleted || MonoModal.OpenModals.OfType<ModalNotificationsPrompt>().Any());
            bool isAsked = !lesson.IsCompleted;
            if (isAsked)
                MonoModal.OpenModals[^1].close();
            play.Host.Until(() => lesson.IsCompleted);
            return isAsked;
        }
    }

    /// <summary>It is held still for a while, as a mouse is before its button is let go.</summary>
    [Theory]
    [InlineData(240, true)]
    [InlineData(10, false)]
    public void A_lever_spins_the_wheel_unless_it_was_pushed_back_up(float end, bool spins)
    {
        using var play = new Play(Design.With(_ticket));
        play.MakeLayers();
        _ = Helpers.TryPopGyrvanes();
        play.Host.Until(static () => Wheel?.Object.GetBelow<GyrvaneArm>() != null);
        play.Host.Run(10); // Ridar has said how it works
        GyrvaneArm arm = Wheel!.Object.GetBelow<GyrvaneArm>()!;
        Vector2 knob = arm.Object.WorldRect.Center;
        // The knob goes 40 down, then 241, then to end: 240 leaves it low, while 10 brings it
        // nearly back to the top before it is let go.
        foreach ((PointerPhase phase, float down) in ((PointerPhase, float)[])
            [(PointerPhase.Down, 0), (PointerPhase.Move, 40), (PointerPhase.Move, 241), (PointerPhase.Move, end), (PointerPhase.Up, end)])
        {
            Input.Pointer(0, phase, Screen.ToPixels(knob - new Vector2(0, down)));
            play.Host.Run(1.5f);
        }
        // The arm goes away when it has set off a spin, so an active arm means that nothing
        // happened.
        Assert.Equal(spins, !arm.Object.Active);
    }

    /// <summary>
    /// One spin pays twice its value, so 40 gives 80. Two give 80 + 80, as their sum has no line.
    /// Three come to 120, over a dollar, and leave the consolation of 10. Twice 50 is exactly 100
    /// and pays 500, with 25 from the bonus wheel.
    /// </summary>
    [Theory]
    [InlineData(40, 0, 80)]
    [InlineData(40, 1, 160)]
    [InlineData(40, 2, 10)] // over a dollar
    [InlineData(50, 1, 525)] // exactly one, and the bonus
    public void What_the_wheel_stops_at_adds_up_to_a_dollar(int value, int again, int won)
    {
        using var play = new Play(Design.With(_ticket, Only(value)));
        play.MakeLayers();
        int before = Coins;
        Task closed = Helpers.TryPopGyrvanes();
        int promised = PlayToEnd(play, closed, again);
        Assert.Equal(won, Coins - before);
        if (again != 1)
            Assert.Equal(won, promised); // what two come to has no line of its own
        // The ticket is used up, so nothing opens and the task is complete at once.
        Assert.True(Helpers.TryPopGyrvanes().IsCompleted);
    }

    /// <summary>They needn't listen to him first.</summary>
    [Fact]
    public void Who_pulls_while_Ridar_still_explains_spins_the_wheel()
    {
        using var play = new Play(Design.With(_ticket));
        play.MakeLayers();
        _ = Helpers.TryPopGyrvanes();
        play.Host.Until(static () => Wheel?.Object.GetBelow<GyrvaneArm>() != null);
        play.Host.Run(1);
        // He has to be there before the tap, or the test would not show that the pull cuts him
        // short.
        Assert.True(SharedMascot.GetInstance().Object.IsLive);
        play.Host.Tap(Wheel!.Object.GetBelow<GyrvaneArm>()!.Object);
        play.Host.Run(2);
        Assert.False(SharedMascot.GetInstance().Object.IsLive);
        play.Host.Until(static () => Wheel!.Object.Find("options")!.Active, within: 8);
    }

    [Fact]
    public void Who_left_while_Ridar_walked_in_spins_the_wheel_the_next_time()
    {
        using var play = new Play(Design.With(_ticket));
        play.MakeLayers();
        _ = Helpers.TryPopGyrvanes();
        // Escape comes as soon as he appears, before the arm is waited for; what is left of that
        // visit must not block the arm of the next window.
        play.Host.Until(static () => SharedMascot.GetInstance().Object.IsLive);
        play.Host.Press(Key.Escape);
        play.Host.Until(static () => Wheel == null);
        _ = Helpers.TryPopGyrvanes();
        play.Host.Until(static () => Wheel?.Object.GetBelow<GyrvaneArm>() != null);
        play.Host.Run(1);
        play.Host.Tap(Wheel!.Object.GetBelow<GyrvaneArm>()!.Object);
        play.Host.Until(static () => Wheel!.Object.Find("options")!.Active, within: 10);
    }

    /// <summary>The hand takes a second for it, and is slow at its end.</summary>
    [Fact]
    public void The_pull_that_the_hand_shows_spins_the_wheel_also_when_the_clocks_second_changes()
    {
        using var play = new Play(Design.With(_ticket));
        play.MakeLayers();
        _ = Helpers.TryPopGyrvanes();
        play.Host.Until(static () => Wheel?.Object.GetBelow<GyrvaneArm>() != null);
        play.Host.Run(10); // Ridar has said how it works
        int second = ServerTime.Now;
        // Waits for a change of the second and a little more, so that the next change falls into
        // the slow end of the pull.
        play.Host.Until(() => ServerTime.Now > second);
        play.Host.Run(0.2f);
        GyrvaneArm arm = Wheel!.Object.GetBelow<GyrvaneArm>()!;
        Vector3 from = Wheel.Object.Find("anchor/pullFrom")!.WorldPosition, way = Wheel.Object.Find("anchor/pullTo")!.WorldPosition - from;
        // left falls from 1 to 0 and is squared, which slows the hand down: at step 15 it is 0.5
        // and three quarters of the way are done. Step 31 stays at the end and lets go.
        for (int step = 0; step <= 31; step++)
        {
            float left = Math.Max(0, 1 - step / 30f);
            Vector3 at = from + way * (1 - left * left);
            Input.Pointer(0, step == 0 ? PointerPhase.Down : step <= 30 ? PointerPhase.Move : PointerPhase.Up, Screen.ToPixels(new(at.X, at.Y)));
            play.Host.Step();
        }
        Assert.False(arm.Object.Active);
    }

    /// <summary>Nobody finds a button that would cost them the jackpot, and the back key leads through it.</summary>
    [Fact]
    public void Whoever_has_a_dollar_gets_the_jackpot_with_its_bonus_however_they_hurry()
    {
        using var play = new Play(Design.With(_ticket, Only(100)));
        play.MakeLayers();
        int before = Coins;
        Task closed = Helpers.TryPopGyrvanes();
        play.Host.Until(static () => Wheel?.Object.GetBelow<GyrvaneArm>() != null);
        play.Host.Tap(Wheel!.Object.GetBelow<GyrvaneArm>()!.Object);
        play.Host.Until(() =>
        {
            // Unchanged coins mean that the jackpot isn't paid yet, and until then the close
            // button must not show.
            Assert.False(Coins == before && Wheel?.Object.Find("close")!.Active == true);
            play.Host.Press(Key.Escape);
            return closed.IsCompleted;
        });
        // The first place with value 100 pays 2 × 100, and the bonus wheel adds 25.
        Assert.Equal(225, Coins - before);
    }

    /// <summary>Every command is refused once and its reply lost once; and the player leaves after the first spin.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_game_is_lost_and_none_counts_twice(bool leaves)
    {
        HashSet<string> refused = [], lost = [];
        static bool IsOfWheel(string command) => command is "GyrvaneBegin" or "GyrvaneEnd";
        using var play = new Play(options => Design.With(_ticket)(options) with
        {
            Refuses = command => IsOfWheel(command) && refused.Add(command),
            AlterReply = (command, reply) => IsOfWheel(command) && reply.Contains("\"code\":1") && lost.Add(command) ? null : reply,
        });
        play.MakeLayers();
        VexmorRow mine = Game.Me!.getRowSet("gyrvanes").getOrCreate(1);
        int before = Coins;
        Task closed = Helpers.TryPopGyrvanes();
        if (leaves)
        {
            // Answer returns false in any case, so it only taps questions away while the wait
            // looks for the arm.
            play.Host.Until(static () => Wheel!.Object.GetBelow<GyrvaneArm>() != null || Answer());
            // The arm isn't pulled here. Once the stop is in the player's row the game is decided,
            // and leaving must not undo it.
            play.Host.Until(() => mine["cached_results"] is Map || Answer());
            play.Host.Run(1);
            play.Host.Until(() => !Answer());
            Wheel!.close();
            play.Host.Until(() => closed.IsCompleted);
            // The ticket is spent, yet the wheel can be played because the stored stop is still to
            // be paid.
            Assert.Equal((0, true), (mine.getInt("amount"), ModalGyrvane.canSpinAny));
            closed = Helpers.TryPopGyrvanes();
        }
        int stop = 0;
        // Takes the row of the first stop while just one result is stored; other updates keep what
        // is known.
        mine.onUpdate += row => stop = row["cached_results"] is Map { Count: 1 } results ? results.GetList<int>("1")[0] : stop;
        // After leaving, the result is already in the row, and there may be no further update to
        // tell of it.
        if (mine["cached_results"] is Map { Count: 1 } known)
            stop = known.GetList<int>("1")[0];
        int promised = PlayToEnd(play, closed, again: 0);
        Assert.Equal(Coins - before, promised);
        Assert.Equal(1, mine.getInt("claims"));
        Assert.False(ModalGyrvane.canSpinAny);
        // After() holds no stops, so PrizeAt gives what this value pays as the first spin.
        Assert.Equal(After().PrizeAt(TypeSelect.Select("gyrvane_spins", stop)!.getInt("value")), Coins - before);

        static bool Answer()
        {
            if (MonoModal.OpenModals[^1] is not ModalConfirm question)
                return false;
            question.tapYes();
            return false;
        }
    }

    [Fact]
    public void What_Ridar_celebrates_on_the_bonus_wheel_pays_more_than_coins()
    {
        using var play = new Play();
        IDesignRow dollar = GyrvaneResult.Group(RuleWorld.Instance, 1)[0];
        IReadOnlyList<IDesignRow> bonus = GyrvaneResult.Group(RuleWorld.Instance, TypeSelect.Select("gyrvanes", 1)!.getInt("bonus_group"));
        // Assert.All passes on an empty list, so this has to be checked first.
        Assert.NotEmpty(bonus);
        // The dollar comes first in the stops, as the bonus wheel is reached only through it. A
        // prize to celebrate is one with more than one token.
        Assert.All(bonus, place => Assert.Equal(place.Rule("payout_ml", RuleWorld.Instance).tokens.Count > 1,
            new GyrvaneResult(RuleWorld.Instance, 1, [dollar, place]).isBonusPrize));
    }

    /// <summary>Nobody learns where the next spin stops before they have decided to make it, and no spin can be left out.</summary>
    [Fact]
    public void A_stop_that_is_decided_counts()
    {
        using var play = new Play(Design.With(_ticket));
        VexmorRow mine = Game.Me!.getRowSet("gyrvanes").getOrCreate(1);
        List<int> codes = [];
        void End(int spins) => play.Ask(done => _ = new Server.GyrvaneEnd(1, spins, after: reply => { codes.Add(reply.code); done(); }));
        void Begin() => play.Ask(done => _ = new Server.GyrvaneBegin(1, after: reply => { codes.Add(reply.code); done(); }));
        // The codes below, in order: there is nothing to end yet, two begins decide two stops,
        // ending after 1 is refused because 2 are decided, ending after 2 succeeds, a second end
        // finds no game, and a new begin has no ticket.
        End(0);
        Begin();
        // The first begin has decided one stop and no more.
        Assert.Single((Map)mine["cached_results"]);
        Begin();
        End(1);
        End(2);
        End(2);
        Begin();
        Assert.Equal([0, 1, 1, 0, 1, 0, ReplyCode.CantAfford], codes);
    }

    /// <summary>The second one was once used up by who had come back for the first.</summary>
    [Fact]
    public void A_golden_spin_is_there_until_it_is_made()
    {
        using var play = new Play();
        play.MakeLayers();
        TypeRow wheel = TypeSelect.Select("gyrvanes", ModalGyrvane.PremiumWheelId)!;
        List<int> codes = [];
        // Bought and used twice, since the second spin must be there although the first one is
        // gone.
        for (int times = 0; times < 2; times++)
        {
            // A new flag for each purchase, so the second wait can't pass on the first payment.
            bool isPaid = false;
            IHelpsToPay.For(wheel.getVXM("cost_ml"), () => isPaid = true, null, Helpers.CreatePurchaseLogData("modal_gyrvane", ExchangeNode.Get(wheel)!));
            PurchaseTests.Choose(play, "first");
            play.Host.Until(() => isPaid);
            Task<VexmorMLNode> given = PublishingIAP.Unfinished(); // as after a new start
            play.Host.Until(() => given.IsCompleted);
            Assert.True(ModalGyrvane.canSpin(wheel));
            play.Ask(done => _ = new Server.GyrvaneBegin(wheel.id, after: reply => { codes.Add(reply.code); done(); }));
            play.Ask(done => _ = new Server.GyrvaneEnd(wheel.id, 1, after: reply => { codes.Add(reply.code); done(); }));
            // A spin that has been ended must not be left over, or the next turn could begin
            // without paying.
            Assert.False(ModalGyrvane.canSpin(wheel));
        }
        Assert.Equal([1, 1, 1, 1], codes);
    }

    /// <summary>Players of before have paid for three, have made one, and were told that all were used.</summary>
    [Fact]
    public void Golden_spins_that_were_lost_come_back_once()
    {
        const string Order = """{"product": 280001, "offer": "gyrvanes.2", "credited": 1, "given": 2}""";
        // Three orders were given and one spin was made, so two are owed, although the counts in
        // iaps and gyrvanes leave none.
        using var play = new Play(Design.With(("new_player", string.Join('\n',
            Design.Row(90, "orders", "1", Order), Design.Row(91, "orders", "2", Order), Design.Row(92, "orders", "3", Order),
            Design.Row(93, "iaps", "280001", """{"buys": 3, "uses": 4}"""), Design.Row(94, "gyrvanes", "2", """{"claims": 3, "claims_lifetime": 1}""")))));
        List<int> codes = [];
        for (int spin = 0; spin < 3; spin++)
        {
            // A day passes before each begin and the third still fails, so the two spins come back
            // once and not daily.
            play.Time.Advance(TimeSpan.FromDays(1));
            play.Ask(done => _ = new Server.GyrvaneBegin(ModalGyrvane.PremiumWheelId, after: reply => { codes.Add(reply.code); done(); }));
            // Ends the game so that the next begin needs a spin of its own. Its code is dropped,
            // as the third end has no game to close.
            play.Ask(static done => _ = new Server.GyrvaneEnd(ModalGyrvane.PremiumWheelId, 1, after: _ => done()));
        }
        Assert.Equal([1, 1, ReplyCode.CantAfford], codes);
    }

    /// <summary>
    /// The cases agree with 18 degrees a place, turned forwards only: 9 × 18 = 162; from 171 that
    /// is −9, so 351 the long way round; and from 355 to place 0 it is 5.
    /// </summary>
    [Theory]
    [InlineData(0, 9, 162)]
    [InlineData(171, 9, 351)]
    [InlineData(355, 0, 5)]
    public void The_wheel_turns_on_to_the_place(float angle, int sequence, float missing) => Assert.Equal(missing, GyrvaneWheel.Missing(angle, sequence));

    /// <summary>
    /// A total of 0 means that no spin was made. value is the sum whose line is asked for, not the
    /// next stop, and 100 pays the same from 0 and from 40.
    /// </summary>
    [Theory]
    [InlineData(40, 60, 60)]
    [InlineData(40, 25, 25)]
    [InlineData(0, 100, 250)]
    [InlineData(40, 100, 250)]
    public void The_table_says_what_each_sum_pays(int total, int value, int prize)
    {
        using var play = new Play();
        Assert.Equal(prize, (total > 0 ? After(total) : After()).PrizeAt(value));
    }

    /// <summary>With Mega rooms a cent is worth 1.7 coins, and each spin is paid in whole ones.</summary>
    [Theory]
    [InlineData(0, 26)]
    [InlineData(1, 52)]
    [InlineData(2, 78)]
    public void Half_coins_are_promised_as_they_are_paid(int again, int won)
    {
        // One spin is 15 × 1.7 = 25.5 and pays 26, so three pay 78, while 45 × 1.7 = 76.5 would
        // round to 77. The sums 30 and 45 are places of weight 0, so the table has lines for them.
        using var play = new Play(Give.Allow(Design.With(_ticket, ("gyrvane_spins", $$"""
            {"value": "int", "sequence": "int", "group": "int", "weight": "int", "payout_ml": "rule"}
            {{Place(1, 15, 1, 1, 15)}}
            {{Place(2, 30, 1, 0, 30)}}
            {{Place(3, 45, 1, 0, 45)}}
            {{Place(4, 100, 1, 0, 250)}}
            """))));
        play.MakeLayers();
        Give.Cell(play, "personal", "", "economy_level", 3);
        // Declarations run from left to right, so the coins are read before PlayToEnd plays the
        // game.
        int before = Coins, promised = PlayToEnd(play, Helpers.TryPopGyrvanes(), again);
        Assert.Equal((won, won), (promised, Coins - before));
    }

    [Fact]
    public void All_tickets_are_played_before_anything_is_offered()
    {
        using var play = new Play(Give.Allow(Design.With(Only(40))));
        play.MakeLayers();
        Give.Cell(play, "gyrvanes", 1, "amount", 3);
        int before = Coins;
        Task closed = Helpers.TryPopGyrvanes();
        play.Host.Until(() =>
        {
            // The order matters: a prize is taken first, then the options are answered by
            // stopping, and only a free wheel is spun, here with Enter.
            if (MonoModal.OpenModals is [.., ModalItemsReceived won])
                won.tapClaim();
            else if (Wheel?.Object.Find("options")!.Active == true)
                Wheel.tapStopButton();
            else if (Wheel?.Object.GetBelow<GyrvaneArm>() != null)
                play.Host.Press(Key.Enter);
            return closed.IsCompleted || IsOffering(Wheel);
        }, within: 200);
        // Three tickets pay 2 × 40 each, and the offer shows only with no spin left.
        Assert.Equal((3 * 80, false, true), (Coins - before, ModalGyrvane.canSpinAny, IsOffering(Wheel)));
    }
}
