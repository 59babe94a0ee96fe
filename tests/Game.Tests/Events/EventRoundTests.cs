/*
 * Plays bingo rounds in event rooms and compares what the room shows with what the player's rows
 * hold. Events builds a design in which the chosen group is open and its introductions count as
 * seen. A RoomPlayer takes that design, enters one of the group's rooms and is driven on to a
 * certain BingoState, and the checks follow there, because cards, counts and windows change until
 * then. One test plays nothing and compares tables of the design with each other.
 */
using static Common.Constants;

namespace GameTests;

/// <summary>The rounds of events, each of its own kind.</summary>
public class EventRoundTests
{
    /// <summary>A player who has events and four cards; the calendar has opened an event.</summary>
    internal static Func<GameServer.ServerOptions, GameServer.ServerOptions> Events(int group, params (string Table, string Text)[] more) => Design.With([Design.FourCards,
        ("new_player", $$$"""
            {"id": 90, "row_set": "feature_unlocks", "key": "7", "data": {"claims": 1, "seen_unlock": 1}}
            {"id": 91, "row_set": "event_bingo_groups", "key": "{{{group}}}",
            "data": {"start_time": 1, "end_time": 2000000000, "theme": {{{group}}}, "launch_seen": 1, "education_seen": 1}}
            {"id": 92, "row_set": "currencies", "key": "1", "data": {"amount": 100000}}
            """), .. more]);

    /// <summary>
    /// Each row names a group and how many cards to play. The round goes through to its end, so the
    /// checks cover the cards, the daubs, the collected items and the group's own row.
    /// </summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(2, 4)]
    [InlineData(3, 4)]
    [InlineData(4, 2)]
    [InlineData(5, 4)]
    [InlineData(6, 4)]
    [InlineData(7, 2)]
    [InlineData(8, 4)]
    [InlineData(9, 4)]
    [InlineData(10, 4)]
    public void Each_event_is_played_to_its_end(int group, int cards)
    {
        using var player = new RoomPlayer(Events(group, ("settings", """
            {"id": 999001, "name": "lunnet_helper_daub", "value": 3}
            {"id": 999002, "name": "oskerin_helper_daub", "value": 3}
            """))) { Skips = true }; // who helps on the cards does it early, and often
        player.Enter(group, cards, ExchangeIds.EventBingoRooms);
        player.PlayTo<BingoState.StateAdditionalDaubs>();
        // A card may have more bingos than it was meant to get, but not fewer. The message gives
        // both numbers, since a bare failure wouldn't tell how far the card came.
        Assert.All(RoomPlayer.Cards.bingoCards, static card =>
            Assert.True(card.bingosClaimed >= card.desiredBingoTotal, $"{card.bingosClaimed} of {card.desiredBingoTotal} bingos"));
        // This has to be in place before the round runs on, or a game's window would stay open and
        // hold the round up. Other windows give null in the cast and are left alone.
        MonoModal.OnModalOpen += static modal => Game.DelayedCallback(() => (modal as ModalEventMinigameBase)?.close(), 1); // others play the games of events
        player.Run(2);
        Assert.DoesNotContain(player.Room.Object.GetAllBelow<Text>(), static text => text.Object.Name == "CellDecoy"); // what isn't part of a word is gone again
        // Taken before PlayOut, so that the checks below still have this round's numbers when the
        // round is over.
        BingoGameInfo round = Context.Get<BingoGameInfo>()!;
        player.PlayOut();
        // The row counts over rounds, so this equality needs a player who had no daubs before.
        Assert.Equal(round.daubsEarned, Game.Me!.getRowSet("stats").getOrCreate("daubs").getInt("c")); // whatever helps with them
        // Adds up each kind of item over the cards and expects one unmerged payout for each piece:
        // 2 on one card and 1 on another need a list of 3. A kind without a list fails too, since
        // null equals no sum.
        Assert.All(round.bingoCardResults.SelectMany(static card => card.cardItems).GroupBy(static item => item.Key, static item => item.Value),
            kind => Assert.True(round.cardItemPayoutUnmerged.GetValueOrDefault(kind.Key)?.Count == kind.Sum(), $"{kind.Sum()} of item {kind.Key} were collected"));
        Assert.Equal(1, Game.Me!.getRowSet("event_bingo_groups").getOrCreate(group).getInt("child_claims")); // it is new no longer
    }

