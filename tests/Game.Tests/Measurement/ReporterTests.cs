/*
 * Changes cells of a player's data with Give.Cell, lets the host run, and checks what the game
 * then recorded and what the server stored. Records and Count read the measurement file, while
 * rows of Game.Me show the server's side. A change is noticed only while the host runs, so a Run
 * has to stand between a write and its assertion. The exact counts need a measurement file without
 * records of earlier players.
 */
using GameServer;

namespace GameTests;

/// <summary>What the game notices by itself of its player, and what the server makes of it.</summary>
public sealed class ReporterTests
{
    /// <summary>
    /// Read anew at each use, so a string kept from it is a snapshot that later records don't
    /// change.
    /// </summary>
    static string Records => string.Join('\n', MeasurementFile.Read(1000).Select(static record => record.What));

    /// <summary>
    /// Splitting at the text gives one piece more than there are matches: "a-b-c" split at "-" has
    /// 3 pieces, so 2.
    /// </summary>
    static int Count(string text) => Records.Split(text).Length - 1;

    static RoomPlayer Arrive(params (string, string)[] tables) => new(Give.Allow(Design.With(tables)));

    [Fact]
    public void Changes_of_the_player_become_events()
    {
        using RoomPlayer player = Arrive();
        Play play = player.Play;
        Assert.Equal(1, Count("Statistics: vip_init"));
        Assert.Equal(1, Count("Statistics: economy_level_update"));

        Give.Cell(play, "currencies", 1, "amount", 40);
        // This run lets the game see 40 first, so that the 30 written next is a fall and not part
        // of the same change.
        player.Run(1);
        Give.Cell(play, "currencies", 1, "amount", 30);
        player.Run(1);
        Assert.Equal(1, Count("Statistics: low_currency_1 {\"threshold_id\":1"));
        // The clock moves on before the next fall, so the second record doesn't depend on how soon
        // the game would repeat itself.
        play.Time.Advance(TimeSpan.FromSeconds(300));
        Give.Cell(play, "currencies", 1, "amount", 20);
        player.Run(1);
        Assert.Equal(2, Count("Statistics: low_currency_1 "));

        Give.Cell(play, "payouts_milestones", 1, "claims", 8);
        Give.Cell(play, "feature_unlocks", 11, "claims", 1);
        // The claims go from 1 to 2, yet a single feature_unlocked record is expected for the id.
        Give.Cell(play, "feature_unlocks", 11, "claims", 2);
        player.Run(1);
        Assert.Contains("Statistics: player_level_up {\"level\":8}", Records);
        Assert.Equal(1, Count("Statistics: feature_unlocked {\"id\":11"));
        Give.Cell(play, "currencies", 1, "amount", 150);
        play.Time.Advance(TimeSpan.FromSeconds(300));
        // One less than 150 is enough for the record with threshold 2, where the falls from 40 had
        // threshold 1.
        Give.Cell(play, "currencies", 1, "amount", 149);
        player.Run(1);
        Assert.Contains("low_currency_1 {\"threshold_id\":2", Records);
    }

    /// <summary>
    /// Its only step ignores the callback it is handed, so the step never reports that it is done
    /// and the arrival stays unfinished.
    /// </summary>
    sealed class LongArrival : ContextQueue
    {
        protected override void addSteps() => addStep(new("wait", static (Action _) => { }));
    }

    [Fact]
    public void Who_leaves_the_first_lobby_early_is_counted_from_the_next_one_on()
    {
        using Play play = new(Give.Allow());
        SceneObject first = Scene.Add("first");
        first.Add<LongArrival>();
        first.Add<PlayerConversionSync>();
        play.Host.Run(1);
        first.Destroy();
        // Has no LongArrival beside it, and the 25 games are written only after it was added, so
        // the conversion must come from this second object.
        Scene.Add("second").Add<PlayerConversionSync>();
        Give.Cell(play, "stats", "games_played", "c", 25);
        play.Host.Run(1);
        Assert.Equal(1, Game.Me!.getRowSet("player_conversions").getOrCreate(2).getInt("conversion_count"));
    }

