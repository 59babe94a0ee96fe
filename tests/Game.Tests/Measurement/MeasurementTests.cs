/*
 * Checks that reports reach the player's measurement file and the game server only while the
 * player agrees. Accept sets the answer, Tell makes one report of each kind, and a run of the host
 * gives them time to be written. Written then reads the file and Reported asks the server for the
 * names it holds. Both look at totals, so "nothing more was recorded" is tested as "unchanged
 * since last time". Some tests replace _play by a new one on the same folder, which stands for the
 * next start of the program.
 */
using GameServer;

namespace GameTests;

/// <summary>What is written down of players who agree to it, and of nobody else.</summary>
public sealed class MeasurementTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("measurement").FullName;
    Play _play;

    /// <summary>
    /// xUnit makes a new instance for each test, so each has a folder and a game of its own.
    /// </summary>
    public MeasurementTests() => _play = new(Give.Allow(), _folder);

    public void Dispose()
    {
        // The game has to end before its folder can be deleted.
        _play.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// This name hides System.IO.File inside the class, which is why that one is written out in
    /// full.
    /// </summary>
    string File => Path.Combine(_folder, "player", "measurement.txt");

    /// <summary>
    /// No file yet reads as empty text, so a player who never agreed compares equal to "".
    /// </summary>
    string Written => System.IO.File.Exists(File) ? System.IO.File.ReadAllText(File) : "";

    /// <summary>The names of the reports that the server has of its player.</summary>
    sealed class ReportsOfMe : Command
    {
        protected override void Run() => Reply["names"] = string.Join(' ', Me["client_reports"].Select(static report => report.Text("name")));
    }

    sealed class AskReports(Action<ServerRequest> after) : ServerBase.ServerCommand("ReportsOfMe", null, after);

    string Reported()
    {
        string names = "";
        // Waiting reports travel with the next command. Without this one the question itself might
        // be answered before they count.
        _play.Ask(static done => _ = new ServerBase.Null(_ => done())); // carries what waits
        _play.Ask(done => _ = new AskReports(reply =>
        {
            names = Values.Text(reply.parsed!["names"]);
            done();
        }));
        return names;
    }

    /// <summary>The terms, which players are asked about before anything else.</summary>
    void Accept(bool yes = true)
    {
        Give.Cell(_play, "personal", "", "tos_accepted", yes ? 1 : 0);
        // The new answer must hold at once on the game's side, since tests go on to report
        // directly after this.
        Assert.Equal(yes, AnalyticsManager.IsAllowed);
    }

    /// <summary>Something of every kind.</summary>
    static void Tell()
    {
        AnalyticsManager.LogEvent("completed_episode_game", new() { ["exchange_id"] = 3 });
        AnalyticsManager.LogAttribute("player_level", 7);
        // The receipt is bait: its text must not turn up in the file or in the window.
        AnalyticsManager.LogTransactionEvent("transaction", new() { ["iapTypeID"] = 13, ["usd_cost"] = "4.99", ["productInfo"] = new Map { ["receipt"] = "top secret" } }, null);
        BigData.Log("LikeUs");
        StatsLog.Log("shop_opened");
    }

    [Fact]
    public void Only_who_agrees_is_measured_and_only_as_long()
    {
        Accept(false);
        Tell();
        _play.Host.Run(1);
        Assert.Equal(("", ""), (Written, Reported()));

        Accept();
        Tell();
        _play.Host.Run(1);
        // Only two of the five reports go to the game server. The names prove that nothing from
        // before the consent was kept back and sent later.
        Assert.Equal("LikeUs shop_opened", Reported());
        string written = Written;
        string[] told =
        [
            "Statistics: completed_episode_game {\"exchange_id\":3}", "Messages: attribute {\"player_level\":7}", "\"price\":4.99", "Game server: LikeUs",
        ];
        foreach (string expected in told)
            Assert.Contains(expected, written);
        Assert.DoesNotContain("secret", written);

        // What waits to be written and sent goes with the tap on the switch, not with the server's answer.
        AnalyticsManager.LogEvent("test_event");
        StatsLog.Log("shop_opened");
        // Not waited for on purpose. The first Tell comes before the server has answered, the
        // second after a second has passed, and neither may leave a trace.
        _ = new ServerBase.AnalyticsPermission(optedOut: true);
        Tell();
        _play.Host.Run(1);
        Tell();
        _play.Host.Run(1);
        Assert.Equal((written, "LikeUs shop_opened"), (Written, Reported()));

        // The refusal has to outlast the end of the program.
        _play.Dispose();
        _play = new(Give.Allow(), _folder);
        Tell();
        _play.Host.Run(1);
        Assert.Equal((written, "LikeUs shop_opened"), (Written, Reported()));

        // This time the answer is waited for, because agreeing counts only with the server's word.
        // From then on the file grows again.
        _play.Ask(static done => _ = new ServerBase.AnalyticsPermission(optedOut: false, _ => done()));
        Tell();
        _play.Host.Run(1);
        Assert.True(Written.Length > written.Length);

        written = Written;
        AnalyticsManager.LogEvent("test_event");
        // Withdrawing from the terms has the same effect as the switch: the event still waiting is
        // dropped with the rest.
        _ = new ServerBase.TermsOptOut();
        Tell();
        _play.Host.Run(1);
        Tell();
        _play.Host.Run(1);
        Assert.Equal(written, Written);
    }

    [Fact]
    public void A_start_by_somebody_who_has_agreed_is_recorded()
    {
        Accept();
        // The consent was given in the run before, so the new start may record its own sign-in
        // without asking.
        _play.Dispose();
        _play = new(Give.Allow(), _folder);
        _play.Host.Run(1);
        Assert.Contains("authentication", Written);
    }

    [Fact]
    public void Players_read_it_in_words_of_the_game()
    {
        _play.MakeLayers();
        Accept();
        Tell();
        // 1767916799 is the last second of January 8, 2026 in UTC. The expected line below stops
        // after the date.
        AnalyticsManager.LogEvent("mirrendo_start", new() { ["end_time"] = 1767916799 });
        // 500 digits make the record too long to be kept whole, so its values can't be read back.
        // The window then shows the title with the raw rest of the line.
        AnalyticsManager.LogEvent("kickedClubMember", new() { ["removedID"] = new string('7', 500) }); // was cut off
        ModalMeasurement.Make();
        string shown = MonoModal.OpenModals.Single().Object.Find("panel/paper/records/window/content/lines")!.Get<Text>()!.Value;
        foreach (string line in (string[])["Round played (place: 3)", "Level: 7", "Shop opened", "A prize road begins (ends: Jan 8, 2026 ", "Team member removed {\"removedID\""])
            Assert.Contains($"</color>  {line}", shown);
        Assert.DoesNotContain("secret", shown);
        // A missing text yields its own key, so each event named in these settings must have a
        // title for the window. The test's own event is excepted.
        foreach (string name in ((string[])["braze_attributes", "firebase_events"])
                 .SelectMany(static setting => Helpers.settingListString(setting)).Where(static name => name != "test_event"))
            Assert.NotEqual($"record_{name}", new StringLocalized($"record_{name}").value);
    }

    [Fact]
    public void The_answer_of_one_player_is_not_that_of_the_next()
    {
        Accept();
        BigData.Log("LikeUs");
        // Changes the player while a report of the former one still waits. It must be gone at
        // once, not be sent in the new player's name.
        Game.Me = VexmorAuthorityServer.Singleton.get<User>("999")!;
        Assert.False(BigData.HasPendingEvents());
        _play.Host.Run(1);
        string before = Written;
        Tell(); // nobody knows yet what this player wants
        _play.Host.Run(1);
        Assert.Equal(before, Written);
    }

    [Fact]
    public void The_server_keeps_nothing_of_others_whatever_their_game_sends()
    {
        string Sent(string events)
        {
            // Puts the text into the request by hand, past the game's own check of consent, so
            // that the server has to decide alone. Unbatched, it goes out as a request of its own.
            _play.Ask(done => _ = new ServerRequest("Null", null, _ => done(), new() { ["_bd"] = events, ["_stats"] = events },
                batchability: ServerRequest.Batchability.DoNotBatch));
            return Reported();
        }

        Accept(false);
        // One proper entry among a number and a null: these two must not spoil the first, which is
        // kept once the player has agreed.
        string some = Helpers.Base64Encode("""[{"_type": "one", "data": "{}"}, 5, null]""");
        Assert.Equal("", Sent(some));
        Accept();
        // In turn: not Base64, empty, Base64 of broken JSON, and Base64 of JSON that isn't a list.
        // None may be stored or make the request fail.
        foreach (string nonsense in (string[])["?", "", Helpers.Base64Encode("{"), Helpers.Base64Encode("7")])
            Assert.Equal("", Sent(nonsense));
        Assert.StartsWith("one", Sent(some));
        string many = Helpers.Base64Encode(Json.Write(Enumerable.Range(0, 1000).Select(static i => (object?)new Map { ["_type"] = new string('x', 100) }).ToList()));
        // Of 1000 reports sent at once the server holds no more than 200, those from before
        // included.
        Assert.Equal(200, Sent(many).Split(' ').Length);
    }

    [Fact]
    public void The_file_stays_small_and_keeps_the_newest()
    {
        Accept();
        // 12,000 lines of at least 60 bytes make some 720,000 bytes, well over the limit of
        // 262,144, so the file has to be shortened on the way.
        for (int i = 0; i < 120; i++)
        {
            for (int line = 0; line < 100; line++)
                AnalyticsManager.LogEvent("test_event", new() { ["number"] = i });
            _play.Host.Step();
        }
        _play.Host.Step();
        Assert.InRange(new FileInfo(File).Length, 1, 256 << 10);
        // Read gives the newest line first, and the last round wrote 119.
        Assert.Equal("Statistics: test_event {\"number\":119}", MeasurementFile.Read(1)[0].What);
        // Each line begins with the year, so this shows that shortening cuts between lines and
        // leaves no half line at the top.
        Assert.All(System.IO.File.ReadLines(File), static line => Assert.StartsWith("20", line));

        string first = Game.Me!.id;
        // A line of another player, with id 7. Erasing the first player's records must leave
        // exactly this one.
        System.IO.File.AppendAllText(File, "2026-01-05 12:00:00  7  Statistics: test_event\n");
        MeasurementFile.Erase(first);
        Assert.Equal("2026-01-05 12:00:00  7  Statistics: test_event\n", Written);
    }
}
