/*
 * Checks the dispatcher and the parts around it without a network, on a world with its own folder
 * and a clock that moves only by time.Advance. Form signs a command for the player of the current
 * session, Answer sends it through the dispatcher and waits, and Code and Each read the codes from
 * the reply. The commands, effects and new-day features nested here are loaded into the world as
 * well; static switches make some of them fail, and tests must switch them off again. Other tests
 * use Turns, Burden, Mailbox and ChatHistory directly, with Hold to keep a turn busy while others
 * line up.
 */
using GameServer;
using Call = GameServer.Call;

namespace GameTests;

/// <summary>What one player can't do to a server that others play on, too.</summary>
public sealed class SharedServerTests : IDisposable
{
    const string Ann = "100000001", Ben = "100000002";

    /// <summary>What has been looked through already.</summary>
    static readonly byte[] _picture = new byte[100_000];

    /// <summary>
    /// What Turns reads as the work done so far. Turns that should cost something add to it, so
    /// cost here depends on no real clock.
    /// </summary>
    static long _work;

    static CancellationToken _test => TestContext.Current.CancellationToken;

    readonly string folder = Directory.CreateTempSubdirectory("shared").FullName;
    readonly List<string> log = [];
    readonly World world;
    readonly Dispatcher dispatcher;
    readonly ManualTime time = new();
    /// <summary>
    /// Form and Player read it at each use, so a test changes the acting player by putting another
    /// key here.
    /// </summary>
    string session;

    public SharedServerTests()
    {
        // This test assembly is among the features, or the world wouldn't know Dawdle, Ramble and
        // the faults below.
        world = new(new() { DataFolder = folder, Seed = 1, Time = time, Log = log.Add, Features = [typeof(World).Assembly, typeof(SharedServerTests).Assembly] });
        dispatcher = new(world);
        session = SignIn("1.1.1.1").Auth;
    }

    string Player => $"{world.Accounts.Player(session)}";

    /// <summary>
    /// Reads the stored count anew each time, so what a running command has not saved yet doesn't
    /// show.
    /// </summary>
    int Dawdled => new GameObject(world.Database, "user", Player)["stats"]["dawdled"].Int("c");

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    (int Code, string Auth, string Id) SignIn(string address, string credentials = """{"DeviceID": {"isLoggedIn": 0}}""")
    {
        Dictionary<string, string> form = Wire.Sign(new() { [Envelope.Payload] = Helpers.Base64Encode(credentials) });
        Map reply = Json.ParseMap(Text(() => dispatcher.SignIn(new(form, new Dictionary<string, byte[]>(), address), _test)))!;
        // A refused sign-in may come without a session and a player, so both are looked up without
        // failing.
        return (Values.Int(reply["code"]), Values.Text(reply.GetValueOrDefault("auth")), Values.Text(reply.GetValueOrDefault("userId")));
    }

    /// <summary>
    /// Each form gets a new command id, so asking twice by name means two commands. To send the
    /// same command again, a test has to keep the Post and answer it twice.
    /// </summary>
    Post Form(string command, params (string Name, string Value)[] fields)
    {
        Dictionary<string, string> form = fields.ToDictionary();
        (form[Envelope.Command], form[Envelope.Auth], form[Envelope.CommandId]) = (command, session, Guid.NewGuid().ToString("N"));
        // Signed after the session and the id are set, as the signature has to fit the finished
        // form. The picture goes with each command, though only an upload needs it.
        return new(Wire.Sign(form), new Dictionary<string, byte[]> { ["avatar"] = _picture }, "home");
    }

    Post BatchOf(params IEnumerable<string> commands) =>
        Form(Envelope.Batch, (Envelope.Batches, Json.Write(commands.Select(static command => new Map { [Envelope.Command] = command, ["sendProfiles"] = 1 }))));

    string Answer(Post post) => Text(() => dispatcher.Answer(post, _test));

    /// <summary>
    /// Runs on another thread and gives up after 30 seconds, so a turn that never comes fails the
    /// test instead of stopping the run.
    /// </summary>
    static string Text(Func<Task<Answer>> ask) => $"{Task.Run(ask).WaitAsync(TimeSpan.FromSeconds(30)).GetAwaiter().GetResult()}";

    string Answer(string command, params (string Name, string Value)[] fields) => Answer(Form(command, fields));

    /// <summary>What each command of a batch answers under that name.</summary>
    static List<int> Each(string reply, string name = "code") => ((List<object?>)Json.ParseMap(reply)![Envelope.Batches]!).ConvertAll(one => Values.Int(((Map)one!)[name]));

    int Code(string command, params (string Name, string Value)[] fields) => Values.Int(Json.ParseMap(Answer(command, fields))!["code"]);

