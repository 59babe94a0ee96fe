/*
 * Puts the player into buckets of A/B tests and checks which design values come out. `Buckets`
 * adds rows of overrides and `Join` writes the player's pairs of test and bucket, after which a
 * test calls `BucketTesting.AfterGetMe` to bring them into the tables. The test of prices goes
 * through the server instead: house rules choose the bucket and `GetMe` brings it to the game.
 */
namespace GameTests;

/// <summary>The changes of the design that come with the player's A/B tests.</summary>
public class BucketTests
{
    static void Join(string pairs) => Game.Me!.personal["bucket_joins"] = Json.Parse(pairs)!;

    static void Buckets(string rows) => TypeSelect.Singleton.append("bucket_test_buckets", Json.ParseMap(rows));

    [Fact]
    public void Tables_follow_the_tests_that_the_player_is_in()
    {
        using var play = new Play();
        Buckets("""
            {"7": {"type_overrides": "{\"things\": {\"1\": {\"a\": 1}}}"}, "8": {"type_overrides": {"things": {"1": {"a": 2}}, "none": {}}},
             "9": {"type_overrides": {"things": {"1": {"b": 3}}}}, "10": {"type_overrides": "0"}}
            """);
        TypeSelect.Singleton.append("things", Json.ParseMap("""{"1": {"a": 5, "b": 6}}"""));
        Assert.Equal((1, 6), After("[[3, 7]]"));
        // Bucket 8 sets a to 2 and bucket 9 sets b to 3. The empty table "none", the overrides
        // "0", the bare 6 and bucket 99 add nothing and must not stop the others.
        Assert.Equal((2, 3), After("[[3, 8], [4, 9], [5, 10], 6, [7, 99]]"));
        Assert.Equal((9, -1), (BucketTesting.MyBucket(4), BucketTesting.MyBucket(6)));
        // Without joins the cells are 5 and 6 again, so an override must leave the base value
        // recoverable.
        Assert.Equal((5, 6), After("[]"));

        static (int, int) After(string joins)
        {
            Join(joins);
            BucketTesting.AfterGetMe();
            TypeRow thing = TypeSelect.Select("things", 1)!;
            return (thing.getInt("a"), thing.getInt("b"));
        }
    }

    [Fact]
    public void The_server_charges_what_the_player_is_shown()
    {
        using Play play = new(Design.With(("bucket_test_buckets", """
            {"type_overrides": "map?"}
            {"id": 7, "type_overrides": {"bingo_rooms": {"1": {"bingo_room_costs": 2} } } }
            """)));
        VexmorRow coins = Game.Me!.getRowSet("currencies").getOrCreate(1);
        double Price() => RoundCost.Of(RuleWorld.Instance, "bingo_rooms", 1, 1, 1).target();
        // Both are read before `GetMe`, as the bucket's factor of 2 changes the price and the
        // round then lowers the amount.
        double before = Price(), had = coins.getDouble("amount");
        play.SetHouseRules("""{"tests": {"3": [7]} }""");
        play.Ask(static done => _ = new ServerBase.GetMe(_ => done()));
        play.Ask(static done => _ = new Server.BingoGameBegin(2, 1, 1, after: _ => done()));
        Assert.Equal((before * 2, had - before * 2), (Price(), coins.getDouble("amount")));
    }

    [Fact]
    public void New_tables_are_overridden_again_and_cached_as_the_server_sent_them()
    {
        using var play = new Play();
        string cached = File.ReadAllText(TypeDataLoader.jsonFilePath);
        int row = TypeSelect.Select("settings")!.where("name", "=", "batch_server_requests").first!.id;
        Buckets($$"""{"7": {"type_overrides": {"settings": {"{{row}}": {"value": 77} } } } }""");
        Join("[[3, 7]]");
        BucketTesting.AfterGetMe();
        play.Ask(done => _ = new TypeDataLoader(done, force: true));
        Assert.Equal(77, Helpers.settingInt("batch_server_requests"));
        play.Host.Step();
        // The setting reads 77 while the file still equals the earlier text, so overrides must
        // stay out of what is cached.
        Assert.Equal(cached, File.ReadAllText(TypeDataLoader.jsonFilePath));
    }
}
