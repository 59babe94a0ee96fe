/*
 * Tests the dice game of the Duvessa room from several sides: the prize arithmetic alone, the
 * throw and payout commands, the game's window, the jackpot shown before and during a game, and
 * the cup on a bingo card. The tests that need a player's state write cells with Give.Cell, act
 * through a command or a tap, and then read rows of Game.Me or texts of the scene. Code turns a
 * command with a callback into a plain reply code, so that throws and payouts can be checked in
 * sequence.
 */
namespace GameTests;

/// <summary>The dice of the rally.</summary>
public class RallyDiceTests
{
    /// <summary>
    /// Each row shares out five dice. Five cars win "5Car" without "4Car" as well, four win "4Car"
    /// beside the colour of the fifth die, and three win nothing for the cars. Colours pay once per
    /// die.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 0, 0, "5Car")]
    [InlineData(4, 1, 0, 0, "4Car Red")]
    [InlineData(3, 0, 1, 1, "Green Blue")]
    [InlineData(0, 2, 3, 0, "Red Red Green Green Green")]
    public void They_win_the_prizes_of_their_colours_and_of_many_cars(int cars, int red, int green, int blue, string prizes)
    {
        var showing = new Dictionary<string, int> { [RallyDice.Cars] = cars, [RallyDice.Red] = red, [RallyDice.Green] = green, [RallyDice.Blue] = blue };
        // The order here fixes the order of the words in the expected strings.
        string[] all = ["5Car", "4Car", "Red", "Green", "Blue"];
        // A prize won zero times repeats zero times and so leaves no word: 0, 2, 3, 0 becomes two
        // Reds and three Greens.
        Assert.Equal(prizes, string.Join(' ', all.SelectMany(prize => Enumerable.Repeat(prize, RallyDice.Times(prize, type => showing[type])))));
    }

    [Fact]
    public void Bingos_that_come_while_the_dice_lie_there_are_another_game()
    {
        using Play play = new(Give.Allow());
        // Both rows are fetched once and read again after later commands, so the test relies on
        // replies changing these same objects. The dice lie in the personal row, the plays and
        // throws in the group's row.
        VexmorRow mine = Game.Me!.getRowSet("event_bingo_groups").getOrCreate(Constants.EventBingoRoomGroups.Duvessa), personal = Game.Me.personal;
        int Throw() => Code(play, after => new Server.EventRoomsDuvessaThrowDice(after: after));
        Give.Cell(play, "event_bingo_groups", Constants.EventBingoRoomGroups.Duvessa, "plays", 2);
        Assert.Equal(ReplyCode.Success, Throw());
        int cars = personal.getInt(RallyDice.Cars);
        // Three more plays arrive between the throws. They must not join the game that began with
        // two.
        Give.Cell(play, "event_bingo_groups", Constants.EventBingoRoomGroups.Duvessa, "plays", 5);
        // Five cars at the first throw would end the game, so the second throw is made only when
        // fewer show.
        if (cars < RallyDice.Dice)
            Assert.Equal(ReplyCode.Success, Throw());
        // Cars stay on the table between throws, so their number can only hold or grow.
        Assert.InRange(personal.getInt(RallyDice.Cars), cars, RallyDice.Dice);
        Assert.Equal(RallyDice.Dice, personal.getInt(RallyDice.Cars) + personal.getInt(RallyDice.Red) + personal.getInt(RallyDice.Green) + personal.getInt(RallyDice.Blue));

        // The claimed 99 bingos have no effect on what is used up: 5 plays less the 2 of the first
        // throw leave 3, and the throws go back to 0.
        Assert.Equal(ReplyCode.Success, Code(play, after => new Server.EventRoomsDuvessaPayout(numOfBingos: 99, after: after)));
        Assert.Equal((3, 0), (mine.getInt("plays"), mine.getInt("throws")));
        // Three plays are left, but nothing has been thrown for them, so a payout must not succeed
        // yet.
        Assert.NotEqual(ReplyCode.Success, Code(play, after => new Server.EventRoomsDuvessaPayout(numOfBingos: 3, after: after)));
    }

