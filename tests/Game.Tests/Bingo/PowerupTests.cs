/*
 * Plays rounds in a specially designed room and checks how power-ups are charged, used, paid for
 * and switched to automatic use. Enter builds the room around one kind of power-up and plays on to
 * StateGame; Charge then daubs until the first slot holds one, and only then do the tests look at
 * Offered. Slot, Offered, Called and Daubed read the running game anew at each use, so a test
 * keeps the old value itself when it wants to compare. Many waits are measured against the ball
 * interval of 4 seconds or the duration of a power-up, and have to change along with them.
 */
using static Ridar.BingoPowerups;

namespace GameTests;

/// <summary>Power-ups through the room's screen.</summary>
public sealed class PowerupTests
{
    /// <summary>
    /// Enter's player unless a test gives another. Each row is a line of its own, so tests that
    /// append rows have to put a line break in between.
    /// </summary>
    const string Player = """
        {"id": 990, "row_set": "stats", "key": "games_completed", "data": {"c": 10}}
        {"id": 991, "row_set": "tutorials", "key": "ftue_lucky_shot", "data": {"seen": 1}}
        """;
    /// <summary>
    /// Keeps the explanation of the wild daub from coming up. The test of that explanation leaves
    /// this row out.
    /// </summary>
    const string Seen = """{"id": 995, "row_set": "tutorials", "key": "ftue_wild_daub", "data": {"seen": 1}}""";

    /// <summary>
    /// The room has the slots 91 and 2. The first is the one that Enter designs, and the only one
    /// the tests look at.
    /// </summary>
    static PowerupSlot Slot => Context.Get<BingoPowerups>()!.powerupSlots[0];
    static AnimatedPowerup? Offered => Scene.Root.GetBelow<AnimatedPowerup>();

    /// <summary>In a room whose slot charges with one daub, and only gives that power-up. Its balls are slow.</summary>
    static RoomPlayer Enter(int powerup, string player = Player, string rules = "", int cards = 2, Func<string, string, string?>? alter = null)
    {
        // The rows form a chain: room 91 uses rules 91, these use slot 91, and that offers only
        // the power-up asked for. The text in rules is put right behind the last value, so it must
        // begin with a comma.
        var design = Design.With(Design.FourCards, ("new_player", player),
            ("power_up_slots", $$"""{"like": 1, "id": 91, "charge_target": 1, "cooldown_time": 1, "power_ups_available": [{{powerup}}]}"""),
            ("bingo_room_rules", $$"""{"like": 1, "id": 91, "power_up_slots": [91, 2], "ball_call_interval": 4{{rules}}}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_rules": 91}"""));
        var made = new RoomPlayer(options => design(options) with { AlterReply = alter });
        made.Enter(91, cards);
        made.PlayTo<BingoState.StateGame>();
        return made;
    }

    /// <summary>Daubs until a power-up lies in the slot.</summary>
    static void Charge(RoomPlayer player)
    {
        // Four hundred passes of 0.1 seconds are about 40 seconds, or some ten balls, before the
        // test gives up.
        for (int i = 0; Slot.banked == null; i++)
        {
            Assert.True(i < 400, "no daub charges it");
            player.PlayFor(0.1f);
        }
        // The loop ends as soon as the slot has banked something; the extra time is for the offer
        // on the screen, which tests read right after this.
        player.Run(0.5f);
    }

    static int Called => Context.Get<BingoBallCaller>()!.numBallsCalled;

    /// <summary>
    /// Counts the daubs in the cards' own state, not on the screen. A daub that is still flying to
    /// its cell is already included.
    /// </summary>
    static int Daubed => RoomPlayer.Cards.bingoCards.Sum(static card => card.cells.Count(static cell => cell.daubed));

    [Fact]
    public void A_tap_uses_what_daubs_have_charged_and_the_slot_rests_before_it_charges_again()
    {
        using RoomPlayer player = Enter(3);
        Charge(player);
        (int daubed, Powerup first) = (Daubed, Offered!.powerup);
        player.Host.Tap(Offered.Object);
        player.Host.Tap(Offered.Object.Parent!); // a second tap uses no second one
        // All four daubs, two for each card, are counted straight after the taps, before any wait.
        // Had the second tap used another power-up, there would be more.
        Assert.Equal((true, daubed + 4), (first.used, Daubed));
        player.Run(0.4f); // the first daub of each card has arrived, the second is on its way
        Assert.Equal([1, 1], RoomPlayer.Cards.bingoCards.Select(card => ((PowerupFreeDaubs)first).daubs.Count(daub => daub.bingoCardCell.card == card && Shows(player, daub))));
        player.Run(0.7f);
        Assert.All(((PowerupFreeDaubs)first).daubs, daub => Assert.True(Shows(player, daub)));
        Charge(player);
        Assert.NotSame(first, Offered!.powerup);
    }

