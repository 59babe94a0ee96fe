/*
 * Sends the game's commands to a server run by Play and disturbs them on the way: replies are lost
 * or held back, the server is stopped, the cache file is damaged, the clock jumps. Play records
 * the posts that arrive, and AlterReply lets a test change or swallow a reply after the command
 * was carried out. Replies are handled as the test runs the host, so a test sends, runs until its
 * callbacks have come, and then compares posts, codes and the state of the player.
 */
using System.Text;

namespace GameTests;

/// <summary>The game's requests on their way to a real server.</summary>
public class TransportTests
{
    /// <summary>
    /// Reads the count from the game's own copy of the player, not from the server.
    /// </summary>
    static int Sessions => Game.Me!["stats"]!.getOrCreate("sessions").getInt("c");

    [Fact]
    public void A_command_whose_reply_was_lost_counts_once()
    {
        int lost = 0;
        // Null swallows the reply. The first two calls see lost as 0 and 1 and are swallowed; the
        // third sees 2 and gets through, which leaves lost at 3.
        using var play = new Play(options => options with { AlterReply = (command, reply) => command == "LogSession" && lost++ < 2 ? null : reply });
        ServerRequest? reply = null;
        _ = new ServerBase.LogSession(0, request => reply = request);
        play.Host.Until(() => reply != null);
        Assert.True(reply!.wasSuccessful);
        // Three replies were made for one command, yet the session counts once, so a repeated
        // command isn't carried out again.
        Assert.Equal((3, 1), (lost, Sessions));
    }

    [Fact]
    public void A_reply_that_comes_after_a_later_one_sets_nothing_back()
    {
        using ManualResetEventSlim done = new(), overtaken = new();
        using var play = new Play(options => options with
        {
            AlterReply = (_, reply) =>
            {
                // Holds the old reply on the server's side until the newer one has been handled.
                // The time limit keeps a failing test from hanging.
                if (reply.Contains("\"Old\""))
                {
                    done.Set();
                    overtaken.Wait(TimeSpan.FromMinutes(1));
                }
                return reply;
            },
        });
        List<string> replies = [];
        // Sent at once rather than queued, so that the second SetName doesn't have to wait for
        // this held reply.
        _ = new ServerRequest("SetName", null, _ => replies.Add("old"), new() { ["name"] = "Old", ["method"] = "2" }, sendBehaviour: ServerRequest.SendBehaviour.Immediate);
        // The old name has to be set on the server before the new one is sent, or the order of the
        // two would be left to chance.
        Assert.True(done.Wait(TimeSpan.FromMinutes(1), TestContext.Current.CancellationToken));
        _ = new ServerBase.SetName("New", 2, _ =>
        {
            replies.Add("new");
            overtaken.Set();
        });
        play.Host.HoldsClock = false;
        play.Await(() => replies.Count == 2);
        Assert.Equal(["new", "old"], replies);
        Assert.Equal("New", Game.Me!.name);
    }

    /// <summary>Without batches the first command goes alone, and those that piled up behind it go side by side.</summary>
    [Theory]
    [InlineData(false, "LangSet,Null,SetName")]
    [InlineData(true, "Batch")]
    public void Commands_wait_for_each_other_or_travel_together(bool batch, string expected)
    {
        using var play = new Play();
        play.Posts.Clear();
        Config.BatchServerRequests = batch;
        List<string> replies = [];
        string old = Game.Me!.name, nameThen = "";
        // Notes the name as it stands when the first callback runs. In a batch the new name is
        // already there; without one its reply is still to come, so the old name shows.
        _ = new ServerBase.LangSet("xx", request => { replies.Add($"lang {request.code}"); nameThen = Game.Me.name; });
        _ = new ServerBase.SetName("Mia", 2, request => replies.Add($"name {request.code}"));
        _ = new ServerBase.Null(request => replies.Add($"null {request.code}"));
        play.Host.Until(() => replies.Count == 3);
        // Only the first post has a fixed place. Those after it travel side by side and may arrive
        // in either order, so they are sorted before the comparison.
        Assert.Equal(expected, string.Join(',', play.Posts.Take(1).Concat(play.Posts.Skip(1).Order())));
        Assert.Equal(["lang 0", "name 1", "null 1"], replies.Order());
        Assert.Equal((batch ? "Mia" : old, "Mia"), (nameThen, Game.Me.name));
    }

    [Fact]
    public void What_could_not_be_sent_waits_for_the_server()
    {
        using var play = new Play();
        Action? retry = null;
        // The game doesn't try again by itself here: the event hands over an action, and the test
        // calls it once the server is back.
        ServerRequest.OnSocketError += again => retry = again;
        play.StopServer();
        List<int> codes = [];
        _ = new ServerBase.LogSession(0, request => codes.Add(request.code));
        _ = new ServerBase.Null(request => codes.Add(request.code));
        play.Host.Until(() => retry != null);
        // A command that couldn't be sent hasn't failed for its caller; its callback stays open
        // until the retry.
        Assert.Empty(codes);

        play.StartServer();
        retry!();
        play.Host.Until(() => codes.Count == 2);
        Assert.Equal([1, 1], codes);
        Assert.Equal(1, Sessions);
    }

