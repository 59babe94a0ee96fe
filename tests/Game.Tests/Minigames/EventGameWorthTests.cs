/*
 * Plays the event games on a server world without a client, and checks that what they pay stays
 * within a set share of the card price. The constructor signs a player in to a world in a
 * temporary folder and builds one call, which Send uses for each command while it adds the worth
 * of paid tokens to won. The long test earns plays one bingo at a time, lets Find add the currency
 * that cards would bring, and hands over to the method that plays the group's game. Fixed seeds
 * make a run repeatable, and xUnit makes a new instance, so a new world, for each case.
 */
using GameServer;
using Call = GameServer.Call;

namespace GameTests;

/// <summary>What the games of events are worth, by thousands of plays on the server alone.</summary>
public sealed class EventGameWorthTests : IDisposable
{
    const int Bingos = 4000;

    /// <summary>Coins for one, by the smallest bags of the shop.</summary>
    const double Gem = 400 / 15.0;

    /// <summary>The price of a card, and how much of it its bingos bring back, all players taken together.</summary>
    const double Card = 85, Back = 0.39;

    /// <summary>
    /// Used only to turn bingos into rounds: at 65 coins a bingo, two cards bring 2 × 0.39 × 85 /
    /// 65, about 1.02 bingos a round.
    /// </summary>
    const int CardsOfRound = 2;

    readonly string folder = Directory.CreateTempSubdirectory("worth").FullName;
    readonly World world;
    readonly Dictionary<string, string> form = [];
    readonly Call call;
    readonly Random chance = new(1);
    /// <summary>
    /// Net coins of one case: Send adds what replies pay, and PlayDice takes off the gem it spends.
    /// </summary>
    double won;

    public EventGameWorthTests()
    {
        world = new(new() { DataFolder = folder, Seed = 1, Time = new ManualTime() });
        Map reply = world.Database.Whole(() => world.Accounts.SignIn(Helpers.Base64Encode("""{"DeviceID": {"isLoggedIn": 0}}"""), ""));
        long player = Values.Int(reply["userId"]);
        call = new(world, player, new(form), new(world, Values.Text(player))); // nothing of it is ever saved
    }

