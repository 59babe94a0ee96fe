/*
 * Checks the grand prize event from its start to the payment at its end, with a server that
 * accepts Give.Cell. The constructor moves the clock to a day on which the event begins and starts
 * it, so each test finds it running; xUnit makes a new instance, and with it a new Play, for each
 * test. Requests go through Ask, which waits for the server's answer. Some tests tap through the
 * window, others send claims and rounds directly. The event is a tree of doors, rooms and prizes.
 */
namespace GameTests;

public sealed class GrandPrizeTests : IDisposable
{
    /// <summary>
    /// In days: the event comes every 42 days, counted from day 30. Occasion and the constructor
    /// both build on these.
    /// </summary>
    const int Day = 86400, Every = 42, From = 30, Calendar = 201;
    const string Items = "pavilo_quorvent_consumer_items";

    readonly Play play = new(Give.Allow());

    public GrandPrizeTests()
    {
        play.MakeLayers();
        Give.Cell(play, "payouts_milestones", 1, "claims", 12);
        // Moves on to the next day that leaves 30 when divided by 42. Day 100 leaves 16, so it
        // advances 14 days to day 114. Adding Every keeps the difference from being negative, and
        // the last remainder turns a full 42 into 0.
        play.Time.Advance(TimeSpan.FromDays((From - ServerTime.Now / Day % Every + Every) % Every));
        Assert.True(Ask(reply => new Server.PaviloQuorventEventStart(Occasion, after: reply)).wasSuccessful);
    }

    public void Dispose() => play.Dispose();

    /// <summary>
    /// The calendar's number followed by the count of the occasion: on day 114 it is 20100002.
    /// Seven days later the division still gives 2, so an ended event is asked for by the same
    /// number.
    /// </summary>
    static int Occasion => Calendar * 100_000 + (ServerTime.Now / Day - From) / Every;

    static ModalPaviloQuorvent Window => MonoModal.OpenModals.OfType<ModalPaviloQuorvent>().Single();

    ServerRequest Ask(Func<Action<ServerRequest>, ServerBase.ServerCommand> send)
    {
        ServerRequest? answer = null;
        // The answer is stored before done is called, so it is there when the wait is over.
        play.Ask(done => _ = send(reply => { answer = reply; done(); }));
        return answer!;
    }

    /// <summary>
    /// Read from the window anew each time, since it changes with the prize that is tapped.
    /// </summary>
    static List<VuzavoviConsumerItem> Price => Window.Object.Find("panel/paper/StateRoom/price")!.GetAllBelow<VuzavoviConsumerItem>();

    bool Claims(ExchangeNode node) => Ask(reply => node.claim(onAfterProcess: new(reply))).wasSuccessful;

    static int Found => Game.Me!.getRowSet(Items).Sum(static item => item.getInt("amount"));

    /// <summary>Takes what is shown of a reward, until the window can be used again.</summary>
    void Settle()
    {
        // The rewards need time to come up. Without this, the window could look usable before they
        // have begun.
        play.Host.Run(2);
        play.Host.Until(static () =>
        {
            // The condition also acts: while waiting, it claims each reward window as soon as that
            // can be tapped.
            MonoModal.OpenModals.OfType<ModalItemsReceived>().LastOrDefault(static shown => shown.isInteractable)?.tapClaim();
            return Window.isInteractable && MonoModal.OpenModals[^1] == Window;
        });
        play.Host.Run(1);
    }

