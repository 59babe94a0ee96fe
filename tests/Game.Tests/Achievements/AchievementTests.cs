/*
 * Tests how achievements are noticed, claimed and paid, on a small design of four. Achieve sets a
 * stat, and an AchievementClaimer built by Watch from a template finds what can now be claimed;
 * its mode decides whether it claims, shows a notice or only counts. The tests compare the
 * balance, the notice and the commands posted. The last one does without a claimer and plays
 * rounds of bingo to check the stats that count rare results.
 */
using System.Text;

namespace GameTests;

/// <summary>Two first steps of a group and one second step, which ask for bingos, rounds and cards; one without a group asks for daubs.</summary>
public class AchievementTests
{
    /// <summary>
    /// Ids in the design below, where Cards has the highest id of its group and yet stands first,
    /// so neither id nor place gives away the order of claims.
    /// </summary>
    const int Bingos = 1, Rounds = 2, Cards = 3, Daubs = 4;

    /// <summary>
    /// The payouts are 1, 10, 100 and 1000, so a balance tells which were paid: 1010 more means
    /// Bingos and Daubs.
    /// </summary>
    static readonly Func<GameServer.ServerOptions, GameServer.ServerOptions> _design = Give.Allow(Design.With(
        ("achievement_groups", "{\"name\": \"text\"}\n{\"id\": 1, \"name\": \"All\"}"),
        ("achievements", $$"""
            {"name": "text", "group": "int", "group_sequence": "int", "requires": "rule", "payout_ml": "rule", "sprite": "text"}
            {"id": {{Cards}}, "name": "Cards", "group": 1, "group_sequence": 2, "requires": [{{Stat("cards")}}], "payout_ml": [{{Design.Coins(1)}}], "sprite": "kit/star"}
            {"id": {{Bingos}}, "name": "Bingos", "group": 1, "group_sequence": 1, "requires": [{{Stat("bingos")}}], "payout_ml": [{{Design.Coins(10)}}], "sprite": "kit/star"}
            {"id": {{Rounds}}, "name": "Rounds", "group": 1, "group_sequence": 1, "requires": [{{Stat("games_played")}}],
            "payout_ml": [{{Design.Coins(100)}}], "sprite": "kit/star"}
            {"id": {{Daubs}}, "name": "Daubs", "group": 0, "group_sequence": 0, "requires": [{{Stat("daubs")}}], "payout_ml": [{{Design.Coins(1000)}}], "sprite": "kit/star"}
            """)));

    /// <summary>
    /// A rule that is met once column c of the named stat is at least 1.
    /// </summary>
    static string Stat(string name) => $$"""{"type": "cell", "rowSet": "stats", "rowKey": "{{name}}", "column": "c", "operator": ">=", "target": 1}""";

    static int Balance => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
    /// <summary>
    /// Null while no notice is in the UI layer. It is looked up at each use, since notices come and
    /// go.
    /// </summary>
    static SceneObject? Notice => CanvasManager.GetLayer(CanvasManager.Layer.UI).GetBelow<AchievementNotice>()?.Object;
    static bool NoticeIsShown => Notice != null;

    /// <summary>
    /// Sets the stat and doesn't add to it, so 0 takes an achievement back.
    /// </summary>
    static void Achieve(Play play, string what, int times = 1) => Give.Cell(play, "stats", what, "c", times);

    /// <summary>
    /// With "Manual" as the second mode the claimer stays silent until startListening is called.
    /// One step of the host is taken before it is handed out.
    /// </summary>
    static AchievementClaimer Watch(Play play, string mode, string when = "Immediately")
    {
        AchievementClaimer claimer = Template.Load("templates/test.xml", new MemoryStream(Encoding.UTF8.GetBytes(
            $"""
            <template><object>
              <AchievementClaimer _onClaimPrefab="achievements/AchievementNotice" _scanFrequency="0" _claimMode="{mode}" _startListening="{when}"/>
            </object></template>
            """))).Create(Scene.Root).Get<AchievementClaimer>()!;
        play.Host.Step();
        return claimer;
    }

    static int Claims(Play play) => play.Posts.Count(static command => command == "AchievementsClaim");

    [Fact]
    public void Achievements_are_paid_step_by_step_and_one_at_a_time()
    {
        using Play play = new(_design);
        play.MakeLayers();
        int before = Balance;
        Watch(play, "Automatic");
        Achieve(play, "cards"); // of the second step
        Achieve(play, "bingos");
        play.Host.Run(1);
        // Cards was met first but is of the second step, so Bingos comes before it.
        Assert.Equal(("Bingos", 10), (Notice!.Find("frame/name")!.Get<Text>()!.Value, Promise.Things(Notice).Values.Single()));
        play.Host.Run(5);
        // Cards still isn't paid: Rounds, the other first step, is open.
        Assert.Equal((before + 10, 1), (Balance, Claims(play)));
        Achieve(play, "daubs");
        Achieve(play, "games_played");
        play.Host.Run(1);
        // Daubs is paid and Rounds not yet, although both are met: one notice at a time.
        Assert.Equal((before + 1010, true), (Balance, NoticeIsShown));
        play.Host.Run(10);
        // 10 + 1000 + 100 + 1, each with a claim of its own. Cards could follow only after Rounds.
        Assert.Equal((before + 1111, 4, false), (Balance, Claims(play), NoticeIsShown));
        Assert.Null(AchievementClaimer.NextAchievementInGroup(1));
        // One that is already claimed and one that isn't in the design: both are refused, and the
        // balance stays.
        foreach (int again in (ReadOnlySpan<int>)[Bingos, 99])
        {
            ServerRequest? reply = null;
            play.Ask(done => _ = new ServerBase.AchievementsClaim(again, request =>
            {
                reply = request;
                done();
            }));
            Assert.False(reply!.wasSuccessful);
        }
        Assert.Equal(before + 1111, Balance);
    }

