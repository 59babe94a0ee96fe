/*
 * Plays the VIP programme against a test server: points from purchases, tiers, the monthly gift,
 * and levels with perks that expire. Vip prepares the new player's tier and points, which are
 * currency 72, before Play starts. Tests then act through windows or through Send, move time with
 * the host or with play.Time, and compare what the client's tables hold. Where refusals matter,
 * AlterReply swaps the server's reply for code 0.
 */
using System.Globalization;
using System.Text;

namespace GameTests;

public sealed class VipTests
{
    static int Tier => VipTiers.Place(RuleWorld.Instance);

    static int Amount(int currency) => Game.Me!.getRowSet("currencies").getOrCreate(currency).getInt("amount");

    /// <summary>A player with that tier and so many VIP points.</summary>
    static Func<GameServer.ServerOptions, GameServer.ServerOptions> Vip(int tier, int points) =>
        Design.With(("new_player", Design.Row(90, "users", "", $$"""{"vip_tier_id": {{tier}}}""") + '\n' +
            Design.Row(91, "currencies", "72", $$"""{"amount": {{points}}}""")));

    /// <summary>
    /// Sends one command and hands back its reply. The reply must have come by the time Ask
    /// returns, because answer is read right after it; done is therefore called only once answer is
    /// set.
    /// </summary>
    static ServerRequest Send(Play play, Func<Action<ServerRequest>, object> command)
    {
        ServerRequest? answer = null;
        play.Ask(done => command(reply =>
        {
            answer = reply;
            done();
        }));
        return answer!;
    }