    /// <summary>The game's window knows it, too, and never asks for more.</summary>
    [Fact]
    public void The_last_throw_has_its_price_and_there_is_none_after_it()
    {
        using Play play = new(Give.Allow());
        VexmorRow gems = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.Gems);
        Give.Cell(play, "currencies", Constants.Currencies.Gems, "amount", 100);
        Give.Cell(play, "event_bingo_groups", Constants.EventBingoRoomGroups.Duvessa, "plays", 2);
        int price = (int)Helpers.settingVXM("duvessa_bonus_roll_cost")!.target();
        // At least 1, or a paid throw would look like a free one below; at most 100, or the gems
        // given above would not cover it.
        Assert.InRange(price, 1, 100);
        // Two free throws, a third that costs gems, and a fourth that is refused and takes
        // nothing. A price of 20 would leave 100, 100, 80 and 80.
        foreach ((int code, int left) in new[] { (ReplyCode.Success, 100), (ReplyCode.Success, 100), (ReplyCode.Success, 100 - price), (ReplyCode.Refused, 100 - price) })
        {
            Give.Cell(play, "personal", "", RallyDice.Cars, 0); // five of them would end it
            // The tuple is evaluated from left to right, so the gems are read after the throw has
            // been answered.
            Assert.Equal((code, left), (Code(play, static after => new Server.EventRoomsDuvessaThrowDice(after: after)), gems.getInt("amount")));
        }
    }

    [Fact]
    public void Who_has_no_gem_for_the_last_throw_can_still_take_what_the_dice_show()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        // With no gems the two free throws still work, and the third tap must bring up an offer
        // instead.
        Give.Cell(play, "currencies", Constants.Currencies.Gems, "amount", 0);
        new EventGamePlayer(play, Constants.EventBingoRoomGroups.Duvessa).Open(bingos: 6);
        play.Host.Run(5);
        SceneObject Button(string name) => EventGamePlayer.Game!.Object.Find("foot")!.Find(name)!;
        for (int i = 0; i < 3; i++)
        {
            play.Host.Tap(Button("throw"));
            play.Host.Run(6);
        }
        Assert.True(MonoModal.OpenModals.Count > 1, "Nobody offers gems.");
        // Backs out of whatever lies above the game until its own window is on top again. That
        // window must still be open underneath, or the list would run empty and the index would
        // throw.
        while (MonoModal.OpenModals[^1] is not ModalEventMinigameBase)
        {
            MonoModal.OpenModals[^1].processBackInput();
            play.Host.Run(1);
        }
        play.Host.Tap(Button("worth/take"));
        play.Host.Run(2);
        Assert.Single(MonoModal.OpenModals.OfType<ModalItemsReceived>());
    }

    [Fact]
    public void What_can_be_won_is_shown_for_the_room_and_the_cards_that_are_chosen()
    {
        // The same room, stake and number of cards are used for the preview and for the real game,
        // which makes the amounts comparable.
        const int group = Constants.EventBingoRoomGroups.Duvessa, level = 4, cards = 2;
        using Play play = new(Give.Allow());
        play.MakeLayers();
        foreach ((string column, int value) in (ReadOnlySpan<(string, int)>)[("theme", group), ("education_seen", 1), ("end_time", ServerTime.Now + 1000), ("launch_seen", 1)])
            Give.Cell(play, "event_bingo_groups", group, column, value);
        Give.Cell(play, "payouts_milestones", 1, "claims", 99);
        Give.Cell(play, "personal", "", "last_bingo_boost_played", level);
        _ = ModalPregame1.Make(Exchanges.Get(Constants.ExchangeIds.EventBingoGroups).getNode(group)!);
        play.Host.Run(2);
        SceneObject choice = MonoModal.OpenModals.OfType<ModalPregame1>().Single().Object;
        // The choices are indexed from zero, so two cards are the element at 1.
        choice.GetAllBelow<VuzavoviPregameCardCount1>().ElementAt(cards - 1).tapSelect();
        play.Host.Run(0.2f);
        double jackpot = Coins(choice.Find("content/area/right/panel/event/jackpot/row")!);
        choice.Get<PregameEvent>()!.tapEventOpen();
        play.Host.Run(1);
        double shown = Coins(EventGamePlayer.Game!.Object.Find("prizes/rows/five")!);
        EventGamePlayer.Game.close();
        play.Host.Run(1);

        // Now the plays are really earned with these cards and this level, and the game opened on
        // them gives the amount that both previews must match.
        EarnPlaysNow.Send(play, group, cards, level);
        new EventGamePlayer(play, group).Open(0);
        play.Host.Run(6);
        double won = Coins(EventGamePlayer.Game!.Object.Find("prizes/rows/five")!);
        Assert.Equal((won, won), (jackpot, shown));

        // Compares the value behind the first token of a row, not its displayed text.
        static double Coins(SceneObject row) => row.GetAllBelow<VuzavoviMLToken>().First().token.target();
    }

    [Fact]
    public void The_cup_on_a_card_counts_the_dice_that_come()
    {
        using var player = new RoomPlayer(EventRoundTests.Events(Constants.EventBingoRoomGroups.Duvessa)) { Skips = true };
        player.Enter(Constants.EventBingoRoomGroups.Duvessa, 1, Constants.ExchangeIds.EventBingoRooms);
        int came = 0;
        // The handler is attached before play starts, so that no finished path is missed.
        // Navigation cards are passed over.
        player.Room.Object.GetAllBelow<AnimatedBingoCard>().First(static card => !card.isNavigationCard).patterns.onPathAnimationComplete += () => came++;
        string Count() => player.Room.Object.GetAllBelow<DUVBucketCellHelper>().Single().Object.Find("count")!.Get<Text>()!.Value;
        Assert.Equal("0/2", Count());
        player.PlayTo<BingoState.StateAdditionalDaubs>();
        player.Run(2);
        // Without this, a label still at "0/2" would pass the next check although nothing had
        // come.
        Assert.True(came > 0);
        Assert.Equal($"{came}/2", Count());
    }

    /// <summary>
    /// Sends one command and returns the code of its reply. It relies on Ask to come back only
    /// after done has been called; without a reply the result would stay 0.
    /// </summary>
    static int Code(Play play, Func<Action<ServerRequest>, ServerBase.ServerCommand> command)
    {
        int code = 0;
        play.Ask(done => _ = command(reply =>
        {
            code = reply.code;
            done();
        }));
        return code;
    }
}
