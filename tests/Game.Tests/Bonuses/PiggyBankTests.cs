/*
 * Checks the piggy bank through its life: it is activated, fills with rounds, waits full for a
 * bonus, is bought and broken, and makes room for the next. Has plants a bank in a given phase,
 * Buy goes through the purchase, and the static properties read the current row, coins and window
 * afresh each time. Other tests send the server's requests directly, or look at the lobby icon and
 * the animation after a round. Layers are made before a window or icon is created by hand.
 */
using GameServer;
using RuleWorld = Ridar.RuleWorld;

namespace GameTests;

public sealed class PiggyBankTests
{
    static VexmorRow Bank => ModalPiggyBank.GetLastActiveRow()!;
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
    /// <summary>
    /// Single throws unless exactly one such window is open, so this can be read only between its
    /// opening and its closing.
    /// </summary>
    static ModalPiggyBank Window => MonoModal.OpenModals.OfType<ModalPiggyBank>().Single();
    static string Says => Window.Object.Find("panel/goods/bar/text")!.Get<Text>()!.Value;

    /// <summary>A bank of that kind in the player's hands.</summary>
    internal static void Has(Play play, int kind, PiggyBankPhase phase, int amount)
    {
        (string, int)[] cells =
        [
            ("type", kind), ("phase", (int)phase), ("amount", amount), ("amount_max", 1500), ("end_time", ServerTime.Now + 9999), ("total_activations", 1),
        ];
        // The kind serves as the key of the row too, so a second call for the same kind overwrites
        // the bank instead of adding one.
        foreach ((string column, int value) in cells)
            Give.Cell(play, "piggy_banks", kind, column, value);
    }

