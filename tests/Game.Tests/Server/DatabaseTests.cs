/*
 * Starts real servers and databases on a folder of the test's own and checks that players keep
 * what they had when the file is damaged, foreign, shared, or marked with a lower data version.
 * The usual path is to let a server write the data and stop, change the file behind its back, then
 * start again on the same folder and look at replies, files and log. Three tests compare times
 * instead; their limits are multiples of a time measured in the same run, so they hold on slow and
 * fast machines.
 */
using System.Diagnostics;
using GameServer;

namespace GameTests;

/// <summary>What lies on the disk of a player who did nothing wrong.</summary>
public sealed class DatabaseTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no case sees the folder or the log of
    /// another.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("store").FullName;
    readonly List<string> log = [];

    public void Dispose() => Directory.Delete(folder, recursive: true);

    string Players => Path.Combine(folder, "players.db");

    /// <summary>
    /// One whole life of a server: start, sign in, one command, stop. The wire and then the server
    /// are disposed before the caller gets the reply, so the files can be read and replaced
    /// afterwards. Null signs in a new guest, and a guest from an earlier reply comes back to the
    /// same account.
    /// </summary>
    async Task<Map> Play(Map? guest)
    {
        await using GameServerHost server = await GameServerHost.Start(new() { DataFolder = folder, Log = log.Add });
        using Wire wire = new(server.Address);
        Map reply = await wire.SignIn(guest);
        await wire.Send("LogSession");
        return reply;
    }

    [Theory]
    [InlineData("cut")]
    [InlineData("empty")]
    [InlineData("header")]
    [InlineData("page")]
    [InlineData("row")]
    [InlineData("column")]
    [InlineData("twice")]
    public async Task Damaged_data_is_as_it_was_before(string damage)
    {
        Map guest = Wire.Guest(await Play(null));
        byte[] whole = File.ReadAllBytes(Players), damaged = [.. whole];
        // The cases hit different layers. "page" overwrites 200 bytes from offset 8192, "row"
        // spoils the JSON of a guest inside a sound database, "column" alters a column's name in
        // the schema, and "header" and "twice" fall to the default, which flips a bit in SQLite's
        // signature. Where a searched text is absent, IndexOf gives -1 and the test fails by
        // exception, so it can't pass without having done damage.
        switch (damage)
        {
            case "cut": damaged = whole[..(whole.Length / 2)]; break;
            case "empty": damaged = []; break;
            case "page": damaged.AsSpan(4096 * 2, 200).Fill(0x55); break;
            case "row": damaged[damaged.AsSpan().IndexOf("{\"name\":\"Guest"u8)] = (byte)'?'; break;
            case "column": damaged[damaged.AsSpan().IndexOf("session blob"u8)] = (byte)'c'; break;
            default: damaged[3] ^= 1; break;
        }
        File.WriteAllBytes(Players, damaged);
        // With the copy spoilt as well there is nothing to restore from, which is why this case
        // alone expects NoAccount below.
        if (damage == "twice")
            File.WriteAllBytes(Players + ".copy", damaged);

        Map again = await Play(guest);
        Assert.Equal(damage == "twice" ? ReplyCode.NoAccount : 1, Values.Int(again["code"]));
        // The damaged bytes are laid aside unchanged, so that whoever runs the server can still
        // try to rescue something from them.
        Assert.Equal(damaged, File.ReadAllBytes(Players + ".damaged"));
        Assert.Contains(log, static line => line.Contains("was damaged"));
    }

    /// <summary>Somebody has put it there by mistake. What players have is the copy then, which the next end would write over.</summary>
    [Theory]
    [InlineData("create table songs (id integer primary key, title text); insert into songs (title) values ('Daub it')")]
    [InlineData("pragma user_version = 7")]
    public async Task A_good_file_of_another_program_is_laid_aside(string sql)
    {
        Map guest = Wire.Guest(await Play(null));
        File.Delete(Players);
        // Without pooling, disposing the connection closes the file; a pooled one could still hold
        // it while its bytes are read and the server moves it.
        using (Microsoft.Data.Sqlite.SqliteConnection other = new($"Data Source={Players};Pooling=False"))
        {
            other.Open();
            using var make = other.CreateCommand();
            make.CommandText = sql;
            make.ExecuteNonQuery();
        }
        byte[] theirs = File.ReadAllBytes(Players);
        // Code 1 for the guest of the first run means that the account came back from the copy,
        // since the file in its place knew nothing of it.
        Assert.Equal(1, Values.Int((await Play(guest))["code"]));
        Assert.Equal(theirs, File.ReadAllBytes(Players + ".other"));
        Assert.Contains(log, static line => line.Contains("is the file of another program"));
    }

    [Fact]
    public async Task What_can_not_be_kept_is_told_in_a_sentence()
    {
        // A directory under the database's name keeps the file from being opened or created,
        // whatever rights the test runs with.
        Directory.CreateDirectory(Players);
        var error = await Assert.ThrowsAsync<StoreException>(() => Play(null));
        Assert.Equal($"Nothing can be saved in {folder}: the folder can't be written to.", error.Message);
    }

    [Fact]
    public async Task Two_servers_can_share_the_data()
    {
        await using GameServerHost one = await GameServerHost.Start(new() { DataFolder = folder }), other = await GameServerHost.Start(new() { DataFolder = folder });
        using Wire first = new(one.Address), second = new(other.Address);
        await first.SignIn();
        // The second server accepts a sign-in made at the first, so both write for the same
        // player, which is where they would get in each other's way.
        second.Auth = first.Auth;
        await Play(first); // the first ones take longest
        long start = Stopwatch.GetTimestamp();
        await Play(first);
        await Play(second);
        TimeSpan apart = Stopwatch.GetElapsedTime(start);
        start = Stopwatch.GetTimestamp();
        await Task.WhenAll(Play(first), Play(second));
        TimeSpan together = Stopwatch.GetElapsedTime(start);
        // Both figures stand for 200 commands. If they take 200 ms one after another, up to a
        // second is accepted side by side; waiting long for each other's locks would go beyond
        // that.
        Assert.True(together < apart * 5, $"{together} in place of {apart}");

        // Hides the class's method of the same name: here it sends 100 commands over a wire that
        // is already signed in.
        static async Task Play(Wire wire)
        {
            for (int i = 0; i < 100; i++)
                Assert.Equal(1, Values.Int((await wire.Send("LogSession"))["code"]));
        }
    }

    [Fact]
    public void To_look_for_leftovers_the_chat_is_not_read_once_for_each_guest()
    {
        long start = Stopwatch.GetTimestamp();
        using Database database = new(folder, static _ => { }) { RowSets = null! };
        // Gives 1000 guests a row each and the chat 1000 times 30 lines. One pass reads 30,000
        // lines, but a pass for each guest would read 30 million, far outside the limit below.
        database.Run("""
            with recursive n(i) as (select 1 union all select i + 1 from n where i < 1000) insert into accounts (id, key, created) select i, '', 0 from n;
            insert into rows (object, id, row_set, key, data) select 'user', id, 'days', 'seen', '{"day":0}' from accounts;
            insert into chat (room, line) select 'global/en', json_object('user_id', one.id || '') from accounts one, accounts line where line.id <= 30
            """);
        // Starts at the largest value, so that the comparison fails if the wait below runs out
        // before the time was taken.
        TimeSpan writing = Stopwatch.GetElapsedTime(start), looking = TimeSpan.MaxValue;
        using ManualResetEventSlim done = new();
        // The two calls of Beside stand around Look, so the clock covers what Look queues in
        // between. This relies on queued work running in the order it was given.
        database.Beside(_ => start = Stopwatch.GetTimestamp());
        new Leftovers(database).Look(Seconds.Day);
        database.Beside(_ =>
        {
            looking = Stopwatch.GetElapsedTime(start);
            done.Set();
        });
        done.Wait(TimeSpan.FromMinutes(1), TestContext.Current.CancellationToken);
        Assert.True(looking < 20 * writing, $"{looking} for what was written in {writing}");
    }

    [Fact]
    public void What_an_older_version_has_done_stays_known()
    {
        // Opening creates the present tables; the old one is then added and the version set back
        // to 3, so that the next opening has to carry the reply over.
        using (Database older = Open())
            older.Run("""
                create table replies (player, command, at, reply);
                insert into replies values (1, 'once', 1, '{"code":1,"batches":[{"code":-3},{"code":1,"won":5}],"ins":[]}');
                pragma user_version = 3
                """);
        using Database database = Open();
        Assert.Contains("won", Json.Write(new Replies(database).Find(1, "once")));
        // Without the stored reply, the answer is put together from the codes that were kept: -3
        // and 1 remain, while "won" and "ins" are gone.
        database.Run("update done set reply = null");
        Assert.Equal("""{"code":1,"batches":[{"code":-3},{"code":1}]}""", Json.Write(new Replies(database).Find(1, "once")));

        Database Open() => new(folder, static _ => { }) { RowSets = null! };
    }

    /// <summary>Pictures had twenty pieces and more, and levels took less experience.</summary>
    [Fact]
    public void What_was_found_and_learnt_in_an_older_version_is_worth_as_much()
    {
        using (Database older = new(folder, static _ => { }) { RowSets = null! })
        {
            foreach ((string rowSet, int key, string column, int amount) in new[]
                     {
                         ("bingo_episode_items", 402, "amount", 3), ("bingo_episode_items", 417, "amount", 1), ("bingo_episode_items", 420, "amount", 2),
                         ("bingo_episode_items", 112, "amount", 1), ("currencies", 1, "amount", 5000), ("currencies", 2, "amount", 5000),
                         ("payouts_milestones", 1, "last_claim_target", 4890),
                     }.Concat(Enumerable.Range(601, 20).Select(static key => ("bingo_episode_items", key, "amount", 1))))
                older.Run("insert into rows (object, id, row_set, key, data) values ('user', '1', ?1, ?2, ?3)", rowSet, $"{key}", $$"""{"type":{{key}},"{{column}}":{{amount}}}""");
            // Marks the rows as old data, without which the next opening would leave them as they
            // are.
            older.Run("pragma user_version = 5");
        }
        using Database database = new(folder, static _ => { }) { RowSets = null! };
        // A picture now has 16 pieces, and those beyond fill the lowest gaps: 417 becomes 401, and
        // 420 becomes 403 with its amount of 2, because 402 is taken. Of 601 to 620 the last four
        // find no gap and go. The keys have three digits each, so sorting them as text gives the
        // order of numbers.
        Assert.Equal(
        [
            ("112", """{"type":112,"amount":1}"""), ("401", """{"type":401,"amount":1}"""), ("402", """{"type":402,"amount":3}"""),
            ("403", """{"type":403,"amount":2}"""), .. Enumerable.Range(601, 16).Select(static key => ($"{key}", $$"""{"type":{{key}},"amount":1}""")),
        ], database.Rows("user", "1", ["bingo_episode_items"]).Select(static row => (row.Key, row.Data)).OrderBy(static row => row.Key));
        // Currency 1 stays at 5000, while currency 2 and the claimed target are raised to the new
        // scale. The last value of each row is the one that matters, as "type" was written first.
        Assert.Equal(["5000", "8300", "7970"], database.Rows("user", "1", ["currencies", "payouts_milestones"])
            .Select(static row => Values.Text(Json.ParseMap(row.Data)!.Values.Last())));
    }

    [Fact]
    public async Task Old_replies_cost_a_command_no_time()
    {
        await using GameServerHost server = await GameServerHost.Start(new() { DataFolder = folder });
        using Wire wire = new(server.Address);
        string player = Values.Text((await wire.SignIn())["userId"]);
        await Fastest(); // until its code is compiled
        double before = await Fastest();
        using (Microsoft.Data.Sqlite.SqliteConnection store = new($"Data Source={Players};Pooling=False"))
        {
            store.Open();
            using var fill = store.CreateCommand();
            // The replies belong to the player who is measured, so a search through that player's
            // rows would meet 100,000 of them. Their time is the largest int, which keeps them
            // from counting as old. The odd braces put a literal {} into the interpolated text.
            fill.CommandText = $"""
                with recursive n(i) as (select 1 union all select i + 1 from n where i < 100000)
                insert into done (player, command, at, codes, reply) select {player}, 'old' || i, {int.MaxValue}, '[1]', '{"{}"}' from n
                """;
            fill.ExecuteNonQuery();
        }
        double after = await Fastest();
        Assert.True(after < before * 3, $"{after} ms in place of {before}");

        async Task<double> Fastest() // the others may have waited for the machine
        {
            double fastest = double.MaxValue;
            for (int i = 0; i < 50; i++)
            {
                long start = Stopwatch.GetTimestamp();
                await wire.Send("LogSession");
                fastest = Math.Min(fastest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            return fastest;
        }
    }
}
