/*
 * Starts the server inside the test process and talks to it over HTTP and web sockets through a
 * Wire. Each test gets its own folder, log and server from InitializeAsync, and DisposeAsync takes
 * them down again. Commands need a session, so most of the tests sign in first, and the Wire keeps
 * the session key in Auth for the requests after that. The server writes its refusals to the
 * shared log, which tests clear after signing in so that they can count lines.
 */
using System.Net.Http;
using System.Net.WebSockets;
using GameServer;

namespace GameTests;

/// <summary>The server alone, without the game.</summary>
public sealed class ServerTests : IAsyncLifetime
{
    static CancellationToken _test => TestContext.Current.CancellationToken;

    readonly string folder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
    readonly List<string> log = [];
    GameServerHost server = null!;
    Wire wire = null!;

    public async ValueTask InitializeAsync()
    {
        // The content folder lies in the data folder, so this one call creates both.
        string content = Directory.CreateDirectory(Path.Combine(folder, "content")).FullName;
        File.WriteAllText(Path.Combine(content, "hello.txt"), "hello");
        // MostBytes is low enough that the endless forms below go far beyond it.
        server = await GameServerHost.Start(new() { DataFolder = folder, ContentFolder = content, Log = log.Add, MostBytes = 100_000 });
        wire = new(server.Address);
    }

