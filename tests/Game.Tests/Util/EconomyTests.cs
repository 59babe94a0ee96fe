/*
 * Checks what Helpers works out from the design tables and the player's rows: episodes, loading
 * screens, room costs, milestones, unlocks, pinatas, payouts and shop offers. The constructor
 * defines the row sets and makes the player for each test. A test then writes the design tables it
 * needs, sets columns in the player's rows and compares what Helpers returns. Cell writes the
 * payouts and requirements that several of the tests share.
 */
namespace GameTests;

public class EconomyTests
{
    readonly HeadlessHost host = new();
    readonly User me;

    public EconomyTests()
    {
        AllFeatures.Begin();
        VexmorAuthorityServer.Singleton.addDef("user", Json.ParseMap("""
            {"users": [], "personal": [], "currencies": ["type"], "expirables": ["id"], "exchanges": ["id"], "episodes": ["id"], "feature_unlocks": ["id"],
             "payouts_milestones": ["id"], "pinatas": ["id"], "holiday_themes": ["type"]}
            """)!);
        Game.Me = me = VexmorAuthorityServer.Singleton.get<User>("12")!;
        // Economy level 2 picks row 2 of the economy_scaling table in the test of room costs.
        me.personal["economy_level"] = 2;
    }

    /// <summary>
    /// Writes a condition or payout on the amount of a currency. The target goes in as raw JSON, so
    /// it can be a number or a function object, and more must begin with a comma because it follows
    /// straight after the target.
    /// </summary>
    static string Cell(int currency, object target, string more = "") =>
        $$"""{"type": "cell", "rowSet": "currencies", "rowKey": "{{currency}}", "column": "amount", "operator": ">=", "target": {{target}}{{more}}}""";

    [Fact]
    public void The_current_episode_follows_the_one_claimed_last()
    {
        Design.Table("exchanges", """{"1": {"type_table": "episodes"}}""");
        Design.Table("episodes", """{"1": {"parent_node": 0, "node_sequence": 1}, "7": {"parent_node": 0, "node_sequence": 2}}""");
        List<int?> current = [];
        // With nothing claimed the first episode is current. After 1 comes 7, because
        // node_sequence gives the order, and after the last there is none.
        foreach (int last in new[] { 0, 1, 7 })
        {
            me.getRowSet("exchanges").getOrCreate(1)["last_claimed"] = last;
            current.Add(Helpers.GetCurrentEpisode()?.typeId);
        }
        Assert.Equal([1, 7, null], current);
    }

    [Fact]
    public void A_holiday_has_its_own_loading_screen()
    {
        Design.Table("prefabs", """{"5": {"key": "loading_screen_snow"}}""");
        // logo_loading holds the id of a prefab, and the helper returns that prefab's key.
        Design.Table("holiday_themes", """{"2": {"active": 1, "logo_loading": 5}}""");
        VexmorRow holiday = me.getRowSet("holiday_themes").getOrCreate(2);
        (holiday["start_time"], holiday["end_time"]) = (ServerTime.Now - 100, ServerTime.Now + 100);
        Assert.Equal("loading_screen_snow", Helpers.GetCurrentLogoScreen());
        // The theme is still active in the design, but the player's own time for it is over, so
        // the usual screen comes back.
        holiday["end_time"] = ServerTime.Now - 50;
        Assert.Equal(Constants.LoadingScreens.LogoLoadingScreen, Helpers.GetCurrentLogoScreen());
    }