    /// <summary>
    /// Buys three prizes in each of six rooms by tapping, then checks that nothing can be claimed a
    /// second time.
    /// </summary>
    [Fact]
    public void Room_after_room_leads_to_the_grand_prize_and_each_is_paid_once()
    {
        ExchangeNode prize = PaviloQuorvent.Event.children[0].children[0].children[0], later = PaviloQuorvent.Event.children[1].children[0].children[0];
        Assert.False(Claims(prize)); // there is nothing to pay with
        for (int kind = 1; kind <= 4; kind++)
            Give.Cell(play, Items, kind, "amount", 100);
        // There is enough to pay with now, so what refuses this one is the order: it lies behind
        // the second door. The event as a whole can't be claimed ahead of its prizes either.
        Assert.False(Claims(later));
        Assert.False(Claims(PaviloQuorvent.Event));

        ModalPaviloQuorvent.Make();
        play.Host.Run(3);
        for (int room = 0; room < 6; room++)
        {
            // The rooms alternate between the two places: 0, 2 and 4 are at place1, 1, 3 and 5 at
            // place2.
            play.Host.Tap(Window.Object.Find($"panel/paper/place{room % 2 + 1}")!.Children[0].Find("zoom/tap")!);
            play.Host.Run(2);
            for (int i = 0; i < 3; i++)
            {
                play.Host.Tap(Window.Object.Find($"panel/paper/place{room % 2 + 1}")!.Children[0].Find($"zoom/prize{i + 1}")!);
                play.Host.Run(0.1f);
                // Each item shows two numbers, and the smaller one is the price as long as the
                // player has at least that many: 100 and 3 give 3.
                int price = Price.Sum(static item => Promise.Numbers(item.Object).Min()), found = Found; // beside how many the player has
                play.Host.Tap(Window.Object.Find("panel/paper/StateRoom/take")!);
                Settle();
                Assert.Equal(found - price, Found);
                if (i > 0)
                    continue;
                // The first prize is tapped once more after it was paid, and no price may appear
                // for it.
                play.Host.Tap(Window.Object.Find($"panel/paper/place{room % 2 + 1}")!.Children[0].Find("zoom/prize1")!);
                play.Host.Run(0.1f);
                Assert.Empty(Price); // it is the player's
            }
        }
        Assert.True(PaviloQuorvent.Event.claimed);
        Assert.All(PaviloQuorvent.Event.children.SelectMany(static door => door.children).SelectMany(static room => room.children), static prize => Assert.Equal(1, prize.claims));
        Assert.False(Claims(prize));
        Assert.False(Claims(PaviloQuorvent.Event));
        int left = Found;
        for (int round = 0; round < 10; round++)
            Round();
        Assert.Equal(left, Found); // there is nothing left to pay for
    }

    [Fact]
    public void What_is_short_for_a_prize_has_another_color()
    {
        ModalPaviloQuorvent.Make();
        play.Host.Run(3);
        play.Host.Tap(Window.Object.Find("panel/paper/place1")!.Children[0].Find("zoom/tap")!);
        play.Host.Run(2);
        int price = Price[0].target;
        // One too few must look different from just enough, and just enough the same as one more.
        Assert.NotEqual(Shown(price - 1), Shown(price));
        Assert.Equal(Shown(price), Shown(price + 1));

        Color Shown(int found)
        {
            // All four kinds get the same amount, so it doesn't matter which of them the price
            // asks for.
            for (int kind = 1; kind <= 4; kind++)
                Give.Cell(play, Items, kind, "amount", found);
            play.Host.Run(1);
            // Single also demands that all texts of the item have one color.
            return Price[0].Object.GetAllBelow<Text>().Select(static text => text.Color).Distinct().Single();
        }
    }

    [Fact]
    public void Bingos_find_what_pays_for_it_until_the_event_is_over()
    {
        for (int round = 0; round < 10 && Found == 0; round++)
            Round();
        // The loop stops at the first round that finds something, so this is the yield of one
        // round with two cards of one bingo each.
        Assert.InRange(Found, 1, 2);
        Give.Cell(play, Items, 1, "amount", 100);
        play.Time.Advance(TimeSpan.FromDays(7));
        // There are items to pay with, so it is the end of the event that refuses the claim.
        Assert.False(Claims(PaviloQuorvent.Event.children[0].children[0].children[0]));
        int before = Found;
        for (int round = 0; round < 10; round++)
            Round();
        Assert.Equal(before, Found);
    }

