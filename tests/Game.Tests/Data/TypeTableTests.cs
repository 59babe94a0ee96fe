/*
 * Checks how design tables read cells, order and filter rows, pick by weight and take overrides.
 * Most tests build a small table from JSON with `Table` and look at it directly. The test of
 * overrides registers its table with `TypeSelect` instead, because overrides are laid over the
 * tables held there. The host collects the errors that a lookup reports.
 */
namespace GameTests;

public class TypeTableTests
{
    readonly HeadlessHost host = new();

    static TypeTable Table(string json) => new("things", Json.ParseMap(json), "");

    [Theory]
    [InlineData("7", 7, 7f, "7")]
    [InlineData("\"12\"", 12, 12f, "12")]
    [InlineData("\"12.5\"", 0, 12.5f, "12.5")]
    [InlineData("2.5", 2, 2.5f, "2.5")]
    [InlineData("3.5", 4, 3.5f, "3.5")]
    [InlineData("true", 1, 1f, "True")]
    [InlineData("null", 0, 0f, "")]
    [InlineData("[1,\"a\"]", 0, null, "[1,\"a\"]")]
    public void Cells_are_read_loosely(string cell, int asInt, float? asFloat, string asText)
    {
        TypeRow row = Table($$"""{"1": {"x": {{cell}} } }""").row(1)!;
        // Halves go to the even neighbour, so 2.5 gives 2 and 3.5 gives 4, while the text "12.5"
        // gives 0 as a whole number and 12.5 as a float.
        Assert.Equal(asInt, row.getInt("x"));
        Assert.Equal(asText, row.getString("x"));
        if (asFloat is { } number)
            Assert.Equal(number, row.getFloat("x"));
        else
            Assert.Throws<FormatException>(() => row.getFloat("x"));
        host.Step();
    }

    [Fact]
    public void A_missing_text_names_table_and_row()
    {
        TypeRow row = Table("""{"12": {}}""").row(12)!;
        // The id comes from the row's key, as the row has no cells at all.
        Assert.Equal(12, row.id);
        Assert.Equal("", row.getString("label"));
        Assert.Equal("Couldn't find label in type row (things:12)", Assert.Single(host.TakeErrors()));
    }

    [Fact]
    public void A_text_may_be_one_for_each_language()
    {
        const string Play = """{"en":"Play","m_fr":"Jouer"}""";
        TypeRow row = new TypeTable("things", new() { ["1"] = new Map { ["label"] = Play } }, "").row(1)!;
        Assert.Equal(Play, row.getString("label"));
        Design.Table("settings", """{"1": {"name": "parse_type_localizations", "value": 1}}""");
        // The same row now gives only the "en" entry, so the setting is looked up on reading and
        // not when the table is made.
        Assert.Equal("Play", row.getString("label"));
    }

    [Fact]
    public void Rows_keep_their_places()
    {
        TypeTable table = Table("""{"5": {"n": 1}, "2": {"n": 2}, "9": {"n": 3}}""");
        TypeRow old = table.row(2)!;
        table.append(Json.ParseMap("""{"2": {"n": 20}, "7": {"n": 4}}"""));
        // Row 2 is replaced in its old place and row 7 goes to the end.
        Assert.Equal([1, 20, 3, 4], table.Select(row => row.getInt("n")));
        // A row fetched earlier keeps its cells, because `append` puts a new row in and leaves the
        // old object alone.
        Assert.Equal(2, old.getInt("n"));
        // Neighbours go by id and not by place: after 9, the highest, comes 2, the lowest, and
        // `prev` goes round the other way.
        Assert.Equal(2, table.row(9)!.next!.id);
        Assert.Equal(9, table.row(2)!.prev!.id);
    }

    [Fact]
    public void Filters_compare_numbers_and_texts()
    {
        TypeTable table = Table("""{"1": {"n": 5, "t": "9"}, "2": {"n": "12", "t": "10"}, "3": {"t": ""}}""");
        int[] Ids(TypeTable found) => [.. found.Select(row => row.id)];
        Assert.Equal([2], Ids(table.where("n", ">", 5)));
        // Row 3 has no n and counts as different from "12".
        Assert.Equal([1, 3], Ids(table.where("n", "!=", "12")));
        // Both texts are compared as numbers, 10 > 9; compared by letters, "10" would come before
        // "9".
        Assert.Equal([2], Ids(table.where("t", ">", "9")));
        Assert.Equal([1, 3], Ids(table.where("t", 6, "9,")));
        // Rows come in the order of the conditions that find them, and once each: the first finds
        // 2, the second adds 1. The filter after it keeps out row 3, which has no n.
        Assert.Equal([2, 1], Ids(table.whereOr([new("t", "=", "10"), new("n", "<=", 12), new("n", "=", 5)]).where("n", ">", 0)));
        Assert.Empty(table.where("n", "<>", 5));
        Assert.Equal([2, 1, 3], table.sort("n", desc: true).Select(row => row.id));
    }

    [Fact]
    public void Weighted_picks_follow_the_weights()
    {
        TypeTable table = Table("""{"1": {"w": 0}, "2": {"w": 3}, "3": {"w": 1}}""");
        int[] counts = new int[4];
        for (int i = 0; i < 4000; i++)
            counts[table.weightedRandom("w")!.id]++;
        Assert.Equal(0, counts[1]);
        // With weights 3 and 1, row 2 should get 3000 of 4000 picks. The spread is about 27, so
        // 150 either way leaves chance failures very rare.
        Assert.InRange(counts[2], 2850, 3150);
        Assert.Null(Table("""{"1": {"w": 0}}""").weightedRandom("w"));
    }

    [Fact]
    public void Overrides_can_be_taken_back()
    {
        TypeSelect.Singleton.register("things", Table("""{"1": {"a": 5}, "2": {"a": 6}}"""));
        TypeSelect.SetOverrides(Json.ParseMap("""{"things": {"1": {"a": 1, "b": 2}}, "none": {"1": {"a": 1}}}"""));
        Assert.Equal((1, 2), (Cell(1, "a"), Cell(1, "b")));
        TypeSelect.SetOverrides(Json.ParseMap("""{"things": {"2": {"a": 7}}}"""));
        // A new set of overrides replaces the last one whole: row 1 is back at 5 although this set
        // does not name it.
        Assert.Equal((5, 7), (Cell(1, "a"), Cell(2, "a")));

        TypeSelect.SetMultiOverrides([Json.ParseMap("""{"things": {"1": {"a": 8}}}""")!, Json.ParseMap("""{"things": {"2": {"a": 9}}}""")!]);
        // Row 2 stays at 7 and not 9: what `SetOverrides` laid on remains and wins over the
        // multiple overrides, which show only where it is silent.
        Assert.Equal((8, 7), (Cell(1, "a"), Cell(2, "a")));
        TypeSelect.Singleton.dropOverrides(["things"]);
        // Dropping takes both kinds away and leaves the registered values.
        Assert.Equal((5, 6), (Cell(1, "a"), Cell(2, "a")));

        static int Cell(int row, string column) => TypeSelect.Select("things", row)!.getInt(column);
    }
}