    /// <summary>The server's answer to the first claim is lost, or its player leaves the lobby over the notice.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_claim_that_never_ends_lets_others_come(bool isLost)
    {
        // Counts each claim that the server answers, in both cases, because the increment stands
        // before isLost in the condition. Only the first, at 0, can have its reply replaced.
        int claims = 0;
        using Play play = new(options => _design(options) with
        {
            AlterReply = (command, reply) => command == "AchievementsClaim" && claims++ == 0 && isLost ? """{"old_version": 1}""" : reply,
        });
        play.MakeLayers();
        Achieve(play, "bingos");
        AchievementClaimer first = Watch(play, "Automatic");
        Achieve(play, "games_played");
        play.Host.Run(1);
        // Both achievements are met, but the second waits while the first claim is under way.
        Assert.Equal(1, claims);
        // A lost answer must not block the claimer for good: it goes on by itself after a while.
        if (isLost)
            play.Host.Run(25);
        else
        {
            // Claimer and notice both go, as when the lobby is left, so the new claimer must not
            // wait for a notice that will never end.
            first.Object.Destroy();
            CanvasManager.GetLayer(CanvasManager.Layer.UI).GetBelow<AchievementNotice>()!.Object.Destroy();
            Watch(play, "Automatic");
            play.Host.Run(5);
        }
        Assert.Equal(2, claims);
        // The second claim is for Rounds and not Bingos once more.
        Assert.True(Game.Me!.getRowSet("achievements").get(Rounds)!.getBool("claimed"));
    }

    [Theory]
    [InlineData("Manual", 0)]
    [InlineData("Hybrid", 1)]
    public void What_nobody_claims_is_counted_and_told_of_once(string mode, int told)
    {
        using Play play = new(_design);
        play.MakeLayers();
        // Doesn't listen yet, so that the handler is in place before the first count.
        AchievementClaimer claimer = Watch(play, mode, "Manual");
        List<int> counts = [];
        claimer.onClaimableCountChange += counts.Add;
        Achieve(play, "bingos");
        Assert.Empty(counts);
        claimer.startListening();
        play.Host.Run(1);
        Assert.Equal(told == 1, NoticeIsShown);
        // Met, taken back and met again gives the counts 1, 0, 1, but no second notice.
        Achieve(play, "bingos", times: 0);
        Achieve(play, "bingos");
        play.Host.Run(6);
        Assert.Equal([1, 0, 1], counts);
        // Hybrid tells the server once that the notice was shown, Manual never; neither claims.
        Assert.Equal((told, 0), (play.Posts.Count(static command => command == "AchievementsToasted"), Claims(play)));
    }

    /// <summary>By somebody who has won the last three.</summary>
    [Fact]
    public void Rare_rounds_are_counted()
    {
        using Play play = new(Design.With(Design.FourCards, ("new_player", Design.Row(92, "stats", "wins_in_a_row", """{"c": 3}""")),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90, "bingo_room_rules": 1}"""),
            ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 0, 0, 100], "items": {}}""")));
        // The player starts with three wins in a row. This round has four cards with a bingo on
        // each, and the 3 makes one full card; the next wins with an empty card among its three.
        // That makes 3 + 1 + 1 = 5 in a row, and each of the other stats 1.
        Round(3, 1, 1, 2);
        Round(1, 0, 1);
        Assert.Equal((1, 1, 1, 5), (Count("full_cards"), Count("four_cards"), Count("bingo_on_every_card"), Count("wins_in_a_row")));
        // A round without a bingo ends the row, and the next win begins a new one at 1, which
        // doesn't replace the 5.
        Round(0, 0);
        Round(1, 1);
        Assert.Equal((1, 5), (Count("full_cards"), Count("wins_in_a_row"))); // the best row counts

        static int Count(string what) => Game.Me!.getRowSet("stats").getOrCreate(what).getInt("c");

        // Takes the bingos of each card, so the number of arguments is the number of cards. Time
        // passes between beginning and end, and each command is answered before the next step.
        void Round(params int[] bingos)
        {
            play.Ask(done => _ = new Server.BingoGameBegin(2, 91, bingos.Length, after: _ => done()));
            play.Host.Run(20);
            play.Ask(done => _ = new Server.BingoGameEnd(2, 91, [.. bingos.Select(static count => new Map { ["bingos"] = count })],
                0, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
        }
    }
}