    /// <summary>With a payout of its own, or for something of the shop; VIPs of the third tier get a tenth more.</summary>
    [Theory]
    [InlineData(0, 0, "2", 50)]
    [InlineData(0, 0, "shop", 50)]
    [InlineData(3, 160, "2", 55)]
    [InlineData(3, 160, "shop", 55)]
    public void A_purchase_brings_VIP_points_once(int tier, int before, string what, int points)
    {
        using Play play = new(Vip(tier, before));
        play.MakeLayers();
        play.Ask(done => PublishingIAP.Initialize(done));
        // The task is kept and not awaited, since the purchase needs the tap on the window below
        // before it can complete.
        Task<PublishingIAP.Outcome> buying = PublishingIAP.Buy(what == "shop" ? 13 : 2, processData: what == "shop" ? new() { ["iap_exchange_key"] = "shop_items.3" } : null);
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalInPlaceOf]);
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/first")!);
        play.Host.Until(() => buying.IsCompleted);
        if (what == "shop")
        {
            // For something of the shop the payment alone brings no points; they come when the
            // exchange is completed.
            Assert.Equal(before, Amount(72));
            Assert.True(Send(play, static reply => new ServerBase.ExchangesComplete(3, 3, false, null, reply)).wasSuccessful);
        }
        // The third tier's tenth is in the last rows: 50 * 1.1 = 55 on top of 160.
        Assert.Equal(before + points, Amount(72));
    }

    [Fact]
    public void Every_product_brings_at_least_ten_points_for_a_dollar()
    {
        using Play play = new();
        Assert.All(TypeSelect.Select("iaps")!.rows, static product =>
        {
            double points = ShopPayout.VipPoints(RuleWorld.Instance, product).target();
            Assert.Equal(10 * product.getInt("vip_points"), points);
            // At a price of 4.99, for example, the points must lie between 50 and 59.88.
            Assert.InRange(points, 10 * Math.Round(product.getFloat("price_usd")), 12 * product.getFloat("price_usd"));
        });
    }

    /// <summary>The server raises as many tiers as it says here, and refuses the next.</summary>
    [Theory]
    [InlineData(9, 2, 2)]
    [InlineData(0, 0, 1)]
    public void Tiers_that_new_points_reach_are_celebrated_in_turn(int raises, int tier, int asked)
    {
        // Counts down only for VipTierUp, because && does not evaluate its right side for other
        // commands. With 0 the first request is already refused, and no second one may follow.
        int left = raises;
        using Play play = new(options => Vip(0, 60)(options) with { AlterReply = (command, reply) => command == "VipTierUp" && left-- <= 0 ? """{"code": 0}""" : reply });
        play.MakeLayers();
        List<Text> titles = [];
        MonoModal.OnModalOpen += window =>
        {
            // The Text itself is kept and its value read at the end, so a title that is written
            // after the opening counts too.
            if (window is ModalVIPTierUp)
                titles.Add(window.Object.Find("title")!.Get<Text>()!);
        };
        _ = ModalItemsReceived.Make(VexmorML.Make("""[{"type": "cell", "rowSet": "currencies", "rowKey": "72", "column": "amount", "operator": "+=", "target": 60}]"""));
        play.Host.Run(1);
        play.Take();
        play.Host.Run(1);
        Assert.Equal((tier, asked, 0), (Tier, play.Posts.Count(static post => post == "VipTierUp"), MonoModal.OpenModals.Count));
        // With tier 0 both sides are empty, so a window that opened before the refusal is not
        // compared.
        Assert.Equal(Enumerable.Range(1, tier).Select(static reached => $"VIP {reached}!"), titles.Take(tier).Select(static title => title.Value));
    }

    /// <summary>
    /// Progress counts from the start of the tier: 260 points show as 110 of 250, so the third tier
    /// starts at 150 and the next at 400. The last tier has no bar text and only its own title.
    /// </summary>
    [Theory]
    [InlineData(0, 4, "4/10", "Not a VIP yet, VIP 1", 4)]
    [InlineData(3, 260, "110/250", "VIP 3, VIP 4", 6)]
    [InlineData(8, 16000, null, "VIP 8", 3)]
    public void The_window_shows_how_far_the_next_tier_is(int tier, int points, string? way, string titles, int perks)
    {
        using Play play = new(Vip(tier, points));
        play.MakeLayers();
        ModalVIP.Make();
        play.Host.Run(1);
        Assert.IsType<ModalEducationPanels>(MonoModal.OpenModals[^1]); // the first time
        MonoModal.OpenModals[^1].close();
        play.Host.Run(1);
        SceneObject shown = ((ModalVIP)MonoModal.OpenModals.Single()).stateGameObject!;
        Assert.Equal((way, titles, perks), (shown.Find("bar/text")?.Get<Text>()!.Value,
            string.Join(", ", shown.GetAllBelow<Text>().Where(static text => text.Object.Name == "title").Select(static text => text.Value)),
            shown.GetAllBelow<VuzavoviVipStarPoint>().Count()));
        MonoModal.CloseAll();
        ModalVIP.Make();
        play.Host.Run(1);
        // The second time the window comes alone, without the explanation.
        Assert.Single(MonoModal.OpenModals);
    }

    /// <summary>Percents in packs, the gift of the month, and percents of points, in this order.</summary>
    [Fact]
    public void Each_tier_brings_what_its_text_promises()
    {
        using Play play = new();
        foreach (TypeRow tier in TypeSelect.Select("vip_tiers")!)
        {
            int[] brings =
            [
                Percent("token_bonus_shop"), .. tier.getVXM("monthly_ml").tokens.Select(static gift => (int)gift.target()),
                .. Percent("vip_points_multiplier") is > 0 and var points ? (int[])[points] : [],
            ];
            // Takes the numbers out of the text in reading order. A written-out line break becomes
            // a space so that a number after it starts a word, and a word with a thousands comma
            // is read as one number.
            Assert.Equal(brings, tier.getString("perks_text").Replace("\\n", " ").Split(' ', '%').Where(static word => word.Length > 0 && char.IsDigit(word[0]))
                .Select(static number => int.Parse(number, NumberStyles.AllowThousands, CultureInfo.InvariantCulture)));

            // Turns a factor into the percent on top, 1.1 into 10. Without rounding, a float just
            // under its value would lose one: 1.15 could give 14.
            int Percent(string column) => (int)Math.Round(100 * (tier.getFloat(column) - 1));
        }
    }

    [Fact]
    public void The_gift_comes_once_a_month_by_the_servers_calendar()
    {
        using Play play = new(Vip(2, 130));
        List<int> gifts = [];
        foreach (int days in (int[])[0, 20, 10, 365]) // January 5 and 25, February 4, and the same month a year later
        {
            // IsDue has to be read before the request, which changes its answer.
            play.Time.Advance(TimeSpan.FromDays(days));
            (int before, bool isDue) = (Amount(1), VipGift.IsDue(RuleWorld.Instance));
            Assert.Equal(isDue, Send(play, static reply => new Server.VipMonthlyPay(null, reply)).wasSuccessful);
            Assert.False(Send(play, static reply => new Server.VipMonthlyPay(null, reply)).wasSuccessful);
            gifts.Add(Amount(1) - before);
            Send(play, static reply => new ServerBase.VipLevelUp(reply)); // two levels, each with 5 percent more for 30 days
        }
        // Nothing comes twice in January. By February both levels are held, so 200 grows by 10
        // percent to 220. A year later those perks have ended, and the same month pays again
        // because the year counts too.
        Assert.Equal([200, 0, 220, 200], gifts);
    }

    [Fact]
    public void Who_is_no_VIP_gets_no_gift()
    {
        using Play play = new();
        Assert.False(VipGift.IsDue(RuleWorld.Instance));
        Assert.False(Send(play, static reply => new Server.VipMonthlyPay(null, reply)).wasSuccessful);
    }

    /// <summary>
    /// Creates the component with its settings as template attributes. Inside the queue it asks for
    /// nothing until mainQueue is called; outside, it follows the points by itself.
    /// </summary>
    static VipSync Sync(bool inQueue) =>
        Template.Load("test", new MemoryStream(Encoding.UTF8.GetBytes($"""
            <template><object><VipSync _vipCurrencyId="72" _isPartOfMainQueue="{(inQueue ? "true" : "false")}"/></object></template>
            """))).Create(Scene.Root).Get<VipSync>()!;

    /// <summary>The server refuses all but so many. Each new level is presented, if anybody does that, before the next is asked for.</summary>
    [Theory]
    [InlineData(9, true, "asked 1, shown 1, asked 2, shown 2, over")]
    [InlineData(9, false, "asked 1, asked 2, over")]
    [InlineData(1, true, "asked 1, shown 1, asked 2, over")]
    public void VIP_levels_rise_one_by_one_when_the_queue_comes_to_them(int raises, bool isPresented, string expected)
    {
        List<string> happened = [];
        int asked = 0;
        using Play play = new(options => Vip(0, 120)(options) with
        {
            AlterReply = (command, reply) =>
            {
                if (command != "VipLevelUp")
                    return reply;
                happened.Add($"asked {++asked}");
                // The replies up to that number pass unchanged. 120 points are enough for two
                // levels, so even with 9 allowed there are only two requests.
                return asked > raises ? """{"code": 0}""" : reply;
            },
        });
        VipSync sync = Sync(inQueue: true);
        // Completes a second late on purpose: if the queue did not wait for complete, the second
        // request would be listed before the first showing.
        if (isPresented)
            sync.onLevelUp += (level, complete) => Game.DelayedCallback(() =>
            {
                happened.Add($"shown {level}");
                complete();
            }, 1);
        play.Host.Run(1);
        Assert.Empty(happened);
        // Not awaited, because the queue moves on only while the test runs the host. Four seconds
        // leave room for two showings of one second.
        Follow(sync.mainQueue());
        play.Host.Run(4);
        Assert.Equal(expected, string.Join(", ", happened));

        async void Follow(Task queue)
        {
            await queue;
            happened.Add("over");
        }
    }

    [Fact]
    public void Outside_of_a_queue_levels_follow_the_points_and_their_perks_end()
    {
        using Play play = new(Give.Allow(Vip(0, 0)));
        VipSync sync = Sync(inQueue: false);
        play.Host.Run(1);
        Assert.Equal((0, -9999, null), (sync.levelId, sync.targetLevel, sync.getPerkImpact(VipLevels.LargerGift)));
        Give.Cell(play, "currencies", 72, "amount", 100);
        play.Host.Run(1);
        // 100 points make two levels of 5 percent each, hence 10.
        Assert.Equal((2, 10d, true), (sync.levelId, sync.getPerkImpact(VipLevels.LargerGift), sync.isActive));
        play.Time.Advance(TimeSpan.FromDays(61));
        // Two levels last 60 days, so after 61 the perk is gone while the level stays.
        Assert.Equal((2, null, 0), (sync.levelId, sync.getPerkImpact(VipLevels.LargerGift), sync.timeLeft));
    }
}