    [Fact]
    public void Rooms_of_events_cost_more_with_boost_and_economy()
    {
        Design.Table("exchanges", """{"22": {"economy_scaling_cost_column": "event_room_cost_additive"}}""");
        Design.Table("bingo_rooms", """{"3": {"bingo_room_costs": 1}}""");
        Design.Table("event_bingo_rooms", """{"3": {"bingo_room_costs": 1}}""");
        Design.Table("bingo_room_costs", $$$"""{"1": {"cost_ml": [{{{Cell(1, """{"type": "func", "func": "linear/0/10"}""")}}}]} }""");
        Design.Table("bingo_room_boosts", """{"2": {"multiplier": 2}}""");
        Design.Table("economy_scaling", $$$"""{"2": {"event_room_cost_additive": [{{{Cell(1, """{"type": "func", "func": "linear/0/5"}""")}}}], "reward": 1.5, "none": 0}}""");
        // Room 3 has the same cost row in both tables, and the two calls differ in the last
        // argument alone, so that is what takes the cost from 40 to 80.
        Assert.Equal((40, 80), (Helpers.GetRoomCost(2, 3, 4, false), Helpers.GetRoomCost(2, 3, 4, true)));
        // A column that is missing or holds 0 gives a multiplier of 1, so a cost or reward isn't
        // wiped out by it.
        Assert.Equal((1.5f, 1, 1), (Helpers.GetEconomyMultiplier("reward"), Helpers.GetEconomyMultiplier("0"), Helpers.GetEconomyMultiplier("none")));
    }

    [Fact]
    public void Rewards_count_up_to_the_first_one_out_of_reach()
    {
        Design.Table("payouts_milestones", $$"""{"1": {"type_table": "steps", "progress_ml": [{{Cell(1, 0)}}]} }""");
        Design.Table("steps", $$"""
            {"1": {"target": 5, "payout_ml": [{{Cell(2, 1)}}]}, "2": {"target": 10, "payout_ml": []},
            "3": {"target": 15, "payout_ml": [{{Cell(2, 1)}}]}, "4": {"target": 20, "payout_ml": [{{Cell(2, 1)}}]} }
            """);
        // An amount of 16 reaches the targets 5, 10 and 15. The second has an empty payout and
        // isn't counted, which leaves 2.
        me.getRowSet("currencies").getOrCreate(1)["amount"] = 16;
        Assert.Equal((2, 0), (Helpers.CountClaimableMilestones(PayoutsMilestones.Get(1), false), Helpers.CountClaimableMilestones(PayoutsMilestones.Get(1), true)));
    }

    [Fact]
    public void Features_tell_the_level_that_opens_them()
    {
        Design.Table("feature_unlocks", $$"""{"7": {"req_ml": [{{Cell(2, 12)}}]} }""");
        // The level is the target in the req_ml of the unlock that the condition points to, here
        // 12. A condition on another row set gives 0.
        static int Level(string rowSet) => Helpers.GetFeatureUnlockLevel(VexmorML.Make($"[{Design.Cell(rowSet, 7, ">=", 1, "claims")}]"));
        Assert.Equal((12, 0), (Level("feature_unlocks"), Level("currencies")));
    }

    [Fact]
    public void The_first_daily_pinata_with_time_left_is_found()
    {
        Design.Table("pinatas", """{"3": {"is_daily_pinata": 1}, "1": {"is_daily_pinata": 0}, "2": {"is_daily_pinata": 1}}""");
        // The design alone isn't enough: without time left in the player's row there is no pinata.
        Assert.Null(Helpers.findPinata());
        foreach (int id in new[] { 1, 2, 3 })
            me.getRowSet("pinatas").getOrCreate(id)["expire_time"] = ServerTime.Now + 100;
        // Type 1 has time left too but isn't a daily one, and type 3 is listed first in the table,
        // yet 2 is found. A claim on 2 then passes the turn to 3.
        Assert.Equal(2, Helpers.findPinata()?.id);
        me.getRowSet("pinatas").getOrCreate(2)["claims"] = 1;
        Assert.Equal(3, Helpers.findPinata()?.id);
    }

    [Fact]
    public void Expiring_things_of_a_kind_show_as_one()
    {
        static string Thing(int type) => $$"""{"type": "row", "rowSet": "expirables", "operation": "insert", "key": {}, "data": {"type": {{type}} } }""";
        VexmorMLNode shown = Helpers.ParseExpirableTokens(VexmorML.Make($"[{Thing(2)}, {Cell(1, 5)}, {Thing(3)}, {Thing(2)}, {Thing(2)}]"));
        // What isn't an expirable comes first and gets no amount. The kinds follow in the order
        // they were met: three of type 2, then one of type 3.
        Assert.Equal(["", "3", "1"], shown.tokens.Select(token => Values.Text(((VexmorMLLeaf)token).data.GetValueOrDefault("amount_override"))));
    }

