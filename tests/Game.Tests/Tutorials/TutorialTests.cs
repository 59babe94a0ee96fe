/*
 * Checks which row of the tutorials table is picked for a key and when a tutorial may still be
 * offered. The constructor registers the user's row sets, makes user 12 the current player and
 * fills the table; both tests read that state.
 */
namespace GameTests;

public class TutorialTests
{
    readonly HeadlessHost host = new();
    readonly User me;

    public TutorialTests()
    {
        AllFeatures.Begin();
        VexmorAuthorityServer.Singleton.addDef("user", Json.ParseMap("""{"users": [], "personal": [], "tutorials": ["id"], "payouts_milestones": ["id"]}""")!);
        Game.Me = me = VexmorAuthorityServer.Singleton.get<User>("12")!;
        Design.Table("tutorials", """
            {"5": {"key_name": "shop", "asset_name": "shop_b", "active": 1, "max_starts": 2, "req_ml": "1"},
             "4": {"key_name": "shop", "asset_name": "shop_a", "active": 1, "max_starts": -1, "req_ml": "0"},
             "6": {"key_name": "map", "asset_name": "map", "active": 1, "max_starts": -1, "req_ml": "0"},
             "7": {"key_name": "off", "asset_name": "off", "active": 0, "max_starts": -1, "req_ml": "1"}}
            """);
    }

    /// <summary>
    /// Rows 4 and 5 share the key shop, and 5 is expected. An empty key with an asset name finds
    /// row 4, and an unknown key gives null.
    /// </summary>
    [Fact]
    public void Of_several_with_a_key_the_one_that_fits_is_taken() =>
        Assert.Equal([5, 6, 4, null],
            new[] { Helpers.TutorialRow("shop"), Helpers.TutorialRow("map"), Helpers.TutorialRow("", "shop_a"), Helpers.TutorialRow("none") }.Select(row => row?.id));

    [Fact]
    public void Tutorials_come_until_they_are_seen_or_were_begun_too_often()
    {
        Assert.Equal((true, false, false), (Helpers.TutorialAvailable("shop"), Helpers.TutorialAvailable("map"), Helpers.TutorialAvailable("off")));
        VexmorRow mine = me.getRowSet("tutorials").getOrCreate("shop");
        // Row 5 allows two starts: with both used the tutorial is over, with one it still comes,
        // until seen is set.
        mine["starts"] = 2;
        Assert.False(Helpers.TutorialAvailable("shop"));
        mine["starts"] = 1;
        Assert.True(Helpers.TutorialAvailable("shop"));
        mine["seen"] = 1;
        Assert.False(Helpers.TutorialAvailable("shop"));
    }
}