    /// <summary>
    /// Goes through each event room of the design and compares its rules and items with the
    /// settings that say which tutorials are shown there.
    /// </summary>
    [Fact]
    public void What_is_explained_in_an_events_rooms_is_what_they_have()
    {
        using Play play = new();
        foreach (TypeRow room in TypeSelect.Select("event_bingo_rooms")!.rows)
        {
            string wins = TypeSelect.Select("bingo_room_rules", room.getInt("bingo_room_rules"))!.getString("bingos_allowed");
            List<object?> items = TypeSelect.Select("bingo_room_payouts", room.getInt("bingo_room_payouts"))!.getJsonList("bingo_card_items")!;
            bool hasObstacles = items.Any(static id => Values.Int(id) is CardItems.QuaddleBlocker or CardItems.CorvadiBlocker);
            // The room's id stands on both sides, so it can't cause a failure but names the room
            // when one of the other four values differs.
            Assert.Equal((room.id, wins == "Blackout", wins == "CardItem", wins == "Wendrake", hasObstacles),
                (room.id, Explains("blackout"), Explains("collect5"), Explains("wendrake"), Explains("obstacle")));

            // The settings list parent nodes, not rooms, so rooms under the same node share their
            // explanations. For "blackout" the list is bingo_room_tutorial_blackout_ids.
            bool Explains(string kind) => Helpers.settingListInt($"bingo_room_tutorial_{kind}_ids").Contains(room.getInt("parent_node"));
        }
    }

    [Theory]
    [InlineData(3, "Daub a number next to it!")]
    [InlineData(5, "A tool on this card will break it!")]
    [InlineData(9, "Daub a number next to it!")]
    public void Who_taps_an_obstacle_is_told_what_clears_it(int group, string told)
    {
        using var player = new RoomPlayer(Events(group));
        player.Enter(group, 1, ExchangeIds.EventBingoRooms);
        player.Host.Until(static () => RoomPlayer.Round.state is BingoState.StateGame);
        player.Run(1);
        // An obstacle that is collected or not live has nothing to explain, so the first one still
        // in place is taken. First throws if the card has none.
        SceneObject obstacle = player.Room.Object.GetAllBelow<AnimatedBingoCardItem>()
            .First(static view => view is { item: BingoCardItems.CardItemBlockerBase { collected: false }, Object.IsLive: true }).Object;
        // The tap goes to the cell around the obstacle, not to the picture of the obstacle itself.
        player.Host.Tap(obstacle.GetAbove<AnimatedBingoCardCell>()!.Object);
        player.Run(0.5f);
        // The tooltip may break its text into lines; each break becomes a space, so that only the
        // words are compared.
        Assert.Equal(told, Scene.Root.GetBelow<TooltipText>()!.Object.GetBelow<Text>()!.Value.ReplaceLineEndings(" "));
    }

