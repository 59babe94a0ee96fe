/*
 * Sends claims from the game's own objects to the server and holds three things against each
 * other: what the game said beforehand, whether the reply succeeded, and what the player then
 * owns. Most tests swap in small tables through Design.With, written mainly with Cell, and start a
 * Play on them, which has to exist before Coins or any node is read. Ask turns a claim with a
 * callback into a plain returned reply. Two tests draw their tables from seeded random numbers, so
 * a failure can be played again.
 */
namespace GameTests;

/// <summary>Claims at a real server: what the game offers, the server gives, and nothing else.</summary>
public class ClaimTests
{
    /// <summary>
    /// The same numbers stand written out in some of the JSON below, so constants and texts have to
    /// change together.
    /// </summary>
    const int Upper = 201, Lower = 202;
    /// <summary>
    /// The starting 500 coins on which the sums of the milestone and appointment tests rest.
    /// </summary>
    const string Purse = """{"id": 95, "row_set": "currencies", "key": "1", "data": {"amount": 500}}""";

    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    /// <summary>
    /// The target is pasted in as raw JSON, so a number and the text of a whole object both work.
    /// </summary>
    static string Cell(string oper, object target) =>
        $$"""{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "{{oper}}", "target": {{target}}}""";

    /// <summary>
    /// The reply is stored before done is called, and the return relies on play.Ask not coming back
    /// until then.
    /// </summary>
    static ServerRequest Ask(Play play, Action<Action<ServerRequest>> claim)
    {
        ServerRequest? reply = null;
        play.Ask(done => claim(request =>
        {
            reply = request;
            done();
        }));
        return reply!;
    }

    /// <summary>Two sets of nodes, one below the other, with any locks, limits, prices and orders.</summary>
    static (string, string)[] RandomTree(Random random)
    {
        // Whole-number division: 0 and 1 give 0, 2 gives 1, so a flag is set one time in three.
        string Flag(string name) => $", \"{name}\": {random.Next(3) / 2}";
        string Set(int id, string table, int child) => $$"""{"id": {{id}}, "name": "{{table}}", "type_table": "{{table}}", "players_claim": 1, "child_exchanges": {{child}}"""
            + Flag("req_children_complete") + Flag("req_prev_sibling_complete") + Flag("req_parent_prev_sibling_complete") + Flag("req_parent_not_complete") + "}";
        string Nodes(Func<int, int> parent)
        {
            // When true, every row states "active". Otherwise row 1 leaves it out and each later
            // row states it half of the time, so the optional column is tried both present and
            // missing.
            bool says = random.Next(2) == 0;
            string text = """
                {"parent_node": "int", "node_sequence": "int", "active": "flag?", "max_exchanges": "int",
                "req_ml": "rule?", "cost_ml": "rule", "payout_ml": "rule"}
                """;
            // The sequence for ids 1 to 8 comes out as 7, 4, 1, 8, 5, 2, 9, 6: no two alike, and
            // not in the order of the ids. Limits run from -1 to 3, and each row pays as many
            // coins as its id.
            foreach (int id in Enumerable.Range(1, 8))
                text += $$"""

                    {"id": {{id}}, "parent_node": {{parent(id)}}, "node_sequence": {{id * 7 % 10}}, {{(says || id > 1 && random.Next(2) == 0
                        ? $"\"active\": {(random.Next(6) > 0 ? 1 : 0)}, " : "")}}"max_exchanges": {{random.Next(-1, 4)}},
                    """.TrimEnd() + $$""" "req_ml": [{{(random.Next(3) == 0 ? Cell(">=", random.Next(300, 600)) : "")}}],""" +
                    $$""" "cost_ml": {{Price(id)}}, "payout_ml": [{{Cell("+=", id)}}]}""";
            return text;
        }
        // Free, a flat 5 to 59 coins, or a price that depends on the purse: row 4 costs 44 for a
        // player with at least 450 coins and 3 for one with less.
        string Price(int id) => random.Next(3) switch
        {
            0 => "[]",
            1 => $"[{Cell(">=", random.Next(5, 60))}]",
            _ => $$"""{"lookup_type": "ml_can_afford_value", "values": [{"ml": [{{Cell(">=", 450)}}], "value": [{{Cell(">=", 40 + id)}}]}, {"value": [{{Cell(">=", 3)}}]}]}""",
        };
        // Upper rows 1 to 4 are roots and 5 to 8 hang from one of them, so no circle can form.
        // Lower rows take 0 or any id up to 8 as their parent. The draws happen in the order
        // written here, so moving an entry changes the tree that a seed makes.
        return
        [
            ("exchanges", $"{Set(Upper, "crafting_recipes", Lower)}\n{Set(Lower, "customizations", 0)}"),
            ("crafting_recipes", Nodes(id => id < 5 ? 0 : random.Next(1, 5))),
            ("customizations", Nodes(_ => random.Next(0, 9))),
        ];
    }