    [Fact]
    public void What_was_paid_is_made_ready_to_show()
    {
        Design.Table("payouts_random", """{"1": {"mir_display_merge": 1, "display_priority": 5, "weight_column": "weight"}, "2": {"mir_display_merge": 0}}""");
        Design.Table("currencies", """{"1": {"name": "Coin", "name_plural": "Coins", "sprite": "kit/coin", "display_priority": 9}, "2": {"name": "Gem"}}""");
        // The two coins with payouts_random_id 1 merge into one of 3, since that row has
        // mir_display_merge set. The coin with id 2 is left out, and those without an id stay as
        // they are.
        VexmorMLNode paid = VexmorML.Make($"""
            [{Cell(2, 5)}, {Cell(1, 1, ", \"payouts_random_id\": 1")}, {Cell(1, 2, ", \"payouts_random_id\": 1")},
            {Cell(1, 1, ", \"payouts_random_id\": 2")}, {Cell(1, 7, ", \"name\": \"Luck\"")}]
            """);
        List<VexmorML> shown = [.. Helpers.combinePayoutsRandom(paid).tokens];
        shown.Sort(Helpers.comparePriority);
        // Higher priority goes first: 7 coins have the currency's 9, the merged 3 have the 5 of
        // their payouts_random row, and the gem has none.
        Assert.Equal([7, 3, 5], shown.Select(token => token.target()));
        // A name on the token wins over the currency's, the merged token has none to show, and the
        // gem falls back to its singular because it has no plural.
        Assert.Equal(["Luck", "", "Gem"], shown.Select(token => Helpers.GetName((VexmorMLLeaf)token, plural: true)));
        Assert.Equal("kit/coin", Helpers.GetSprite((VexmorMLLeaf)shown[0]));
        Assert.Equal("weight", Helpers.GetPayoutsRandomWeightColumn(shown[1]));
    }

    [Fact]
    public void The_shop_offers_what_a_display_asks_for()
    {
        // The constructor's definition has no shop_items, and the player's buys are kept in that
        // row set.
        VexmorAuthorityServer.Singleton.addDef("user", Json.ParseMap("""{"personal": [], "shop_items": ["id"]}""")!);
        Design.Table("shop_items", """
            {"1": {"category": 5, "active": 1, "max_buys": -1, "req_ml": "1", "priority": 2}, "2": {"category": 5, "active": 0, "max_buys": -1, "req_ml": "1", "priority": 9},
             "3": {"category": 5, "active": 1, "max_buys": 1, "req_ml": "1", "priority": 7}, "4": {"category": 6, "active": 1, "max_buys": -1, "req_ml": "0", "priority": 8},
             "5": {"category": 6, "active": 1, "max_buys": -1, "req_ml": "1", "priority": -1}}
            """);
        // Items asked for by id come first in the order given, even the inactive 2. Category 5
        // then adds its active ones, so 1 appears twice.
        Assert.Equal([2, 1, 1, 3], Ids(Helpers.ParseShopData(Json.ParseMap("""{"_shop_items": ["2", 1], "_shop_categories": [5]}""")!)));
        Map all = Json.ParseMap("""{"shop_items": [2], "shop_categories": [5, 6], "shop_item": "1"}""")!;
        // Here the inactive 2 is dropped, and so is 4, whose req_ml is 0. Item 5, with priority
        // -1, comes out ahead of 3 and 1.
        Assert.Equal([5, 3, 1, 1], Ids(Helpers.ParseShopData1(all)));
        // One buy uses up the max_buys of 1 on item 3. The others have -1, which sets no limit.
        me.getRowSet("shop_items").getOrCreate(3)["buys"] = 1;
        Assert.Equal([5, 1, 1], Ids(Helpers.ParseShopData1(all)));

        static IEnumerable<int?> Ids(List<ShopItem> items) => items.Select(static item => item.type?.id);
    }
}
