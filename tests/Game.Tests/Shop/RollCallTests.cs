/*
 * Checks when a roll call, a window that comes up by itself, may show. The first test feeds one
 * row of limits and one row of the player's history to RollCallLimits, and turns its flags into a
 * single word. The second builds a small design of locations and roll calls, fires location 12
 * twice in the same game, and compares the order of the windows. What the first round records as
 * seen is carried into the second, so the two rounds can't be swapped.
 */
namespace GameTests;

public sealed class RollCallTests
{
    const int Hour = 3600, Now = 1_000_000;

    /// <summary>
    /// One map serves as the design row and as the player's row. The two Value methods differ for a
    /// missing column: the design side gives null, the rule side gives 0, so an empty history reads
    /// as zeros.
    /// </summary>
    sealed class Cells(string cells) : IDesignRow, IRuleRow
    {
        /// <summary>
        /// The text holds just the inside of a JSON object and the braces are added here, so an
        /// empty string becomes an empty map.
        /// </summary>
        readonly Map _cells = Json.ParseMap($"{{{cells}}}")!;

        public int Id => 1;
        object? IDesignRow.Value(string column) => _cells.GetValueOrDefault(column);
        object IRuleRow.Value(string column) => _cells.GetValueOrDefault(column) ?? 0;
        public void Set(string column, object value) => _cells[column] = value;
        public event Action? Changed { add { } remove { } }
    }

    /// <summary>Times are hours ago.</summary>
    [Theory]
    [InlineData("never seen", "", "", "shows")]
    [InlineData("only looked at", """ "cooldown_time": 7200 """, """ "last_seen_time": 0 """, "shows")]
    [InlineData("lets some occasions pass before the first time, too", """ "cooldown_attempts": 3 """, "", "lets pass")]
    [InlineData("seen a while ago", """ "cooldown_time": 7200 """, """ "last_seen_time": -2 """, "cools down")]
    [InlineData("seen long ago", """ "cooldown_time": 7200 """, """ "last_seen_time": -3 """, "shows")]
    [InlineData("held back for too long", """ "cooldown_time": 36000, "force_time": 10800 """, """ "last_seen_time": -3 """, "shows")]
    [InlineData("seen often enough", """ "max_roll_calls": 2 """, """ "last_seen_time": -9, "seen_total": 2 """, "is used up")]
    [InlineData("seen often enough, but long ago", """ "max_roll_calls": 2, "force_time": 10800 """, """ "last_seen_time": -9, "seen_total": 2 """, "shows")]
    [InlineData("always forced", """ "max_roll_calls": 2, "force_time": 0 """, """ "last_seen_time": -1, "seen_total": 2 """, "shows")]
    [InlineData("some occasions to go", """ "cooldown_attempts": 3 """, """ "last_seen_time": -9, "attempts_current": 2 """, "lets pass")]
    [InlineData("enough occasions", """ "cooldown_attempts": 3 """, """ "last_seen_time": -9, "attempts_current": 3 """, "shows")]
    [InlineData("forced by occasions", """ "cooldown_attempts": 3, "force_attempts": 1 """, """ "last_seen_time": -9, "attempts_current": 1 """, "shows")]
    public void It_shows_as_often_as_its_row_says(string what, string rollCall, string seen, string expected)
    {
        Cells mine = new(seen);
        // Turns hours into a time: -2 becomes 1,000,000 - 7,200 = 992,800. Zero stays as it is,
        // because it stands for never seen and would otherwise become a real moment. With a
        // cooldown of 7200 that row still cools down, so the last second of the pause belongs to
        // it.
        if (Values.Int(((IRuleRow)mine).Value("last_seen_time")) is not 0 and var hours)
            mine.Set("last_seen_time", Now + hours * Hour);
        // A limit that the case doesn't name is set to -1, which switches it off; 0 wouldn't do,
        // as a force_time of 0 shows the window at once. If the case names no columns, the text
        // ends in a comma, which TrimEnd takes away before it is parsed.
        string unlimited = string.Concat(((string[])["max_roll_calls", "force_time"]).Where(column => !rollCall.Contains(column)).Select(static column => $"\"{column}\": -1,"));
        RollCallLimits limits = new(new Cells($"{unlimited}{rollCall}".TrimEnd(',')), mine, Now);
        // The order matters: passing occasions comes first, and being forced comes before being
        // used up or cooling down, since a forced row shows in spite of both.
        string does = limits.LetsPass ? "lets pass" : limits.IsForced ? "shows" : limits.IsUsedUp ? "is used up" : limits.CoolsDown ? "cools down" : "shows";
        // Comparing pairs puts the name of the case into the failure message.
        Assert.Equal((what, expected), (what, does));
    }