    /// <summary>
    /// Daubs one pickaxe on each card in turn and looks at the rocks of all cards, so a rock broken
    /// on a neighbor's card is noticed as well.
    /// </summary>
    [Fact]
    public void A_pickaxe_breaks_a_rock_on_its_own_card()
    {
        const int group = 5, pickaxe = 23, rock = 25;
        using var player = new RoomPlayer(Events(group)) { Claims = false };
        player.Enter(group, 4, ExchangeIds.EventBingoRooms);
        player.Host.Until(static () => RoomPlayer.Round.state is BingoState.StateGame);
        IReadOnlyList<BingoCard> cards = RoomPlayer.Cards.bingoCards;
        foreach (BingoCard card in cards)
        {
            int[] before = Rocks();
            // The daub is forced, so the test needn't wait for the number to be called. Each card
            // must have a pickaxe left, or First throws.
            Left(card, pickaxe).First().cell.forceDaub(BingoCardCell.DaubReason.BallCalled);
            player.Run(1);
            // Compares card by card whether rocks became fewer. For the second of four cards this
            // must be false, true, false, false.
            Assert.Equal(cards.Select(other => other == card), before.Zip(Rocks(), static (had, has) => has < had));
        }

        // The counts keep the order of the cards, which is what lets Zip pair the same card before
        // and after.
        int[] Rocks() => [.. cards.Select(static card => Left(card, rock).Count())];
        static IEnumerable<BingoCardItems.CardItem> Left(BingoCard card, int id) =>
            card.bingoCardItems.cardItems.Where(item => item.id == id && !item.collected && item.cell.card == card);
    }

    /// <summary>Balls to bowl with, and magnifying glasses for the flea market.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(7)]
    public void What_bingos_bring_for_the_game_is_counted_in_the_room(int group)
    {
        using var player = new RoomPlayer(Events(group)) { Skips = true };
        player.Enter(group, 4, ExchangeIds.EventBingoRooms);
        // The text is looked up once and read again after the round, so the room has to keep this
        // object while it counts.
        Text shown = player.Room.Object.GetBelow<SharedEventRoomProgressIcon>()!.Object.Find("badge/text")!.Get<Text>()!;
        Assert.Equal("0", shown.Value);
        player.PlayTo<BingoState.StateBeforePostGame>();
        // Without this, the next check would also pass if nothing had been brought and both sides
        // were zero.
        Assert.NotEqual("0", shown.Value);
        Assert.Equal(shown.Value, $"{EventPlays.Pulls(EventPlays.PullOf(Exchanges.Get(ExchangeIds.EventBingoGroups).getNode(group)!)!)}");
    }

    /// <summary>
    /// Follows the coins through three displays: the bar while the event's game is open, the purse
    /// just after the round's results open, and the purse at the end.
    /// </summary>
    [Fact]
    public void The_coins_of_a_round_are_counted_after_those_of_its_game()
    {
        const int group = 3, paid = 500;
        // Give.Allow wraps the design so that the server accepts the Give.Cell below.
        using var player = new RoomPlayer(Give.Allow(Events(group))) { Skips = true };
        player.Enter(group, 4, ExchangeIds.EventBingoRooms);
        VexmorRow coins = Game.Me!.getRowSet("currencies").getOrCreate(Currencies.BingoToken);
        int before = coins.getInt("amount");
        player.PlayTo<BingoState.StateBeforePostGame>();
        player.Host.Until(static () => RoomPlayer.Open<ModalEventMinigameBase>() != null);
        Give.Cell(player.Play, "currencies", Currencies.BingoToken, "amount", coins.getInt("amount") + paid); // as that game does
        // The bar shows the coins from before the round and the 500 of the game. What the round
        // itself brought isn't counted in yet, even if the row has it.
        Assert.Equal(before + paid, InventoryBar.GetInstance().bingoTokenInventoryItem.getCurrentValue());
        RoomPlayer.Open<ModalEventMinigameBase>()!.close();
        player.Host.Until(static () => RoomPlayer.Round.state is BingoState.StatePostGame);
        player.Run(0.1f);
        // A tenth of a second after the results begin, the purse still has to start from the same
        // sum.
        Assert.Equal(before + paid, RoomPlayer.Open<ModalPostGame>()!.purse.getDisplayedValue());
        long shown = 0;
        while (Game.CurrentContext == Contexts.Bingo)
        {
            // The window may be closed before the context changes, so the last value that was seen
            // is kept.
            shown = RoomPlayer.Open<ModalPostGame>()?.purse.getDisplayedValue() ?? shown;
            player.Run(0.3f);
        }
        // Only now must the display have caught up with the row, the round's own coins included.
        Assert.Equal(coins.getInt("amount"), shown);
    }
}
