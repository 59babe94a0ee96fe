/*
 * Opens a chat room that holds thousands of lines and checks that the list begins at its end,
 * keeps few items while it is scrolled, and follows new lines only when the player is at the end.
 * The old lines are written into the database while the server is stopped. New ones come in bursts
 * of 600 from the Crowd command, which Asked sends.
 */
using GameServer;
using Microsoft.Data.Sqlite;

namespace GameTests;

/// <summary>Rooms where much is said.</summary>
public class ChatCrowdTests
{
    /// <summary>
    /// Serves as the size of the chat buffer too, so the room is full from the start.
    /// </summary>
    const int Lines = 5000;

    [Fact]
    public void A_room_of_thousands_of_lines_opens_at_its_end_and_has_few_items()
    {
        string folder = "";
        using var play = new Play(options =>
        {
            options = Give.Allow(Design.With())(options);
            File.WriteAllText(Path.Combine(options.DesignFolder, "chat", "rooms", "settings.jsonl"), $$"""{"name": "chat_buffer_max", "value": {{Lines}}}""");
            // The data folder is known only inside this callback, and Fill needs it later to find
            // the database.
            folder = options.DataFolder;
            return options;
        });
        play.MakeLayers();
        play.StopServer();
        Fill(Path.Combine(folder, "players.db"));
        play.StartServer();
        SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Global);
        SceneObject list = SharedChatContainer.Instance.Object.Find("sizer/SharedChat/paper/StateConnected/list/window/content")!;
        ScrollView view = list.GetAbove<ScrollView>()!;
        play.Await(() => list.Children.Count > 0);
        play.Host.Run(1);
        Assert.Equal(Lines, SocketManager.ChatRooms.Values.Single().buffer.Count);
        Assert.Equal($"line {Lines - 1}", Text(list.Children[^1]));
        Assert.True(view.Shows(list.Children[^1]));
        // A higher foot leaves the list less room; it must still stand at its end, which is
        // progress 1.
        list.GetAbove<SharedChat>()!.Object.Find("paper/StateConnected/foot/write")!.Get<LayoutElement>()!.PreferredHeight = 300; // as tools above it do
        play.Host.Run(0.2f);
        Assert.Equal(1, view.Progress.Y, 0.001f);

        for (int i = 0; i < 60; i++)
        {
            // Follows the topmost visible line. The scroll itself shifts it by moved, and the next
            // step may add items above without shifting it further.
            SceneObject seen = list.Children.First(view.Shows);
            float at = seen.WorldRect.Center.Y;
            view.Progress = view.Progress with { Y = Math.Max(0, view.Progress.Y - 0.1f) };
            float moved = seen.WorldRect.Center.Y - at;
            play.Host.Step();
            if (seen.Parent == list) // what is added above doesn't move what is seen
                Assert.Equal(at + moved, seen.WorldRect.Center.Y, 1f);
            // The items must form an unbroken run of numbers, whichever part of the room is
            // loaded.
            int first = Number(list.Children[0]);
            Assert.Equal(Enumerable.Range(first, list.Children.Count), list.Children.Select(Number));
            Assert.InRange(list.Children.Count, 20, 130);
        }
        // Scrolling has to have loaded at least 300 lines further back.
        Assert.InRange(Number(list.Children[0]), 0, Lines - 300);

        HearCrowd(Lines + 600); // while the player reads further up
        Assert.NotEqual("Line 599", Text(list.Children[^1]));
        SharedChatContainer.Instance.Object.GetBelow<ChatLines>()!.GoToEnd();
        HearCrowd(Lines + 1200);
        Assert.Equal("Line 599", Text(list.Children[^1]));
        Assert.InRange(list.Children.Count, 20, 130);

        void HearCrowd(int until)
        {
            play.Ask(static done => _ = new Asked(_ => done()));
            // Lines heard are those kept plus those dropped: 5000 kept and 600 forgotten make 5600
            // after the first burst.
            play.Await(() => SocketManager.ChatRooms.Values.Single() is var room && room.forgotten + room.buffer.Count == until);
            play.Host.Run(0.1f);
        }

        int Number(SceneObject item) => int.Parse(Text(item).Split(' ')[1]);
    }

    /// <summary>
    /// An item has one layout for system lines and one for those of players; the text is read from
    /// the active one.
    /// </summary>
    static string Text(SceneObject item) => item.Find(item.Find("system")!.Active ? "system/text" : "user/bubble/text")!.Get<Text>()!.Value;

    static void Fill(string database)
    {
        using SqliteConnection connection = new($"Data Source={database};Pooling=False");
        connection.Open();
        using SqliteCommand insert = connection.CreateCommand();
        insert.CommandText = $$"""
            with recursive n(i) as (select 0 union all select i + 1 from n where i < {{Lines - 1}})
            insert into chat (room, line) select 'global/en', json_object('room', 'global/en', 'message', 'line ' || i, 'from', 'Ann', 'user_id', '1000001', 'time', 1) from n
            """;
        insert.ExecuteNonQuery();
    }

    sealed class Asked(Action<ServerRequest> after) : ServerBase.ServerCommand("Crowd", null, after);

    /// <summary>The game itself says a lot at once.</summary>
    sealed class Crowd : Command
    {
        protected override void Run()
        {
            for (int i = 0; i < 600; i++)
                World.Chat.Rooms.Announce(Constants.Chat.Rooms.Global, "en", "Line {0}", words: [$"{i}"]);
        }
    }
}
