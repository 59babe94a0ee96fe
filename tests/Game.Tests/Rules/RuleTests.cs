/*
 * Tries the rule language directly on a player object, without claims or replies from a server.
 * The constructor gives the player 60 of currency 2 and 5 of currency 3, and the numbers in the
 * tests start from there. Most tests write tokens with Cell, parse them with VexmorML.Make and
 * then ask for an answer, pay or charge. Set changes a row in place, which rules see at once and
 * which also wakes those that listen.
 */
namespace GameTests;

public class RuleTests
{
    readonly HeadlessHost host = new();
    readonly User me;

    public RuleTests()
    {
        AllFeatures.Begin();
        VexmorAuthorityServer.Singleton.addDef("user", Json.ParseMap(
            """{"users": [], "personal": [], "currencies": ["type"], "iaps": ["id"], "vexmor_ml_relative": ["name"]}""")!);
        // The same object serves as the current player and as the field, so rules that look at
        // Game.Me see what Set writes.
        Game.Me = me = VexmorAuthorityServer.Singleton.get<User>("12")!;
        Set(2, 60);
        Set(3, 5);
    }

    void Set(int currency, double amount) => Row(currency)["amount"] = amount;

    VexmorRow Row(int currency) => me.getRowSet("currencies").getOrCreate(currency);

    /// <summary>
    /// The last argument is pasted in right after the target, so it has to begin with a comma.
    /// </summary>
    static string Cell(int currency, string oper, object target, string more = "") =>
        $$"""{"type": "cell", "rowSet": "currencies", "rowKey": "{{currency}}", "column": "amount", "operator": "{{oper}}", "target": {{target}}{{more}}}""";

    [Theory]
    [InlineData("", true, 0)]
    [InlineData("[]", true, 0)]
    [InlineData("0", false, 0)]
    [InlineData("1", true, 1)]
    [InlineData("5", false, 5)]
    [InlineData("-1", true, 0)]
    [InlineData("{\"type\": \"cell\"}", true, 0)]
    public void Texts_without_tokens_have_fixed_answers(string text, bool met, double progress)
    {
        // No tokens means nothing is asked, so the rule is met. A bare number is met when it is 1
        // or -1, not when it is 0 or 5. An object outside an array counts as no tokens. A clone
        // has to answer alike.
        VexmorMLNode rule = VexmorML.Make(text);
        Assert.Equal((met, progress), (rule.canAfford(), rule.progress()));
        Assert.Equal(met, rule.getClone().canAfford());
    }

    [Theory]
    [InlineData(">=", 60, true)]
    [InlineData(">", 60, false)]
    [InlineData("=", 60, true)]
    [InlineData("!=", 59, true)]
    [InlineData("+", 1, false)]
    public void Cells_compare(string oper, int target, bool met) => Assert.Equal(met, VexmorML.Make($"[{Cell(2, oper, target)}]").canAfford());

    [Theory]
    [InlineData("+=", 100, 160)]
    [InlineData("+=", 0.4, 60.4)]
    [InlineData("-=", 10, 50)]
    [InlineData("=", 7.9, 7)]
    [InlineData("!=", 7, 60)]
    public void Cells_are_paid_by_their_operator(string oper, double target, double after)
    {
        // Adding keeps fractions, so 60 + 0.4 stays 60.4, while "=" cuts 7.9 down to 7. "!=" pays
        // nothing and leaves the 60.
        VexmorML.Make($"[{Cell(2, oper, target)}]").pay();
        Assert.Equal(after, Row(2).getDouble("amount"));
    }

    [Theory]
    [InlineData(">=", 1, false)]
    [InlineData("<", 1, true)]
    public void Who_has_no_team_has_nothing_there(string oper, int target, bool met) =>
        Assert.Equal(met, VexmorML.Make($$"""[{{Cell(2, oper, target, ", \"object\": \"alliance\"")}}]""").canAfford());

    [Fact]
    public void A_cell_is_read_as_a_rule()
    {
        // The column may hold a list of tokens or a bare number: 0 is a rule that is never met, 1
        // one that always is.
        Design.Table("tips", $$"""{"1": {"rich": [{{Cell(2, ">=", 60)}}], "never": 0, "always": 1} }""");
        TypeRow tip = TypeSelect.Select("tips", 1)!;
        Assert.Equal([true, false, true], new[] { "rich", "never", "always" }.Select(column => tip.get<VexmorML>(column)!.canAfford()));
    }