    [Fact]
    public void What_the_game_offers_the_server_gives()
    {
        int given = 0, refused = 0;
        for (int seed = 0; seed < 5; seed++)
        {
            // Tree and steps share one generator, so the seed and step in a failure message are
            // enough to find the case again.
            Random random = new(seed);
            using Play play = new(Design.With(RandomTree(random)));
            for (int i = 0; i < 80; i++)
            {
                int set = random.Next(Upper, Lower + 1);
                if (Exchanges.Get(set).getNode(random.Next(1, 9)) is not { } node)
                    continue;
                bool offered = node.isClaimable();
                // Worked out before the claim, because the claim moves the coins and the price may
                // depend on them. With 500 coins, row 3 at a price of 43 should leave 500 - 43 + 3
                // = 460, and a locked one should leave 500.
                int expected = Coins + (offered ? (int)(node.getPayout().target() - node.getCost().target()) : 0);
                // Claimed even when the game calls it locked, so that the server has to refuse it
                // as well.
                ServerRequest reply = Ask(play, done => node.claim(null, done));
                Assert.True(offered == reply.wasSuccessful, $"seed {seed}, step {i}, {node}: {(offered ? "offered" : "locked")}, and the server said {reply.code}");
                Assert.Equal(expected, Coins);
                _ = offered ? given++ : refused++;
            }
        }
        // Of at most 400 steps, both outcomes must come up more than 40 times. Otherwise the two
        // sides could agree merely because nearly everything was open or shut.
        Assert.True(given > 40 && refused > 40, $"{given} given, {refused} refused");
    }

