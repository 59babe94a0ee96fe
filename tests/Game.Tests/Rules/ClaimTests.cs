namespace GameTests;

/// <summary>Claims at a real server: what the game offers, the server gives, and nothing else.</summary>
public class ClaimTests
{
    const int Upper = 201, Lower = 202;

    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    static string Cell(string oper, object target) =>
        $$"""{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "{{oper}}", "target": {{target}}}""";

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
        string Flag(string name) => $", \"{name}\": {random.Next(3) / 2}";
        string Set(int id, string table, int child) => $$"""{"id": {{id}}, "name": "{{table}}", "type_table": "{{table}}", "child_exchanges": {{child}}"""
            + Flag("req_children_complete") + Flag("req_prev_sibling_complete") + Flag("req_parent_prev_sibling_complete") + Flag("req_parent_not_complete") + "}";
        string Nodes(Func<int, int> parent)
        {
            bool says = random.Next(2) == 0;
            string text = """{"parent_node": "int", "node_sequence": "int", "active": "flag?", "max_exchanges": "int", "req_ml": "rule?", "cost_ml": "rule", "payout_ml": "rule"}""";
            foreach (int id in Enumerable.Range(1, 8))
                text += $$"""

                    {"id": {{id}}, "parent_node": {{parent(id)}}, "node_sequence": {{id * 7 % 10}}, {{(says || id > 1 && random.Next(2) == 0 ? $"\"active\": {(random.Next(6) > 0 ? 1 : 0)}, " : "")}}"max_exchanges": {{random.Next(-1, 4)}},
                    """.TrimEnd() + $$""" "req_ml": [{{(random.Next(3) == 0 ? Cell(">=", random.Next(300, 600)) : "")}}], "cost_ml": {{Price(id)}}, "payout_ml": [{{Cell("+=", id)}}]}""";
            return text;
        }
        string Price(int id) => random.Next(3) switch
        {
            0 => "[]",
            1 => $"[{Cell(">=", random.Next(5, 60))}]",
            _ => $$"""{"lookup_type": "ml_can_afford_value", "values": [{"ml": [{{Cell(">=", 450)}}], "value": [{{Cell(">=", 40 + id)}}]}, {"value": [{{Cell(">=", 3)}}]}]}""",
        };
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
        for (int seed = 0; seed < 8; seed++)
        {
            Random random = new(seed);
            using Play play = new(Design.With(RandomTree(random)));
            for (int i = 0; i < 80; i++)
            {
                int set = random.Next(Upper, Lower + 1);
                if (Exchanges.Get(set).getNode(random.Next(1, 9)) is not { } node)
                    continue;
                bool offered = node.isClaimable();
                int expected = Coins + (offered ? (int)(node.getPayout().target() - node.getCost().target()) : 0);
                ServerRequest reply = Ask(play, done => node.claim(null, done));
                Assert.True(offered == reply.wasSuccessful, $"seed {seed}, step {i}, {node}: {(offered ? "offered" : "locked")}, and the server said {reply.code}");
                Assert.Equal(expected, Coins);
                _ = offered ? given++ : refused++;
            }
        }
        Assert.True(given > 50 && refused > 50, $"{given} given, {refused} refused");
    }
}
