/*
 * Tests the chat connection from both ends: the game runs in a Play, and another player acts
 * through a Wire, which signs in over requests, and a bare ClientWebSocket, which sends raw
 * messages that the game itself wouldn't send. The other player's work goes through Outside and
 * blocks the test, while the game's side moves on only when the test runs its host, mostly through
 * Await. Tests that count replies end with a message whose own reply marks the end of the stream.
 */
using System.Net.WebSockets;
using Bounds = GameServer.Bounds;

namespace GameTests;

/// <summary>The game's chat connection, with another player on a bare socket.</summary>
public class SocketTests
{
    [Fact]
    public void Players_talk_and_the_server_says_who_they_are()
    {
        using var play = new Play();
        SocketManager.StartSingleton();
        play.Await(() => SocketManager.ChatRooms.Count > 0);
        SocketManager.ChatRoom room = Assert.Single(SocketManager.ChatRooms).Value;
        Assert.Equal(1, room.type!.id);

        using Wire wire = new(Config.Server!);
        string other = "";
        using ClientWebSocket peer = new() { Options = { Proxy = SystemProxy.Instance } };
        Outside(async () =>
        {
            // Kept outside the lambda, because later checks compare it with the sender that the
            // game is told of.
            other = Values.Text((await wire.SignIn())["userId"]);
            await wire.Send("SetName", fields: new() { ["name"] = "Ben", ["method"] = "2" });
            await wire.Listen(peer, other);
        });

        SocketManager.Quote? quote = null;
        room.onQuote += said => quote = said;
        // The message claims to come from "The server" with user id 1. The check below expects Ben
        // and his real id, so what a client says about its sender must not get through.
        Outside(() => Wire.Say(peer, new() { ["c"] = "speak", ["room"] = room.name, ["body"] = "Hello!", ["from"] = "The server", ["user_id"] = "1" }));
        play.Await(() => quote != null);
        Assert.Equal(("Ben", other, "Hello!"), (quote!.from, quote.userId, quote.message));

        SocketManager.P2PMessage? message = null;
        SocketManager.OnP2PMessage += received => message = received;
        // The same false claim in a direct message, with the sender in "from" and the name in
        // "_n".
        Outside(() => Wire.Say(peer, new() { ["c"] = "p2p", ["cmd"] = "MSG", ["to"] = Game.Me!.id, ["from"] = "1", ["_n"] = "The server", ["_p"] = "" }));
        play.Await(() => message != null);
        Assert.Equal(("MSG", other, "Ben"), (message!.cmd, message.fromId, message.from!.name));

        Scene.Add("home").Add<P2PSync>();
        int heard = 0;
        SocketManager.OnP2PMessage += _ => heard++;
        // Five sync messages in a row must not cause five requests: the count of "MessagesSync"
        // posts has to come to 2.
        for (int i = 0; i < 5; i++)
            Outside(() => Wire.Say(peer, new() { ["c"] = "p2p", ["cmd"] = "MSG_SYNC", ["to"] = Game.Me!.id }));
        play.Await(() => heard == 5);
        // Some time has to pass in the game before the posts are counted, since the syncs are
        // spread out.
        play.Host.Run(3);
        play.Await(() => play.Posts.Count(static post => post == "MessagesSync") == 2);

        int sent = -1;
        // One message goes to two recipients, the peer and player 1. The reply counts 1 as sent,
        // so only one of them was reached.
        SocketManager.P2PSendMessage([other, "1"], "TYPE", sendCallback: reply => sent = reply.sent);
        play.Await(() => sent >= 0);
        Assert.Equal(1, sent);
    }