    [Fact]
    public void The_server_can_turn_players_away()
    {
        using var play = new Play();
        string? told = null;
        ServerRequest.OnUserBanned += (reason, until) => told = $"{reason} {until}";
        ServerRequest.OnOldVersion += () => told = "old";
        play.SetHouseRules($$"""{"bans": { "{{Game.Me!.id}}": {"reason": "Rude"} } }""");
        _ = new ServerBase.Null();
        play.Host.Until(() => told != null);
        // The ban names no end, which reaches the handler as -1.
        Assert.Equal("Rude -1", told);

        // Asks for a version one above the running one, so that this game counts as too old.
        play.SetHouseRules($$"""{"oldest_game": "{{Config.Version + 1}}.0"}""");
        _ = new ServerBase.Null();
        play.Host.Until(() => told == "old");
    }

    [Fact]
    public void Cached_replies_are_for_the_same_question_and_for_successes()
    {
        using var play = new Play();
        // Lets replies to SetName be reused for 60 seconds.
        TypeSelect.Singleton.append("settings", Json.ParseMap("""{"900": {"name": "server_request_cache", "value": {"SetName": 60}}}"""));
        play.Posts.Clear();
        int replies = 0;
        foreach (string name in (string[])["Mia", "Mia", "Ben", "X", "X"])
            play.Ask(done => _ = new ServerBase.SetName(name, 2, _ => { replies++; done(); }));
        // All five are answered, with four posts: Mia, Ben, X and X. The second Mia comes from the
        // cache; X is posted twice, since a refusal isn't kept.
        Assert.Equal((5, 4), (replies, play.Posts.Count));
        // Goes past the 60 seconds, so that the same question for Mia is posted again.
        play.Host.Run(61, 1);
        play.Ask(done => _ = new ServerBase.SetName("Mia", 2, _ => done()));
        Assert.Equal(5, play.Posts.Count);
    }

    [Fact]
    public void A_damaged_cache_is_made_anew_and_the_player_stays_the_same()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            string player, cache;
            // The first game fills the folder and is closed before its cache is read.
            using (new Play(folder: folder))
                (player, cache) = (Game.Me!.id, TypeDataLoader.jsonFilePath);
            byte[] whole = File.ReadAllBytes(cache);
            byte[] changed = [.. whole];
            changed[changed.AsSpan().IndexOf("Carnival"u8)] = (byte)'B';
            // Three kinds of damage: a file cut in half, an empty one, and one of full length in
            // which a single letter differs.
            foreach (byte[] damaged in (byte[][])[whole[..(whole.Length / 2)], [], changed])
            {
                File.WriteAllBytes(cache, damaged);
                using var play = new Play(folder: folder);
                Assert.Equal(player, Game.Me!.id);
                Assert.True(Helpers.settingBool("batch_server_requests"));
                play.Host.Step();
                // The cache must have been written anew. Its length and the number of times the
                // word occurs are compared, not its bytes; the changed letter alone would lower
                // that number by one.
                Assert.Equal(Content(whole), Content(File.ReadAllBytes(cache)));
            }
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }

        static (int, int) Content(byte[] cache) => (cache.Length, Encoding.UTF8.GetString(cache).Split("Carnival").Length);
    }

    [Fact]
    public void The_servers_clock_goes_on_between_replies()
    {
        using HeadlessHost host = new();
        Assert.Equal((int)ServerTime.SystemEpoch, ServerTime.get());
        // Exactly the start of day 3, so the whole day of 86400 seconds is still left.
        ServerTime.set(3 * 86400);
        Assert.Equal((3, 86400), (ServerTime.getDay(), ServerTime.TimeToEndOfDay));
        host.Run(2.7f);
        // After 2.7 seconds both values stand at whole seconds: 2 have gone, and 86398 are left.
        Assert.Equal((3 * 86400 + 2, 86398), (ServerTime.Now, ServerTime.TimeToEndOfDay));
    }

    [Fact]
    public void The_servers_clock_is_right_again_after_a_sleep()
    {
        using var play = new Play();
        play.Time.Sleep(TimeSpan.FromHours(8));
        play.Host.Run(1);
        Assert.Equal(ServerTime.SystemEpoch, ServerTime.NowAccurate, 2.0);
        // The game notices the jump and asks with a Null command, whose reply brings the right
        // time.
        Assert.Equal("Null", play.Posts[^1]);
        play.Posts.Clear();
        play.Host.Run(5);
        // One question is enough: no further post follows in the next 5 seconds.
        Assert.Empty(play.Posts);
    }

    /// <summary>On some systems the clock that measures time goes on, too.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_answer_from_before_a_sleep_does_not_set_the_clock_back(bool bothGoOn)
    {
        using var play = new Play();
        _ = new ServerBase.Null();
        play.Host.Until(static () => Pending.Count > 0);
        // The answer has arrived, but no frame has handled it yet. The clock jumps in between, so
        // the time it carries is eight hours old when it is read.
        Assert.True(Loop.Arrived.WaitOne(TimeSpan.FromMinutes(1)));
        if (bothGoOn)
            play.Time.Advance(TimeSpan.FromHours(8));
        else
            play.Time.Sleep(TimeSpan.FromHours(8));
        play.Host.Run(1);
        Assert.Equal(ServerTime.SystemEpoch, ServerTime.NowAccurate, 2.0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_refusal_for_want_of_a_session_is_its_end(bool batch)
    {
        using var play = new Play();
        Config.BatchServerRequests = batch;
        int told = 0, ended = 0;
        Game.onSessionExpired += _ => told++;
        VexmorAuthorityServer.Singleton.auth = new('0', 48);
        _ = new ServerBase.LogSession(0, _ => ended++);
        _ = new ServerBase.LogSession(0, _ => ended++);
        play.Host.Until(() => ended == 2);
        // Both commands end for their callers, but the player is told only once that the session
        // is over.
        Assert.Equal((true, 1), (Game.sessionExpired, told));
    }
}