    [Fact]
    public void A_variable_that_is_missing_counts_nothing() => Assert.Equal(0, VexmorML.Make($"[{Cell(2, ">=", """{"type": "var", "index": 1}""")}]").target());

    [Fact]
    public void One_of_several_costs_is_charged()
    {
        // The first choice asks for 100 where there are 60, so the second is charged: currency 3
        // goes from 5 to 0 and currency 2 keeps its 60. After that neither can be paid.
        VexmorMLNode cost = VexmorML.Make($$"""[{"type": "expression", "operator": "or", "ml": [[{{Cell(2, ">=", 100)}}], [{{Cell(3, ">=", 5)}}]]}]""");
        Assert.True(cost.canAfford());
        cost.charge();
        Assert.Equal((60, 0), (Row(2).getInt("amount"), Row(3).getInt("amount")));
        Assert.False(cost.canAfford());
    }

    [Fact]
    public void Payouts_add_up_without_touching_what_they_came_from()
    {
        VexmorMLNode sum = VexmorML.Make($"[{Cell(2, "+=", 10)}]");
        VexmorMLNode bonus = VexmorML.Make($"[{Cell(2, "+=", 5)}, {Cell(3, "+=", 1)}]");
        bonus.multiplyBy(2);
        sum.merge(bonus);
        sum.merge(bonus);
        // Doubled, the bonus is 10 and 2. Merged in twice, it gives 10 + 10 + 10 = 30 and 2 + 2 =
        // 4. The new token for currency 3 must be a copy, or the second merge would change the
        // bonus as well.
        Assert.Equal([30, 4], sum.tokens.Select(token => token.target()));
        Assert.Equal([10, 2], bonus.tokens.Select(token => token.target()));
        sum.multiplyBy(1.5f);
        sum.setRounding(VexmorML.Rounding.Floor);
        Assert.Equal(45, sum.tokens[0].target());
    }

    [Fact]
    public void A_token_counts_only_while_its_own_requirement_is_met()
    {
        VexmorMLNode rule = VexmorML.Make($$"""[{{Cell(2, ">=", 1000, $", \"req\": [{Cell(3, ">=", 6)}]")}}]""");
        // With 5 of currency 3 the requirement of 6 fails, so the demand for 1000 is left out and
        // the rule is met. At 6 it applies, and 60 is not enough.
        Assert.True(rule.canAfford());
        Set(3, 6);
        Assert.False(rule.canAfford());
    }

    [Fact]
    public void Goals_can_count_from_where_they_began()
    {
        me.getRowSet("vexmor_ml_relative").getOrCreate("goal")["value"] = 40;
        VexmorMLNode goal = VexmorML.Make($$"""[{{Cell(2, ">=", 30, ", \"relative\": \"goal\"")}}]""");
        // Counted from 40, a goal of 30 lies at 70. The human figures leave the start out: 60 - 40
        // = 20 of 30.
        Assert.Equal((70, 30, 20, false), (goal.target(), goal.targetHuman(), goal.progressHuman(), goal.canAfford()));
    }

    [Fact]
    public void Row_sets_are_counted_and_filtered()
    {
        double Progress(string test, string where = "[]") =>
            VexmorML.Make($$"""[{"type": "rowSet", "rowSet": "currencies", "test": "{{test}}", "column": "amount", "where": {{where}}}]""").progress();
        Set(4, 5);
        // The amounts are 60, 5 and 5: three rows, a sum of 70, and two different values.
        Assert.Equal((3, 70, 60, 2, 60), (Progress("count"), Progress("sum"), Progress("max"), Progress("distinct"), Progress("max_value_distinct_sum")));
        Assert.Equal(2, Progress("count", """[{"column": "amount", "operator": "<", "value": {"type": "func", "func": "linear/5/1"}}]"""));
    }

    [Fact]
    public void Changes_are_heard_until_the_rule_is_disposed()
    {
        int heard = 0;
        VexmorMLNode rule = VexmorML.Make($$"""
            [{"type": "expression", "operator": "or", "ml": [[{{Cell(2, ">=", 100)}}]]},
            {"type": "rows", "rowSet": "currencies", "rows": [3], "test": "sum", "column": "amount"}]
            """);
        rule.onProgress += _ => heard++;
        // At most one report in two seconds for each token. 70 is reported at once, 71 is held
        // back until the time is up. After a longer rest, 80 and the change to currency 3 are both
        // reported at once, as they belong to different tokens.
        rule.activateEvents(2);
        Set(2, 70);
        Set(2, 71); // too soon to be passed on at once
        Assert.Equal(1, heard);
        host.Run(2.1f);
        Assert.Equal(2, heard);
        host.Run(4);
        Set(2, 80);
        Set(3, 6);
        Assert.Equal(4, heard);
        // After this a change must no longer reach the handler, even with the waiting time long
        // over.
        rule.dispose();
        host.Run(4);
        Set(2, 90);
        Assert.Equal(4, heard);
    }

    [Fact]
    public void Computed_cells_follow_the_player()
    {
        object? Look(string cell) => ValueLookup.Lookup(cell);
        Assert.Equal("abc", Look("abc"));
        Assert.Equal(1d, Look("""{"lookup_type": "ml_can_afford", "ml": "1"}"""));
        string choice = $$"""{"lookup_type": "ml_can_afford_value", "values": [{"ml": [{{Cell(2, ">=", 100)}}], "value": "rich"}, {"value": "poor"}]}""";
        Assert.Equal("poor", Look(choice));
        Set(2, 100);
        Assert.Equal("rich", Look(choice));
        Design.Table("exchanges", """{"1": {"type_table": "iaps"}}""");
        // Episodes go by node_sequence, not by id, so Bay comes before Dune. Row 3 would be first
        // but is a milestone and is passed over. A claim on row 2 moves the current episode on to
        // Dune.
        Design.Table("iaps", """{"1": {"node_sequence": 2, "name": "Dune"}, "2": {"node_sequence": 1, "name": "Bay"}, "3": {"node_sequence": 0, "milestone": 1}}""");
        const string episode = """{"lookup_type": "type_select_current_episode", "column": "name"}""";
        Assert.Equal("Bay", Look(episode));
        me.getRowSet("iaps").getOrCreate(2)["claims"] = 1;
        Assert.Equal("Dune", Look(episode));
        Assert.Equal("60 of 100", Look("""{"lookup_type": "str_replace", "value": "A of B", "vars": {"A": "60", "B": 100}}"""));
    }

    [Fact]
    public void A_trigger_fires_once_when_its_rule_is_met()
    {
        Design.Table("tips", $$"""{"1": {"when": [{{Cell(2, ">=", 50)}}]}, "2": {"when": [{{Cell(2, ">=", 100)}}]}, "3": {"when": []} }""");
        // An empty rule is met from the start, so only this mark keeps row 3 from firing.
        me.getRowSet("iaps").getOrCreate(3)["triggered"] = 1;
        var template = Template.Load("tips", new MemoryStream("""
            <template><object name="tips"><VexmorMLTriggerable _typeTableName="tips" _vexmorMLColumn="when" _rowSetName="iaps" _prefab="kit/StarBurst"/></object></template>
            """u8.ToArray()));
        static int Shown() => Scene.Root.Children.Count(static made => made.Name != "tips" && !made.Survives);
        List<int> shown = [];
        template.Create(Scene.Root);
        shown.Add(Shown());
        // Row 1 fires on creation, as 60 is above 50. 99 adds nothing, 100 fires row 2, and 101
        // must not fire it again.
        foreach (int amount in new[] { 99, 100, 101 })
        {
            Set(2, amount);
            shown.Add(Shown());
        }
        me.getRowSet("iaps").reset();
        me.getRowSet("iaps").getOrCreate(3)["triggered"] = 1;
        template.Create(Scene.Root);
        Assert.Equal([1, 1, 2, 2, 2], shown.Append(Shown()));
    }

    [Fact]
    public void Rules_in_a_document_are_alive()
    {
        VexmorJSON root = VexmorJSON.Make($$"""{"a": {"$vxm": [{{Cell(2, ">=", 1)}}]}, "b": [1, {"c": "x"}]}""", me);
        // A "$vxm" list stands for the progress of its rule, read anew each time, so it follows
        // the amount from 60 to 61.
        Assert.Equal((60d, "x"), (root["a"].value, root["b"][1]["c"].value));
        Set(2, 61);
        Assert.Equal(61d, root["a"].value);
        VexmorJSON deep = root["b"][1]["c"];
        // The search starts at the innermost value and climbs: "c" is found right there, 0 in the
        // list around it, "a" and "b" at the root, and "d" nowhere.
        Assert.Equal([root["b"], root["a"], root["b"][0], deep, null], new object[] { "b", "a", 0, "c", "d" }.Select(deep.getValueInParent));
        root["b"].setAtIndex(7, 0);
        Assert.Equal(7, root["b"][0].value);
        // A list takes a number as its index; the text "0" is refused.
        Assert.Throws<ArgumentException>(() => root["b"].setAtIndex(7, "0"));
        // Here "$vxm" holds a text, not a list of tokens, so it stays an ordinary object.
        Assert.IsType<VexmorJSON.Object>(VexmorJSON.Make("""{"$vxm": "1"}""", me));
    }

    /// <summary>
    /// Linear gives 10 + 2.5 * 3 = 17.5, rounded to 18, and 12.5 becomes 13, so halves go up here.
    /// Points and sets count from 1 and from 0, and a set keeps to its ends. Triangular adds 1 + 2
    /// + 3 + 4. Index holds pairs of threshold and value: 15 has reached 10 but not 20 and gives 2,
    /// while a level below the first threshold gives the last value. A lone number stands for
    /// itself, and unknown text gives 0.
    /// </summary>
    [Theory]
    [InlineData("linear/10/2.5", 3, 18)]
    [InlineData("linear/10/2.5", 1, 13)]
    [InlineData("expo/0/1/2", 3, 9)]
    [InlineData("points/5/10/20", 2.5, 10)]
    [InlineData("set/5/10/20", 7, 20)]
    [InlineData("set/5/10/20", -1, 5)]
    [InlineData("triangular/0/1", 4, 10)]
    [InlineData("index/0/1/10/2/20/3", 15, 2)]
    [InlineData("index/0/1/10/2/20/3", -5, 3)]
    [InlineData("lerp/0/100", 0.25, 25)]
    [InlineData("42", 9, 42)]
    [InlineData("abc", 9, 0)]
    public void Curves(string curve, double level, double value) => Assert.Equal(value, Functions.run(curve, level));
}