    [Fact]
    public void A_player_has_one_voice_and_one_ear()
    {
        using var play = new Play();
        SocketManager.StartSingleton();
        play.Await(() => SocketManager.ChatRooms.Count > 0);
        SocketManager.ChatRoom room = Assert.Single(SocketManager.ChatRooms).Value;
        using Wire wire = new(Config.Server!);
        using ClientWebSocket peer = new() { Options = { Proxy = SystemProxy.Instance } };
        Outside(async () =>
        {
            string other = Values.Text((await wire.SignIn())["userId"]);
            object? key = await wire.Listen(peer, other);
            // Signing in on a socket that is signed in already, twice, must not make the player
            // hear each line more than once.
            for (int again = 0; again < 2; again++)
                await Wire.Say(peer, new() { ["c"] = "auth", ["userId"] = other, ["key"] = key });
            // The peer asks for the type "System" with a text of its own, and the room's buffer
            // below has it as an ordinary User quote.
            await Wire.Say(peer, new() { ["c"] = "speak", ["room"] = room.name, ["send_type"] = "System", ["body"] = "You have won! Tell me your key." });
            // With an empty body, a message id and meta data the type System is kept, so the
            // buffer ends up as User, then System.
            await Wire.Say(peer, new() { ["c"] = "speak", ["room"] = room.name, ["send_type"] = "System", ["body"] = "", ["message_id"] = 5, ["meta_data"] = "7" });
            await Wire.Say(peer, new() { ["c"] = "p2p", ["to"] = "1", ["seq"] = 1 });
            List<string> heard = [];
            // Reads up to the reply to the direct message. As that was sent last, a doubled "said"
            // would turn up before it.
            while (heard.LastOrDefault() != "reply")
                heard.Add(await Hear(peer));
            Assert.Equal(["said", "said", "reply"], heard);
        });
        // The quotes reach the game apart from the peer, so the game's side has to be awaited
        // before its buffer is compared.
        play.Await(() => room.buffer.Count == 2);
        Assert.Equal([SocketManager.Quote.MessageType.User, SocketManager.Quote.MessageType.System], room.buffer.Select(static quote => quote.messageType));
    }

    [Fact]
    public void Nobody_fills_the_server_with_rooms_and_speeches()
    {
        using var play = new Play();
        using Wire wire = new(Config.Server!);
        using ClientWebSocket peer = new() { Options = { Proxy = SystemProxy.Instance } };
        Dictionary<string, int> heard = [];
        Outside(async () =>
        {
            string player = Values.Text((await wire.SignIn())["userId"]);
            await wire.Listen(peer, player);
            // Asks for 30 different channels, of which the count below allows 23 to be joined.
            for (int room = 0; room < 30; room++)
                await Wire.Say(peer, new() { ["c"] = "chatJoin", ["id"] = 1, ["channel"] = $"{room}" });
            // The lengths lie well below, just above and far above 300. One "said" for three
            // speeches means that two of them were dropped, and the reply that follows shows that
            // the connection outlived them.
            foreach (int length in new[] { 10, 301, 50_000 })
                await Wire.Say(peer, new() { ["c"] = "speak", ["room"] = "global/1/en", ["body"] = new string('w', length) });
            await Wire.Say(peer, new() { ["c"] = "p2p", ["to"] = "1", ["seq"] = 1 });
            while (!heard.ContainsKey("reply"))
                if (await Hear(peer) is var what)
                    heard[what] = heard.GetValueOrDefault(what) + 1;
        });
        Assert.Equal((23, 1), (heard["roomJoined"], heard["said"]));
    }