    /// <summary>Shows a window that is called like the row.</summary>
    static string Row(int id, int priority, string more = "") =>
        $$"""
        {"id": {{id}}, "name": "{{id}}", "roll_call_type": "PrefabKey", "roll_call_data": {"prefab_key": "{{id}}"}, "active": 1, "req_ml": [],
        "priority": {{priority}}, "active_locations": [12], "force_time": -1, "max_roll_calls": -1{{more}}}
        """;

    /// <summary>
    /// Rows 1 to 4 are eligible, and by priority they come as 3, 1, 2, 4. Rows 5 to 8 have priority
    /// 50 and would lead if they were let in, but 5 belongs to location 13, 6 is inactive, 7 has a
    /// duration without a start, and 8 has no prefab, as those end at 7. A max_pops of -1 sets no
    /// limit.
    /// </summary>
    [Theory]
    [InlineData("PopAll", -1, "3 1 2 4", "1 2 4")]
    [InlineData("PopAll", 2, "3 1", "1 2")]
    [InlineData("PopOne", -1, "3", "1")]
    public void A_place_shows_the_most_important_first_and_no_more_than_it_may(string behavior, int most, string first, string again)
    {
        using Play play = new(Design.With(
            ("prefabs", string.Join('\n', Enumerable.Range(1, 7).Select(static id => $$"""{"id": {{900 + id}}, "key": "{{id}}", "path": "modal/ModalCurrencyInfo"}"""))),
            ("roll_call_locations", $$"""
                {"name": "text", "active": "flag", "max_pops": "int", "behavior": "text"}
                {"id": 12, "name": "Teams", "active": 1, "max_pops": {{most}}, "behavior": "{{behavior}}"}
                """),
            ("roll_calls", $$"""
                {"name": "text", "roll_call_type": "text", "roll_call_data": "map", "active": "flag", "req_ml": "rule", "priority": "int",
                "active_locations": "list", "force_time": "int", "max_roll_calls": "int", "cooldown_time": "int?", "duration": "int?", "starts_ml": "rule?"}
                {{Row(1, 20)}}
                {{Row(2, 10)}}
                {{Row(3, 30, """, "cooldown_time": 60""")}}
                {{Row(4, 5)}}
                {{Row(5, 50).Replace("[12]", "[13]")}}
                {{Row(6, 50).Replace("\"active\": 1", "\"active\": 0")}}
                {{Row(7, 50, """, "duration": 60""")}}
                {{Row(8, 50)}}
                """)));
        play.MakeLayers();
        Assert.Equal((first, again), (Fire(), Fire())); // the third pauses after it was seen

        string Fire()
        {
            List<string> seen = [];
            Task done = RollCallLocation.Fire(12);
            while (true)
            {
                // Waits for either outcome, because the round may end without another window.
                play.Host.Until(() => done.IsCompleted || MonoModal.OpenModals.Count > 0);
                if (done.IsCompleted)
                    return string.Join(' ', seen);
                // Single also checks that the windows come one after another, as it throws if two
                // are open together.
                MonoModal open = MonoModal.OpenModals.Single();
                seen.Add(open.type!.getString("key"));
                open.close();
                // Without this wait the next turn could find the closing window still in the list
                // and note it twice.
                play.Host.Until(() => !MonoModal.OpenModals.Contains(open));
            }
        }
    }
}
