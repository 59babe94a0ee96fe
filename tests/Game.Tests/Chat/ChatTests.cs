/*
 * Lets two games talk through one server: the test itself plays Ann, and Neighbour plays Ben. What
 * is passed to Do and Get runs on Ben's side, so Room, Said and IsIn speak of his connection there
 * and of Ann's elsewhere. Those lambdas are static and get values from outside as an argument.
 * Lines travel through the server, so tests wait for a condition before they compare anything.
 */
namespace GameTests;

/// <summary>Two games at one server, whose players talk.</summary>
public class ChatTests
{
    [Fact]
    public void Every_line_arrives_once_and_in_order_while_connections_break()
    {
        using var play = new Play();
        play.MakeLayers();
        using var ben = Neighbour.InChat(play);

        const int Lines = 24;
        for (int i = 0; i < Lines; i++)
        {
            // Both must be in their room before they speak, since Room throws while there is none.
            Until(() => IsIn() && ben.Get(static _ => IsIn()));
            if (i == 12)
            {
                play.StopServer(); // which the games have not noticed yet
                play.StartServer();
            }
            Say($"ann {i}", i % 8 == 3);
            ben.Do(static (_, line) => Say(line, line.EndsWith('5')), $"ben {i}");
            play.Host.Step(0.11f);
            ben.Do(static ben => ben.Host.Step(0.11f));
        }
        // All 48 lines have to reach both, 24 from each; a lost one would keep this waiting.
        Until(() => IsIn() && Said().Length == 2 * Lines && ben.Get(static _ => IsIn() && Said().Length == 48));

        // How the two voices mix is left open, but both games must have the same mix, and each
        // speaker's lines must keep their order without gaps or repeats.
        Assert.Equal(Said(), ben.Get(static _ => Said()));
        Assert.Equal(Enumerable.Range(0, Lines).Select(static i => $"ann {i}"), Said().Where(static line => line.StartsWith('a')));
        Assert.Equal(Enumerable.Range(0, Lines).Select(static i => $"ben {i}"), Said().Where(static line => line.StartsWith('b')));

        void Until(Func<bool> condition) =>
            play.Await(condition, ben, () => $"Ann has heard {string.Join(", ", Said())}; Ben {string.Join(", ", ben.Get(static _ => Said()))}.");
    }

    [Theory]
    [InlineData("0.0.0.0")]
    [InlineData("[::]")]
    public void The_chat_of_a_server_that_listens_to_all_networks_is_found_where_the_server_is(string all)
    {
        using var play = new Play();
        play.MakeLayers();
        // These addresses mean every network to a listener and name no host to connect to, so the
        // game has to use the server's own. The setting is changed before the chat starts, which
        // is when it is needed.
        TypeSelect.Select("settings")!.firstWith("name", "chat_server")!.setOverrides(new() { ["value"] = $"ws://{all}:{play.Server!.Address.Port}/chat" });
        SocketManager.StartSingleton();
        play.Await(IsIn);
    }

    /// <summary>The connection may break right before the line, which then goes nowhere.</summary>
    static void Say(string line, bool intoTheVoid)
    {
        // The room is fetched before the connection is closed, because the list of rooms may be
        // empty afterwards. Sending must still report success, and the line has to arrive later.
        SocketManager.ChatRoom room = Room;
        if (intoTheVoid)
            SocketManager.Close();
        Assert.True(room.send(line));
    }

    [Fact]
    public void Players_write_in_the_panel_and_see_who_answers()
    {
        using var play = new Play();
        play.MakeLayers();
        using var ben = new Neighbour(play);
        ben.Do(static _ => SocketManager.StartSingleton());
        SceneObject button = Template.Create("chat/SharedChatButton", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        // Ann's chat isn't started by the test as Ben's is; she gets in with this component on the
        // button.
        button.Add<ChatUserSync>();
        play.Await(IsIn);
        ben.Do(static ben => ben.Await(IsIn));

        ben.Do(static _ => Room.send("Hello <b>Ann</b>! 🎉"));
        SceneObject dot = button.Find("area/dot")!;
        // The dot tells of an unread line, and opening the chat has to clear it.
        play.Await(() => dot.Active);
        play.Host.Tap(button.Find("area/button")!);
        play.Host.Run(1);
        Assert.False(dot.Active);

        SceneObject chat = SharedChatContainer.Instance.Object, list = chat.Find("sizer/SharedChat/paper/StateConnected/list/window/content")!;
        play.Host.Tap(chat.Find("sizer/SharedChat/paper/StateConnected/foot/write/field")!);
        play.Host.Write("Hello Ben! Who comes along?");
        play.Host.Press(Key.Enter);
        play.Await(() => list.Children.Count == 2);
        play.Host.Run(1);
        // Tags are shown as they were typed, and the emoji arrives whole.
        Assert.Equal(["Hello <b>Ann</b>! 🎉", "Hello Ben! Who comes along?"], list.Children.Select(static line => line.Find("user/bubble/text")!.Get<Text>()!.Value));
        Assert.Equal([ben.Get(static _ => Game.Me!.name), Game.Me!.name],
            list.Children.Select(static line => line.Find("user/bubble/head/name/StateInactive/text")!.Get<Text>()!.Value));
    }

    [Fact]
    public void Whom_players_block_they_see_nowhere()
    {
        using var play = new Play();
        play.MakeLayers();
        using var ben = Neighbour.InChat(play);
        string id = ben.Get(static _ => Game.Me!.id);
        SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Global);
        ben.Do(static _ => Room.send("Hello!"));
        SceneObject list = SharedChatContainer.Instance.Object.Find("sizer/SharedChat/paper/StateConnected/list/window/content")!;
        play.Await(() => list.Children.Count == 1);

        Scene.Add("Listener").Add<P2PListener>().SetField("_toastPrefab", "chat/MessageToast");
        play.Ask(done => _ = new Server.BlockUser(int.Parse(id), after: _ => done()));
        play.Host.Step();
        // The line that was already on show disappears with the block.
        Assert.Empty(list.Children);
        // Tries the other way to reach Ann, a direct message, which must raise no toast.
        ben.Do(static (_, ann) => SocketManager.P2PSendMessage(ann, "MSG"), Game.Me!.id);
        ben.Do(static ben =>
        {
            ben.Host.Run(1);
            Room.send("Are you there?");
        });
        // The second line does arrive in the buffer; it is only kept out of the list.
        play.Await(static () => Said().Length == 2);
        play.Host.Run(2);
        Assert.Null(CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy).GetBelow<SharedToast>());
        Assert.Empty(list.Children);