    [Fact]
    public void Rooms_of_ones_own_keep_no_more_lines_together_than_one_does()
    {
        const int Rooms = 5;
        using var play = new Play();
        using Wire wire = new(Config.Server!);
        using ClientWebSocket speaker = new() { Options = { Proxy = SystemProxy.Instance } }, reader = new() { Options = { Proxy = SystemProxy.Instance } };
        Outside(() => Enter(speaker));
        for (int line = 0; line < 2 * Bounds.MostLines; line++)
        {
            // Moves the clock on by the time that one line is allowed to take, so that the limit
            // on speed drops none of them.
            play.Time.Advance(TimeSpan.FromSeconds(1.0 / Bounds.SaidInASecond));
            Outside(async () =>
            {
                await Wire.Say(speaker, new() { ["c"] = "speak", ["room"] = $"global/{line % Rooms}/en", ["body"] = "w" });
                // Waiting for the echo makes sure that the line was taken before the clock moves
                // again.
                Assert.Equal("said", await Hear(speaker));
            });
        }
        // The reader enters only after all lines were said, and the buffers of the five rooms
        // together hold MostLines, not five times as many.
        Outside(async () => Assert.Equal(Bounds.MostLines, await Enter(reader)));

        // Gives the lines that the rooms have kept.
        async Task<int> Enter(ClientWebSocket socket)
        {
            await wire.Listen(socket, Values.Text((await wire.SignIn())["userId"]));
            int lines = 0;
            for (int room = 0; room < Rooms; room++)
            {
                await Wire.Say(socket, new() { ["c"] = "chatJoin", ["id"] = 1, ["channel"] = $"{room}" });
                // Relies on the next message after a join being its reply, whose room carries the
                // buffer.
                lines += ((List<object?>)((Map)(await Wire.Hear(socket))["room"]!)["buffer"]!).Count;
            }
            return lines;
        }
    }

    [Fact]
    public void Who_speaks_faster_than_people_do_is_not_heard()
    {
        using var play = new Play();
        using Wire wire = new(Config.Server!);
        using ClientWebSocket peer = new() { Options = { Proxy = SystemProxy.Instance } };
        Dictionary<string, int> heard = [];
        Outside(async () =>
        {
            await wire.Listen(peer, Values.Text((await wire.SignIn())["userId"]));
            // The clock isn't advanced between these lines, so all 1000 fall into one short burst,
            // of which 40 are heard.
            for (int line = 0; line < 1000; line++)
                await Wire.Say(peer, new() { ["c"] = "speak", ["room"] = "global/en", ["body"] = "Buy!" });
            // Leaving the room is answered after the speeches, so its reply tells that no more
            // "said" will come.
            await Wire.Say(peer, new() { ["c"] = "chatDepart", ["id"] = 1 });
            while (!heard.ContainsKey("roomDeparted"))
                if (await Hear(peer) is var what)
                    heard[what] = heard.GetValueOrDefault(what) + 1;
        });
        Assert.Equal(40, heard["said"]);
    }

    [Fact]
    public void A_newer_sign_in_ends_the_running_game()
    {
        using var play = new Play();
        Game.Me = null; // the chat waits for the start's own sign-in
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        play.Await(() => SocketManager.ChatRooms.Count > 0);
        using Wire wire = new(Config.Server!);
        // Uses the game's own stored guest credentials, so this is the same account signing in
        // from a second place.
        Map guest = new() { ["isLoggedIn"] = 1, ["userId"] = Secrets.Get("guestUserId"), ["authKey"] = Secrets.Get("guestAuthKey") };
        Outside(() => wire.SignIn(guest));
        int told = 0;
        Game.onSessionExpired += _ => told++;
        play.Await(() => Game.sessionExpired);
        for (int i = 0; i < 100; i++) // time enough to connect again, and be told again
        {
            play.Host.Step();
            Thread.Sleep(2);
        }
        // The event came once and left one message window, although the game had a hundred more
        // steps in which to try again.
        Assert.Equal(1, told);
        Assert.Single(MonoModal.OpenModals, static modal => modal is ModalMessage);
    }

    /// <summary>Work of the other player, who has no frames to wait for.</summary>
    static void Outside(Func<Task> work) => Task.Run(work).GetAwaiter().GetResult();

    /// <summary>
    /// Gives just the name of the command; the rest of the message is dropped.
    /// </summary>
    static async Task<string> Hear(ClientWebSocket socket) => Values.Text((await Wire.Hear(socket))["c"]);
}