    /// <summary>Requirements of every kind, about things that a new player has and hasn't.</summary>
    [Fact]
    public void Both_sides_read_rules_alike()
    {
        Random random = new(1);
        // A value listed twice is drawn twice as often.
        T Pick<T>(params T[] from) => from[random.Next(from.Length)];
        string Set() => Pick("power_ups", "power_ups", "expirables", "currencies", "iaps");
        string Column() => Pick("amount", "amount", "type", "id", "weight", "expiry", "none");
        // A third of the filters are empty. Values stand both bare and quoted, so the two sides
        // also have to agree on how 2 and "2" compare with what a row holds.
        string Where() => random.Next(3) == 0 ? "[]" : $$"""[{"column": "{{Column()}}", "operator": {{Pick(
            "\"=\", \"value\": 2", "\"!=\", \"value\": \"2\"", "\">\", \"value\": 3", "\"<=\", \"value\": \"6\"",
            "\"in\", \"value\": [1, 2, 3]", "\"notin\", \"value\": [\"2\", 6]")}}}]""";
        string Target() => Pick("0", "1", "2", "\"2\"", "3", "6", "10", "500", """{"type": "func", "func": "linear/1/1"}""", """{"type": "func", "func": "set/4/5/6"}""",
            """{"type": "time", "offset": -100}""", """{"type": "day", "offset": 1, "time_offset": 50000}""",
            """{"type": "lookup", "rowSet": "power_ups", "lookupColumn": "amount", "value": 6, "returnColumn": "id"}""",
            $$"""{"type": "mlProgress", "ml": [{{Cell(">=", 1)}}], "func": "expo/0/0.1/0.7"}""",
            """{"lookup_type": "type_select", "table": "power_ups", "id": 4, "column": "weight"}""");
        // Depth keeps the nesting finite: a token at depth 0 may carry one of depth 1, as a
        // requirement or inside an "or", and one of depth 1 carries only plain cells.
        string Token(int depth)
        {
            // Drawn for every token, even for the kinds that don't use it, so moving it into the
            // branches would change all the rules that follow. It ends with the closing brace and
            // must come last. A fifth of them count from "start", a row that the new player gets
            // with the value 2.
            string rest = $"\"operator\": \"{Pick(">", ">=", "<", "<=", "=", "!=")}\", \"target\": {Target()}" + (random.Next(5) == 0 ? ", \"relative\": \"start\"" : "") +
                (depth == 0 && random.Next(5) == 0 ? $", \"req\": [{Token(1)}]" : "") + "}";
            // Out of nine, three are cells, two are row sets, and the other kinds come once each.
            // For time tokens "=" turns into "between"; the quotes in the replacement keep ">="
            // and "<=" as they are.
            return random.Next(9) switch
            {
                0 or 1 or 2 => $$"""{"type": "cell", "rowSet": "{{Set()}}", "rowKey": {{Pick("1", "\"2\"", "3", "6", "27")}}, "column": "{{Column()}}", """ + rest,
                3 or 4 => $$"""{"type": "rowSet", "rowSet": "{{Set()}}", "test": "{{Pick("count", "sum", "max", "distinct", "max_value_distinct_sum")}}",""" +
                    $$""" "column": "{{Column()}}", "where": {{Where()}}, """ + rest,
                5 => $$"""{"type": "rows", "rowSet": "power_ups", "rows": [2, 3, 77], "test": "{{Pick("count", "sum", "distinct")}}", "column": "amount", """ + rest,
                6 => $$"""{"type": "time", "start_time": 1, "end_time": 2000000000, """ + rest.Replace("\"=\"", "\"between\""),
                7 => $$"""{"type": "iap", "typeId": 3}""",
                _ => $$"""{"type": "expression", "operator": "or", "ml": [[{{Cell(">=", 9000)}}], [{{(depth == 0 ? Token(1) : Cell(">=", 1))}}]]}""",
            };
        }
        // Row ids are the index here plus one, which is how a node's typeId leads back to the text
        // of its rule below.
        string[] rules = [.. Enumerable.Range(1, 200).Select(_ => $"[{Token(0)}]")];
        using Play play = new(Design.With(
            ("exchanges", """{"id": 201, "name": "Rules", "type_table": "crafting_recipes", "players_claim": 1}"""),
            ("crafting_recipes", """{"max_exchanges": "int", "req_ml": "rule"}""" +
                string.Concat(rules.Select(static (rule, i) => $$"""{{"\n"}}{"id": {{i + 1}}, "max_exchanges": -1, "req_ml": {{rule}}}"""))),
            ("new_player", """{"id": 90, "row_set": "vexmor_ml_relative", "key": "start", "data": {"value": 2}}""")));
        int met = 0;
        List<string> wrong = [];
        foreach (ExchangeNode node in Exchanges.GetRootNodes(Upper))
        {
            // Asked before the claim, so that the answer isn't coloured by anything the claim
            // changes.
            bool here = node.isClaimable();
            met += here ? 1 : 0;
            // Differences are collected rather than asserted one by one, so a single run lists all
            // the rules on which the sides disagree.
            if (here != Ask(play, done => node.claim(null, done)).wasSuccessful)
                wrong.Add($"{(here ? "met" : "not met")} here only: {rules[node.typeId - 1]}");
        }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
        // Between a quarter and three quarters of the 200 rules must be met, or agreement would
        // say little.
        Assert.InRange(met, 50, 150);
    }

