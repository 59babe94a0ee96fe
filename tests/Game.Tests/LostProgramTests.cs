/*
 * Buys everything on offer and wins every kind of prize in one run of the game, ends it, and
 * checks in a second run on the same folder that nothing is missing. Offers and Prizes gather the
 * goods from the design, OpenShops removes what would bar a purchase, and Ask sends the commands
 * in batches. The first run adds up in owed what each cell of the player's rows holds or is still
 * promised, and the second run must reach at least that. Win and Orders are server commands that
 * exist for this test, and Sent calls them and the game's own purchase commands by name.
 */
using GameServer;

namespace GameTests;

/// <summary>
/// All that the design sells for money, and every kind of thing that it gives, for somebody whose program ends right after that. On the next
/// start they have it, or it waits for them in the lobby.
/// </summary>
public class LostProgramTests
{
    /// <summary>Orders that can be open at a time.</summary>
    const int Several = 40;

    /// <summary>
    /// Read once and shared by the queries below, which look at the same rows several times.
    /// </summary>
    static readonly (string Table, Map Row)[] _rows = [.. Design.Rows()];

    /// <summary>Everything in a rule's place that gives something, once for each thing.</summary>
    static List<object?> Prizes() => [.. _rows.SelectMany(static row => Tokens(row.Row))
        .Where(static token => token.GetValueOrDefault("operator") is "+=" or "time_extend" || token.GetValueOrDefault("operation") is "insert")
        .Where(static token => token.GetValueOrDefault("rowSet") is not ("event_bingo_groups" or "payouts_milestones")) // which belong to games and races that run
        .Where(static token => !token.ContainsKey("object")) // is for a team
        .DistinctBy(static token => (token["rowSet"], Values.Text(token.GetValueOrDefault("rowKey")), Json.Write(token.GetValueOrDefault("data"))))
        .Select(static object? (token) => new Map(token) { ["target"] = 1, ["amount"] = 1 })];

