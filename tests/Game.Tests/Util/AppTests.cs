/*
 * Checks the Helpers that deal with the app around the game: versions, server prefix, packed
 * texts, links, sharing, time zone and support fields. The constructor runs for each test and puts
 * a fresh user in Game.Me, whose columns the tests change before they ask Helpers. What would
 * leave the game is caught through Device.Shown.
 */
namespace GameTests;

public class AppTests
{
    readonly HeadlessHost host = new();
    readonly User me;

    public AppTests()
    {
        AllFeatures.Begin();
        // The definition names the user's row sets and their key columns, and is added before the
        // user is fetched.
        VexmorAuthorityServer.Singleton.addDef("user", Json.ParseMap("""{"users": [], "personal": [], "stats": ["id"], "payouts_milestones": ["id"]}""")!);
        Game.Me = me = VexmorAuthorityServer.Singleton.get<User>("12")!;
    }

    /// <summary>
    /// Parts compare as numbers, so 9 is less than 24. A missing part counts as 0, and the fourth
    /// part is left out of the comparison.
    /// </summary>
    [Theory]
    [InlineData("1.9", "1.24.0", Helpers.VersionComparison.Older)]
    [InlineData("1.24", "1.24.0", Helpers.VersionComparison.Equal)]
    [InlineData("2.0.0.5", "2.0.0.9", Helpers.VersionComparison.Equal)]
    [InlineData("1.24.1", "1.24", Helpers.VersionComparison.Newer)]
    public void Versions_compare_by_their_parts(string one, string other, Helpers.VersionComparison result) => Assert.Equal(result, Helpers.CompareVersions(one, other));

    /// <summary>
    /// The running game counts as at least 1.24 but not 1.24.1. A version that can't be read is not
    /// met.
    /// </summary>
    [Theory]
    [InlineData("1.24", true)]
    [InlineData("0.99", true)]
    [InlineData("1.24.1", false)]
    [InlineData("2", false)]
    [InlineData("1.x", false)]
    public void Features_can_ask_for_a_newer_game(string version, bool met) => Assert.Equal(met, Helpers.IsAtLeastVersion(version));

    /// <summary>
    /// A named environment wins over both flags, so live gives no prefix even with staging set.
    /// Without a name, staging goes before dev.
    /// </summary>
    [Theory]
    [InlineData("staging", 0, 0, "staging-")]
    [InlineData("live", 1, 0, "")]
    [InlineData("", 0, 1, "dev-")]
    [InlineData("", 1, 1, "staging-")]
    [InlineData("", 0, 0, "")]
    public void The_player_s_record_names_the_server(string environment, int staging, int dev, string prefix)
    {
        me.personal["environment"] = environment;
        (me.defaultRow["staging_server"], me.defaultRow["dev_server"]) = (staging, dev);
        Assert.Equal(prefix, Helpers.UrlPrefix());
    }

    [Fact]
    public void Packed_texts_keep_every_character()
    {
        const string text = "{\"name\": \"Zoë 🦊 茉莉\"}";
        Assert.Equal(text, Helpers.DecompressString(Helpers.CompressString(text)));
        // Text that was never packed gives null instead of an exception.
        Assert.Null(Helpers.DecompressString(text));
    }

    [Fact]
    public void Only_addresses_that_players_can_open_are_opened()
    {
        List<string> shown = [];
        Device.Shown += address => shown.Add(address.Scheme);
        foreach (string url in new[] { "https://example.org/help", "file:///etc/passwd", "help", "mailto:help@example.org" })
            Helpers.OpenUrl(url);
        Assert.Equal(["https", "mailto"], shown);
    }

    [Fact]
    public void Texts_are_shared_by_letter_and_the_screen_as_a_picture()
    {
        List<string> shown = [];
        Device.Shown += address => shown.Add(address.AbsoluteUri);
        // The ampersand, the line break and the percent sign must be escaped, or they would break
        // up the address.
        Helpers.NativeShare("Play & win\n50%!");
        Assert.Equal(["mailto:?subject=Share%20Via&body=Play%20%26%20win%0A50%25%21"], shown);
        Scene.Add("shares").Add<Image>().Run(Helpers.TakeSSAndShare());
        host.Run(1.2f);
        Assert.EndsWith("/shared%20img.png", shown[1]);
        using FileStream file = File.OpenRead(new Uri(shown[1]).LocalPath);
        Assert.Equal(new(1920, 1080), Picture.Load("shared", file).Size);
    }

    [Fact]
    public void The_clock_tells_where_players_live()
    {
        using var play = new Play();
        bool Within(string range)
        {
            TypeSelect.Singleton.append("settings", Json.ParseMap($$"""{"999": {"name": "timezone_range", "value": "{{range}}"} }"""));
            return Helpers.TimeZoneWithinRange;
        }
        // The tuple is filled from left to right, so RequiresPrompt is read while the empty range
        // is in force. Each call to Within puts its range in the same row, 999.
        Assert.Equal((true, false, false, true), (Within("[-5, 0]"), Within("[1, 3]"), Within("[]"), Helpers.RequiresPrompt));
    }

    [Fact]
    public void The_support_desk_learns_what_the_player_spent()
    {
        // The stats row counts until the personal row has a lifetime_spend of its own, which then
        // takes its place.
        me.getRowSet("stats").getOrCreate("lifetime_spend")["c"] = 7;
        string Spent() => Values.Text(((Map)Helpers.GetSupportCustomFields()["player_ltv"]!)["value"]);
        Assert.Equal("7", Spent());
        me.personal["lifetime_spend"] = 9.5;
        Assert.Equal("9.5", Spent());
    }
}
