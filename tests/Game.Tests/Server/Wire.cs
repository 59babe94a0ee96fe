/*
 * Sends forms over HTTP and messages over a WebSocket, and reads the JSON that comes back. SignIn
 * has to come before Send, because it fills Auth, which goes into each command. Send signs what it
 * posts, while Post takes a form as it is, so a test can leave the signature out or spoil it.
 * Listen gets a chat key through Send and then uses Say and Hear on a socket that the caller owns.
 */
using System.Net.Http;
using System.Net.WebSockets;

namespace GameTests;

/// <summary>Speaks to a server without the game's own transport, so that it can also do it wrongly.</summary>
sealed class Wire(Uri server) : IDisposable
{
    readonly HttpClient http = new(SystemProxy.Handler());

    /// <summary>The session key that every command carries.</summary>
    public string Auth { get; set; } = "";

    /// <summary>Signs a new guest in and keeps the session key.</summary>
    public async Task<Map> SignIn(Map? guest = null)
    {
        // Without a guest, isLoggedIn is 0 and the server makes a new player; the Map from Guest
        // signs the same one in again.
        string credentials = Helpers.Base64Encode(Json.Write(new Map { ["DeviceID"] = guest ?? new() { ["isLoggedIn"] = 0 } }));
        Map reply = await Post("authPE.php", Sign(new() { ["payload"] = credentials }));
        Auth = Values.Text(reply.GetValueOrDefault("auth"));
        return reply;
    }

    /// <summary>The key that a first sign-in has brought, for the next one.</summary>
    public static Map Guest(Map reply)
    {
        Map issued = (Map)((Map)reply["platforms"]!)["DeviceID"]!;
        return new() { ["isLoggedIn"] = 1, ["userId"] = issued["foreignId"], ["authKey"] = issued["foreignAuth"] };
    }

    /// <summary>
    /// The fields are copied, so the caller's dictionary stays unchanged. A test that passes the
    /// same id twice repeats a command; otherwise each gets a fresh one.
    /// </summary>
    public Task<Map> Send(string command, string? id = null, Dictionary<string, string>? fields = null) => Post("index.php",
        Sign(new(fields ?? []) { [Envelope.Command] = command, [Envelope.Auth] = Auth, [Envelope.CommandId] = id ?? Guid.NewGuid().ToString("N") }));

    public Task<Map> Post(string page, Dictionary<string, string> form) => Post(page, new FormUrlEncodedContent(form));

    public async Task<Map> Post(string page, HttpContent form)
    {
        using HttpResponseMessage response = await http.PostAsync(new Uri(server, page), form);
        // A status outside 200 to 299 throws here, before the body is read.
        return Json.ParseMap(await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync())!;
    }

    /// <summary>
    /// The path is joined as text and left uncanonicalized, so that "../" reaches the server as
    /// written instead of being resolved by Uri.
    /// </summary>
    public async Task<int> Status(string path)
    {
        using HttpRequestMessage request = new(HttpMethod.Get, new Uri($"{server}{path}", new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true }));
        using HttpResponseMessage response = await http.SendAsync(request);
        return (int)response.StatusCode;
    }

    /// <summary>Signs the player in to the chat, and gives their key for it.</summary>
    public async Task<object?> Listen(ClientWebSocket socket, string player)
    {
        // The key comes in one of the reply's instructions, so the first row that has a chat_key
        // is taken. It must be fetched before the socket's first message, which carries it.
        var instructions = (List<object?>)(await Send("ChatKeyReset"))["ins"]!;
        object? key = instructions.Select(static instruction => (Map)((Map)instruction!)["data"]!).First(static row => row.ContainsKey("chat_key"))["chat_key"];
        await socket.ConnectAsync(new($"ws://{server.Authority}/chat"), default);
        await Say(socket, new() { ["c"] = "auth", ["userId"] = player, ["key"] = key });
        Assert.Equal("roomJoined", (await Hear(socket))["c"]);
        return key;
    }

    public static async Task<Map> Hear(ClientWebSocket socket)
    {
        using CancellationTokenSource patience = new(TimeSpan.FromSeconds(30));
        using MemoryStream message = new();
        // The stream ends with one message, however many frames it came in; after 30 seconds
        // without its end the read is cancelled.
        await WebSocketStream.CreateReadableMessageStream(socket).CopyToAsync(message, patience.Token);
        return (Map)Json.Parse(message.ToArray())!;
    }

    public static Task Say(ClientWebSocket socket, Map message) => socket.SendAsync(Json.Bytes(message), WebSocketMessageType.Binary, true, default);

    /// <summary>
    /// Changes the form it is given. The signature covers the fields present now, so they must be
    /// complete before the call.
    /// </summary>
    public static Dictionary<string, string> Sign(Dictionary<string, string> form)
    {
        form[Envelope.Signature] = Signature.Default.Of(form);
        return form;
    }

    public void Dispose() => http.Dispose();
}
