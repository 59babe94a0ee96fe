/*
 * Checks commands that decide something before they are sent: some compare a cost with what the
 * player owns, and the error report cuts itself down to size. The tests read play.Posts for what
 * reached the server, or the request's own data for what was sent.
 */
namespace GameTests;

/// <summary>Commands that do more than send their fields.</summary>
public class CommandTests
{
    /// <summary>
    /// The player can pay 1 coin but not a million. The commands are held back in one case: the
    /// price is too high and check is on.
    /// </summary>
    [Theory]
    [InlineData(1, true, true)]
    [InlineData(1_000_000, true, false)]
    [InlineData(1_000_000, false, true)]
    public void What_costs_too_much_is_only_asked_for_when_nobody_checks(int price, bool check, bool sent)
    {
        using var play = new Play();
        play.MakeLayers();
        // With two dollar signs the doubled braces insert the price, while single ones belong to
        // the JSON.
        string cost = $$"""[{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": ">=", "target": {{price}} }]""";
        foreach (string table in (string[])["shop_items", "chance_drop_groups"])
            TypeSelect.Singleton.append(table, new() { ["900"] = new Map { ["cost"] = Json.Parse(cost) } });
        // The setting is found by its name and replaced under its own id; a second row of that
        // name would leave two values.
        string setting = Values.Text(TypeSelect.Select("settings")!.rows.Single(static row => row.getString("name") == "alliance_create_cost_ml").id);
        TypeSelect.Singleton.append("settings", new() { [setting] = new Map { ["name"] = "alliance_create_cost_ml", ["value"] = cost } });
        play.Posts.Clear();
        _ = new ServerBase.ShopBuy(900, null, check, null);
        _ = new ServerBase.ChanceDropsPull(900, null, check);
        _ = new ServerBase.AlliancesCreate("Owls", 0, "", "", 1, 0, null, check);
        // Sent last and awaited, so whatever the three commands had to send has been posted before
        // the list is read.
        play.Ask(done => _ = new ServerBase.Null(_ => done()));
        Assert.Equal(sent ? ["AlliancesCreate", "ChanceDropsPull", "Null", "ShopBuy"] : ["Null"],
            play.Posts.Where(static post => post != "EmptyRequest").Order()); // that one is the shop's
    }

    [Fact]
    public void Error_reports_that_are_too_long_lose_their_largest_parts()
    {
        using var play = new Play();
        Map? details = null;
        // The note alone has 21,000 characters, which pushes the report over its limit.
        play.Ask(done => _ = new ServerBase.ErrorLog("Oops", 1, new() { ["note"] = new string('x', 21_000), ["stackTrace"] = "mine", ["context"] = "mine" }, request =>
        {
            details = Json.ParseMap(request.data["details"]);
            done();
        }));
        Assert.False(details!.ContainsKey("machines") || details.ContainsKey("logHistory"));
        // The caller's stack trace is kept, while the context it gave is replaced by "none".
        Assert.Equal(("mine", "none", "1.24"), (details["stackTrace"], details["context"], details["_version"]));
    }
}
