/*
 * Puts items on the cards or uses power-ups in a running round and checks what becomes of cells,
 * items and balls. The constructor lays out room 91, begins a round of two cards on the server,
 * hands the reply to a CodePlayer and steps it until the round is in StateGame. xUnit makes a new
 * instance for each test, so no test sees the daubs of another. The tests act through Items, Use
 * and Daub, and compare Daubed before and after, because some cells are daubed from the start.
 */
namespace GameTests;

/// <summary>What lies on the cards and what power-ups do, in a round that is being played.</summary>
public sealed class ItemTests : IDisposable
{
    /// <summary>
    /// The weight at place n of "bingos" is for n bingos, so [100] decides on none. With "items"
    /// empty the cards start bare, and the tests can compare whole lists of items with what they
    /// added themselves.
    /// </summary>
    readonly Play play = new(Design.With(
        ("event_corvadi_powerups", """
            {"weight": "int", "powerup_id": "int"}
            {"id": 1, "weight": 1, "powerup_id": 3}
            """),
        ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [100], "items": {}}"""),
        ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_rules": 3, "bingo_room_odds": 90}""")));
    readonly CodePlayer player;
    readonly BingoCard card;

    public ItemTests()
    {
        ServerRequest? begin = null;
        play.Ask(done => _ = new Server.BingoGameBegin(2, 91, 2, after: reply =>
        {
            // The reply must be kept before done is called, since the code after Ask needs it to
            // build the player.
            begin = reply;
            done();
        }));
        player = new(play, Exchanges.Get(2).getNode(91)!, begin!);
        while (player.State.state is not BingoState.StateGame)
            player.Step();
        card = player.Cards.bingoCards[0];
    }

    public void Dispose()
    {
        // The player goes first, as it was built on the game.
        player.Dispose();
        play.Dispose();
    }

    BingoCardItems Items => player.Info.bingoCardItems;
    BingoPowerups Powerups => player.State.Get<BingoPowerups>()!;

    /// <summary>
    /// A free daub needs no called number. It gives null where the cell refuses it, for example
    /// under an obstacle.
    /// </summary>
    static Daub? Daub(BingoCardCell cell) => cell.requestDaub(BingoCardCell.DaubReason.Free);

    /// <summary>
    /// Creates the power-up from its row and requests its use at once. Whether that worked is told
    /// by the "used" of what is returned: it stays false if free daubs find no cell.
    /// </summary>
    BingoPowerups.Powerup Use(int id)
    {
        var powerup = BingoPowerups.Powerup.Create(Powerups, null, TypeSelect.Select("power_ups", id)!);
        powerup.requestUse();
        return powerup;
    }

    /// <summary>
    /// Counts over both cards.
    /// </summary>
    int Daubed => player.Cards.bingoCards.Sum(static card => card.cells.Count(static cell => cell.daubed));

    [Fact]
    public void One_of_several_is_collected()
    {
        // The three chests share one use. The daub on [1, 1] collects its chest and lets the
        // others expire, so the later daub on [3, 3] brings nothing.
        List<BingoCardItems.CardItem> chests = Items.addCardItemSingleUse([card.cellMap[0, 0], card.cellMap[1, 1], card.cellMap[3, 3]], 1);
        Daub(card.cellMap[1, 1]);
        Daub(card.cellMap[3, 3]);
        Assert.Equal([(false, true), (true, false), (false, true)], chests.Select(static chest => (chest.collected, chest.expired)));
        // Expired items leave the map, the collected one stays in it.
        Assert.Equal([chests[1]], player.Info.cardItemMap[card]);
    }

    [Fact]
    public void An_obstacle_keeps_its_cell_until_it_is_cleared()
    {
        BingoCardCell cell = card.cellMap[1, 3];
        var shell = (BingoCardItems.CardItemBlockerShell)Items.addCardItem(cell, 30)!;
        Assert.Null(Daub(cell));
        Assert.All(cell.adjacentCells, near => Assert.Contains(shell, near.adjacentBlockerCardItems));
        int before = Daubed;
        shell.collectBlocker();
        shell.collectBlocker();
        // Two daubs reported by the shell and two more on the cards: each counts once.
        Assert.Equal(("shell_claim_double", 2, before + 2), (shell.clearedAnimationName, shell.daubs.Count, Daubed));
        // One of the shell's own daubs may have landed on this cell. If not, the cell must take a
        // daub now.
        Assert.True(cell.daubed || Daub(cell) != null);
    }

    [Fact]
    public void An_obstacle_whose_free_daub_comes_back_to_it_is_found_once()
    {
        BingoCardCell cell = card.cellMap[1, 3];
        var ice = (BingoCardItems.CardItemBlockerAdjacent)Items.addCardItem(cell, 17)!;
        player.Cards.onDaub += daub =>
        {
            // The daub on the ice's own cell is passed over. One that lands elsewhere calls back
            // into the ice, as a daub beside it would, possibly while it is still being collected.
            if (daub.bingoCardCell != cell)
                ice.collectBlocker();
        };
        cell.forceDaub(BingoCardCell.DaubReason.Free);
        Assert.Equal([ice], player.Info.cardItemMap[card]);
    }

    /// <summary>The server pays as much.</summary>
    [Fact]
    public void An_item_that_came_while_its_doubler_ran_stays_doubled()
    {
        VexmorRow track = Game.Me!.getRowSet("payouts_milestones").getOrCreate(Constants.PayoutsMilestones.PregameMilestones);
        // The doubler runs for a minute when the item is added and is over before the multiplier
        // is read, so the item must have kept the 2 from its arrival.
        track["doubler_end_time"] = ServerTime.Now + 60;
        BingoCardItems.CardItem item = Items.addCardItem(card.cellMap[0, 0], 40)!;
        track["doubler_end_time"] = ServerTime.Now;
        Assert.Equal(2, item.multiplier);
    }

    [Theory]
    [InlineData(14, 3)] // the centre beside it is given
    [InlineData(18, 7)]
    public void Bombs_daub_around_them(int item, int daubs)
    {
        var bomb = (BingoCardItems.CardItemDaubPattern)Items.addCardItem(card.cellMap[1, 2], item)!;
        int before = Daubed;
        Daub(card.cellMap[1, 2]);
        // The bomb's own cell is the 1. Item 14 reaches four cells around it, less the given
        // centre, which makes before + 1 + 3; item 18 reaches eight and daubs seven.
        Assert.Equal((true, daubs, before + 1 + daubs), (bomb.collected, bomb.daubs.Count, Daubed));
    }

    [Fact]
    public void More_balls_come_as_long_as_the_round_goes_on()
    {
        var ender = player.State.Get<BingoEnderBallsCalled>()!;
        int left = ender.ballsRemaining;
        BingoCardItems.CardItem more = Items.addCardItem(card.cellMap[0, 1], 4)!;
        Daub(card.cellMap[0, 1]);
        Assert.Equal(left + 5, ender.ballsRemaining);
        // Once the end is forced, collecting again must not prolong the round, and addBalls
        // reports that it added none.
        ender.requestForceEnd();
        more.forceCollect();
        Assert.Equal(0, ender.addBalls(5));
    }

    [Fact]
    public void The_wild_daub_stops_the_balls_for_a_while()
    {
        var wild = (BingoPowerups.PowerupWildDaub)Use(5);
        int expired = 0, called = player.Caller.numBallsCalled;
        wild.onTimeExpired += () => expired++;
        play.Host.Run(9.5f, 0.3f); // beginners have twice the time
        // Nothing has expired after 9.5 and the count of balls stands still. After 5 more the time
        // has run out exactly once and balls are called again.
        Assert.Equal((true, 0, called), (wild.used, expired, player.Caller.numBallsCalled));
        play.Host.Run(5, 0.3f);
        Assert.Equal(1, expired);
        Assert.True(player.Caller.numBallsCalled > called);
        // Too late: a power-up whose time is over daubs nothing.
        wild.requestUseOnCell(wild.availableCellsAtCreation[0]);
        Assert.Null(wild.daub);

        var used = (BingoPowerups.PowerupWildDaub)Use(5);
        used.requestUseOnCell(used.availableCellsAtCreation[0]);
        // One wild daub is good for one cell, so the second request changes nothing.
        used.requestUseOnCell(used.availableCellsAtCreation[1]);
        Assert.Equal((true, false), (used.availableCellsAtCreation[0].daubed, used.availableCellsAtCreation[1].daubed));
    }

    [Theory]
    [InlineData(2, 6)]
    [InlineData(4, 2)]
    public void Free_daubs_come_on_every_card(int powerup, int daubs)
    {
        int before = Daubed;
        Use(powerup);
        // The numbers are for both cards together: 6 is three a card, 2 is one a card.
        Assert.Equal(before + daubs, Daubed);
    }

    /// <summary>It stays with the player.</summary>
    [Fact]
    public void Free_daubs_that_find_no_cell_are_not_used()
    {
        foreach (BingoCardCell cell in player.Cards.bingoCards.SelectMany(static each => each.cells))
            cell.forceDaub(BingoCardCell.DaubReason.Free);
        Assert.False(Use(2).used);
    }

    [Fact]
    public void Chests_and_instant_bingos_are_put_on_every_card()
    {
        Use(7);
        Assert.Equal([0, 1], Items.cardItems.Select(static item => item.cell.card.cardNum).Order());
        Use(6);
        // The items are copied first, because the daubs may change the list while it is walked.
        foreach (BingoCardItems.CardItem instant in Items.cardItems.Where(static item => item is BingoCardItems.CardItemInstantBingo).ToArray())
            Daub(instant.cell);
        Assert.Equal([1, 1], player.Cards.bingoCards.Select(static card => card.bingosClaimed));
    }
}