    /// <summary>The bingos that it brought would not be paid.</summary>
    [Fact]
    public void One_that_the_server_refuses_does_nothing_and_stays()
    {
        // The handler below captures this variable, so setting it to false later lets the very
        // same power-up through. Until then the answer to BingoPowerupUse is replaced by the code
        // -1, and other replies pass unchanged.
        bool refuses = true;
        using RoomPlayer player = Enter(3, alter: (command, reply) => refuses && command == "BingoPowerupUse" ? """{"code": -1}""" : reply);
        Charge(player);
        int daubed = Daubed;
        player.Host.Tap(Offered!.Object);
        player.Run(0.5f);
        Assert.Equal((false, daubed), (Offered!.powerup.used, Daubed));
        refuses = false;
        player.Host.Tap(Offered.Object);
        player.Run(0.5f);
        Assert.Equal(daubed + 4, Daubed);
    }

    /// <summary>
    /// Finds the view of the daub's card and asks the cell there, so it stays false while the daub
    /// is on its way. Throws if no view shows that card.
    /// </summary>
    static bool Shows(RoomPlayer player, Daub daub) =>
        player.Room.animatedBingoCards.First(view => view.bingoCard == daub.bingoCardCell.card).getAnimatedCell(daub.bingoCardCell).isDaubShown;

    [Fact]
    public void Players_may_let_them_be_used_at_once()
    {
        using RoomPlayer player = Enter(4);
        Charge(player);
        Powerup first = Offered!.powerup;
        SceneObject choice = Scene.Root.GetBelow<SharedAutoPowerUps>()!.Object;
        // The first "on" uses the power-up that is waiting, and it stays used through "off" and
        // "on" again. The last pass has to leave the setting on for the play that follows.
        foreach (string says in (string[])["on", "off", "on"])
        {
            player.Host.Tap(choice.Find("toggle")!);
            Assert.Equal($"Auto power-ups: {says}", choice.Find("alert")!.Get<Text>()!.Value);
            Assert.True(first.used);
            player.Run(0.2f);
            Assert.Equal(says == "on", Game.Me!.personal.getBool("auto_power_ups"));
        }
        // Starts at 1 for the power-up used above, before the handler was there; more than 1 then
        // means that another was used without a tap.
        int used = 1;
        Context.Get<BingoPowerups>()!.onPowerUpUsed += _ => used++;
        player.PlayFor(15);
        Assert.True(used > 1);
    }