        SharedChatContainer.Instance.hideChat();
        ModalBlockedUsers.Make();
        play.Host.Run(2);
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/StateFull/list")!.Children[0].Find("StateReady/unblock")!);
        play.Host.Run(1);
        Assert.True(MonoModal.OpenModals[^1].Object.Find("panel/paper/StateEmpty")!.Active);
        SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Global);
        play.Host.Step();
        // Both lines come back after the unblocking, including the one sent during the block, as
        // the buffer has kept them.
        Assert.Equal(2, list.Children.Count);
    }

    [Fact]
    public void Others_are_seen_with_the_picture_that_they_have_now_and_without_it_when_they_are_blocked()
    {
        const int Fox = 2, Avatars = 2;
        using var play = new Play();
        play.MakeLayers();
        using var ben = Neighbour.InChat(play);
        ben.Do(static ben => ben.Ask(static done => _ = new ServerBase.CustomizationEquip(Fox, Avatars, _ => done())));
        // Gives Ann's game a reason to learn about Ben, whose name reads "0" until his data is
        // there.
        ben.Do(static (_, ann) => SocketManager.P2PSendMessage(ann, "TYPE"), Game.Me!.id);
        User him = VexmorAuthorityServer.Singleton.get<User>(ben.Get(static _ => Game.Me!.id))!;
        play.Await(() => him.name != "0");
        Assert.Equal("avatar/fox", Helpers.imageURL(him));
        ben.Do(static ben =>
        {
            ben.Ask(static done => _ = new ServerBase.CustomizationEquip(Fox + 1, Avatars, _ => done()));
            Room.send("Do you like it?");
        });
        // No direct message is sent this time: once the line is there, the new picture must be
        // known too.
        play.Await(static () => Said().Length == 1);
        Assert.Equal("avatar/panda", Helpers.imageURL(him));

        him.defaultRow["image"] = "pictures/his.png";
        Assert.EndsWith("pictures/his.png", Helpers.imageURL(him));
        play.Ask(done => _ = new Server.BlockUser(int.Parse(him.id), after: _ => done()));
        // A block hides the sent picture behind the plain avatar.
        Assert.EndsWith("avatar.png", Helpers.imageURL(him));
    }

    [Fact]
    public void Features_add_to_what_players_say_and_hear_of_their_own_lines()
    {
        using var play = new Play(Design.With(("chat_rooms", """{"like": 1, "id": 9, "channel": "market", "name": "Market", "tools": "chat/TestTools"}""")));
        Classes.Add(typeof(ChatTests).Assembly, "Ridar");
        play.MakeLayers();
        SocketManager.StartSingleton();
        // The added market room makes two, so Room and IsIn, which expect exactly one, can't be
        // used in this test.
        play.Await(static () => SocketManager.ChatRooms.Count == 2);
        SharedChatContainer chat = SharedChatContainer.Instance;
        chat.openChat(9);
        play.Host.Run(1);
        SceneObject connected = chat.Object.Find("sizer/SharedChat/paper/StateConnected")!, tabs = connected.Find("tabs")!;
        Say("One");
        play.Host.Tap(tabs.Children.Single(static tab => tab.Find("label")!.Get<Text>()!.Value == "Global"));
        play.Host.Run(1);
        Say("Two");
        // Only the line said in the market was heard; the one in the global room must not reach
        // this handler.
        Assert.Equal(["One: 7"], Features.Of<SpecialChatHandler>().OfType<TestHandler>().Single().Heard);

        SocketManager.Close(); // the room that was open is open again
        play.Await(static () => SocketManager.ChatRooms.Count == 2);
        play.Host.Run(1);
        // After the reconnection the panel shows the global room, which was open last, and its
        // line appears once.
        Assert.Equal(["Two"], connected.GetAllBelow<VuzavoviChatMessage>().Select(static item => item.Object.Find("user/bubble/text")!.Get<Text>()!.Value));

        void Say(string line)
        {
            play.Host.Tap(connected.Find("foot/write/field")!);
            play.Host.Write(line);
            play.Host.Tap(connected.Find("foot/write/send")!);
            // Looks through all rooms, so it works whichever tab is open.
            play.Await(() => SocketManager.ChatRooms.Values.Any(room => room.buffer.Any(said => said.message == line)));
        }
    }

    static SocketManager.ChatRoom Room => SocketManager.ChatRooms.Values.Single();

    /// <summary>
    /// Being connected isn't enough, as the room may come later; exactly one is expected.
    /// </summary>
    static bool IsIn() => SocketManager.ConnectionState == SocketManager.ConnectionStateType.Connected && SocketManager.ChatRooms.Count == 1;

    /// <summary>
    /// Gives an empty list while there is no room, so it can be asked while a connection is broken.
    /// </summary>
    static string[] Said() => SocketManager.ChatRooms.Count == 0 ? [] : [.. Room.buffer.Select(static line => line.message)];
}
