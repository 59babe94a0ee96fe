/*
 * Plays the road of level prizes in a hosted game and checks which prizes are claimed, how far the
 * player is noted to have walked and which windows open. Begin builds a player from table rows,
 * Walk opens the road and works through its windows, and Taken, Walked and Road then read the
 * outcome from the game's global state. A test must therefore call Begin before it reads them.
 * Some tests leave the window out and claim prizes, send requests or read the road's icon
 * directly.
 */
using GameServer;
using ExchangeNode = Ridar.ExchangeNode;

namespace GameTests;

/// <summary>The road of prizes that players walk with their levels.</summary>
public sealed class LevelRoadTests
{
    static ModalRaceToPavilo? Road => MonoModal.OpenModals.OfType<ModalRaceToPavilo>().FirstOrDefault();
    static string Taken => string.Join(' ', Exchanges.GetRootNodes(Constants.ExchangeIds.RaceToPavilo).Where(static prize => prize.claimed).Select(static prize => prize.typeId));
    /// <summary>
    /// The level noted in the player's own data, in contrast to ModalRaceToPavilo.LastClaimedLevel,
    /// which the window's class remembers.
    /// </summary>
    static int Walked => Game.Me!.personal.getInt("last_pavilo_claimed");

    /// <summary>A player of that level, who was on the road before or not.</summary>
    static Play Begin(int level, int walked = 0, Func<ServerOptions, ServerOptions>? change = null, params (string, string)[] tables)
    {
        // Total experience at which the level begins: level 1 gives 0, level 3 gives 2 * 85 / 2 =
        // 85 and level 11 gives 10 * 205 / 2 = 1025. One of the two factors is even for any whole
        // level, so the division drops nothing.
        int experience = (level - 1) * (40 + 15 * level) / 2;
        // Level and experience have to agree, so the milestone row and the currency row are filled
        // from the same number. A test's own tables come after these and may add further rows to
        // new_player.
        Func<ServerOptions, ServerOptions> design = Design.With([("new_player", string.Join('\n',
            Design.Row(981, "payouts_milestones", "1", $$"""{"claims": {{level}}, "last_claim_target": {{experience}}}"""),
            Design.Row(982, "currencies", "2", $$"""{"amount": {{experience}}}"""),
            Design.Row(983, "personal", "", $$"""{"last_pavilo_claimed": {{walked}}}"""))), .. tables]);
        Play play = new(Give.Allow(options => design(change?.Invoke(options) ?? options)));
        play.MakeLayers();
        return play;
    }

    /// <summary>A road of a test's own.</summary>
    static (string, string) Prizes(params string[] rows) => ("race_to_pavilo",
        """
        {"name": "text", "parent_node": "int", "node_sequence": "int", "active": "flag", "max_exchanges": "int",
        "req_ml": "rule", "payout_ml": "rule", "cost_ml": "rule?", "tutorial_key": "text?"}
        """ + "\n" + string.Join('\n', rows));

    /// <summary>
    /// The player's claims of milestone 1, which stand for the level, must reach the given level.
    /// The extra text lands right behind the last field, so it has to begin with a comma.
    /// </summary>
    static string Prize(int id, int level, string more = "") => $$"""
        {"id": {{id}}, "name": "Prize", "parent_node": 0, "node_sequence": {{id}}, "active": 1, "max_exchanges": 1, "payout_ml": [],
        "req_ml": [{{Design.Cell("payouts_milestones", 1, ">=", level, "claims")}}]{{more}}}
        """;

    /// <summary>Opens the road and takes what there is, until it is gone or the player may close it.</summary>
    static void Walk(Play play)
    {
        _ = ModalRaceToPavilo.Make();
        // The first half second runs in any case, since the road may not be busy yet right after
        // it is made. Then the loop lasts while the road is busy; one that has closed gives null
        // and ends it too.
        for (int half = 0; Road is { isInteractable: false } || half == 0; half++)
        {
            Assert.True(half < 200, "the road doesn't come to rest");
            play.Host.Run(0.5f);
            // The topmost window is handled once it accepts input. A pinata needs a hit, other
            // windows close with back, and the road itself is left alone so that it can finish.
            if (MonoModal.OpenModals is [.., ModalPinataReward { isInteractable: true } pinata])
                play.Host.Tap(pinata.Object.Find("hit")!);
            else if (MonoModal.OpenModals is [.., not ModalRaceToPavilo and { isInteractable: true } window])
                window.processBackInput();
        }
        play.Host.Run(1);
        Assert.False(MonoShared.AreUpdatesPaused);
    }