    string Batch(int times, string command) => Answer(BatchOf(Enumerable.Repeat(command, times)));

    [Theory]
    [InlineData("1000001", true)]
    [InlineData("0001000001")]
    [InlineData("1000001.00")]
    [InlineData("+1000001")]
    [InlineData(" 1000001")]
    [InlineData("real")]
    [InlineData("00real")]
    [InlineData("real.0")]
    public void A_player_has_one_number(string spelling, bool isOne = false)
    {
        // Puts the number of a new player in place of "real": "00real" becomes that number with
        // two zeros before it, which has to be refused although it has the same value.
        string id = spelling.Replace("real", SignIn("1.1.1.1").Id);
        int code = isOne || spelling == "real" ? ReplyCode.Success : ReplyCode.Refused;
        // All three commands must agree on which spelling is a player's number, or one player
        // could be befriended or blocked under several.
        Assert.Equal([code, code, code], [Code("GetPlayerCard", ("userId", id), ("isFacebook", "0")), Code("FriendsListAsk", ("userId", id)), Code("BlockUser", ("userId", id))]);
    }

    [Theory]
    [InlineData("TypesGetCachable")]
    [InlineData("GetMe")]
    public void What_a_batch_asks_for_again_and_again_comes_once(string command)
    {
        Batch(1, "LogSession"); // begins the day
        int once = Batch(1, command).Length;
        // A hundred times the same may add one longest answer and 10,000 letters to a single one,
        // where plain repeating would give about a hundred times the length.
        Assert.InRange(Batch(100, command).Length, once, once + Bounds.LongestAnswer + 10_000);
        // What is stored for sending again stays short, too, however long the replies were.
        Assert.InRange(Convert.ToInt64(world.Database.Value("select max(length(reply)) from done") ?? 0), 0, 50_000);
    }

    [Fact]
    public void A_batch_ends_where_it_would_hold_up_the_others()
    {
        // Each of the hundred commands asks for a hundred players, 10,000 in all.
        string everybody = Json.Write(Enumerable.Range(1_000_001, 100).Select(static id => $"{id}"));
        string reply = Answer(Envelope.Batch, (Envelope.Batches, Json.Write(Enumerable.Repeat(new Map { [Envelope.Command] = "UserDataSync", ["userIds"] = everybody }, 100))));
        List<int> codes = Each(reply);
        // The reply still has a code for each command: the first is done, the last is refused
        // because the batch has had enough.
        Assert.Equal((100, ReplyCode.Success, ReplyCode.TooLarge), (codes.Count, codes[0], codes[^1]));
        Assert.Equal(codes.Distinct(), [ReplyCode.Success, ReplyCode.TooLarge]);
        // At least one and at most 30 of the 100 are done, and the check before allows no other
        // code for the rest.
        Assert.InRange(codes.Count(static code => code == ReplyCode.Success), 1, 30);
    }

    [Fact]
    public void Letters_come_behind_a_hundred_friends_who_have_played_for_months()
    {
        // A call without a player of its own, used to load and change many players at once.
        Call call = new(world, null, new(new Dictionary<string, string>()), new(world, ""));
        // With the constructor's sign-in these are 101 new players from one address, which has to
        // stay below Bounds.NewPlayers.
        foreach (GameObject friend in Enumerable.Range(0, 100).Select(_ => call.Get("user", SignIn("1.1.1.1").Id)))
        {
            Friendship.Begin(call.Get("user", Player), friend, call);
            Mailbox.Put(call.Get("user", Player), Mailbox.Received, friend.Id, Player, "Hello!", world.Now);
            // A hundred counters for each friend make 10,000 rows that the friends list has to get
            // through.
            for (int i = 0; i < 100; i++)
                friend["stats"][$"{i}"].Add("c", 1);
        }
        world.Database.Whole(() =>
        {
            call.Save();
            return true;
        });
        // One batch as a game sends it: the long list of friends comes first and must leave room
        // for the letters and missions behind it.
        Assert.Equal([1, 1, 1], Each(Answer(BatchOf("FriendsListSync", "MessagesSync", "MissionsSync"))));
    }

    [Fact]
    public void What_is_much_too_long_is_refused_before_it_is_read()
    {
        // One letter more than allowed, so the bound itself is tested.
        string name = new('x', Bounds.LongestField + 1), device = "{\"DeviceID\": {\"isLoggedIn\": 0}, \"x\": \"" + name + "\"}";
        string reply = Answer(Envelope.Batch, (Envelope.Batches, $$"""[{"c": "SetName", "name": "{{name}}"}, {"c": "LogSession"}]"""));
        // In a batch only the command with the long field is refused, and the one behind it is
        // done.
        Assert.Equal([ReplyCode.TooLarge, ReplyCode.Success], Each(reply));
        Assert.Equal(ReplyCode.TooLarge, Code("SetName", ("name", name)));
        Assert.Equal(ReplyCode.BadRequest, SignIn("1.1.1.1", device).Code);
    }

