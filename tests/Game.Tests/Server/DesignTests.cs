/*
 * Checks the design tables: how they are read, and whether the game's own rows agree with each
 * other. A table is a file of JSON lines whose first line gives the columns and their types. The
 * reading tests write small tables and start a server on them; the others go through Design.Rows
 * and compare numbers within a row, or between neighbouring rows, so a change to a table can fail
 * here without any change to code.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using GameServer;

namespace GameTests;

public partial class DesignTests
{
    [Theory]
    [InlineData("""{"id": 1, "name": "A", "price": "much"}""", "fruit.jsonl:2: row 1: \"price\" should be a whole number, and is \"much\"")]
    [InlineData("""{"id": 1, "price": 5}""", "fruit.jsonl:2: row 1: \"name\" is missing; it should be a text")]
    [InlineData("""{"id": 1, "name": "A", "prise": 5}""", "fruit.jsonl:2: row 1: there is no column \"prise\"; the first line names name, price, id")]
    [InlineData("""{"name": "A"}""", "fruit.jsonl:2: a row needs an \"id\"")]
    [InlineData("{\"id\": 1, \"name\": \"A\"}\n\n{\"id\": 1, \"name\": \"B\"}", "fruit.jsonl:4: \"id\" is 1, as at fruit.jsonl:2")]
    [InlineData("""{"id": 1, "name": "A" """, "fruit.jsonl:2: the line is no JSON object")]
    public async Task A_damaged_table_says_where_and_what(string rows, string message)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            File.WriteAllText(Path.Combine(folder, "fruit.jsonl"), $$"""{"name": "text", "price": "int?"}{{"\n"}}{{rows}}""");
            DesignException error = await Assert.ThrowsAsync<DesignException>(() => GameServerHost.Start(new() { DataFolder = folder, DesignFolder = folder }));
            // Compares the beginning alone, so the message may go on after the part given here.
            Assert.StartsWith(message, error.Message);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void Features_add_their_rows_to_shared_tables()
    {
        using var play = new Play(options =>
        {
            options = Design.With()(options);
            foreach ((string file, string content) in new[]
            {
                ("a/fruit", "{\"id\": \"int?\", \"name\": \"text\"}\n{\"name\": \"Fig\"}\n{\"id\": 7, \"name\": \"Plum\"}"),
                ("b/fruit", """{"id": 3, "name": "Pear"}"""),
            })
            {
                string path = Path.Combine(options.DesignFolder, $"{file}.jsonl");
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                File.WriteAllText(path, content);
            }
            return options;
        });
        // Both files make one table, named after the file and not its folder, and the second needs
        // no header. Fig has no id, which "int?" allows, and gets 1000001, so it sorts behind the
        // written ids.
        Assert.Equal("3 Pear, 7 Plum, 1000001 Fig", string.Join(", ", TypeSelect.Select("fruit")!.sort("id", desc: false).Select(row => $"{row.id} {row.getString("name")}")));
    }

    /// <summary>"Level 30 reached!" beside a rule that asks for 25: each number in a row's texts is one of its rules, too.</summary>
    [Fact]
    public void What_a_row_says_of_levels_coins_gems_and_percentages_stands_in_its_rules()
    {
        // Collected and reported together, so that one run shows all the rows to correct.
        List<string> wrong = [];
        foreach ((string table, Map row) in Design.Rows())
        {
            if (table is "localizations_2" or "sale_shop_items") // a sale has more than another row
                continue;
            // A string with a space in it is taken for prose, and what remains is taken for rules.
            // This looks at the row's own columns; text nested in lists or maps stays among the
            // rules.
            string[] texts = [.. row.Values.OfType<string>().Where(static text => text.Contains(' '))];
            string rules = Json.Write(row.Where(one => !texts.Contains(one.Value as string)).ToDictionary(static one => one.Key, static one => one.Value));
            foreach (Match said in texts.SelectMany(static text => Said().Matches(text)))
            {
                // "25% more" is looked for as the factor 1.25, and "1,500 coins" as 1500. Decimal
                // arithmetic and the invariant culture keep the factor's digits as they are
                // written in JSON.
                string number = said.Groups["percent"] is { Success: true, Value: var more }
                    ? (1 + int.Parse(more) / 100m).ToString(CultureInfo.InvariantCulture) : said.Groups["number"].Value.Replace(",", "");
                // The look-arounds refuse a part of a longer number: 25 is not found in 125, 250
                // or 1.25.
                if (!Regex.IsMatch(rules, $@"(?<![\d.]){Regex.Escape(number)}(?![\d.])"))
                    wrong.Add($"{table} {row.GetValueOrDefault("id")}: {said.Value}");
            }
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    [Fact]
    public void Each_picture_of_an_event_pays_more_than_the_one_before() => Assert.All(
        Design.Rows("event_puzzles").Select(static row => row.Row).Where(static row => row.GetValueOrDefault("payout_ml") is List<object?> { Count: > 0 })
            .GroupBy(static row => row["parent_node"]),
        static pictures =>
        {
            long[] coins = [.. pictures.OrderBy(static row => (long)row["node_sequence"]!).Select(static row => (long)((Map)((List<object?>)row["payout_ml"]!)[0]!)["target"]!)];
            // Sorting and dropping duplicates changes nothing if the targets rise strictly: 100,
            // 200, 200 would become 100, 200 and fail.
            Assert.Equal(coins.Order().Distinct(), coins);
        });

    /// <summary>Four cards come after three.</summary>
    [Theory]
    [InlineData("bingo_card_counts")]
    [InlineData("bingo_room_boosts")]
    public void What_comes_later_opens_later(string table)
    {
        // Rows without a level requirement count as level 0, open from the start.
        int[] levels = [.. Design.Rows(table).Where(static row => row.Row.ContainsKey("id")).OrderBy(static row => (long)row.Row["id"]!)
            .Select(static row => Level().Match(Json.Write(row.Row.GetValueOrDefault("req_ml"))) is { Success: true } level ? int.Parse(level.Groups[1].Value) : 0)];
        Assert.Equal(levels.Order(), levels);
        // Zero may repeat, but must occur, and the other levels must differ: 0, 0, 5, 10 has two
        // above zero and three distinct values, less one for zero. With 0, 5, 5 it would be two
        // against one.
        Assert.Equal(levels.Count(static level => level > 0), levels.Distinct().Count() - 1);
    }

    /// <summary>
    /// Takes the first target that follows payouts_milestones in the written JSON; the space after
    /// the colon is optional.
    /// </summary>
    [GeneratedRegex("""payouts_milestones.*?"target": ?(\d+)""")]
    private static partial Regex Level();

    /// <summary>Thirty in place of three hundred: nobody goes on for less than the first step gave.</summary>
    [Fact]
    public void No_step_of_a_track_has_fewer_coins_than_its_first()
    {
        string coins = Values.Text(Common.Constants.Currencies.BingoToken);
        // One entry for each coin payout of a step. The key joins table and track, so tracks with
        // the same number in different tables stay apart.
        var steps = Design.Rows().Where(static row => row.Row.ContainsKey("track") && row.Row.GetValueOrDefault("target") is long)
            .SelectMany(row => (row.Row.GetValueOrDefault("payout_ml") as List<object?> ?? []).OfType<Map>()
                .Where(thing => thing.GetValueOrDefault("rowSet") as string == "currencies" && Values.Text(thing["rowKey"]) == coins && thing["target"] is long)
                .Select(thing => (Track: $"{row.Table} {row.Row["track"]}", At: (long)row.Row["target"]!, Coins: (long)thing["target"]!)))
            .ToLookup(static step => step.Track);
        // Assert.All passes on an empty collection, so this makes sure that the filter above still
        // finds tracks.
        Assert.True(steps.Count > 5);
        // The first step is the one with the lowest target. Steps of 300, 500 and 400 pass; 300,
        // 500 and 30 fail.
        Assert.All(steps, static track => Assert.Equal(track.MinBy(static step => step.At).Coins, track.Min(static step => step.Coins)));
    }

    /// <summary>
    /// Both alternatives that name a number fill the same group, so the caller needs to tell just
    /// percentages from the rest.
    /// </summary>
    [GeneratedRegex(@"(?<percent>\d+)% more|[Ll]evel (?<number>\d+)|(?<number>\d[\d,]*) (coin|gem)s?")]
    private static partial Regex Said();
}