    [Fact]
    public void Players_walk_to_their_level_and_take_every_prize_on_the_way()
    {
        using Play play = Begin(11);
        Walk(play);
        Assert.Equal(("1 2 3 4", 11, 11), (Taken, Walked, ModalRaceToPavilo.LastClaimedLevel));
        Assert.Equal("11", Road!.Object.GetBelow<SharedAvatar>()!.Object.GetAbove<VuzavoviRaceToPaviloDaisy>()!.Object.Find("number")!.Get<Text>()!.Value);
        Road.processBackInput();
        play.Host.Run(1);
        Assert.Null(Road);
    }

    /// <summary>The server wants gems for the first prize, which the game doesn't know. The walk goes on, and the next one comes by there again.</summary>
    [Fact]
    public void A_prize_that_is_refused_waits_for_the_next_visit()
    {
        using Play play = Begin(9, tables: Prizes(
            Prize(1, 5, $", \"cost_ml\": [{Design.Cell("currencies", 27, ">=", 50)}]"), Prize(2, 8), Prize(3, 12)));
        Walk(play);
        // Walked stops at 4, one short of the refused prize at level 5, although prize 2 at level
        // 8 was taken. That is what makes the next visit pass level 5 again.
        Assert.Equal(("2", 4), (Taken, Walked));
        Road!.forceClose();
        Give.Cell(play, "currencies", 27, "amount", 50);
        Walk(play);
        Assert.Equal(("1 2", 9), (Taken, Walked));
    }

    /// <summary>Whatever the road is opened for, it ends, and the player can go on.</summary>
    [Theory]
    [InlineData(1, 0, "", true)] // only introduced
    [InlineData(3, 0, "1", false)]
    [InlineData(4, 3, "1", true)] // a daisy
    [InlineData(50, 40, "1 2 3 4 5 6 7 8 9 10", false)]
    public void The_road_comes_to_rest(int level, int walked, string taken, bool stays)
    {
        // Who has walked to level 3 has the first prize already. The other cases get an empty
        // stats row, so that Begin is called in one way for all. The player who walked to 40 has
        // no prize marked as claimed, and so collects all ten, even the one at level 3 far behind.
        string row = walked == 3 ? Design.Row(985, "race_to_pavilo", "1", """{"claims": 1}""") : Design.Row(985, "stats", "x", "{}");
        using Play play = Begin(level, walked, tables: ("new_player", row));
        Walk(play);
        Assert.Equal((taken, level, stays), (Taken, Walked, Road != null));
        if (stays)
            return;
        Walk(play); // nothing is left to take
        Assert.True(Road!.isInteractable);
    }

    /// <summary>The reward of the day is shown over the road, the wheel after it, and then the question for messages. For any other feature the road makes room.</summary>
    [Theory]
    [InlineData("ftue_daily_reward", "ModalRaceToPavilo ModalDailyLogin ModalGyrvane ModalNotificationsPrompt", "1 2")]
    [InlineData("ftue_other", "ModalRaceToPavilo", "1")]
    public void A_prize_may_lead_to_a_feature(string tutorial, string windows, string taken)
    {
        using Play play = Begin(5, tables: [Prizes(Prize(1, 3, $", \"tutorial_key\": \"{tutorial}\""), Prize(2, 5), Prize(3, 50)),
            ("tutorials", $$"""{"id": 9901, "key_name": "{{tutorial}}", "asset_name": "", "active": 1, "max_starts": 3, "req_ml": []}""")]);
        List<string> opened = [];
        MonoModal.OnModalOpen += modal => opened.Add(modal.GetType().Name);
        Walk(play);
        // With ftue_other the road closes after prize 1, and prize 2 stays unclaimed though the
        // player's level 5 is enough for it.
        Assert.Equal((windows, taken, false), (string.Join(' ', opened), Taken, Road != null));
    }