    [Fact]
    public async Task A_batch_that_comes_again_from_another_address_while_it_is_half_done_is_done_once()
    {
        Post post = BatchOf(Enumerable.Repeat(nameof(Dawdle), 10));
        // Keeps the turn busy until both posts and the other player are waiting, so that nothing
        // is finished before the rest has come.
        Action goOn = Hold(world.Turns, "1");
        // The same post, and so the same command id, from two addresses while neither has been
        // answered.
        Task<Answer>[] both = [dispatcher.Answer(post, _test), dispatcher.Answer(post with { From = "train" }, _test)];
        List<int> seen = [];
        // Work that returns false is given another turn, and true ends it. This one notes the
        // stored count at each turn until it has seen all ten; the bound of 10,000 ends it if that
        // never happens.
        Task other = world.Turns.Take(new("work", WaitingLine.Kinds.Game, "2"), () =>
        {
            seen.Add(Dawdled);
            return seen[^1] >= 10 || seen.Count > 10_000;
        }, _test);
        goOn();
        await Task.WhenAll([.. both, other]);
        Assert.Contains(seen, static dawdled => dawdled is > 0 and < 10); // others have their turn in between
        // Ten and not twenty: the second post did nothing of its own, yet below it gets all ten
        // results.
        Assert.Equal(10, Dawdled);
        foreach (Answer reply in await Task.WhenAll(both))
            Assert.Equal(Enumerable.Range(1, 10), Each($"{reply}", "dawdled"));
    }

    [Fact]
    public async Task A_batch_goes_on_where_the_server_has_ended()
    {
        // Nine commands that work and a tenth that fails like a broken disk.
        Post post = BatchOf([.. Enumerable.Repeat(nameof(Dawdle), 9), nameof(DawdleUnlessTheDiskFails)]);
        DawdleUnlessTheDiskFails.Fails = true;
        Action goOn = Hold(world.Turns, "1");
        int turns = 0;
        // The other player takes 10,001 short turns, so the batch has somebody to make room for
        // and is done in pieces.
        Task first = dispatcher.Answer(post, _test), other = world.Turns.Take(new("work", WaitingLine.Kinds.Game, "2"), () => ++turns > 10_000, _test);
        goOn();
        // A fault of the database reaches the caller instead of becoming a reply.
        await Assert.ThrowsAsync<Microsoft.Data.Sqlite.SqliteException>(() => first);
        await other;
        // What was stored before the fault stays, so between one and nine have been counted.
        Assert.InRange(Dawdled, 1, 9);
        DawdleUnlessTheDiskFails.Fails = false;
        // The new dispatcher stands for a server that has started again: it can know how far the
        // batch came only from the database. The old one is asked after it and must answer alike.
        foreach (string reply in (string[])[$"{await new Dispatcher(world).Answer(post, _test)}", Answer(post)])
        {
            // The results from before the fault are there as well, each with the count it had
            // then, and the changes show the final count of ten.
            Assert.Equal(Enumerable.Range(1, 10), Each(reply, "dawdled"));
            Assert.Contains("\"c\":10", reply);
        }
        // Still ten: the commands done before the fault were not done again, and neither was the
        // batch at the second asking.
        Assert.Equal(10, Dawdled);
    }

    /// <param name="others">Long replies in the same second, after it.</param>
    [Theory]
    [InlineData(25, 0, false)]
    [InlineData(2, 10, false)]
    [InlineData(24 * 400, 10, true)]
    [InlineData(0, 60, true)]
    public async Task A_command_that_comes_again_late_is_not_done_again(int hours, int others, bool isBatch)
    {
        Post post = isBatch ? BatchOf("Teleport", nameof(Dawdle)) : Form(nameof(Dawdle));
        Answer(post);
        // Each of these replies is over 12,000 letters long, so 60 of them make more than 720,000
        // that the server would have to keep for one player.
        for (int i = 0; i < others; i++)
            Answer(nameof(Ramble));
        Post last = Form(nameof(Ramble));
        Answer(last);
        time.Advance(TimeSpan.FromHours(hours));
        // Any command will do: it gives the server an occasion to tidy up at the new time.
        Code("Null");
        // The test goes on only when the callback given to Beside has run. Its continuation is
        // made asynchronous so that the rest of the test doesn't run on the thread that calls it.
        TaskCompletionSource swept = new(TaskCreationOptions.RunContinuationsAsynchronously);
        world.Database.Beside(_ => swept.SetResult());
        await swept.Task.WaitAsync(TimeSpan.FromSeconds(30), _test);

        string again = Answer(post);
        // The reply itself may be gone by now, but the command still counts as done: it succeeds,
        // and the count stays at 1.
        Assert.Equal((ReplyCode.Success, 1), (Values.Int(Json.ParseMap(again)!["code"]), Dawdled));
        Assert.Contains("\"id\":\"dawdled\",\"c\":1", again); // the game hears what it has missed
        if (isBatch)
            Assert.Equal([ReplyCode.UnknownCommand, ReplyCode.Success], Each(again));
        // Ramble counts itself, so the last of them answers with the number of others plus one,
        // here without the spaces before it.
        Assert.Equal($"{others + 1}", Values.Text(Json.ParseMap(Answer(last))!["rambled"]).Trim()); // the last reply is whole
    }