    public async ValueTask DisposeAsync()
    {
        // The folder goes last, because the server has its database open in there until it is
        // disposed.
        wire.Dispose();
        await server.DisposeAsync();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task A_picture_arrives_whole()
    {
        // The picture is twice as long as MostBytes, which must not cut what the server sends.
        byte[] picture = new byte[200_000];
        new Random(1).NextBytes(picture);
        // The row is written straight into the server's database. Without pooling the file is
        // closed with the connection; a pooled one would keep it open and could hinder deleting
        // the folder.
        using (Microsoft.Data.Sqlite.SqliteConnection store = new($"Data Source={Path.Combine(folder, "players.db")};Pooling=False"))
        {
            store.Open();
            using var add = store.CreateCommand();
            add.CommandText = "insert into pictures values ('1', '1-a.png', ?1)";
            add.Parameters.AddWithValue("?1", picture);
            add.ExecuteNonQuery();
        }
        using HttpClient http = new(SystemProxy.Handler());
        Assert.Equal(picture, await http.GetByteArrayAsync(new Uri(server.Address, "content/pictures/1-a.png"), _test));
        Assert.Equal(404, await wire.Status("content/pictures/2-a.png"));
    }

    [Fact]
    public async Task A_whole_school_gets_the_tables_at_once_whoever_has_asked_before_and_gone()
    {
        using HttpClient http = new(SystemProxy.Handler(), disposeHandler: true) { Timeout = TimeSpan.FromSeconds(60) };
        // These 200 replies are dropped after their headers, with the body unread. If the server
        // went on counting them as waiting, the 300 that follow would find too little room.
        for (int i = 0; i < 20; i++)
            await Task.WhenAll(Enumerable.Range(0, 10).Select(async _ => (await Ask()).Dispose()));
        HttpResponseMessage[] all = await Task.WhenAll(Enumerable.Range(0, 300).Select(_ => Ask()));
        // Proves that the test asks for enough: together the replies are longer than what may wait
        // at once, so the server has to cope with more than the bound.
        Assert.True(all.Sum(static reply => reply.Content.Headers.ContentLength) > Bounds.AllWaiting);
        // The replies are read one after the other, so the last ones stay unread for as long as
        // all the others take.
        foreach (HttpResponseMessage reply in all)
            await reply.Content.CopyToAsync(Stream.Null, _test); // throws where it was cut

        // Returns as soon as the headers are there, so the body is still on its way when the
        // caller gets the reply.
        Task<HttpResponseMessage> Ask() => http.SendAsync(new(HttpMethod.Post, new Uri(server.Address, "index.php"))
        {
            Content = new FormUrlEncodedContent(Wire.Sign(new() { [Envelope.Command] = nameof(TypesGetCachable) })),
        }, HttpCompletionOption.ResponseHeadersRead, _test);
    }

    [Fact]
    public async Task Who_holds_too_much_open_loses_what_they_dont_use_and_keeps_nobody_out()
    {
        const int Most = 10;
        // The first server has to be gone before another opens the same folder. The new one takes
        // its place in the field, so DisposeAsync ends it, while the old wire still points to the
        // former address and isn't used here.
        await server.DisposeAsync();
        server = await GameServerHost.Start(new() { DataFolder = folder, MostConnections = Most });
        using Wire early = new(server.Address), late = new(server.Address);
        using ClientWebSocket listener = Socket(), padded = Socket();
        // The listener is older than all idle sockets below, but it has signed in and listens to
        // its player's messages.
        await early.Listen(listener, Values.Text((await early.SignIn())["userId"]));
        Uri chat = new($"ws://{server.Address.Authority}/chat");
        // A header of 30,000 letters has to fail at the handshake already.
        padded.Options.SetRequestHeader("More", new('x', 30_000));
        await Assert.ThrowsAsync<WebSocketException>(() => padded.ConnectAsync(chat, _test));

        // Twenty sockets where ten connections are allowed, and none of them says anything.
        ClientWebSocket[] idle = [.. Enumerable.Range(0, 2 * Most).Select(_ => Socket())];
        foreach (ClientWebSocket socket in idle)
            await socket.ConnectAsync(chat, _test);
        // The ten that came first have been closed, so listening to them throws.
        foreach (ClientWebSocket socket in idle[..Most])
            await Assert.ThrowsAsync<WebSocketException>(() => Wire.Hear(socket));
        // A newcomer still gets in, and the listener, though older than the closed ones, still
        // gets an answer to what it says.
        Assert.Equal(ReplyCode.Success, Values.Int((await late.SignIn())["code"]));
        await Wire.Say(listener, new() { ["c"] = "chatDepart", ["id"] = 1 });
        Assert.Equal("roomDeparted", (await Wire.Hear(listener))["c"]);
        Array.ForEach(idle, static socket => socket.Dispose());

        static ClientWebSocket Socket() => new() { Options = { Proxy = SystemProxy.Instance } };
    }

    [Theory]
    [InlineData("Teleport", ReplyCode.UnknownCommand, "Teleport")]
    [InlineData("LangSet", ReplyCode.BadRequest, "'lang' is missing")]
    [InlineData("GetMe", ReplyCode.NoSession, "session key", "0123456789abcdef")]
    [InlineData("GetMe", ReplyCode.NoSession, "session key", "")]
    public async Task Refusals_have_a_code_and_a_line(string command, int code, string line, string? auth = null)
    {
        await wire.SignIn();
        log.Clear();
        string own = wire.Auth;
        // Null keeps the session from signing in; an empty text is sent as it is and counts as no
        // session.
        wire.Auth = auth ?? own;
        Assert.Equal(code, Values.Int((await wire.Send(command))["code"]));
        // Exactly one line for the refusal, and the player's own session key must not be in it.
        Assert.Contains(line, Assert.Single(log));
        Assert.DoesNotContain(own, log[0]);
    }

    [Fact]
    public async Task A_changed_or_endless_form_is_refused()
    {
        await wire.SignIn();
        log.Clear();
        Dictionary<string, string> form = Wire.Sign(new() { ["c"] = "LangSet", ["auth"] = wire.Auth, ["lang"] = "en" });
        // Changed after signing, so the signature no longer fits the fields.
        form["lang"] = "fr";
        Assert.Equal(ReplyCode.WrongSignature, Values.Int((await wire.Post("index.php", form))["code"]));
        Assert.Equal(ReplyCode.TooLarge, Values.Int((await wire.Send("LangSet", fields: new() { ["lang"] = new('x', 5_000_000) }))["code"]));
        // One line for each of the two refusals.
        Assert.Equal(2, log.Count);
        // The same bounds hold for a form in sections. The letter takes two bytes in UTF-8: one of
        // them shows that the signature also fits text beyond ASCII, a million make 2,000,000
        // bytes, twenty times MostBytes.
        foreach ((int length, int code) in new[] { (1, ReplyCode.Success), (1_000_000, ReplyCode.TooLarge) })
        {
            using MultipartFormDataContent sections = [];
            foreach ((string name, string value) in Wire.Sign(new() { ["c"] = "LogSession", ["auth"] = wire.Auth, ["more"] = new('ä', length) }))
                sections.Add(new StringContent(value), name);
            Assert.Equal(code, Values.Int((await wire.Post("index.php", sections))["code"]));
        }
    }

    [Fact]
    public async Task Only_the_key_that_was_issued_opens_an_account()
    {
        Map issued = Wire.Guest(await wire.SignIn());
        string first = wire.Auth;
        // A copy of what was issued, with nothing but the key changed. The refusal must not carry
        // a session.
        Map wrong = await wire.SignIn(new(issued) { ["authKey"] = "0" });
        Assert.Equal(ReplyCode.WrongKey, Values.Int(wrong["code"]));
        Assert.False(wrong.ContainsKey("auth"));

        // Signing in with the issued key leads to the same player and gives a new session. The
        // earlier one, kept in first, ends with that.
        Map again = await wire.SignIn(issued);
        Assert.Equal(issued["userId"], again["userId"]);
        Assert.Equal(1, Values.Int((await wire.Send("Null"))["code"]));
        wire.Auth = first;
        Assert.Equal(ReplyCode.NoSession, Values.Int((await wire.Send("Null"))["code"]));
        string key = Values.Text(issued["authKey"]);
        Assert.DoesNotContain(key, string.Join('\n', log));
        // Searches the raw bytes of the database and of what lies beside it under the same name,
        // so the key may not be stored in plain text anywhere in them.
        Assert.All(Directory.GetFiles(folder, "players*"), file => Assert.False(Bytes(file).AsSpan().IndexOf(System.Text.Encoding.ASCII.GetBytes(key)) >= 0));
    }

    static byte[] Bytes(string file)
    {
        using FileStream open = new(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        // The server still has these files open, so they are opened with sharing for reading and
        // writing; otherwise opening could fail.
        byte[] content = new byte[open.Length];
        open.ReadExactly(content);
        return content;
    }

    /// <summary>
    /// The database lies right above the content folder, so a path that gets one step up would
    /// reach it. Only the first case names a file that may be fetched.
    /// </summary>
    [Theory]
    [InlineData("content/hello.txt", 200)]
    [InlineData("content/../players.db")]
    [InlineData("content/%2e%2e/players.db")]
    [InlineData("content/..%2fplayers.db")]
    [InlineData("content//etc/hostname")]
    [InlineData("content/")]
    public async Task Downloads_stay_in_their_folder(string path, int status = 404) => Assert.Equal(status, await wire.Status(path));

    [Fact]
    public async Task A_batch_has_one_result_for_each_and_one_list_of_changes()
    {
        await wire.SignIn();
        string batch = """[{"c": "LogSession"}, {"c": "Teleport"}, {"c": "SetName", "name": "Mia", "method": "2"}, {"c": "SetName", "name": "X", "method": "2"}]""";
        string id = "first";
        // The second time the batch comes with the same id, and has to get the same codes and the
        // same changes as the first.
        for (int time = 0; time < 2; time++)
        {
            Map reply = await wire.Send("Batch", id, new() { ["batches"] = batch });
            // A command that is unknown or refused doesn't stop those behind it: each has its own
            // code in the order of the batch, and -2 is SetName's own answer to "X".
            Assert.Equal([1, ReplyCode.UnknownCommand, 1, -2], ((List<object?>)reply["batches"]!).Select(result => Values.Int(((Map)result!)["code"])));
            List<Map> rows = [.. ((List<object?>)reply["ins"]!).Select(instruction => (Map)((Map)instruction!)["data"]!)];
            Assert.Contains(rows, static row => Values.IntOrZero(row.GetValueOrDefault("c")) == 1);
            Assert.Contains(rows, static row => row.GetValueOrDefault("name") is "Mia");
        }
    }

    /// <summary>
    /// A batch as a whole succeeds even if a command in it is refused, so the odd texts within
    /// batches expect Success. A batch may hold 100 commands; 101 are refused altogether. A zero
    /// character makes the form itself bad, while a name with 10,000 accents gets as far as
    /// SetName, which answers -3.
    /// </summary>
    public static TheoryData<string, Dictionary<string, string>, int> Strange => new()
    {
        { "SetName", new() { ["method"] = "2", ["name"] = "Mia\0" }, ReplyCode.BadRequest },
        { "SetName", new() { ["method"] = "2", ["name"] = "Mia" + new string('\u0301', 10_000) }, -3 },
        { "LogSession", Enumerable.Range(0, 5000).ToDictionary(number => $"f{number}", _ => ""), ReplyCode.BadRequest },
        { "Batch", new() { ["batches"] = """[{"c": "SetName", "name": "Mia\ud800", "method": "2"}]""" }, ReplyCode.Success },
        { "Batch", new() { ["batches"] = """[{"c": "GetPlayerCard", "userId": "1\u0000", "isFacebook": 0}]""" }, ReplyCode.Success },
        { "Batch", new() { ["batches"] = Json.Write(Enumerable.Repeat(new Map { ["c"] = "Null" }, 101)) }, ReplyCode.TooLarge },
        { "Batch", new() { ["batches"] = Json.Write(Enumerable.Repeat(new Map { ["c"] = "Null" }, 100)) }, ReplyCode.Success },
    };

    [Theory]
    [MemberData(nameof(Strange), DisableDiscoveryEnumeration = true)]
    public async Task What_no_game_would_send_has_an_answer(string command, Dictionary<string, string> fields, int code)
    {
        await wire.SignIn();
        Assert.Equal(code, Values.Int((await wire.Send(command, fields: fields))["code"]));
    }
}
