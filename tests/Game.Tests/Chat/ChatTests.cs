using System.Diagnostics;

namespace GameTests;

/// <summary>Two games at one server, whose players talk.</summary>
public class ChatTests
{
    [Fact]
    public void Every_line_arrives_once_and_in_order_while_connections_break()
    {
        using var play = new Play();
        play.MakeLayers();
        using var ben = new Neighbour(play);
        SocketManager.StartSingleton();
        ben.Do(static _ => SocketManager.StartSingleton());
        Until(() => IsIn() && ben.Get(static _ => IsIn()));

        const int Lines = 24;
        for (int i = 0; i < Lines; i++)
        {
            Until(() => IsIn() && ben.Get(static _ => IsIn()));
            if (i == 12)
            {
                play.StopServer(); // which the games have not noticed yet
                play.StartServer();
            }
            Say($"ann {i}", i % 8 == 3);
            ben.Do(static (_, line) => Say(line, line.EndsWith('5')), $"ben {i}");
            Frame();
        }
        Until(() => IsIn() && Said().Length == 2 * Lines && ben.Get(static _ => IsIn() && Said().Length == 48));

        Assert.Equal(Said(), ben.Get(static _ => Said()));
        Assert.Equal(Enumerable.Range(0, Lines).Select(static i => $"ann {i}"), Said().Where(static line => line.StartsWith('a')));
        Assert.Equal(Enumerable.Range(0, Lines).Select(static i => $"ben {i}"), Said().Where(static line => line.StartsWith('b')));

        void Frame()
        {
            play.Host.Step(0.11f);
            ben.Do(static ben => ben.Host.Step(0.11f));
            Thread.Sleep(1);
        }

        void Until(Func<bool> condition)
        {
            for (long start = Stopwatch.GetTimestamp(); !condition(); Frame())
                if (Stopwatch.GetElapsedTime(start).TotalSeconds > 20)
                    throw new TimeoutException($"Ann has heard {string.Join(", ", Said())}; Ben {string.Join(", ", ben.Get(static _ => Said()))}.");
        }
    }

    /// <summary>The connection may break right before the line, which then goes nowhere.</summary>
    static void Say(string line, bool intoTheVoid)
    {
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
        button.Add<ChatUserSync>();
        play.Await(IsIn);
        while (!ben.Get(static _ => IsIn()))
            ben.Do(static ben => ben.Host.Step());

        ben.Do(static _ => Room.send("Hello <b>Ann</b>! 🎉"));
        SceneObject dot = button.Find("area/dot")!;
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
        Assert.Equal(["Hello <b>Ann</b>! 🎉", "Hello Ben! Who comes along?"], list.Children.Select(static line => line.Find("user/bubble/text")!.Get<Text>()!.Value));
        Assert.Equal([ben.Get(static _ => Game.Me!.name), Game.Me!.name], list.Children.Select(static line => line.Find("user/bubble/head/name")!.Get<Text>()!.Value));
    }

    static SocketManager.ChatRoom Room => SocketManager.ChatRooms.Values.Single();

    static bool IsIn() => SocketManager.ConnectionState == SocketManager.ConnectionStateType.Connected && SocketManager.ChatRooms.Count == 1;

    static string[] Said() => SocketManager.ChatRooms.Count == 0 ? [] : [.. Room.buffer.Select(static line => line.message)];
}
