/*
 * Finds content that nothing refers to. A test gathers the names or ids of one kind, drops those
 * that are used, and gives the rest to AssertNone together with the exceptions and their reasons.
 * Use is looked up by IsNamed in two static collections, the string literals of the code and the
 * words of the content with whoever contains them, or in sets that a test gathers from the tables.
 * Cells and Nodes walk through nested rows for both purposes. The static fields are filled from
 * top to bottom, and _inContent reads _content and _tables, so it has to stay below them.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using GameServer;

namespace GameTests;

/// <summary>What is built and met by nobody lacks a place, a row or a caller, or it can go. The few exceptions say why.</summary>
public sealed partial class LeftoverTests
{
    const string Ours = "the tests' own", Opened = "the player has just opened a window, and nothing opens in front of it by itself";

    /// <summary>The folder of the feature that shows how features are made.</summary>
    const string Example = "hats/";

    static readonly string _content = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>
    /// Starts from the files and not from the rows, so a table without rows is kept with an empty
    /// array; Every_table_has_rows depends on that. Distinct is needed because a name that came
    /// twice would break the dictionary.
    /// </summary>
    static readonly Dictionary<string, Map[]> _tables = Design.Files().Select(static file => Path.GetFileNameWithoutExtension(file)).Distinct()
        .GroupJoin(Design.Rows(), static name => name, static row => row.Table, static (name, rows) => (name, rows.Select(static row => row.Row).ToArray())).ToDictionary();

    /// <summary>Literals that the code uses: neither a default that no caller relies on nor a constant that nobody reads is among them.</summary>
    static readonly HashSet<string> _inCode = [.. new[] { typeof(AllFeatures), typeof(Helpers), typeof(World) }.SelectMany(static one => Literals(one.Assembly))];

    /// <summary>
    /// A lookup answers an unknown word with an empty sequence, so IsNamed need not check first.
    /// </summary>
    static readonly ILookup<string, string> _inContent = WordsOfContent().ToLookup(static pair => pair.Word, static pair => pair.By);

    [Fact]
    public void Every_template_is_shown()
    {
        string[] names = [.. Directory.GetFiles(Path.Combine(_content, "templates"), "*.xml", SearchOption.AllDirectories).Select(NameOf)];
        // IsNamed also accepts a beginning that code completes, but not one that is itself a
        // template. Otherwise code that names kit/Preview would speak for kit/PreviewBubbles too.
        AssertNone(names.Where(name => !name.StartsWith(Example) && !IsNamed(name, names) && !IsCalledLikeItsClass(name.Split('/')[^1])), new()
        {
            ["kit/Preview"] = "shows developers the kit", ["kit/PreviewBubbles"] = "the same", ["kit/PreviewMascot"] = "the same",
            ["kit/PreviewMotion"] = "the same", ["kit/PreviewRewards"] = "the same",
            ["bingo/SharedCardItemSummary"] = "for results of cards that pay for many kinds of items", ["track/TindrelBox"] = "for boxes of the grand prize, which none has yet",
            ["bingo/ChestsAndBingos"] = Ours, ["chat/TestTools"] = Ours,
        });

        // Takes the name without its folder. Animations after a bingo and room icons may also go
        // by their class alone, so an existing class of that name and kind is enough.
        static bool IsCalledLikeItsClass(string name) => _inCode.Contains(name) ||
            typeof(AllFeatures).Assembly.GetType($"Ridar.{name}") is { } type && (type.IsAssignableTo(typeof(AnimatedAfterBingo)) || type.IsAssignableTo(typeof(RoomProgressIcon)));
    }

    [Fact]
    public void Every_window_is_opened()
    {
        string[] keys = [.. _tables["prefabs"].Where(static row => !row.ContainsKey("id")).Select(static row => (string)row["key"]!)]; // those with an id are called by that
        AssertNone(keys.Where(key => !IsNamed(key, keys)), new()
        {
            ["modal_items_received_generic"] = "for features that give a single thing",
            ["modal_player_level_up"] = "for screens that can't show the large one", ["modal_hat"] = Ours,
            ["modal_items_converted"] = "for conversions of items, of which there are none",
        });
    }

    [Fact]
    public void Every_name_of_a_sound_is_played()
    {
        // The row of a sound is indexed under the sound's own name, so it doesn't count as its own
        // user.
        string[] names = [.. _tables["sound_effects"].Select(static row => (string)row["name"]!)];
        AssertNone(names.Where(name => !IsNamed(name, names)), []);
    }

    [Fact]
    public void Every_table_has_rows() => AssertNone(_tables.Where(static table => table.Value.Length == 0).Select(static table => table.Key), new()
    {
        ["asset_bundles"] = "all that is downloaded belongs to a group", ["asset_bundle_invocations"] = "the same",
        ["crafting_recipes"] = "nothing is made of other things yet", ["pavilo_tindrel_boxes"] = "the grand prize has doors and rooms in place of boxes",
        ["item_conversion_groups"] = "nothing is worth a window that says what became of it", ["item_conversions"] = "the same",
        ["missions"] = "missions are those of the day and of the week", ["mission_groups"] = "the same",
        ["wexlins"] = "the events have all games", ["wexlin_tokens"] = "the same",
    });

    [Fact]
    public void Every_offer_stands_somewhere()
    {
        // A place is any value in a column with shop_ in its name, at whatever depth; entries of a
        // list carry the column of the list.
        HashSet<string> placed = [.. _tables.Values.SelectMany(static rows => rows).SelectMany(static row => Cells(row, ""))
            .Where(static cell => cell.Column.Contains("shop_")).Select(static cell => cell.Value)];
        // Only offers without a parent have to be placed; those with one hang below another offer.
        AssertNone(_tables["shop_items"].Concat(_tables["shop_chain_categories"]).Concat(_tables["shop_categories"])
            .Where(row => Values.IntOrZero(row["parent_node"]) == 0 && !placed.Contains(Values.Text(row["id"]))).Select(static row => $"{row["id"]} {row["name"]}"), []);
    }

    [Fact]
    public void Every_place_for_offers_has_one()
    {
        // Gathers the places that roll calls name. Those whose active is not 1 need no offer and
        // are passed over below.
        HashSet<string> offered = [.. _tables["roll_calls"].SelectMany(static call => ((List<object?>)call["active_locations"]!).Select(Values.Text))];
        AssertNone(_tables["roll_call_locations"].Where(place => Values.IntOrZero(place["active"]) == 1 && !offered.Contains(Values.Text(place["id"])))
            .Select(static place => (string)place["name"]!), new()
        {
            ["Bingo pass"] = Opened, ["Level-up challenge"] = Opened, ["Pregame milestones"] = Opened, ["Seasons pass tab"] = Opened,
            ["Skelpin modal"] = Opened, ["Teams"] = Opened, ["Vantorels"] = Opened,
            ["Vellicorn"] = Opened, ["Zobrik"] = Opened, ["Post IAP"] = "who has just bought something is left in peace",
            ["Lucky shot postgame"] = "who can't pay is helped there already",
        });
    }

    [Fact]
    public void Every_advertisement_that_players_choose_pays()
    {
        // An advertisement is named in two forms: by rowSet with its id in rowKey, or by the type
        // adAvailable with its id in typeId. Both may be nested deep in a row.
        HashSet<string> paid = [.. _tables.Values.SelectMany(static rows => rows).SelectMany(static row => Nodes(row))
            .Where(static node => node.GetValueOrDefault("rowSet") is "ad_placements" || node.GetValueOrDefault("type") is "adAvailable")
            .Select(static node => Values.Text(node.GetValueOrDefault("rowKey") ?? node.GetValueOrDefault("typeId")))];
        // Rows with an ad_type are not asked for, and a row with a payout of its own pays without
        // being named elsewhere.
        AssertNone(_tables["ad_placements"]
            .Where(place => !place.ContainsKey("ad_type") && !place.ContainsKey("payout") && !paid.Contains(Values.Text(place["id"])))
            .Select(static place => (string)place["name"]!), new()
        {
            ["The farm again"] = "ripens it at once", ["Twice the tags after a round"] = "doubles what the round has brought",
        });
    }

    [Fact]
    public void Everything_that_players_own_can_be_won()
    {
        // A gain is an added amount, more time or an inserted row. The key joins table and id, as
        // in "currencies 1", because ids of different tables may be equal. An insert without a
        // rowKey has the id in its data, under type.
        HashSet<string> given = [.. _tables.Values.SelectMany(static rows => rows).SelectMany(static row => Nodes(row))
            .Where(static node => node.GetValueOrDefault("operator") is "+=" or "time_extend" || node.GetValueOrDefault("operation") is "insert")
            .Select(static node => $"{node.GetValueOrDefault("rowSet")} " +
                Values.Text(node.GetValueOrDefault("rowKey") ?? (node.GetValueOrDefault("data") as Map)?.GetValueOrDefault("type")))];
        AssertNone(new[] { "currencies", "power_ups", "expirables" }
            .SelectMany(table => _tables[table].Where(row => !given.Contains($"{table} {Values.Text(row["id"])}"))).Select(static row => (string)row["name"]!), new()
        {
            ["League tags"] = "counted in rounds", ["Paws"] = "the same", ["Peg board daubs"] = "the same", ["Pass points"] = "come with missions",
            ["Stars"] = "come of cards that players have twice",
        });
    }

    /// <summary>
    /// Works in both directions: a leftover without a reason fails, and so does a reason whose
    /// leftover is used by now or gone. The list of exceptions therefore can't grow stale.
    /// </summary>
    static void AssertNone(IEnumerable<string> left, Dictionary<string, string> onPurpose)
    {
        HashSet<string> found = [.. left];
        // Lists all that were found at once, in a fixed order.
        Assert.True(found.IsSubsetOf(onPurpose.Keys), $"Nobody meets\n{string.Join('\n', found.Except(onPurpose.Keys).Order(StringComparer.Ordinal))}");
        Assert.True(onPurpose.Keys.All(found.Contains), $"Met by now: {string.Join(", ", onPurpose.Keys.Except(found))}");
    }

    /// <summary>By anybody but itself. Code also puts names together, as $"bingo/BingoRank{place}".</summary>
    static bool IsNamed(string name, string[] all) => _inCode.Contains(name) || _inContent[name].Any(by => by != name) ||
        Enumerable.Range(1, name.Length - 1).Any(end => (name[end - 1] == '_' || char.IsAsciiLetterUpper(name[end]) || char.IsDigit(name[end])) &&
            name[..end] is var start && start.AsSpan().ContainsAny('_', '/') && _inCode.Contains(start) && !all.Contains(start));

    /// <summary>
    /// Pairs each word with its user. Files, windows and sounds go by their own names, so that
    /// IsNamed can ignore what they say of themselves; other rows go by their table.
    /// </summary>
    static IEnumerable<(string Word, string By)> WordsOfContent()
    {
        foreach (string kind in new[] { "templates", "rigs", "clips" })
            foreach (string file in Directory.GetFiles(Path.Combine(_content, kind), "*", SearchOption.AllDirectories))
                foreach (Match word in Word().Matches(File.ReadAllText(file)))
                    yield return (word.Value, NameOf(file));
        // Besides the values, the keys of nested maps are read, since a name can stand there too.
        foreach ((string table, Map[] rows) in _tables)
            foreach (Map row in rows)
                foreach (string text in Cells(row, "").Select(static cell => cell.Value).Concat(Nodes(row).SelectMany(static node => node.Keys)))
                    foreach (Match word in Word().Matches(text))
                        yield return (word.Value, table switch { "prefabs" => (string)row["key"]!, "sound_effects" => (string)row["name"]!, _ => table });
    }

    /// <summary>
    /// Drops the folder of the kind and the extension: templates/kit/Preview.xml becomes
    /// kit/Preview. Backslashes are turned so that names are the same on Windows.
    /// </summary>
    static string NameOf(string file) => Path.ChangeExtension(Path.GetRelativePath(_content, file), null).Replace('\\', '/').Split('/', 2)[1];

    /// <summary>
    /// Flattens a value to its leaves, each with the nearest column name above it. From {"a":
    /// {"shop_x": [5, 6]}} come shop_x with 5 and shop_x with 6; an empty map or list gives
    /// nothing.
    /// </summary>
    static IEnumerable<(string Column, string Value)> Cells(object? value, string column) => value switch
    {
        Map map => map.SelectMany(static cell => Cells(cell.Value, cell.Key)),
        List<object?> list => list.SelectMany(each => Cells(each, column)),
        _ => [(column, Values.Text(value))],
    };

    /// <summary>
    /// Gives a map before the maps inside it, at any depth, so a row is among its own nodes. Plain
    /// values give none.
    /// </summary>
    static IEnumerable<Map> Nodes(object? value) => value switch
    {
        Map map => map.Values.SelectMany(Nodes).Prepend(map),
        List<object?> list => list.SelectMany(Nodes),
        _ => [],
    };

    /// <summary>
    /// Reads the strings that the assembly stores for its instructions, straight from its file,
    /// which must therefore lie on disk. Disposing the reader closes the stream as well.
    /// </summary>
    static List<string> Literals(Assembly assembly)
    {
        using PEReader file = new(File.OpenRead(assembly.Location));
        MetadataReader reader = file.GetMetadataReader();
        List<string> found = [];
        // Handle 0 is only the starting point: the loop moves on before it reads, and stops at the
        // nil handle behind the last string.
        for (UserStringHandle each = MetadataTokens.UserStringHandle(0); !(each = reader.GetNextHandle(each)).IsNil;)
            found.Add(reader.GetUserString(each));
        return found;
    }

    /// <summary>
    /// Slashes and hyphens belong to a word, so leagues/league-gold stays whole; dots, quotes and
    /// spaces end it.
    /// </summary>
    [GeneratedRegex(@"[\w/-]+")]
    private static partial Regex Word();
}