    [Fact]
    public void Milestones_are_paid_once_up_to_the_progress()
    {
        // The progress is the player's coins, and the payouts are coins too, so each claim moves
        // the track forward.
        string Track(int id, string table, string others) =>
            $$"""{"like": 1, "id": {{id}}, "progress_ml": [{{Cell(">=", 0)}}], "req_ml": [], "type_table": "{{table}}", "target_overrides": {{others}}}""";
        string Step(int id, int target, string more) => $$"""{"id": {{id}}, "target": {{target}}, "payout_ml": [{{Cell("+=", 50)}}]{{more}}}""";
        const string columns = """{"target": "int", "target_looping": "int?", "target_max": "int?", "active": "flag?", "group_id": "int?", "payout_ml": "rule"}""";
        using Play play = new(Design.With(
            ("payouts_milestones", $"{Track(50, "ladder", "[51]")}\n{Track(51, "ladder_more", "[]")}"),
            ("ladder", string.Join('\n', columns, Step(1, 200, ", \"group_id\": 2"), Step(2, 300, ", \"group_id\": 1"), Step(3, 600, ", \"group_id\": 2, \"active\": 0"))),
            ("ladder_more", string.Join('\n', columns, Step(1, 100, ", \"target_looping\": 150, \"target_max\": -1"), Step(2, 900, ""), Step(3, 950, ", \"target_looping\": 10"))),
            ("new_player", """{"id": 90, "row_set": "payouts_milestones", "key": "50", "data": {"group_id": 2}}""" + "\n" + Purse)));
        var track = PayoutsMilestones.Get(50);
        // 200 is the ladder's row for group 2, the player's own. 300 belongs to group 1 and 600 is
        // inactive, so neither shows. From the other table, 100 repeated every 150 gives 250, 400,
        // 550, 700 and 850, and 900 comes once.
        Assert.Equal([100, 200, 250, 400, 550, 700, 850, 900], track.milestones.Select(static milestone => milestone.target));
        List<int> begun = [], claimed = [];
        foreach (PayoutsMilestones.PayoutsMilestone milestone in track.milestones)
        {
            milestone.onClaimBegin += () => begun.Add(milestone.target);
            milestone.onClaimed += () => claimed.Add(milestone.target);
        }

        // With 500 coins nothing is claimed yet, so 100 is first in line, while 550 is the first
        // that is still out of reach.
        Assert.Equal((500, 100, 550), (track.progress, track.nextUnclaimedMilestone!.target, track.nextApproachingMilestone!.target));
        Assert.True(Ask(play, done => track.claimToTarget(210, null, done)).wasSuccessful);
        // A claim up to 210 takes in 100 and 200: two payouts of 50 make 600 coins, and 250 is
        // next.
        Assert.Equal((600, 250, 200), (Coins, track.nextUnclaimedMilestone.target, track.lastClaimedMilestone!.target));
        while (track.claimable)
            Assert.True(Ask(play, done => track.claim(null, done)).wasSuccessful);
        // At 600 coins 700 is out of reach, but 250, 400 and 550 bring 750, and 700 then brings
        // 800. That is short of 850, so the loop ends.
        Assert.Equal((800, 850), (Coins, track.nextUnclaimedMilestone.target));
        Assert.Equal([100, 200, 250, 400, 550, 700], claimed);
        // Each milestone must begin and finish exactly once, in the same order.
        Assert.Equal(claimed, begun);
        Assert.False(Ask(play, done => track.claim(null, done)).wasSuccessful);
        Assert.Equal(800, Coins);
    }

    [Fact]
    public void Timed_rewards_come_back_in_order()
    {
        // In seconds: 20 hours until the next reward can be taken, 48 hours until the series
        // starts over.
        const int rollover = 72000, reset = 172800;
        using Play play = new();
        var daily = PayoutsTimed.Get(4);
        int changes = 0;
        daily.onClaimStateUpdated += () => changes++;
        List<int> paid = [];
        // Just under the reset the series goes on (200, then 240), at the reset it falls back to
        // 120. The eight waits after that run through all seven rewards, up to 360, and into a new
        // series. The last wait is followed by no claim.
        foreach (int pause in (int[])[rollover, rollover + 5, reset - 3, reset, .. Enumerable.Repeat(rollover, 8)])
        {
            (int before, int pays) = (Coins, (int)daily.nextPayout!.getVXM("payout_ml").tokens[0].target());
            Assert.True(daily.claimable);
            Assert.True(Ask(play, done => daily.claim(null, done)).wasSuccessful);
            Assert.Equal(before + pays, Coins);
            paid.Add(pays);
            Assert.False(daily.claimable);
            // A second claim straight after the first has to be refused by the server as well.
            Assert.False(Ask(play, done => daily.claim(null, done)).wasSuccessful);

            // The sleep and the two runs add up to the pause plus 1.9 seconds: enough to be just
            // past a rollover, yet for the pause of reset - 3 still about a second short of the
            // reset.
            play.Host.Step(pause - 65); // the computer sleeps
            play.Host.Run(60.9f, 0.3f);
            play.Ask(done => _ = new ServerBase.GetMe(_ => done())); // its reply tells whole seconds only
            play.Host.Run(6, 0.3f);
            daily.updatePayout();
        }
        Assert.Equal([120, 160, 200, 240, 120, 160, 200, 240, 280, 320, 360, 120], paid);
        // Two changes of state for each of the twelve rounds, 24 in all, so an event raised once
        // too often would show.
        Assert.Equal(2 * paid.Count, changes);
    }