    public void Dispose()
    {
        // The world keeps its data in the folder, so it is closed before the folder is deleted.
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    void Send(string command, params ReadOnlySpan<(string Name, int Value)> fields)
    {
        // Fields stay in the form from one command to the next, so a command that needs a new
        // value has to be sent with it.
        foreach ((string name, int value) in fields)
            form[name] = Values.Text(value);
        // Without this, tokens paid by the command before could be counted into won again.
        call.Reply.Clear();
        world.Features.Command(command).Run(call);
        // A reply may lack either list, and then an empty one is counted.
        foreach (string paid in (ReadOnlySpan<string>)["paid", "thimsekPaid"])
            foreach (Map token in (call.Reply.GetValueOrDefault(paid) as List<object?> ?? []).Cast<Map>())
                won += Worth(token) * Values.Double(token["target"]);
    }

    /// <summary>
    /// Tokens of other kinds count as nothing, so a game that pays in them looks poorer here. A
    /// power-up is worth its price within a game.
    /// </summary>
    double Worth(Map token) => (Values.Text(token.GetValueOrDefault("rowSet")), Values.Text(token.GetValueOrDefault("rowKey"))) switch
    {
        ("currencies", "1") => 1,
        ("currencies", "27") => Gem,
        ("power_ups", var key) => call.Rules.Row("power_ups", Values.Int(key)).Rule("cost_buy_in_game_ml", call.Rules).target(),
        _ => 0,
    };

    /// <summary>Opens things on a board until no pick is left.</summary>
    void PlayBoard(int track, string cells, int picks, string? pattern, string pick, string field, string reset)
    {
        while (call.Me["currencies"][picks].Int("amount") > 0)
        {
            // The round follows from the claims: 0 claims open cells of tier 1, and 5 claims call
            // for the reset. That is why a due prize is taken before the next pick.
            int round = call.Me["payouts_milestones"][track].Int("claims") + 1;
            if (round > 5)
                Send(reset);
            else if (MilestoneClaim.Due(call, track).Count > 0)
                Claim(track);
            else
            {
                if (pattern != null)
                    Send(pattern);
                // There must be a closed cell of this tier as long as no prize is due: with an
                // empty list Next(0) gives 0 and the index throws.
                int[] closed = [.. world.Design[cells].Where(cell => cell.Int("tier") == round && call.Me[cells][cell.Id].Int("unlocked") == 0).Select(static cell => cell.Id)];
                Send(pick, (field, closed[chance.Next(closed.Length)]));
            }
        }
    }

    void PlayCups(int track)
    {
        while (call.Me["event_bingo_groups"][9].Int("plays") > 0)
        {
            if (MilestoneClaim.Due(call, track).Count > 0)
                Claim(track);
            Send("EventRoomsCorvadiReset");
            // A prize may be due after the reset as well; then the payout waits until the next
            // turn has taken it.
            if (MilestoneClaim.Due(call, track).Count == 0)
                Send("EventRoomsCorvadiPayout");
        }
    }

    /// <summary>Takes what the track has reached, and lets it begin again after so many prizes.</summary>
    void PlayTrack(int track, int prizes, string reset)
    {
        while (MilestoneClaim.Due(call, track).Count > 0)
        {
            Claim(track);
            // After the reset the loop asks again, so prizes that are due on the new track are
            // taken in the same call.
            if (call.Me["payouts_milestones"][track].Int("claims") == prizes)
                Send(reset);
        }
    }

    void PlayPins(int track)
    {
        // PlayTrack is the step of the loop, so prizes are taken after each exchange and before
        // the amount is read again.
        for (; call.Me["currencies"][290004].Int("amount") > 0; PlayTrack(track, 5, "EventRoomsQuaddleReset"))
            Send("ExchangesComplete", ("exchangesTypeId", 27), ("exchangeTypeId", 1), ("exchangeAllAvailable", 0));
    }

    /// <summary>Throws twice, and pays for another throw when that may bring the fifth car.</summary>
    void PlayDice()
    {
        int cars = 0;
        // cars starts at 0 and is read from the player only after a throw, so what the last game
        // left there can't stop the first one. After two throws 3 cars lead to a third and 2 cars
        // don't; a fourth never comes.
        for (int thrown = 0; cars < RallyDice.Dice && (thrown < 2 || thrown == 2 && cars > 2); thrown++, cars = call.Me.Personal.Int(RallyDice.Cars))
        {
            if (thrown == 2)
            {
                // Put in so that the third throw can be paid for; its price is taken off won
                // instead.
                call.Me["currencies"][27].Add("amount", 1);
                won -= Gem;
            }
            Send("EventRoomsDuvessaThrowDice");
        }
        Send("EventRoomsDuvessaPayout");
    }

    /// <summary>Cards bring what the game is played with by themselves, too: so many of them are played for a bingo.</summary>
    void Find(int group, double cards)
    {
        DesignRow room = world.Design["event_bingo_rooms"].First(row => row.Int("parent_node") == group && row.Int("node_sequence") == 1);
        // Empty when the group's plays aren't paid in a currency, and then nothing is added below.
        string plays = Currency(world.Design["event_plays"][group]!["payout_ml"]);
        // Fractions are rounded by chance so that the mean stays right: 1.3 becomes 1 in seven of
        // ten cases and 2 in three. An item without a chance counts as 1.
        foreach ((string id, object? item) in (Map)world.Design["bingo_room_odds"][room.Int("bingo_room_odds")]!["items"]!)
            if (plays != "" && Currency(world.Design["bingo_card_items"][Values.Int(id)]!["payout"]) == plays)
                call.Me["currencies"][int.Parse(plays)].Add("amount", (int)(cards * Values.Double(((Map)item!).GetValueOrDefault("chance") ?? 1) + chance.NextDouble()));

        // Looks at the first token of the payout only.
        static string Currency(object? payout) => payout is List<object?> and [Map token, ..] && Values.Text(token.GetValueOrDefault("rowSet")) == "currencies"
            ? Values.Text(token["rowKey"]) : "";
    }

    /// <summary>
    /// With the largest int as target, no prize that was reached can lie above it.
    /// </summary>
    void Claim(int track) => Send("PayoutsMilestonesClaim", ("payoutMilestonesId", track), ("claimTarget", int.MaxValue));

    /// <summary>For a player who has opened all boosts.</summary>
    [Theory]
    [InlineData(10, "1", 1)]
    [InlineData(9, "6", 3.2)]
    [InlineData(9, "6 6 6 1", 2.7)]
    [InlineData(10, "6 1", 2.2)]
    [InlineData(1, "1 1 1 6", 1.2)]
    public void Each_bingo_brings_its_plays_and_prizes_follow_the_rooms_that_led_to_them(int group, string boosts, float factor)
    {
        call.Me.Personal["economy_level"] = 6;
        int[] rounds = [.. boosts.Split(' ').Select(int.Parse)];
        foreach (int boost in rounds)
        {
            new EarnPlays { Call = call }.Earn(group, bingos: 1, boost);
            new EarnPlays { Call = call }.Earn(group: 5, bingos: 1, boost: 1); // two events run at a time
        }
        // Group 1 keeps its plays as a currency, ten for a bingo; the other groups tested here
        // keep them in their own row, one for a bingo.
        Row plays = group == 1 ? call.Me["currencies"][290001] : call.Me["event_bingo_groups"][group];
        Assert.Equal((rounds.Length * (group == 1 ? 10 : 1), factor), (plays.Int(group == 1 ? "amount" : "plays"), BingoPlays.Factor(call.Rules, group)));
    }

    /// <param name="bingo">The coins for a card's first bingo in the event's first room: the rarer bingos are, the more they pay.</param>
    [Theory]
    [InlineData(1, 135)]
    [InlineData(2, 65)]
    [InlineData(3, 65)]
    [InlineData(5, 65)]
    [InlineData(6, 130)]
    [InlineData(7, 130)]
    [InlineData(8, 130)]
    [InlineData(9, 65)]
    [InlineData(10, 120)]
    public void A_game_gives_back_a_quarter_of_the_price_and_its_last_prize_is_within_reach(int group, int bingo)
    {
        int track = world.Design["event_bingo_groups"][group]!.Int("payouts_milestones_id"), last = 0;
        for (int i = 0; i < Bingos; i++)
        {
            new EarnPlays { Call = call }.Earn(group, bingos: 1, boost: 1);
            // A bingo of 135 coins takes 135 / (0.39 × 85), about 4.1 cards, and one of 65 about
            // 2.
            Find(group, bingo / (Back * Card));
            int before = call.Me["payouts_milestones"][track].Int("last_claim_target");
            switch (group)
            {
                case 1: PlayTrack(track, 15, "EventRoomsThimselReset"); break;
                case 2: PlayTrack(track, 15, "EventRoomsPelmarReset"); break;
                case 3: PlayPins(track); break;
                case 5: PlayBoard(track, "event_oskerin_locks", 34, "EventRoomsOskerinSetPattern", "EventRoomsOskerinUnlock", "lockRowId", "EventRoomsOskerinReset"); break;
                case 6: PlayBoard(track, "event_brimlet_pockets", 44, "EventRoomsBrimletSetPattern", "EventRoomsBrimletOpen", "pocketId", "EventRoomsBrimletReset"); break;
                case 7: PlayBoard(track, "event_lunnet_tags", 48, "EventRoomsLunnetCacheLayout", "EventRoomsLunnetReveal", "tagId", "EventRoomsLunnetReset"); break;
                case 8: PlayBoard(track, "event_fennow_slots", 51, null, "EventRoomsFennowtapPunch", "slotId", "EventRoomsFennowtapReset"); break;
                case 9: PlayCups(track); break;
                case 10: PlayDice(); break;
            }
            // A lower target than before the game means that the track has begun anew, so its last
            // prize was reached.
            if (call.Me["payouts_milestones"][track].Int("last_claim_target") < before)
                last++;
        }
        // Bingos bring back 0.39 of the price, so a game that pays 40 coins for a bingo of 65
        // gives 0.39 × 40 / 65 = 0.24 of it. Bingos between two last prizes, divided by the bingos
        // of a round, give the rounds. If no last prize came, the division by 0 gives infinity and
        // the range fails; track 0 is let off that check.
        double back = Back * won / Bingos / bingo, rounds = (double)Bingos / last / (CardsOfRound * Back * Card / bingo);
        // An event lasts three days: who plays six rounds a day gets there within one event, who plays two within three.
        Assert.True(back is > 0.2 and < 0.3 && (track == 0 || rounds is > 8 and < 18),
            $"{won / Bingos:0} coins for a bingo are {back:0.00} of the price; " +
            $"the last prize comes after {rounds:0} rounds: {rounds / 2:0.0}, {rounds / 6:0.0} or {rounds / 20:0.0} days.");
    }
}
