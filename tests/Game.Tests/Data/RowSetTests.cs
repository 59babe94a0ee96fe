/*
 * Feeds server replies into a player's row sets and checks the rows, the events and the queries
 * that follow. The constructor defines the user's sets before it fetches the player, and `Receive`
 * passes JSON through `ServerRequest.ProcessResponse` as a reply would come. `Update` builds one
 * instruction for a currency row. Tests that follow events write them to `heard`, whose order is
 * part of what is checked.
 */
namespace GameTests;

public class RowSetTests
{
    /// <summary>
    /// Made by its initializer, so it is there before the constructor body begins the features.
    /// </summary>
    readonly HeadlessHost host = new();
    readonly VexmorObject player;
    readonly List<string> heard = [];

    public RowSetTests()
    {
        AllFeatures.Begin();
        // Each list names the columns that form a row's key, in order: friends needs two parts, as
        // in "7|close", and an empty list stands for a set with the key "".
        VexmorAuthorityServer.Singleton.addDef("user", Json.ParseMap("""{"users": [], "personal": [], "currencies": ["type"], "friends": ["who", "kind"]}""")!);
        player = VexmorAuthorityServer.Singleton.get("12", "user");
    }

    VexmorRowSet Currencies => player.getRowSet("currencies");

    void Receive(string instructions) => ServerRequest.ProcessResponse(Json.ParseMap(instructions)!);

    static string Update(string key, string data) =>
        $$"""{"0": "update", "meta": {"object": "user", "object_id": "12", "row_set": "currencies", "key": "{{key}}"}, "data": {{data}}}""";

    [Fact]
    public void Changes_are_told_at_once_and_once_a_frame()
    {
        Currencies.onBeforeUpdate += row => heard.Add(row == null ? "before new" : "before");
        Currencies.onAdd += _ => heard.Add("add");
        Currencies.onUpdate += row => heard.Add($"update {row.getInt("amount")}");
        Currencies.OnFrameAfterChange += () => heard.Add("frame");
        Receive($$"""{"ins": [{{Update("1", """{"type": 1, "amount": 5, "note": "x"}""")}}, {{Update("1", """{"type": 1, "amount": 6}""")}}]}""");
        // The first update finds no row, so the handler before it gets null and an add follows;
        // the second finds the row and adds nothing.
        Assert.Equal(["before new", "add", "update 5", "before", "update 6"], heard);
        Assert.Equal("0", Currencies.get(1)!.getString("note")); // an update is the whole row
        host.Step();
        host.Step();
        Assert.Equal("frame", heard[^1]);
        // Two changes and two steps still give one call, so the event is gathered up to the frame
        // and not repeated in the next.
        Assert.Single(heard, "frame");
    }

    [Fact]
    public void A_row_set_sent_whole_loses_what_was_not_sent()
    {
        Receive($$"""{"ins": [{{Update("1", "{}")}}, {{Update("2", "{}")}}, {{Update("3", "{}")}}]}""");
        Currencies.onDelete += row => heard.Add("gone");
        // Rows 2 and 3 are missing from the reply and go, which makes two calls of `onDelete`. An
        // instruction with an unknown name does not hold the deletion back.
        Receive($$"""{"rowSets": [["user", "12", "currencies"]], "ins": [{{Update("1", "{}")}}, {"0": "new in 2030"}, {{Update("4", "{}")}}]}""");
        Assert.Equal(["1", "4"], Currencies.rows.Keys);
        Assert.Equal(2, heard.Count);
    }

    [Fact]
    public void Rows_that_the_game_has_made_go_on_being_heard_when_their_set_is_sent_whole()
    {
        VexmorRow mine = Currencies.getOrCreate(6);
        mine.onUpdate += row => heard.Add($"{row.getInt("amount")}");
        mine["amount"] = 2;
        Receive("""{"rowSets": [["user", "12", "currencies"]], "ins": []}""");
        Receive($$"""{"ins": [{{Update("6", """{"amount": 9}""")}}]}""");
        // The 0 comes from the empty whole set, which clears the amount. The 9 arrives through the
        // handler set on the first row object, so that object has to be taken up again when key 6
        // returns.
        Assert.Equal(["2", "0", "9"], heard);
    }

