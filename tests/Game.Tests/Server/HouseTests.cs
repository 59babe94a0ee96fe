/*
 * Checks the settings that can change while a server runs: the rules in server.json, the test
 * groups of players, developer switches and the design tables. The first two tests use HouseFile
 * and TestGroups directly. The others go through Play, so they also show that a running game
 * receives the change. HouseFile is read again through Rules, which is why the tests rewrite the
 * file and simply ask once more.
 */
using GameServer;

namespace GameTests;

/// <summary>What those who run a server decide while it runs.</summary>
public sealed class HouseTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("house").FullName;
    readonly List<string> log = [];

    public void Dispose() => Directory.Delete(folder, recursive: true);

    string Write(string text)
    {
        string file = Path.Combine(folder, "server.json");
        File.WriteAllText(file, text);
        return file;
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"bans\": ")]
    [InlineData("""{"ban": {}}""")]
    [InlineData("""{"bans": {"1001": {"reason": "Rude", "until": "Friday"} } }""")]
    [InlineData("""{"bans": {"1001": null}}""")]
    [InlineData("""{"bans": null}""")]
    [InlineData("""{"maintenance": "no"}""")]
    [InlineData("""{"oldest_game": 1.24}""")]
    public void What_is_wrong_lets_nobody_in(string wrong)
    {
        // Good rules come first, so that there is something to hold on to when the file goes
        // wrong.
        Write("""{"bans": {"1001": {"reason": "Rude"}}}""");
        HouseFile house = new(folder, log.Add);
        string file = Write(wrong);
        // Asked three times, the rules still have the last good ban, and the log below has one
        // line for it, not three.
        for (int i = 0; i < 3; i++)
            Assert.Equal(["1001"], house.Rules.Bans.Keys);
        Assert.Single(log, line => line.StartsWith($"{file} can't be read"));
        // A new start has no earlier rules to fall back on, so the same file stops it with an
        // exception.
        Assert.StartsWith(file, Assert.Throws<IOException>(() => new HouseFile(folder, log.Add)).Message);
        File.Delete(file);
        // A missing file is no error, unlike a broken one: it means that there are no rules.
        Assert.Empty(house.Rules.Bans);
    }

    [Fact]
    public void Each_test_deals_the_players_among_its_groups_for_as_long_as_it_runs()
    {
        using World world = new(new() { DataFolder = folder });
        Dictionary<int, int[]> tests = new() { [3] = [0, 7], [4] = [8, 9] };
        GameObject[] players = [.. Enumerable.Range(1, 100).Select(id => new GameObject(world.Database, "user", $"{id}"))];
        Dictionary<string, int> groups = Deal();
        // Group 0 leaves no entry, so two tests with two groups each give four combinations. Of
        // 100 players about 25 fall to each, and 10 to 40 are allowed.
        Assert.Equal(["[[3,7],[4,8]]", "[[3,7],[4,9]]", "[[4,8]]", "[[4,9]]"], groups.Keys.Order());
        Assert.All(groups.Values, static players => Assert.InRange(players, 10, 40));
        // A second deal must leave the players where they are.
        Assert.Equal(groups, Deal());
        // Deal captures the variable and not its value, so the next call sees no tests and empties
        // the groups.
        tests = [];
        Assert.Equal(["[]"], Deal().Keys);

        Dictionary<string, int> Deal()
        {
            foreach (GameObject player in players)
                TestGroups.Join(player, tests);
            return players.CountBy(static player => player.Personal.Text("bucket_joins")).ToDictionary();
        }
    }

    [Fact]
    public void Developers_have_their_switches_until_they_are_taken_out()
    {
        using Play play = new();
        foreach ((string rules, bool isDeveloper) in new[] { ($$"""{"developers": { "{{Game.Me!.id}}": {"dev_stats": 1, "sale_id_visible": 1} } }""", true), ("{}", false) })
        {
            play.SetHouseRules(rules);
            // The switches reach the game with the answer to GetMe, so it is asked anew after each
            // change of the rules.
            play.Ask(static done => _ = new ServerBase.GetMe(_ => done()));
            int value = isDeveloper ? 1 : 0;
            Assert.Equal((isDeveloper, value, value, value),
                (Game.Me.isDev(), Game.Me.defaultRow.getInt("dev_stats"), Game.Me.personal.getInt("dev_stats"), Game.Me.getInt("sale_id_visible")));
        }
    }

    /// <summary>The server is started anew with other tables, and the games go on.</summary>
    [Fact]
    public void Running_games_fetch_a_new_design()
    {
        // Filled from inside the lambda below, whose length check serves to fit the assignment
        // into an expression. The folder is needed later to edit the table in use.
        string design = "";
        using Play play = new(options => Design.With()(options) is var own && (design = own.DesignFolder).Length > 0 ? own : options);
        SocketManager.StartSingleton();
        // An open chat room shows that the game is connected, so that stopping the server really
        // breaks a connection.
        play.Await(static () => SocketManager.ChatRooms.Count > 0);
        play.StopServer();
        string news = Design.Files("news", design)[0];
        File.WriteAllText(news, File.ReadAllText(news).Replace("A new face!", "Another face!"));
        play.StartServer();
        play.Await(static () => TypeSelect.Select("news", 1)!.getString("title") == "Another face!");
        play.Await(static () => SocketManager.ChatRooms.Count > 0);
        play.Host.Run(3);
        // One fetch at the beginning and one for the changed tables; coming back must not lead to
        // further ones.
        Assert.Equal(2, play.Posts.Count(static post => post == "TypesGetCachable"));
    }
}