    /// <summary>Better rooms bring rarer things. Events bring all of them everywhere.</summary>
    [Fact]
    public void Whoever_stays_in_the_first_rooms_finds_crowns_in_events()
    {
        const int crown = 4, rounds = 60, safe = 1;
        Give.Cell(play, "feature_unlocks", Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms, "claims", 1);
        Give.Cell(play, "event_bingo_groups", safe, "start_time", 1);
        Give.Cell(play, "event_bingo_groups", safe, "end_time", 2000000000);
        // The ordinary rooms have to come first: a crown from the event rooms would still be there
        // and spoil their check.
        foreach (int exchange in (ReadOnlySpan<int>)[Constants.ExchangeIds.BingoRooms, Constants.ExchangeIds.EventBingoRooms])
        {
            for (int round = 0; round < rounds && Crowns() == 0; round++)
                Round(exchange);
            // Ordinary rooms must go through all sixty rounds without a crown; event rooms must
            // bring one within them.
            Assert.Equal(exchange == Constants.ExchangeIds.EventBingoRooms, Crowns() > 0);
        }

        static int Crowns() => Game.Me!.getRowSet(Items).getOrCreate(crown).getInt("amount");
    }

    [Fact]
    public void What_was_found_and_not_taken_is_paid_when_the_event_ends_with_the_rooms_that_are_whole_then()
    {
        ExchangeNode room = PaviloQuorvent.Event.children[0].children[0], next = room.siblingNext!;
        // One prize of the first room is taken already, so two are left there and three in the
        // next room.
        Give.Cell(play, room.children[0].typeTableName, room.children[0].typeId, "claims", 1);
        Give.Cell(play, Items, 1, "amount", 1);
        Give.Cell(play, Items, 2, "amount", 3);
        Assert.False(Ends());
        play.Time.Advance(TimeSpan.FromDays(7));
        // The second request succeeds too, and the checks below show that it pays nothing again.
        Assert.True(Ends() && Ends());
        // The leftovers pay for the rest of the first room and one prize of the next. Only the
        // room that is whole is claimed, and no items remain.
        Assert.Equal([1, 1, 1, 1, 0, 0], room.children.Concat(next.children).Select(static prize => prize.claims));
        Assert.Equal((1, 0, 0), (room.claims, next.claims, Found));

        Step step = Ridar.Features.Of<Step>().Single(static step => step.Name == "checkLeftOvers");
        Assert.True(step.IsDue);
        // Not awaited here, because it ends only after the reward windows have been tapped below.
        Task told = step.Run();
        play.Host.Until(static () => MonoModal.OpenModals.Count > 0);
        Assert.NotEmpty(((ModalItemsReceived)MonoModal.OpenModals[^1]).payout.tokens);
        play.Host.Until(() =>
        {
            MonoModal.OpenModals.OfType<ModalItemsReceived>().LastOrDefault(static shown => shown.isInteractable)?.tapClaim();
            return told.IsCompleted;
        });
        Assert.False(step.IsDue);
    }

    /// <summary>
    /// The constructor gave level 12; with 9 the end is still accepted, but the item that was found
    /// pays for no prize.
    /// </summary>
    [Fact]
    public void Who_comes_to_the_event_at_a_later_level_gets_nothing_at_its_end()
    {
        Give.Cell(play, "payouts_milestones", 1, "claims", 9);
        Give.Cell(play, Items, 1, "amount", 1);
        play.Time.Advance(TimeSpan.FromDays(7));
        Assert.True(Ends());
        Assert.Equal(0, PaviloQuorvent.Event.children[0].children[0].children[0].claims);
    }

    bool Ends() => Ask(reply => new Server.PaviloQuorventEventEnd(Occasion, after: new(reply))).wasSuccessful;

    /// <summary>
    /// Plays a round by its two commands alone, without a room: two cards with one bingo each and
    /// no items. The currency is filled up each time, so that many rounds in a row can be paid.
    /// </summary>
    void Round(int exchange = Constants.ExchangeIds.BingoRooms)
    {
        Give.Cell(play, "currencies", 1, "amount", 1000);
        play.Ask(done => _ = new Server.BingoGameBegin(exchange, 1, 2, after: _ => done()));
        play.Host.Run(20);
        Map card = new() { ["bingos"] = 1, ["items"] = new Map() };
        play.Ask(done => _ = new Server.BingoGameEnd(exchange, 1, [card, card], 9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
    }
}