    [Fact]
    public void Random_payouts_run_out_on_both_sides()
    {
        // All gifts weigh the same, so only the limit and the requirement tell them apart.
        string Gift(int id, int most, int coins, string required = "") =>
            $$"""{"id": {{id}}, "weight": 1, "max_payouts": {{most}}, "req_ml": [{{required}}], "payout_ml": [{{Cell("+=", coins)}}]}""";
        using Play play = new(Design.With(
            ("payouts_random", """{"like": 16, "id": 60, "type_table": "bingo_chest_payouts"}"""),
            ("bingo_chest_payouts", string.Join('\n', """{"weight": "int", "max_payouts": "int", "req_ml": "rule", "payout_ml": "rule"}""",
                Gift(1, 2, 10), Gift(2, 1, 300), Gift(3, 0, 5000), Gift(4, 3, 7, Cell(">=", 800)))),
            ("exchanges", """{"id": 201, "name": "Gifts", "type_table": "crafting_recipes", "players_claim": 1}"""),
            ("crafting_recipes", """
                {"max_exchanges": "int", "payout_ml": "rule"}
                {"id": 1, "max_exchanges": -1, "payout_ml": [{"type": "expression", "operator": "or", "ml": [[{"type": "payouts_random", "id": 60, "target": 1}]]}]}
                """)));
        var gifts = PayoutsRandom.Get(60);
        ExchangeNode node = Exchanges.Get(Upper).getNode(1)!;
        List<int> drawn = [];
        // The list is taken before the claim that draws from it, as the draw itself may use up a
        // gift or open another.
        while (gifts.payoutsAvailable is { Count: > 0 } open)
        {
            int before = Coins;
            ServerRequest reply = Ask(play, done => node.claim(null, done));
            drawn.Add(Coins - before);
            // The server may draw only what the game held to be available, and its reply must name
            // the amount that really arrived.
            Assert.Contains(drawn[^1], open.Select(static gift => (int)gift.payoutML.target()));
            Assert.Equal(drawn[^1], Helpers.ServerRequestPayout(reply).target());
        }
        // Sorted, because the order is left to chance. Gift 1 comes twice, gift 2 once, and gift 4
        // three times once there are 800 coins. Gift 3 has a limit of 0 and never comes.
        Assert.Equal([7, 7, 7, 10, 10, 300], drawn.Order());
        int last = Coins;
        // With all gifts used up, a claim brings an empty payout and leaves the coins alone.
        Assert.Empty(Helpers.ServerRequestPayout(Ask(play, done => node.claim(null, done))).tokens);
        Assert.Equal(last, Coins);
    }

    [Fact]
    public void What_is_left_to_chance_comes_as_it_is_told_and_zero_never()
    {
        using Play play = new(Design.With(
            ("exchanges", """{"id": 201, "name": "Gifts", "type_table": "crafting_recipes", "players_claim": 1}"""),
            ("crafting_recipes", $$"""
                {"max_exchanges": "int", "req_ml": "rule?", "payout_ml": "rule"}
                {"id": 1, "max_exchanges": -1, "payout_ml": [{"type": "cell", "rowSet": "power_ups", "column": "amount", "operator": "+=",
                "rowKey": {"type": "weightedRandom", "table": "power_ups", "column": "id"}, "target": {"type": "func", "func": "range/1/100"} }]}
                {"id": 2, "max_exchanges": -1, "req_ml": 0, "payout_ml": [{{Cell("+=", 5)}}]}
                """)));
        VexmorRowSet mine = Game.Me!.getRowSet("power_ups");
        for (int i = 0; i < 6; i++)
        {
            // Amounts are copied out before the claim, so that the one row that differs afterwards
            // can be found. A row that didn't exist before counts as 0.
            Dictionary<string, int> before = mine.ToDictionary(static row => row.storedKey!, static row => row.getInt("amount"));
            ServerRequest reply = Ask(play, done => Exchanges.Get(Upper).getNode(1)!.claim(null, done));
            var told = (VexmorMLLeafCell)Assert.Single(Helpers.ServerRequestPayout(reply).tokens);
            VexmorRow given = Assert.Single(mine, row => row.getInt("amount") != before.GetValueOrDefault(row.storedKey!));
            // The reply must carry the key and the amount that were drawn, not the random
            // expressions from the table.
            Assert.Equal((told.rowKey, told.target()), (given.storedKey, given.getInt("amount") - before.GetValueOrDefault(given.storedKey!)));
        }
        Assert.False(Exchanges.Get(Upper).getNode(2)!.isClaimable());
        // Sent as a bare request instead of through the node, so the refusal of a requirement of 0
        // is the server's own.
        Assert.False(Ask(play, done => _ = new ServerBase.ExchangesComplete(Upper, 2, false, after: new(done))).wasSuccessful);
    }