    /// <summary>
    /// Takes half of Bounds.AtOnce, so ten of them are far too much for one go, and counts how
    /// often it has really run.
    /// </summary>
    class Dawdle : Command
    {
        protected override void Run()
        {
            Thread.Sleep(Bounds.AtOnce / 2);
            Count("dawdled");
            // Read after counting, so ten in one batch answer 1 to 10, and a command done twice
            // would show as a gap or a higher number.
            Reply["dawdled"] = Me["stats"]["dawdled"].Int("c");
        }
    }

    /// <summary>
    /// The switch is static because the world creates the command itself and a test has no hold on
    /// the object.
    /// </summary>
    sealed class DawdleUnlessTheDiskFails : Dawdle
    {
        public static bool Fails { get; set; }

        protected override void Run()
        {
            // Thrown before anything is counted, so the failed command leaves no trace of its own.
            // Code 10 is SQLite's input/output error.
            if (Fails)
                throw new Microsoft.Data.Sqlite.SqliteException("The disk is gone.", 10);
            base.Run();
        }
    }

    sealed class Ramble : Command
    {
        protected override void Run()
        {
            Count("rambled");
            // Fills the number up with spaces from the left to 12,000 letters. The number stands
            // at the end, so a reply that was cut would lose it.
            Reply["rambled"] = $"{Me["stats"]["rambled"].Int("c"),12_000}";
        }
    }

    [Fact]
    public void Players_begin_at_one_address_only_so_fast()
    {
        // The constructor has signed in from this address already. With a bound of 5, four more
        // would be let in and the fifth refused, so only the last code is TooLarge.
        int[] codes = [.. Enumerable.Range(0, Bounds.NewPlayers).Select(_ => SignIn("1.1.1.1").Code)];
        // Another address has a count of its own and is let in at the same moment.
        Assert.Equal((ReplyCode.Success, ReplyCode.TooLarge, ReplyCode.Success), (codes[^2], codes[^1], SignIn("2.2.2.2").Code));
    }

    [Fact]
    public async Task Whoever_asks_for_much_waits_for_themselves()
    {
        Turns turns = new(() => _work);
        List<string> order = [];
        using CancellationTokenSource goes = new();
        // The turn that is held is charged to the school and to player 1, which decides the order
        // below.
        Action goOn = Hold(turns, "1");
        // Waits like the others but is cancelled before the line moves, so it must end as
        // cancelled and not show up in the order.
        Task gone = Ask("school", "2", "gone", goes.Token);
        Task[] all = [.. Enumerable.Range(1, 3).Select(i => Ask("school", "1", $"ann {i}", _test)), Ask("school", "2", "ben", _test), Ask("home", "3", "cat", _test)];
        await goes.CancelAsync();
        goOn();
        await Task.WhenAll(all);
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => gone);
        // Cat's address has used nothing yet, so she goes first though she came last. Within the
        // school Ben goes before Ann, whose number has had the long turn, and Ann's own three keep
        // their order.
        Assert.Equal(["cat", "ben", "ann 1", "ann 2", "ann 3"], order);