    /// <summary>Power-ups that are used by themselves, and results that run faster.</summary>
    [Fact]
    public void What_is_switched_on_in_a_round_is_on_in_the_next_one_and_can_be_switched_off_there()
    {
        using RoomPlayer player = Enter(3, $"{Player}\n{Design.Row(994, "feature_unlocks", "7", """{"claims": 1}""")}", // no event's game comes up
            """, "ball_call_count": 9""");
        // Each pass expects what the one before has left and switches both settings over: the
        // first finds them off and leaves them on, the second finds them on and leaves them off.
        foreach (bool isOn in (ReadOnlySpan<bool>)[false, true])
        {
            // The first round was already opened by Enter, so only the second pass has to go into
            // the room again.
            if (RoomPlayer.Open<ModalBingo>() == null)
            {
                player.Enter(91, cards: 2);
                player.PlayTo<BingoState.StateGame>();
            }
            Toggle powerups = Scene.Root.GetBelow<SharedAutoPowerUps>()!.Object.Find("toggle")!.Get<Toggle>()!;
            Assert.Equal(isOn, powerups.IsOn);
            int used = 0;
            Context.Get<BingoPowerups>()!.onPowerUpUsed += _ => used++;
            // The test itself taps no offer, so a use within these 15 seconds has to come from the
            // automatic setting.
            player.PlayFor(15);
            Assert.Equal(isOn, used > 0);
            player.Host.Tap(powerups.Object);
            player.PlayTo<BingoState.StatePostGame>();
            player.Host.Until(static () => RoomPlayer.Open<ModalPostGame>() is { Object.IsLive: true });
            ModalPostGame results = RoomPlayer.Open<ModalPostGame>()!;
            Assert.Equal((isOn, isOn), (results.fastForwardEnabled, results.Object.Find("main/fast/StateFastForwardOn")!.IsLive));
            // The object to tap is the one that shows the present state: StateFastForwardOff in
            // the first pass, StateFastForwardOn in the second.
            player.Host.Tap(results.Object.Find($"main/fast/StateFastForward{(isOn ? "On" : "Off")}")!);
            player.Host.Until(static () => Game.CurrentContext != Constants.Contexts.Bingo, within: 120);
            Assert.Equal((!isOn, !isOn), (Game.Me!.personal.getBool("auto_power_ups"), Game.Me.personal.getBool("fast_forward_enabled")));
        }
    }

    /// <summary>Balls wait for who can't pay; whoever stays poor is offered something that they own.</summary>
    [Fact]
    public void Who_owns_none_pays_with_coins_or_gets_another()
    {
        using RoomPlayer player = Enter(2, Player + """
            {"id": 992, "row_set": "currencies", "key": "1", "data": {"amount": 125}}
            {"id": 993, "row_set": "power_ups", "key": "2", "data": {"amount": 0}}
            """.Insert(0, "\n"));
        Charge(player);
        Powerup dear = Offered!.powerup;
        // The player owns 0 of this power-up, so it has a price in coins, and the 125 in the purse
        // don't cover it.
        Assert.True(dear.useBuyCost && Offered.Object.Find("price")!.IsLive);
        player.Host.Tap(Offered.Object);
        player.Run(1);
        Assert.False(dear.used);
        ModalNotEnough help = RoomPlayer.Open<ModalNotEnough>()!;
        int balls = Called;
        // At an interval of 4 seconds, ten would bring at least two balls if the open window
        // didn't hold them back.
        player.Run(10);
        Assert.Equal(balls, Called);
        help.close();
        player.Run(2);
        // Closing the window without paying is enough to have the slot offer something else.
        Assert.NotSame(dear, Offered!.powerup);
        // With the two seconds before, this is longer than one interval, so a ball is due again.
        player.Run(5);
        Assert.True(Called > balls);
    }

    /// <summary>The round would go on without them, and close the shop in their face.</summary>
    [Fact]
    public void The_last_ball_waits_too_for_who_is_in_the_shop()
    {
        using RoomPlayer player = Enter(2, Player + """
            {"id": 992, "row_set": "currencies", "key": "1", "data": {"amount": 125}}
            {"id": 993, "row_set": "power_ups", "key": "2", "data": {"amount": 0}}
            """.Insert(0, "\n"), rules: """, "ball_call_count": 12""");
        Charge(player);
        // All twelve balls are out before the tap, so what the shop holds back here is the end of
        // the round and not another ball.
        player.Host.Until(static () => Context.Get<BingoEnderBallsCalled>()!.ballsRemaining == 0, within: 60);
        player.Host.Tap(Offered!.Object);
        player.Run(30);
        Assert.IsType<BingoState.StateGame>(RoomPlayer.Round.state);
        RoomPlayer.Open<ModalNotEnough>()!.close();
        // This is just short of one interval, and the 2 seconds allowed below lead past it. The
        // state has to change between 3.5 and 5.5 seconds after the shop was closed.
        player.Run(3.5f);
        Assert.IsType<BingoState.StateGame>(RoomPlayer.Round.state); // the last ball has its time again
        player.PlayTo<BingoState.StateAdditionalDaubs>(longest: 2);
    }

    [Fact]
    public void A_wild_daub_silences_the_room_until_a_cell_was_chosen()
    {
        using RoomPlayer player = Enter(5, Player + "\n" + Seen);
        Charge(player);
        player.Host.Tap(Offered!.Object);
        player.Run(1);
        Assert.Equal(0, MusicPlayer.Singleton.musicVolume);
        int balls = Called;
        BingoCardCell choice = RoomPlayer.Cards.bingoCards[1].freeCellsCopy.First(static cell => !cell.isMissedCell);
        // The choice is made by tapping the cell's counterpart on the screen, on the second card,
        // as a player would do it.
        player.Host.Tap(player.Room.animatedBingoCards[1].getAnimatedCellTransform(choice));
        Assert.True(choice.daubed);
        player.Run(2);
        // The search is told to find hidden objects as well, since the wild daub's view should
        // still exist but no longer be live.
        Assert.Equal((1, false), (MusicPlayer.Singleton.musicVolume, Scene.Root.GetBelow<AnimatedWildDaub>(true)!.Object.IsLive));
        // Six seconds after the choice more than one interval is over, so balls must be coming
        // again.
        player.Run(4);
        Assert.True(Called > balls);
    }

    /// <summary>Who lets power-ups be used by themselves may choose the square, too. Meanwhile the card that is nearest to a bingo gets all it may have.</summary>
    [Fact]
    public void A_wild_daub_that_was_used_by_itself_chooses_by_itself()
    {
        using RoomPlayer player = Enter(5, Player + "\n" + Seen, """, "cards_lock_at_max": 1""");
        Charge(player);
        var wild = (PowerupWildDaub)Offered!.powerup;
        // Switching this on uses the charged wild daub at once, and its time starts to run here.
        player.Host.Tap(Scene.Root.GetBelow<SharedAutoPowerUps>()!.Object.Find("toggle")!);
        player.Run(1);
        BingoCard full = RoomPlayer.Cards.bingoCards[0];
        // Daubs the first card cell by cell until some cell is all that a bingo lacks, which makes
        // this card the tempting one for an automatic choice.
        for (int i = 0; full.blockingBingoCells.Count == 0; i++)
            full.cells[i].requestDaub(BingoCardCell.DaubReason.Free);
        // Grants one bingo to the first card and none to the second. As cards lock at their
        // maximum, the instant bingo below completes the first card, and the wild daub has to do
        // without it.
        RoomPlayer.Cards.grantShotBingos([1, 0]);
        full.requestInstantBingo(full.cells.First(static cell => cell.daubed));
        Assert.True(full.complete);
        // One second has passed since the toggle, so this ends half a second before the time is
        // up, with no cell chosen yet. The next second leads half a second past it.
        player.Run(wild.duration - 1.5f);
        Assert.Equal((true, null), (wild.used, wild.cellDaubbed));
        player.Run(1);
        Assert.True(wild.cellDaubbed!.daubed);
    }

    [Fact]
    public void After_the_quickest_wild_daub_the_buttons_are_as_clear_as_before()
    {
        using RoomPlayer player = Enter(5, Player + "\n" + Seen);
        Charge(player);
        var wild = (PowerupWildDaub)Offered!.powerup;
        AnimatedBingoCard card = player.Room.animatedBingoCards[1];
        BingoCardCell choice = card.bingoCard.freeCellsCopy.First(static cell => !cell.isMissedCell);
        // Must be added before the tap, which raises the event. The cell is then chosen one frame
        // after the use, sooner than any animation could finish.
        Context.Get<BingoPowerups>()!.onPowerUpUsed += _ => Game.WaitOneFrame(() => wild.requestUseOnCell(choice)); // two fingers
        player.Host.Tap(Offered.Object);
        player.Run(2);
        Assert.True(choice.daubed);
        // Starting and ending the wild daub nearly coincide here, and the area must still come
        // back to full opacity.
        Assert.Equal(1, card.bottomArea!.Alpha);
    }

    /// <summary>The first time Ridar explains it, and the player's time begins when he is done. Who leaves meanwhile hears music elsewhere.</summary>
    [Fact]
    public void The_first_wild_daub_is_explained()
    {
        using RoomPlayer player = Enter(5);
        Charge(player);
        var wild = (PowerupWildDaub)Offered!.powerup;
        bool expired = false;
        wild.onTimeExpired += () => expired = true;
        player.Host.Tap(Offered.Object);
        player.Run(2);
        Assert.True(SharedMascot.GetInstanceMini().Object.IsLive);
        player.Host.Until(static () => !ZEMBTutorials.IsActive(Constants.Tutorial.WildDaub.Key), 20);
        // Counted from the end of the explanation, not from the tap: half a second before the
        // duration is over nothing has expired, and half a second after it the time is up.
        player.Run(wild.duration - 0.5f);
        Assert.False(expired);
        player.Run(1);
        Assert.True(expired);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void While_daubs_are_diamonds_their_power_ups_look_like_it(bool endInRound)
    {
        string streak = Design.Row(996, "progress_streaks", "1", """{"start_time": 0, "end_time": 2000000000, "bonus_active": 1}""");
        using RoomPlayer player = Enter(4, Player + "\n" + streak);
        // In this case the streak is active on entering and ends during the round. The assertions
        // stay the same, so the diamonds have to last regardless.
        if (endInRound)
            Game.Me!.getRowSet("progress_streaks").getOrCreate(1)["end_time"] = ServerTime.Now;
        // Names the picture that the offer's icon is compared with below, before the slot is
        // turned to diamonds and charged.
        Design.Table("progress_streaks", """{"1": {"id": 1, "single_daub_sprite": "bingo/power-diamond-daub"}}""");
        player.Room.Object.GetBelow<AnimatedPowerupSelector>()!.animateDiamondDaubsOn(Slot);
        Charge(player);
        Assert.Same(Assets.Get<Picture>("bingo/power-diamond-daub"), Offered!.Object.Find("icon")!.Get<Image>()!.Picture);
        var diamonds = (PowerupFreeDaubs)Offered.powerup;
        player.Host.Tap(Offered.Object);
        player.Run(1.5f);
        // Both the kind of the daub and its arrival on the card are asked for, so plain daubs or
        // ones still in flight would lower the count.
        Assert.Equal(4, diamonds.daubs.Count(daub => daub.daubType == Daub.DaubType.ProgressStreakBonus && Shows(player, daub)));
    }
}