    /// <summary>What replies tell: amounts of rows, none for one that is gone, "all" when the set comes whole.</summary>
    [Theory]
    [InlineData("1=4", "1=3 2=5", "1=4 2=5 9=9")]
    [InlineData("1=", "1=3", "9=9")]
    [InlineData("1=4", "1=", "1=4 9=9")]
    [InlineData("1=4", "all 3=3", "1=4 3=3")]
    [InlineData("all 1=4", "1=3 2=5", "1=4")]
    [InlineData("all 1=4", "all 2=5", "1=4")]
    public void A_reply_that_a_newer_one_has_overtaken_sets_nothing_back(string newer, string older, string expected)
    {
        // Replies are handled in the order 0, 2, 1. With "1=4" and then the late "1=3 2=5", row 1
        // keeps 4, row 2 is taken since nothing newer spoke of it, and row 9 stays. A newer whole
        // set speaks for all keys, so nothing of the late reply is taken after it.
        Tell(0, "1=1 9=9");
        Tell(2, newer);
        Tell(1, older);
        Assert.Equal(expected, string.Join(' ', Currencies.Select(static row => $"{row.storedKey}={row["amount"]}").Order()));
        // Bringing the count of active requests up and down again ends the watch for late replies,
        // so order 1 is accepted below.
        ServerRequest.ActiveRequestsIncrement();
        ServerRequest.ActiveRequestsDescrement();
        Tell(1, "1=7"); // nothing older can be under way any more
        Assert.Equal(7, Currencies[1]!.getInt("amount"));

        void Tell(int order, string what)
        {
            // "1=3" becomes an update and "1=" a delete of row 1; the word "all" is no row and
            // only fills `rowSets` below.
            IEnumerable<string> rows = what.Split(' ').Where(static word => word != "all").Select(static row => row.Split('=')).Select(static row =>
                row[1].Length > 0 ? Update(row[0], $$"""{"amount": {{row[1]}}}""") : Update(row[0], "{}").Replace("update", "delete"));
            Receive($$"""{"order": {{order}}, "rowSets": [{{(what.StartsWith("all") ? """["user", "12", "currencies"]""" : "")}}], "ins": [{{string.Join(',', rows)}}]}""");
        }
    }

    [Fact]
    public void A_bad_instruction_costs_only_itself()
    {
        Receive($$"""{"ins": [{{Update("1", "{}")}}]}""");
        // The update without its meta fails and is reported, row 2 is still taken, and the
        // deletion of unsent rows is left out.
        Receive($$"""{"rowSets": [["user", "12", "currencies"]], "ins": [{"0": "update"}, {{Update("2", """{"amount": 3}""")}}]}""");
        Assert.Equal(3, Currencies.get(2)!.getInt("amount"));
        Assert.NotNull(Currencies.get(1)); // it may have been the one that was lost
        Assert.Contains("Instruction", Assert.Single(host.TakeErrors()));
    }

    [Fact]
    public void Columns_fall_back_to_the_design_row()
    {
        Design.Table("currencies", """{"3": {"label": "Gems", "amount": 9}}""");
        Receive($$"""{"ins": [{{Update("3", """{"type": 3, "amount": 4}""")}}]}""");
        VexmorRow gems = Currencies.get(3)!;
        // The label comes from design row 3, the row's own 4 wins over the design's 9, and a
        // column found in neither reads as 0.
        Assert.Equal(("Gems", 4, 0), (gems.getString("label"), gems.getInt("amount"), gems.getInt("nothing")));
        gems["amount"] = "x";
        // A value that is present but is no number gives 0; it does not fall back to the design's
        // 9.
        Assert.Equal(0, gems.getInt("amount"));
    }

    [Fact]
    public void Rows_are_made_and_found_by_their_key_parts()
    {
        VexmorRowSet friends = player.getRowSet("friends");
        VexmorRow made = friends.getOrCreate(7, "close");
        // Number 7 and text "7" make the same key part.
        Assert.Same(made, friends.get("7", "close"));
        Assert.Equal(("7|close", "7"), (made.rowKey(), made.getString("who")));
        Assert.Same(made, made.next());
        Assert.Throws<ArgumentException>(() => friends.create(null, 7));
        made["who"] = "8"; // the row is still found and deleted where it is stored
        friends.delete(made);
        Assert.Empty(friends);
    }

    [Fact]
    public void An_object_tells_all_that_it_has() => Assert.Equal(["users", "personal", "currencies", "friends"], player.nativeData.Keys);

    [Fact]
    public void Queries_compare_across_types()
    {
        Receive($$"""{"ins": [{{Update("1", """{"n": 5}""")}}, {{Update("2", """{"n": "12"}""")}}, {{Update("3", """{"n": 12}""")}}]}""");
        string[] Keys(VexmorRowSet found) => [.. found.rows.Keys];
        // Text "12" and number 12 count as equal here, but `distinct` below keeps them apart and
        // so gives 3. The sum takes the text as a number: 5 + 12 + 12 = 29.
        Assert.Equal(["2", "3"], Keys(Currencies.where("n", "=", "12")));
        Assert.Equal(["2", "3"], Keys(Currencies.where("n", ">", 5)));
        Assert.Equal(["1"], Keys(Currencies.where("n", "notin", new List<object?> { 12L })));
        // "==" is not an operator that finds anything, even though row 1 holds 5.
        Assert.Empty(Currencies.where("n", "==", 5));
        Assert.Empty(Currencies.where("n", "==", "abc"));
        Assert.Equal((3, 12f, 29f, 12.0), (Currencies.distinct("n"), Currencies.max("n"), Currencies.sum("n"), Currencies.yam("n")));
    }

    [Fact]
    public void Definitions_that_come_later_reach_existing_objects()
    {
        VexmorAuthorityServer.Singleton.addDef("user", Json.ParseMap("""{"users": [], "pets": ["id"]}""")!);
        // The player was fetched in the constructor, before this definition; the new set is there
        // all the same, and the key part fills its column id.
        Assert.Equal("1", player.getRowSet("pets").getOrCreate(1).getString("id"));
    }
}