    [Fact]
    public void Steps_that_players_take_are_counted_once_and_by_the_server()
    {
        using RoomPlayer player = Arrive();
        Play play = player.Play;
        // The row is fetched before the games are written and read again afterwards, so the
        // assertions rely on this object showing later changes.
        VexmorRow conversion = Game.Me!.getRowSet("player_conversions").getOrCreate(2);
        Assert.Equal((4, 0), (Game.Me.getRowSet("segmentation_groups").getOrCreate(2).getInt("segment_id"), Game.Me.personal.getInt("player_milestone")));

        Give.Cell(play, "stats", "games_played", "c", 25);
        player.Run(1);
        Assert.Equal((1, 1, 2), (conversion.getInt("conversion_count"), Game.Me.personal.getInt("player_milestone"),
            Game.Me.getRowSet("segmentation_groups").getOrCreate(1).getInt("segment_id")));
        Assert.Equal(1, Count("Attribution: ten_rounds"));

        // What isn't reached, or was counted, is refused, whoever asks.
        foreach (Func<Action<ServerRequest>, object> command in (Func<Action<ServerRequest>, object>[])
        [
            static reply => new ServerBase.PlayerConversionClaim(2, reply), static reply => new ServerBase.PlayerConversionClaim(1, reply),
            static reply => new ServerBase.PlayerMilestone(reply),
            static reply => new ServerBase.ContentAlarm(1, reply), static reply => new ServerBase.BucketTestingUpdate(["0.1"], reply),
        ])
        {
            // Cleared for each command, or the wait below would end at once with the previous
            // command's answer.
            ServerRequest? answer = null;
            command(reply => answer = reply);
            player.Host.Until(() => answer != null);
            Assert.False(answer!.wasSuccessful);
        }

        play.Ask(static done => _ = new ServerBase.AnalyticsPermission(true, _ => done()));
        // Taken after the reply, so records made by the permission request itself don't count.
        // From here 250 games and 6 claims must leave records, milestone and segment as they were.
        string before = Records;
        Give.Cell(play, "stats", "games_played", "c", 250);
        Give.Cell(play, "payouts_milestones", 1, "claims", 6);
        player.Run(15);
        Assert.Equal((1, 2, before), (Game.Me.personal.getInt("player_milestone"), Game.Me.getRowSet("segmentation_groups").getOrCreate(1).getInt("segment_id"), Records));
    }

    [Fact]
    public void A_step_that_was_refused_is_told_when_the_server_has_agreed()
    {
        // Counts requests, not refusals: && reaches the increment for PlayerMilestone alone, and
        // just the first finds 0 and is refused. It therefore ends at 2 after one refusal and one
        // success.
        int refused = 0;
        var design = Give.Allow();
        using RoomPlayer player = new(options => design(options) with { Refuses = command => command == "PlayerMilestone" && refused++ == 0 });
        Give.Cell(player.Play, "stats", "games_played", "c", 1);
        player.Run(5);
        Give.Cell(player.Play, "stats", "games_played", "c", 2); // not yet
        player.Run(1);
        // One request was made and refused, so neither the milestone nor the attribution record
        // may exist yet, even after a second game.
        Assert.Equal((1, 0, 0), (refused, Game.Me!.personal.getInt("player_milestone"), Count("first_round")));
        player.Run(6);
        Assert.Equal((2, 1, 1), (refused, Game.Me.personal.getInt("player_milestone"), Count("Attribution: first_round")));
    }

    [Fact]
    public void Figures_of_a_test_are_told_when_they_change()
    {
        var design = Design.With(
            ("new_player", Design.Row(416001, "personal", "", """{"economy_level": 1, "four_card_layout": 1}""")),
            ("bucket_test_buckets", "{\"name\": \"text\"}\n{\"id\": 7, \"name\": \"Blue\"}"),
            ("bucket_test_metrics", """
                {"bucket_test": "int", "ml": "rule", "type": "text"}
                {"id": 1, "bucket_test": 3, "ml": [], "type": "Goal"}
                {"id": 5, "bucket_test": 4, "ml": [{"type": "cell", "rowSet": "stats", "rowKey": "games_played", "column": "c", "operator": ">=", "target": 3}], "type": "Goal"}
                {"id": 6, "bucket_test": 4, "ml": [{"type": "cell", "rowSet": "stats", "rowKey": "games_played", "column": "c", "operator": ">=", "target": 9}], "type": "Progress"}
                """));
        using RoomPlayer player = new(Give.Allow(options =>
        {
            // Written inside the options callback because the data folder is known only there, and
            // the file has to exist before the server gets its options. It puts the player in
            // bucket 7 of test 4.
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(options.DataFolder).FullName, "server.json"), """{"tests": {"4": [7]}}""");
            return design(options);
        }));
        Give.Cell(player.Play, "stats", "games_played", "c", 4);
        player.Run(35);
        // Only the metrics of test 4 take a slot, the row of test 3 does not. With 4 games the
        // Goal of 3 is met and gives 1, while the Progress towards 9 gives the amount itself, 4.
        Assert.Equal((1, 4), (Game.Me!.personal.getInt("bt_m0"), Game.Me.personal.getInt("bt_m1")));
        int sent = player.Play.Posts.Count(static post => post == "BucketTestingUpdate");
        player.Run(60);
        // Nothing changed during this longer run, so the number of updates sent must stay the
        // same.
        Assert.Equal(sent, player.Play.Posts.Count(static post => post == "BucketTestingUpdate"));
    }
}