    [Fact]
    public void Appointments_are_kept_by_both_sides()
    {
        // The payout grows by 80 with each level, so an appointment raised to level 2 pays 160.
        string Job(int id, int cost, string active = "") => $$"""
            {"id": {{id}}, "active": [{{active}}], "scheduling_cost": [{{Cell(">=", cost)}}], "max_concurrent": 2, "max_level": 2,
            "upgrade_cost": [{{Cell(">=", 10)}}], "payout_ml": [{{Cell("+=", """{"type": "func", "func": "linear/0/80"}""")}}]}
            """;
        using Play play = new(Design.With(("appointments", string.Join('\n',
            """
            {"active": "rule", "scheduling_cost": "rule", "max_concurrent": "int", "max_level": "int", "upgrade_cost_self": "list?",
            "upgrade_cost": "rule", "payout_ml": "rule"}
            """,
            Job(1, 50), Job(2, 50, Cell(">=", 1000)), Job(3, 5000))), ("new_player", Purse)));
        int replies = 0;
        void Count(ServerRequest reply) => replies += reply.wasSuccessful ? 1 : 0;
        Appointments.onAppointmentSet += Count;
        Appointments.onAppointmentUpgrade += Count;
        Appointments.onAppointmentComplete += Count;
        Appointments.onAppointmentCancel += Count;
        // The status is what the game returns at once. The request sent after it gives the
        // server's reply time to arrive before coins and replies are counted.
        int Do(Func<int> what)
        {
            int status = what();
            play.Ask(done => _ = new ServerBase.GetMe(_ => done()));
            return status;
        }

        // Job 3 costs more than the purse holds (-2), job 2 is inactive below 1000 coins (-5), job
        // 1 can be set twice, and a third time exceeds its two at once (-3).
        Assert.Equal([-2, -5, 1, 1, -3], [Do(() => Appointments.AppointmentSet(3, 600)), Do(() => Appointments.AppointmentSet(2, 600)),
            Do(() => Appointments.AppointmentSet(1, 600)), Do(() => Appointments.AppointmentSet(1, 900)), Do(() => Appointments.AppointmentSet(1, 600))]);
        // Two bookings at 50 each leave 400 of the 500 coins, and only those two were answered.
        Assert.Equal((400, 2), (Coins, replies));
        // From here on the numbers are the appointments that were set, not the jobs. The first
        // upgrade reaches the highest level, 2, so the second is turned down.
        Assert.Equal((1, 0), (Do(() => Appointments.AppointmentUpgrade(1) ? 1 : 0), Do(() => Appointments.AppointmentUpgrade(1) ? 1 : 0)));
        play.Host.Step(300);
        Assert.Equal(0.5, Appointments.PercentProgress(1), 0.01);
        // Half way through, appointment 1 can't be completed yet (-3), and there is no appointment
        // 9 to cancel (-2).
        Assert.Equal((-3, -2), (Do(() => Appointments.AppointmentComplete(1)), Do(() => Appointments.AppointmentCancel(9))));
        play.Host.Step(301);
        // 601 seconds have passed: number 1 is due and can be completed just once, while number 2
        // needs 900 and can only be cancelled.
        Assert.Equal([1, -2, -3, 1], [Do(() => Appointments.AppointmentComplete(1)), Do(() => Appointments.AppointmentComplete(1)),
            Do(() => Appointments.AppointmentComplete(2)), Do(() => Appointments.AppointmentCancel(2))]);
        // The upgrade took 10 and the payout gave 160; the cancelled booking returns nothing. Five
        // replies: two bookings, one upgrade, one completion and one cancellation.
        Assert.Equal((400 - 10 + 160, 5, 0), (Coins, replies, Game.Me!.getRowSet("appointments").count));
    }
}