    /// <summary>
    /// Walks a cell to any depth and yields each map before the maps inside it. Plain values yield
    /// nothing, so a whole row can be passed in.
    /// </summary>
    static IEnumerable<Map> Tokens(object? cell) => cell switch
    {
        Map map => map.Values.SelectMany(Tokens).Prepend(map),
        List<object?> list => list.SelectMany(Tokens),
        _ => [],
    };

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_paid_for_or_won_is_there_after_the_next_start(bool isAnswered)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        Dictionary<(string Set, string Key, string Column), double> owed = [];
        using (Play play = new(Give.Allow(OpenShops), folder))
        {
            Start(play);
            int orders = 0;
            // Each batch runs through order, sale and credit before the next begins, which keeps
            // the open orders within the limit.
            foreach ((int Product, Map Said)[] some in Offers().Chunk(Several))
            {
                // Replies come back in the order of the offers, so Zip pairs each order with its
                // product. Offers that the server refuses are left out here, and the count below
                // sees to it that enough remain.
                ServerRequest[] sold = Ask(play, Ask(play, some.Select(static offer => Sent.Of("IAPInitiate", ("typeId", offer.Product), ("params", offer.Said)))).Zip(some)
                    .Where(static one => one.First.wasSuccessful)
                    .Select(static one => Sent.Of("TrialStoreBuy", ("order", one.First.parsed!["logId"]), ("typeId", one.Second.Product), ("later", false))));
                // Without this step the store has sold the goods but the game has never handed in
                // the receipts, as when the program ends in between.
                if (isAnswered)
                    Ask(play, sold.Select(static sale => Sent.Of("IAPCredit", ("receipt", sale.parsed!["receipt"]))));
                orders += sold.Length;
            }
            // Guards against an empty test: if the shops were closed or the offers not found,
            // nothing would be owed and the rest would pass.
            Assert.InRange(orders, 60, 200);
            List<object?> won = (List<object?>)Ask(play, [Sent.Of("Win", ("prizes", Prizes()))]).Single().parsed!["paid"]!;
            Dictionary<(string, string, string), double> promised = Promised(play);
            // The cells come from prizes and promises together. What is owed is the whole stock of
            // a cell, including what the player had before, since the second run is measured the
            // same way.
            foreach ((string set, string key, string column) cell in Amounts(won).Keys.Union(promised.Keys))
                owed[cell] = Owned(cell) + Opened(cell) + promised.GetValueOrDefault(cell);
        }
        // Uses the design folder left by the first run, with its opened shops, instead of
        // preparing it again.
        using (Play play = new(Give.Allow(options => options with { DesignFolder = Path.Combine(folder, "design") }), folder))
        {
            Start(play);
            // A second visit gives the lobby another chance to hand out what was waiting.
            play.GoToLobby();
            Dictionary<(string, string, string), double> promised = Promised(play);
            // More than owed is fine, less is not, except for a piggy bank that has paid out.
            Assert.DoesNotContain(owed, one => Owned(one.Key) + Opened(one.Key) + promised.GetValueOrDefault(one.Key) < one.Value && !IsEmptied(one.Key));
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// A row that the player lacks counts as zero.
    /// </summary>
    static double Owned((string Set, string Key, string Column) cell) => Game.Me!.getRowSet(cell.Set).getOrCreate(cell.Key).getFloat(cell.Column);

    /// <summary>Packs, piñatas and the like are no longer there when the player has seen what was in them, one after the other.</summary>
    static double Opened((string Set, string Key, string Column) cell) => cell.Column == "amount" ? Owned(cell with { Column = "claims" }) : 0;

    /// <summary>A piggy bank that was sold has paid all that it held.</summary>
    static bool IsEmptied((string Set, string Key, string Column) cell) => cell.Column == "prize" && Owned(cell) == 0 && Owned(cell with { Column = "claims" }) > 0;

    /// <summary>What is still to come for money.</summary>
    static Dictionary<(string, string, string), double> Promised(Play play) => Amounts((List<object?>)Ask(play, [Sent.Of("Orders")]).Single().parsed!["promised"]!);

    /// <summary>
    /// Adds up the "+=" tokens for each cell, so 5 and 10 for the same column make 15. Tokens with
    /// another operator add nothing.
    /// </summary>
    static Dictionary<(string, string, string), double> Amounts(List<object?> payout) => payout.OfType<Map>().Where(static token => token.GetValueOrDefault("operator") is "+=")
        .GroupBy(static token => (Values.Text(token["rowSet"]), Values.Text(token["rowKey"]), Values.Text(token["column"])))
        .ToDictionary(static cell => cell.Key, static cell => cell.Sum(static token => Values.Double(token["target"])));

    static void Start(Play play)
    {
        // Lessons are marked as seen before the game loads, so that none stands between the player
        // and the lobby.
        foreach (TypeRow tutorial in TypeSelect.Select("tutorials")!.rows)
            Give.Cell(play, "tutorials", tutorial.getString("key_name"), "seen", 1);
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        play.GoToLobby();
    }

    static ServerRequest[] Ask(Play play, IEnumerable<Func<Action<ServerRequest>, Sent>> commands)
    {
        // The commands may be a lazy query, and calling one sends it, so they are fixed in an
        // array first.
        Func<Action<ServerRequest>, Sent>[] all = [.. commands];
        ServerRequest?[] replies = new ServerRequest[all.Length];
        for (int i = 0; i < all.Length; i++)
        {
            // Each callback needs its own copy. The loop variable is shared, and a late reply
            // would find it at the array's length.
            int at = i;
            all[i](reply => replies[at] = reply);
        }
        // All are sent before the first wait, and each reply goes to its own place, whatever order
        // they arrive in. With no commands the wait is over at once.
        play.Host.Until(() => !replies.Contains(null));
        return replies!;
    }

    /// <summary>What is sold for money, as the game asks for it.</summary>
    static IEnumerable<(int Product, Map Said)> Offers()
    {
        // Only tables named by an exchange can be bought through one. A row counts if its cost is
        // a single entry of type iap, and it is asked for by table and id, such as "table.12".
        // Rows of iaps with a payout of their own are asked for by id alone.
        HashSet<string> claimed = [.. _rows.Where(static row => row.Table == "exchanges").Select(static row => Values.Text(row.Row.GetValueOrDefault("type_table")))];
        foreach ((string table, Map row) in _rows)
            if (claimed.Contains(table) && row.GetValueOrDefault("cost_ml") is List<object?> and [Map cost] && cost.GetValueOrDefault("type") is "iap")
                yield return (Values.Int(cost["typeId"]), new() { ["iap_exchange_key"] = $"{table}.{row["id"]}" });
            else if (table == "iaps" && row.GetValueOrDefault("payout") is List<object?>)
                yield return (Values.Int(row["id"]), []);
    }

    /// <summary>Whatever else the shops want of a player, they have.</summary>
    static ServerOptions OpenShops(ServerOptions options)
    {
        // The player begins with each feature unlocked. Rows without an id, such as the one that
        // gives the columns, are skipped, and the new rows are numbered from 9000 upwards. This
        // has to run first, since the files changed below lie in the folder of the options it
        // returns.
        options = Design.With(("new_player", string.Join('\n', _rows.Where(static row => row.Table == "feature_unlocks" && row.Row.ContainsKey("id"))
            .Select(static (row, i) => Design.Row(9000 + i, "feature_unlocks", Values.Text(row.Row["id"]), """{"claims": 1}"""))
            .Append(Design.Row(8999, "payouts_milestones", "1", """{"claims": 12, "last_claim_target": 1210}""")))))(options);
        // Each row stands on one line, so the requirement is emptied line by line. Lines that
        // don't hold both a price in money and a requirement are written back as they were.
        foreach (string file in Design.Files(folder: options.DesignFolder))
            if (File.ReadAllText(file) is var text && text.Contains("\"iap\""))
                File.WriteAllLines(file, text.Split('\n').Select(static line => line.Contains("\"type\": \"iap\"") && line.Contains("\"req_ml\"")
                    ? Json.Write(new Map(Json.ParseMap(line)!) { ["req_ml"] = new List<object?>() }) : line));
        return options;
    }

    sealed class Win : Command
    {
        protected override void Run() => Reply["paid"] = Pay(Rule(Json.ParseList(Text("prizes"))));
    }

    sealed class Orders : Command
    {
        /// <summary>
        /// An order without a payout list adds nothing, so the reply is an empty list when nothing
        /// is outstanding.
        /// </summary>
        protected override void Run() => Reply["promised"] = Me["orders"].SelectMany(static order => order["payout"] as List<object?> ?? []).ToList();
    }

    sealed class Sent : ServerBase.ServerCommand
    {
        Sent(string method, Action<ServerRequest> after, (string, object?)[] fields) : base(method, null, new(after), fields) { }

        /// <summary>
        /// Making a command sends it, so this returns a function that still lacks the callback. Ask
        /// supplies one for each place in its array.
        /// </summary>
        public static Func<Action<ServerRequest>, Sent> Of(string method, params (string, object?)[] fields) => after => new(method, after, fields);
    }
}
