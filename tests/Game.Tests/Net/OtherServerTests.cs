/*
 * Puts the game in front of an OtherServer that gives bare or partial replies, and of one whose
 * certificate is self-signed. The first test signs in, sends a short batch and joins a chat room,
 * all from the few JSON texts in its answer function. The second test uses no Play at all, only a
 * HeadlessHost and a WebSocketWrapper whose events it collects.
 */
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace GameTests;

/// <summary>The game at a server that says no more than it has to.</summary>
public class OtherServerTests
{
    [Fact]
    public void A_server_that_says_no_more_than_it_has_to_is_understood()
    {
        List<string> posts = [];
        using OtherServer server = new(form =>
        {
            string command = form["c"]!;
            // The server answers on its own threads while the test reads the list, so adding takes
            // a lock.
            lock (posts)
                posts.Add(command);
            return command switch
            {
                "" => """{"userId": 7, "auth": "key"}""",
                "TypesGetCachable" => """
                    {"ins": [{"0": "TypeSet", "table": "settings", "data": {}},
                             {"0": "ObjDef", "object": "user", "rowSets": {"users": [], "personal": [], "stats": ["name"]}}]}
                    """,
                "ChatKeyReset" => """{"code": 1}""",
                "Batch" => """{"batches": [{"code": 1}, {"code": -3}]}""",
                _ => "{}",
            };
        }, """{"c": "roomJoined", "room": {"full_name": "hall"}}""");
        using var play = new Play(server: server.Address);
        Assert.Equal("7", Game.Me!.id);

        posts.Clear();
        Config.BatchServerRequests = true;
        List<int> codes = [];
        // Three commands meet a batch reply with only two entries: the first two get 1 and -3, and
        // the third, which has no entry, still ends, with code 0.
        for (int i = 0; i < 3; i++)
            _ = new ServerBase.Null(reply => codes.Add(reply.code));
        play.Host.Until(() => codes.Count == 3);
        Assert.Equal([1, -3, 0], codes);
        Assert.Equal(["Batch"], posts);

        // The chat address comes from the settings table, so it has to be there before the socket
        // manager starts.
        TypeSelect.Singleton.append("settings", Json.ParseMap($$"""{"1": {"name": "chat_server", "value": "ws://{{server.Address.Authority}}/"} }"""));
        SocketManager.StartSingleton();
        play.Await(() => SocketManager.ChatRooms.ContainsKey("hall"));
    }

    /// <summary>Nobody vouches for this one, so the game doesn't talk to it, and says so.</summary>
    [Fact]
    public void The_chat_asks_a_server_for_its_certificate()
    {
        using var key = ECDsa.Create();
        CertificateRequest about = new("CN=localhost", key, HashAlgorithmName.SHA256);
        using X509Certificate2 made = about.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        using X509Certificate2 certificate = X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pkcs12), null);
        using OtherServer server = new(static _ => "{}", certificate: certificate);
        using var host = new HeadlessHost();
        WebSocketWrapper socket = new($"wss://localhost:{server.Address.Port}/");
        List<string> heard = [];
        using ManualResetEventSlim closed = new();
        socket.onOpen += () => heard.Add("open");
        socket.onError += heard.Add;
        socket.onClose += closed.Set;
        socket.connect();
        Assert.True(closed.Wait(TimeSpan.FromMinutes(1), TestContext.Current.CancellationToken));
        // Exactly one thing was heard, an error that names the certificate. An "open" before it,
        // or a second error, would fail here.
        Assert.Contains("certificate", Assert.Single(heard));
    }
}