        Task Ask(string address, string player, string what, CancellationToken stop) => turns.Take(new(address, WaitingLine.Kinds.Game, player), () =>
        {
            order.Add(what);
            return true;
        }, stop);
    }

    [Fact]
    public async Task Who_plays_goes_before_all_who_come_in_and_they_before_all_who_ask_without_a_pause()
    {
        Turns turns = new(() => _work);
        List<string> order = [];
        await Ask("1", "ben", 100); // and then a round lasts a while
        // Twenty players, 2 to 21, take ten turns of 100 each, so each has used 1,000 before the
        // line is tested.
        await Task.WhenAll(Enumerable.Range(0, 200).Select(i => Ask($"{2 + i % 20}", "", 100)));
        Action goOn = Hold(turns, "30");
        // Forgets the turns that only built up the past, so the order holds just what waits now.
        order.Clear();
        // They line up nearly the wrong way round: the crowd first, then newcomers who bring 30
        // commands each, then plain newcomers, and Ben last.
        Task[] all =
        [
            .. Enumerable.Range(2, 20).Select(i => Ask($"{i}", "crowd", 10)), .. Enumerable.Range(70, 20).Select(i => Ask($"{i}", "new, much", 10, commands: 30)),
            .. Enumerable.Range(40, 20).Select(i => Ask($"{i}", "new", 10)), .. Enumerable.Range(0, 3).Select(_ => Ask("1", "ben", 100)),
        ];
        goOn();
        await Task.WhenAll(all);
        // Ben has used 100, and 300 before his third turn, and still goes before newcomers who
        // have used nothing. Newcomers with many commands come after the plain ones, and the crowd
        // with its 1,000 comes last.
        Assert.Equal(["ben", "ben", "ben", .. new[] { "new", "new, much", "crowd" }.SelectMany(static who => Enumerable.Repeat(who, 20))], order);

        Task Ask(string player, string what, int work, int commands = 0) => turns.Take(new("school", WaitingLine.Kinds.Game, player), () =>
        {
            order.Add(what);
            // Added within the turn, so Turns sees it as the cost of this player's work.
            _work += work;
            return true;
        }, _test, commands);
    }

    [Fact]
    public async Task Who_comes_just_as_the_work_ends_has_their_turn()
    {
        Turns turns = new(static () => 0);
        for (int i = 0; i < 5000; i++)
        {
            // Each turn is awaited before the next is asked for, so the line runs empty 5,000
            // times. A newcomer who was overlooked just then would wait in vain and fail by the 30
            // seconds.
            await turns.Take(new("home", WaitingLine.Kinds.Game, "1"), static () => true, _test).WaitAsync(TimeSpan.FromSeconds(30), _test);
            // A pause of changing length, so that the next one comes at different moments of the
            // line's ending.
            Thread.SpinWait(i % 200);
        }
    }

    [Fact]
    public async Task A_whole_school_comes_in_and_a_line_of_ones_own_is_for_players()
    {
        Turns turns = new(() => _work);
        Action goOn = Hold(turns, "1");
        // All 500 wait at one address and have no player yet. WhenAll would throw if a single one
        // were turned away.
        Task[] all = [.. Enumerable.Range(0, 500).Select(_ => turns.Take(new("school", WaitingLine.Kinds.SignIn), static () => true, _test))];
        goOn();
        await Task.WhenAll(all);

        // A key leads to a player only if it is whole: the second has its last letter exchanged
        // for one that surely differs, the third isn't formed like a key, and the last is empty.
        Assert.Equal([Player, null, null, null],
            new[] { session, session[..^1] + (session[^1] == '0' ? '1' : '0'), "1.2.3", "" }.Select(world.Keys.PlayerOf));
    }

    [Fact]
    public void Who_takes_least_of_what_waits_is_given_up()
    {
        Burden all = new(100);
        List<string> gone = [];
        // Each part leaves its name when it is given up, so the list shows who went and how often.
        Dictionary<string, Burden.Part> parts = new[] { "slow", "quick", "small" }.ToDictionary(static who => who, who => all.Begin(() => gone.Add(who)));
        // Slow and quick together come to 115, over the limit of 100. A negative number gives
        // back: quick has passed on 55, slow nothing at all.
        parts["slow"].Hold(60);
        parts["quick"].Hold(55);
        parts["quick"].Hold(-55);
        parts["small"].Hold(30);
        parts["quick"].Hold(60);
        // Slow goes on although it takes nothing, and may still be named only once. Quick holds
        // more than small, yet both are spared.
        parts["slow"].Hold(50);
        Assert.Equal(["slow"], gone);
    }

    /// <summary>Somebody at the school has a turn until the returned action is called.</summary>
    static Action Hold(Turns turns, string player)
    {
        ManualResetEventSlim begun = new(), goOn = new();
        // On a thread of its own, because the work blocks until it is let go and the caller has to
        // go on.
        _ = Task.Run(() => turns.Take(new("school", WaitingLine.Kinds.Game, player), () =>
        {
            begun.Set();
            // Makes this turn an expensive one, so the player who held it stands behind others of
            // the same address.
            _work += 2 * Bounds.MostAsked;
            return goOn.Wait(TimeSpan.FromSeconds(30), _test);
        }, _test), _test);
        // Returns only when the turn has begun; otherwise what a test lines up next could run
        // first.
        Assert.True(begun.Wait(TimeSpan.FromSeconds(30), _test));
        return goOn.Set;
    }

    [Fact]
    public void A_feature_that_fails_on_a_new_day_keeps_nobody_out()
    {
        // On only for this one command, the first of the player's day, which makes the new-day
        // features run.
        AFault.Comes = true;
        int code = Code("LogSession");
        AFault.Comes = false;
        Row mine = new GameObject(world.Database, "user", Player).Personal;
        // What the failing feature wrote before it threw is undone, while the feature beside it
        // keeps what it wrote, and the command succeeds.
        Assert.Equal((ReplyCode.Success, false, true), (code, mine.Columns.ContainsKey("half"), mine.Columns.ContainsKey("whole")));
        Assert.Contains(log, static line => line.Contains(nameof(AFault)) && line.Contains("misspelt"));
    }

    [Theory]
    [InlineData("BingoGameEnd")]
    [InlineData("BingoGameQuit")]
    public void A_feature_that_fails_after_a_round_takes_it_from_nobody(string command)
    {
        (string, string)[] round = [("bingoRoomsExchange", "2"), ("bingoRoomsType", "1"), ("bingoRoomType", "1")];
        Assert.Equal(ReplyCode.Success, Code("BingoGameBegin", [.. round, ("cardCount", "1")]));
        // Lets the round last two minutes on the test's clock before it ends.
        time.Advance(TimeSpan.FromMinutes(2));
        AFault.Comes = true;
        string reply = Answer(command, [.. round, ("card_results", "[]"), ("daubs", "10"), ("luckyShotsUsed", "0"), ("doubleXP", "0")]);
        AFault.Comes = false;
        GameObject me = new(world.Database, "user", Player);
        Assert.Equal((ReplyCode.Success, false), (Values.Int(Json.ParseMap(reply)!["code"]), Round.IsOn(me)));
        // Neither what the failing effect wrote at once nor what it put off for afterwards is
        // kept; only the effect beside it has left something.
        Assert.Equal(["whole"], new[] { "half", "given", "whole" }.Where(me.Personal.Columns.ContainsKey));
        // The row it made is gone, the power-ups it cleared are back, and its part of the reply is
        // not sent.
        Assert.Empty(me["friends"]);
        Assert.True(me["power_ups"].Count > 1);
        Assert.DoesNotContain("unpaid", reply);
        Assert.Contains(log, static line => line.Contains(nameof(AFaultAfterRounds)) && line.Contains("misspelt"));
    }

    /// <summary>
    /// Fails in the same way whether the round is finished or left, so one test covers both
    /// commands.
    /// </summary>
    sealed class AFaultAfterRounds : RoundEffect
    {
        public override void Apply(RoundReport report) => Fail();

        public override void Left(Round round) => Fail();

        /// <summary>
        /// Touches one thing of each kind before it throws: a column, a new row, a whole set, the
        /// reply and the work put off. The test looks at each of them.
        /// </summary>
        void Fail()
        {
            if (!AFault.Comes)
                return;
            Me.Personal["half"] = 1;
            Me["friends"]["made"]["since"] = 1;
            Me["power_ups"].Clear();
            Reply["unpaid"] = 1;
            Call.Afterwards.Add(() => Me.Personal["given"] = 1);
            // A refusal, where the fault of the new day throws a FormatException: here even a
            // refusal must not make the player's command fail.
            throw new Refusal(ReplyCode.Refused, "a setting is misspelt");
        }
    }

    /// <summary>
    /// Writes its mark at either end of a round, to show that other effects still run and keep
    /// their changes.
    /// </summary>
    sealed class BesideAFaultAfterRounds : RoundEffect
    {
        public override void Apply(RoundReport report) => Left(report.Round);

        public override void Left(Round round)
        {
            if (AFault.Comes)
                Me.Personal["whole"] = 1;
        }
    }

    /// <summary>Comes before all others.</summary>
    sealed class AFault : NewDay
    {
        public static bool Comes { get; set; }

        public override void Begin(int day)
        {
            if (!Comes)
                return;
            // Written before the throw, so that there is something to undo.
            Me.Personal["half"] = 1;
            throw new FormatException("A setting is misspelt.");
        }
    }

    /// <summary>
    /// Shows that the features behind the failing one still have their turn on the new day.
    /// </summary>
    sealed class BesideTheFault : NewDay
    {
        public override void Begin(int day)
        {
            if (AFault.Comes)
                Me.Personal["whole"] = 1;
        }
    }

    [Fact]
    public void What_players_write_to_the_desk_and_what_goes_wrong_is_kept_whole_but_not_without_end()
    {
        string about = Json.Write(new Map { ["tags"] = new List<object?> { "vip_4" } }), details = new('x', Bounds.LongestError);
        // Five more than are kept, so the oldest have to make room.
        for (int i = 0; i < Bounds.MostNotes + 5; i++)
        {
            Assert.Equal(ReplyCode.Success, Code("SupportSendEmail", ("message", $"Help {i}"), ("about", about), ("version", "1.24"), ("platform", "")));
            // Four letters over the bound; exactly those have to be cut off.
            Assert.Equal(ReplyCode.Success, Code("ErrorLog", ("command", $"Oops {i}"), ("value", "1"), ("details", details + "more")));
        }
        GameObject me = new(world.Database, "user", Player);
        Assert.Equal((Bounds.MostNotes, about), (me["support_notes"].Count, me["support_notes"].Last().Text("about")));
        // The last report is the newest. "Oops 24" comes from the last pass, MostNotes + 4, so
        // this line must change together with that bound.
        Assert.Equal((Bounds.MostErrors, details, "Oops 24"), (me["error_reports"].Count, me["error_reports"].Last().Text("details"), me["error_reports"].Last().Text("error")));
    }

    [Fact]
    public async Task Who_never_came_back_leaves_little()
    {
        // Three players: the first stays away and returns at the very end, the second comes back
        // in between, the third never does.
        string[] all = [session, .. Enumerable.Range(0, 2).Select(_ => SignIn("1.1.1.1").Auth)], players = [.. all.Select(key => $"{world.Accounts.Player(key)}")];
        foreach (string key in all)
        {
            session = key;
            Litter();
        }
        int[] before = [.. players.Select(Replies)];
        time.Advance(TimeSpan.FromHours(2));
        // Only the second player comes back; the command also gives the server an occasion to tidy
        // up after the others.
        session = all[1];
        Code("LogSession");
        await Until(() => Replies(players[2]) < before[2]); // no game asks for all of them any more
        // After two hours just the stored replies shrink: the picture alone has 100,000 bytes and
        // is still there.
        Assert.True(Bytes(players[0]) > 100_000);
        time.Advance(TimeSpan.FromHours(24));
        Code("LogSession");
        // Less than 50,000 can't include the picture, so after a day more it has gone as well.
        await Until(() => Bytes(players[0]) < 50_000 && Bytes(players[2]) < 50_000);
        Assert.True(Bytes(players[1]) > 100_000); // has come back
        GameObject left = new(world.Database, "user", players[0]);
        // The player no longer names the picture, and a mark remains that one is wanted.
        Assert.Equal(("", 1), (left.Main.Text("own_image"), left.Personal.Int("picture_wanted")));
        session = all[0];
        Assert.Equal(ReplyCode.Success, Code("AvatarUpload"));
        left = new(world.Database, "user", players[0]);
        // A new upload names a picture again and takes the mark away.
        Assert.Equal((true, 0), (left.Main.Text("own_image").Length > 0, left.Personal.Int("picture_wanted")));

        // The tidying runs beside the commands, so the state is asked for up to 600 times, 50
        // milliseconds apart, half a minute in all, and then checked once more.
        async Task Until(Func<bool> isSo)
        {
            for (int tries = 0; tries < 600 && !isSo(); tries++)
                await Task.Delay(50, _test);
            Assert.True(isSo());
        }

        int Replies(string player) => Values.Int(world.Database.Value("select ifnull(sum(octet_length(reply)), 0) from done where player = ?1", player));

        void Litter()
        {
            // Five batches of 100 commands each, LogSession first. Each has a new id, so a reply
            // is kept for each until the bound is reached.
            for (int i = 0; i < 5; i++)
                Answer(Envelope.Batch, (Envelope.Batches, Json.Write(Enumerable
                    .Repeat(new Map { [Envelope.Command] = "SchedulerSync", ["hindsight"] = 9_999_999, ["foresight"] = 9_999_999 }, 99)
                    .Prepend(new() { [Envelope.Command] = "LogSession" }))));
            // Measured before the picture is uploaded, whose 100,000 bytes would count here, too.
            Assert.InRange(Bytes(Player), 10_000, Bounds.LettersOfReplies + 10_000);
            Code("ErrorLog", ("command", "Oops"), ("value", "1"), ("details", new('x', Bounds.LongestError)));
            Assert.Equal(ReplyCode.Success, Code("AvatarUpload"));
        }

        // Adds up what the player takes in rows, stored replies and pictures, in bytes and not in
        // letters. A sum over no rows is null in SQL, hence the zeros.
        long Bytes(string player) => Values.Long(world.Database.Value("""
            select (select ifnull(sum(octet_length(data)), 0) from rows where object = 'user' and id = ?1) +
                (select ifnull(sum(octet_length(codes) + ifnull(octet_length(reply), 0)), 0) from done where player = ?1)
                + (select ifnull(sum(octet_length(picture)), 0) from pictures where player = ?1)
            """, player));
    }

    [Fact]
    public void A_reply_that_comes_again_shows_only_what_the_player_may_see_now()
    {
        Call call = Begin();
        // Saved before the passcode is touched, so that Ann is a member when the team's change is
        // looked at.
        call.Get("user", Ann).Main["alliance"] = 2000001;
        call.Save();
        call.Get("alliance", "2000001").Personal["passcode"] = "OLD";
        call.Save();
        // What is stored for a later reply tells what has changed without the passcode itself.
        string stored = Json.Write(call.Changes.Stored([]));
        Assert.DoesNotContain("OLD", stored);
        call = Begin();
        call.Get("alliance", "2000001").Personal["passcode"] = "NEW";
        call.Save();
        // The value is looked up when the reply is made again, so Ann gets the new passcode and
        // not the one from the time of the command.
        Assert.Contains("NEW", Again());
        call = Begin();
        call.Get("user", Ann).Main["alliance"] = 0;
        call.Save();
        // She has left the team, so the same stored reply no longer shows her the passcode.
        Assert.DoesNotContain("NEW", Again());

        Call Begin() => new(world, int.Parse(Ann), new(new Dictionary<string, string>()), new(world, Ann));
        // Reads the stored text and begins a call anew each time, so nothing from an earlier look
        // is used.
        string Again() => Json.Write(new Changes(world, Ann).Again(Json.ParseMap(stored)!, Begin().Get));
    }

    [Fact]
    public void Strangers_push_out_no_letter_of_a_friend()
    {
        Call call = new(world, int.Parse(Ann), new(new Dictionary<string, string>()), new(world, Ann));
        GameObject box = call.Get("user", Ann);
        // Without the friendship Ben would be a stranger like the rest.
        Friendship.Begin(box, call.Get("user", Ben), call);
        // The friend's letters come first and are the oldest, so dropping simply by age would take
        // them before all others.
        for (int i = 0; i < 100; i++)
            Mailbox.Put(box, Mailbox.Received, Ben, Ann, $"{i}", 0);
        // Each letter comes from another number, so a bound for each sender alone would not hold
        // them back.
        for (int stranger = 0; stranger < 400; stranger++)
            Mailbox.Put(box, Mailbox.Received, $"{200_000_000 + stranger}", Ann, "Buy!", 0);
        // The box is full to its bound, and all of Ben's hundred letters are still in it.
        Assert.Equal((Bounds.MostLetters, 100), (box["messages"].Count, box["messages"].Count(static letter => letter.Text("sender") == Ben)));
    }

    [Fact]
    public void Who_comes_and_goes_pushes_out_little_of_what_a_room_has_said()
    {
        const int Most = 24;
        ChatHistory history = new(world.Database);
        // Ann fills the room to its bound, and each of her lines has a key by which it can be
        // found.
        for (int i = 0; i < Most; i++)
            history.Add("team/1", Ann, $$"""{"user_id":"{{Ann}}","key":"{{i}}"}""", Most);
        // Four times as many lines as the room keeps, all from Ben and without a key.
        for (int i = 0; i < 100; i++)
            history.Add("team/1", Ben, $$"""{"user_id":"{{Ben}}","words":[]}""", Most);
        List<string> lines = history.Of("team/1");
        // Of the 24 lines that are kept, Ben's take no more than half, 12, however many he sends.
        Assert.Equal((Most, Most / 2), (lines.Count, lines.Count(static line => line.Contains("words"))));
        // Ann's oldest lines made room, so key 0 is gone while her last, key 23, is still there.
        Assert.Equal((false, true), (history.Has(Ann, "0"), history.Has(Ann, $"{Most - 1}")));
    }

    /// <summary>
    /// Capitals and signs that can't be seen make no other name, and a Hangul filler counts like
    /// the space it looks like. A missing letter or an accent does make another name.
    /// </summary>
    [Theory]
    [InlineData("Open Doors", "open doors", true)]
    [InlineData("Open Doors", "Open\u200b Doors\ufe0f", true)]
    [InlineData("Open Doors", "Open\u3164Doors\u034f", true)]
    [InlineData("Open Doors", "Open Door")]
    [InlineData("Ole", "Ol\u00e9")]
    public void A_name_that_looks_like_another_is_no_other(string name, string other, bool isSame = false) => Assert.Equal(isSame, PlayerTexts.LookAlike(name, other));
}