    /// <summary>A new player has sixty days.</summary>
    [Theory]
    [InlineData(59, 6000)]
    [InlineData(61, 3000)]
    public void The_last_prize_is_doubled_for_who_comes_in_time(int days, int coins)
    {
        using Play play = Begin(50, 49);
        play.Time.Advance(TimeSpan.FromDays(days));
        int before = Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
        play.Ask(static done => Exchanges.GetRootNodes(Constants.ExchangeIds.RaceToPavilo)[^1].claim(null, _ => done()));
        Assert.Equal(before + coins, Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount"));
    }

    /// <summary>The last round leads there, and the player comes back two days later.</summary>
    [Theory]
    [InlineData(59, 6000)]
    [InlineData(61, 3000)]
    public void It_stays_doubled_for_who_came_in_time(int days, int coins)
    {
        using Play play = Begin(49, 49);
        play.Time.Advance(TimeSpan.FromDays(days));
        PayoutsMilestones levels = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel);
        // One point short of the next level, so that the round below crosses the line and the day
        // it ends is the day that counts.
        Give.Cell(play, "currencies", 2, "amount", levels.nextUnclaimedMilestone!.target - 1);
        play.Ask(static done => _ = new Server.BingoGameBegin(Constants.ExchangeIds.BingoRooms, 1, 1, after: _ => done()));
        play.Host.Run(20);
        play.Ask(static done => _ = new Server.BingoGameEnd(Constants.ExchangeIds.BingoRooms, 1, [new() { ["bingos"] = 0 }],
            9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
        // For the case of 59 days this is day 61, past the limit. The level and the prize are
        // claimed late, yet the prize is doubled, because the experience was reached in time.
        play.Time.Advance(TimeSpan.FromDays(2));
        play.Ask(done => levels.claimToTarget(levels.nextUnclaimedMilestone.target, null, _ => done()));
        // Read after the level's own claim, so that its payout isn't counted as the prize's.
        int before = Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
        play.Ask(static done => Exchanges.GetRootNodes(Constants.ExchangeIds.RaceToPavilo)[^1].claim(null, _ => done()));
        Assert.Equal(before + coins, Game.Me.getRowSet("currencies").getOrCreate(1).getInt("amount"));
    }

    [Fact]
    public void Nobody_is_noted_beyond_their_level_or_back()
    {
        using Play play = Begin(5);
        // The requests build on each other: 4 is noted, 6 is refused since the player has level 5,
        // 5 is noted, and 2 is accepted but leaves 5 in place.
        foreach ((int level, bool isNoted, int walked) in ((int, bool, int)[])[(4, true, 4), (6, false, 4), (5, true, 5), (2, true, 5)])
        {
            ServerRequest? reply = null;
            _ = new Server.PayoutsMilestonesPaviloLevelClaimed(level, after: request => reply = request);
            play.Host.Until(() => reply != null);
            Assert.Equal((isNoted, walked), (reply!.wasSuccessful, Walked));
        }
    }

    [Fact]
    public void Another_player_begins_at_the_beginning()
    {
        using Play play = Begin(3);
        // The walk raises the remembered level to 3; without it the 0 below would prove nothing.
        Walk(play);
        Assert.Equal(3, ModalRaceToPavilo.LastClaimedLevel);
        Helpers.clearCachedUserData();
        Assert.Equal(0, ModalRaceToPavilo.LastClaimedLevel);
    }

    /// <summary>The share of the way from one prize to the next, in experience.</summary>
    [Fact]
    public void The_icon_counts_the_way_to_the_next_prize()
    {
        using Play play = Begin(3);
        SceneObject icon = Template.Create("track/RaceToPaviloIcon", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        // With the first prize at level 3 (85 experience) and the second at level 5 (230), 17 of
        // 85 is 20%, and 200 gives (200 - 85) / (230 - 85) = 79%. No prize is claimed yet, so the
        // share goes by level and experience alone.
        foreach ((int level, int experience, string percent) in ((int, int, string)[])[(2, 17, "20%"), (3, 85, "0%"), (4, 200, "79%"), (5, 300, "22%"), (60, 150000, "100%")])
        {
            Give.Cell(play, "currencies", 2, "amount", experience);
            Give.Cell(play, "payouts_milestones", 1, "claims", level);
            Assert.Equal(percent, icon.Find("way/bar/text")!.Get<Text>()!.Value);
        }
        // The player is still at level 60 from the last case, high enough for each claim. The way
        // stays visible until the last prize is gone.
        foreach (ExchangeNode prize in Exchanges.GetRootNodes(Constants.ExchangeIds.RaceToPavilo))
        {
            Assert.True(icon.Find("way")!.Active);
            play.Ask(done => prize.claim(null, _ => done()));
        }
        Assert.False(icon.Find("way")!.Active);
    }
}
