using System.Net.Http.Headers;
using System.Net.WebSockets;
using System.Text;
using Common;

namespace Benchmarks;

/// <summary>Somebody who speaks to a server without the game, and may do it badly.</summary>
sealed class Visitor(Uri server) : IDisposable
{
    readonly HttpClient _http = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromSeconds(100) };
    object? _key;

    public string Auth { get; private set; } = "";
    public string Id { get; private set; } = "";

    /// <summary>Begins as a new player.</summary>
    public async Task<Visitor> SignIn()
    {
        Dictionary<string, object?> reply = await SignIn(new() { ["isLoggedIn"] = 0 });
        if (reply.GetValueOrDefault("platforms") is Dictionary<string, object?> platforms)
            _key = ((Dictionary<string, object?>)platforms["DeviceID"]!)["foreignAuth"];
        return this;
    }

    /// <summary>A game that starts is nobody's until it has signed in.</summary>
    public void Leave() => Auth = "";

    /// <summary>Signs in once more, as a game does whenever it starts.</summary>
    public async Task<Visitor> ComeBack()
    {
        await SignIn(new() { ["isLoggedIn"] = 1, ["userId"] = Id, ["authKey"] = _key });
        return this;
    }

    async Task<Dictionary<string, object?>> SignIn(Dictionary<string, object?> device)
    {
        string credentials = Convert.ToBase64String(Json.Bytes(new Dictionary<string, object?> { ["DeviceID"] = device }));
        Dictionary<string, object?> reply = Json.ParseMap(await Post("authPE.php", new() { [Envelope.Payload] = credentials }))!;
        (Auth, Id) = (Values.Text(reply.GetValueOrDefault("auth")), Values.Text(reply.GetValueOrDefault("userId")));
        return reply;
    }

    /// <summary>Comes in as soon as the server takes one more.</summary>
    public async Task<Visitor> Arrive(CancellationToken stop = default)
    {
        while (Auth.Length == 0)
        {
            await SignIn();
            await Task.Delay(Auth.Length == 0 ? 500 : 0, stop);
        }
        return this;
    }

    /// <summary>Says to be somebody whom the server has never seen.</summary>
    public Visitor Pretend()
    {
        Auth = Guid.NewGuid().ToString("N");
        return this;
    }

    public Task<string> Send(string command, params (string Name, string Value)[] fields)
    {
        Dictionary<string, string> form = fields.ToDictionary();
        (form[Envelope.Command], form[Envelope.Auth], form[Envelope.CommandId]) = (command, Auth, Guid.NewGuid().ToString("N"));
        return Post("index.php", form);
    }

    /// <summary>The same command so many times in one batch.</summary>
    public Task<string> SendBatch(int times, string command, params (string Name, string Value)[] fields)
    {
        Dictionary<string, string> one = fields.ToDictionary();
        one[Envelope.Command] = command;
        return Send(Envelope.Batch, (Envelope.Batches, Json.Write(Enumerable.Repeat(one, times))));
    }

    public async Task<string> Upload(string command, string name, byte[] file)
    {
        Dictionary<string, string> form = new() { [Envelope.Command] = command, [Envelope.Auth] = Auth, [Envelope.CommandId] = Guid.NewGuid().ToString("N") };
        form[Envelope.Signature] = Signature.Default.Of(form);
        using MultipartFormDataContent body = [];
        foreach ((string field, string value) in form)
            body.Add(new StringContent(value), field);
        ByteArrayContent content = new(file);
        content.Headers.ContentType = new MediaTypeHeaderValue("image/png");
        body.Add(content, name, name);
        using HttpResponseMessage reply = await _http.PostAsync(new Uri(server, "index.php"), body);
        return await reply.Content.ReadAsStringAsync();
    }

    public async Task Download(string file)
    {
        await using Stream content = await _http.GetStreamAsync(new Uri(server, file));
        await content.CopyToAsync(Stream.Null);
    }

    async Task<string> Post(string page, Dictionary<string, string> form)
    {
        form[Envelope.Signature] = Signature.Default.Of(form);
        using HttpResponseMessage reply = await _http.PostAsync(new Uri(server, page), new FormUrlEncodedContent(form));
        return await reply.Content.ReadAsStringAsync();
    }

    /// <summary>A connection to the chat, on which the player is signed in.</summary>
    public async Task<ClientWebSocket> Chat()
    {
        string reply = await Send("ChatKeyReset");
        var told = (List<object?>)Json.ParseMap(reply)!["ins"]!;
        object? key = told.OfType<Dictionary<string, object?>>().Select(static one => one.GetValueOrDefault("data") as Dictionary<string, object?>)
            .First(static row => row?.ContainsKey("chat_key") == true)!["chat_key"];
        ClientWebSocket socket = new() { Options = { Proxy = null } };
        await socket.ConnectAsync(new($"ws://{server.Authority}/chat"), default);
        await Say(socket, new() { ["c"] = "auth", ["userId"] = Id, ["key"] = key });
        return socket;
    }

    /// <summary>Is in the chat, and looks for letters and friends when somebody wants it, with the rests that the game has between two.</summary>
    public async Task Listen(CancellationToken stop)
    {
        using ClientWebSocket socket = await Chat();
        byte[] part = new byte[65536];
        Action letters = Sparingly(() => Send("MessagesSync", ("afterTime", "-1"), ("sendProfiles", "0"))), friends = Sparingly(() => Send("FriendsListSync"));
        try
        {
            while (true)
            {
                string message = Encoding.UTF8.GetString(part, 0, (await socket.ReceiveAsync(part, stop)).Count);
                if (message.Contains("MSG_SYNC"))
                    letters();
                if (message.Contains("friendsSync"))
                    friends();
            }
        }
        catch (OperationCanceledException) { }

        Action Sparingly(Func<Task> ask)
        {
            bool rests = false, isAskedAgain = false;
            double rest = 1;
            return () =>
            {
                isAskedAgain = true;
                if (!rests)
                    _ = Ask();
            };

            async Task Ask()
            {
                for (rests = true; isAskedAgain && !stop.IsCancellationRequested; rest = isAskedAgain ? Math.Min(2 * rest, 32) : 1)
                {
                    isAskedAgain = false;
                    await ask();
                    await Task.Delay(TimeSpan.FromSeconds(rest), CancellationToken.None);
                }
                rests = false;
            }
        }
    }

    public static Task Say(ClientWebSocket socket, Dictionary<string, object?> message, CancellationToken stop = default) =>
        socket.SendAsync(Json.Bytes(message), WebSocketMessageType.Text, true, stop);

    public void Dispose() => _http.Dispose();
}