    /// <summary>
    /// Needs an open piggy bank window. It returns right after the tap that confirms the purchase,
    /// so the caller must go on running the host until the result is there.
    /// </summary>
    static void Buy(Play play)
    {
        play.Host.Run(4);
        Window.tapSmash();
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalInPlaceOf>().Any());
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals.OfType<ModalInPlaceOf>().Single().Object.Find("panel/paper/first")!);
    }

    [Theory]
    [InlineData(1, PiggyBankPhase.Full, "1,500 / 1,500", "currencies", 1, 1500)]
    [InlineData(1, PiggyBankPhase.Bonus, "3,000 / 3,000", "currencies", 1, 3000)]
    [InlineData(2, PiggyBankPhase.Full, "6 / 6", "expirables", 0, 6)]
    [InlineData(3, PiggyBankPhase.Full, "36 / 36", "power_ups", 0, 36)]
    [InlineData(4, PiggyBankPhase.Bonus, "120 / 120", "currencies", 27, 120)]
    public void It_pays_what_it_showed(int kind, PiggyBankPhase phase, string shown, string rowSet, int key, int gain)
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        // 1600 is more than the amount_max of 1500, so the cases also show the cap: a full bank of
        // kind 1 shows and pays 1500, and with the bonus twice that, 3000.
        Has(play, kind, phase, 1600);
        ModalPiggyBank.Make();
        play.Host.Run(1);
        Assert.Equal(shown, Says);
        int before = Owned();
        Buy(play);
        play.Host.Until(static () => PiggyBank.Phase(Bank) == PiggyBankPhase.Broken);
        Assert.Equal(before + gain, Owned());

        // Expirables are counted by rows, everything else by the sum of its amounts. A key of 0
        // takes in the whole row set, for kinds whose prize is spread over several rows.
        int Owned() => rowSet == "expirables" ? Game.Me!.getRowSet(rowSet).Count()
            : Game.Me!.getRowSet(rowSet).Where(row => key == 0 || row.getInt("id") == key).Sum(static row => row.getInt("amount"));
    }

    /// <summary>The game ends when the server has done the named command, before it hears of that.</summary>
    [Theory]
    [InlineData("TrialStoreBuy")]
    [InlineData("IAPCredit")]
    [InlineData("ExchangesComplete")]
    [InlineData("PiggyBankBreak")]
    [InlineData("ExchangesComplete", 400)]
    public void One_that_was_paid_for_is_broken_once_wherever_the_game_was_killed(string last, int daysLater = 0)
    {
        // Both plays use this folder, so the second one finds what the first had stored when it
        // stopped.
        string folder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        bool killed = false;
        int before;
        // Once the named command has been seen, killed stays true, and its reply and those of all
        // later commands are dropped. The server has done the work, but the game does not hear of
        // it. The block disposes this play before the next opens the folder.
        using (Play play = new(options => Give.Allow()(options) with { AlterReply = (command, reply) => (killed |= command == last) ? null : reply }, folder))
        {
            play.MakeLayers();
            before = Coins;
            Has(play, 1, PiggyBankPhase.Full, 1500);
            ModalPiggyBank.Make();
            Buy(play);
            play.Host.Until(() => killed);
        }
        using (Play play = new(folder: folder))
        {
            play.Time.Advance(TimeSpan.FromDays(daysLater));
            play.MakeLayers();
            // The second visit repeats the whole recovery, to show that it pays nothing more when
            // there is nothing left to recover.
            for (int visit = 0; visit < 2; visit++)
            {
                // Unfinished purchases are settled first, and then the lobby step deals with a
                // bank that was paid for but not yet broken.
                play.Ask(static done => PublishingIAP.Unfinished().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
                _ = Ridar.Features.Of<Step>().Single(static step => step.Name == "checkPiggyBank").Run();
                play.Host.Run(5);
            }
            // Exactly 1500 more, wherever the first play broke off: less would mean a lost
            // purchase, more a double payment.
            Assert.Equal((before + 1500, PiggyBankPhase.Broken), (Coins, PiggyBank.Phase(Bank)));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Banks_begin_fill_wait_and_follow_each_other()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Assert.Equal((null, ReplyCode.Refused), (PiggyBank.Next(RuleWorld.Instance), Code(1)));
        Give.Cell(play, "payouts_milestones", 1, "claims", 4);
        // The parts of the tuple are evaluated from left to right, and that order is the test:
        // kind 2 is refused because kind 1 is next, kind 1 then begins, and a second start of it
        // is refused.
        Assert.Equal((1, ReplyCode.Refused, ReplyCode.Success, ReplyCode.Refused), (PiggyBank.Next(RuleWorld.Instance)!.Id, Code(2), Code(1), Code(1)));
        Assert.Equal((PiggyBankPhase.Filling, 100), (PiggyBank.Phase(Bank), PiggyBank.Saved(Bank)));
        Assert.False(Exchanges.Get(PiggyBank.Banks).getNode(1)!.isExchangeable());

        play.Time.Advance(TimeSpan.FromDays(2)); // the wait for the bonus begins when it is full
        // 1470 is so close to 1500 that the one round played next fills the bank, and the cap
        // keeps it at 1500.
        Give.Cell(play, "piggy_banks", 1, "amount", 1470);
        play.Ask(done => _ = new Server.BingoGameBegin(2, 1, 2, after: _ => done()));
        play.Host.Run(20);
        play.Ask(done => _ = new Server.BingoGameEnd(2, 1, [], 0, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
        Assert.Equal((PiggyBankPhase.Full, 1500), (PiggyBank.Phase(Bank), PiggyBank.Saved(Bank)));
        // A bank that has just become full gets no bonus yet, even though two days have passed
        // since it began. After another 1.1 days the same request succeeds, and the prize doubles
        // from 1500 to 3000.
        Assert.Equal(ReplyCode.Refused, Bonus());
        play.Time.Advance(TimeSpan.FromDays(1.1));
        Assert.Equal((ReplyCode.Success, 3000), (Bonus(), PiggyBank.Prize(Bank)));
        // Seven days put the first bank behind the player, and kind 2, refused at the start, can
        // now begin.
        play.Time.Advance(TimeSpan.FromDays(7));
        Assert.Equal((2, ReplyCode.Success), (PiggyBank.Next(RuleWorld.Instance)!.Id, Code(2)));
        Assert.Equal(2, Bank.type!.id);

        int Code(int kind) => Sent(after => _ = new Server.PiggyBankActivate(kind, after: after));
        int Bonus() => Sent(static after => _ = new Server.PiggyBankActivateBonus(1, after: after));
        int Sent(Action<Action<ServerRequest>> send)
        {
            int code = 0;
            // The code is stored before done is called, so that it is there when Ask comes back
            // with the answer.
            play.Ask(done => send(reply => { code = reply.code; done(); }));
            return code;
        }
    }

    [Fact]
    public void The_icon_begins_the_next_bank_and_says_at_once_how_long_it_is_there()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        // Four claims are enough for a first bank to be offered. No bank is planted here, so the
        // one read below was begun by the icon.
        Give.Cell(play, "payouts_milestones", 1, "claims", 4);
        SceneObject icon = Helpers.CreatePrefab<SharedPiggyBankIcon>("feature_icon_piggy_bank")!.Object;
        icon.SetParent(CanvasManager.GetLayer(CanvasManager.Layer.Modal));
        play.Host.Until(() => icon.Find("content")!.IsLive);
        // No further time is run after the icon goes live: the label has to be right from the
        // start, not after a later update.
        Assert.Equal(Helpers.TimeLeft(Bank.getInt("end_time") - ServerTime.Now), icon.Find("content/label/text")!.Get<Text>()!.Value);
    }

    [Fact]
    public void The_icons_of_the_lobby_and_the_choice_of_cards_ask_for_more_in_a_full_bank_once()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Has(play, 1, PiggyBankPhase.Full, 1600);
        // Two icons meet the same full bank, and both could ask for the bonus. The single request
        // checked below shows that they do not do so twice.
        for (int icon = 0; icon < 2; icon++)
            Helpers.CreatePrefab<SharedPiggyBankIcon>("feature_icon_piggy_bank")!.Object.SetParent(CanvasManager.GetLayer(CanvasManager.Layer.Modal));
        play.Host.Run(3);
        Assert.Equal(PiggyBankPhase.Bonus, PiggyBank.Phase(Bank));
        Assert.Single(play.Posts, "PiggyBankActivateBonus");
    }

    /// <summary>A bank for 100, each worth half a coin, before and after a round that puts 30 into it. Each quarter of it is worth a look.</summary>
    [Theory]
    [InlineData(50, 1, "25", "40", false)]
    [InlineData(90, 1, "45", "50", true)]
    public void The_bank_is_seen_to_fill_after_a_round(int amount, int phase, string before, string after, bool isFull)
    {
        using Play play = PostGameTests.Start(null, ("piggy_banks", """
                {"modifier": "number", "amount_starting": "int", "deposit_per_card": "int"}
                {"id": 1, "modifier": 0.5, "amount_starting": 10, "deposit_per_card": 10}
                """),
            ("new_player", Design.Row(990, "piggy_banks", "1",
                $$"""{"type": 1, "phase": {{phase}}, "amount": {{amount}}, "amount_max": 100, "end_time": 2000000000}""")));
        // Three cards at 10 each put in 30, and the modifier 0.5 turns savings into coins. From 50
        // the bank goes to 80, shown as 25 and then 40; from 90 it would reach 120 but is held at
        // 100, shown as 45 and then 50.
        ModalPostGame results = PostGameTests.Round(play, cards: 3);
        AnimatedAfterBingoPiggyBank? pig = null;
        // The pig is created some time after the results open, so it is looked up again on each
        // try, and the wait ends when it is fully visible. The text must then still show the old
        // value.
        play.Host.Until(() => (pig = results.Object.GetBelow<AnimatedAfterBingoPiggyBank>()) != null && pig.Object.Get<Group>()!.Alpha == 1, within: 120);
        Text text = pig!.Object.Find("amount/text")!.Get<Text>()!;
        Assert.Equal(before, text.Value);
        play.Host.Run(1.9f, 0.1f);
        // The mark for a full bank is told by its scale, over 0.5, because it grows into view.
        Assert.Equal((after, isFull), (text.Value, pig.Object.Find("full")!.Scale.X > 0.5f));
        play.Host.Until(() => !Exists(results) || results.purse.getDisplayedValue() > 0, within: 120);
    }
}
