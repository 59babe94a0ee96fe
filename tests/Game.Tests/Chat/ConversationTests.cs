/*
 * Plays a conversation by letters between two running games, hers and the neighbour's, and then
 * checks on a bare server how a full mailbox is trimmed. The static helpers read whichever game is
 * current: inside ben.Do and ben.Get they see his window and his player, outside them hers. That
 * is why ids are passed in as arguments and lambdas hand values back. Window expects exactly one
 * open ModalConversation, so a conversation has to be open in a game before Messages, Field or
 * Write are of use there.
 */
namespace GameTests;

/// <summary>Two players write letters to each other.</summary>
public class ConversationTests
{
    [Fact]
    public void Players_write_to_each_other_and_see_each_other_type()
    {
        using var play = new Play();
        play.MakeLayers();
        using var ben = Neighbour.InChat(play);

        ben.Do(static (ben, ann) => Open(ben, ann), Game.Me!.id);
        Scene.Add("Listener").Add<P2PListener>().SetField("_toastPrefab", "chat/MessageToast");
        ben.Do(static ben => Write(ben, "Hello Ann!"));
        SharedToast? toast = null;
        play.Await(() => (toast = CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy).GetBelow<SharedToast>()) != null);
        play.Host.Run(1.5f);
        // Only this tap opens the conversation in her game. Without it Messages would throw, as
        // Window finds no ModalConversation.
        play.Host.Tap(toast!.Object.Find("frame")!);
        play.Host.Run(2);
        Assert.Equal(["Hello Ann!"], Messages());

        // He types without pressing Enter, so "Wi" stays in his field as a draft. Her "Yes?"
        // arrives meanwhile and must not clear it: the rest typed later has to make "Will you
        // play?".
        ben.Do(static ben =>
        {
            ben.Host.Run(5);
            ben.Host.Write("Wi");
        });
        SceneObject typing = Window.Find("panel/paper/StateReady/typing")!;
        play.Await(() => typing.Active);
        Write(play, "Yes?");
        ben.Do(static ben => ben.Await(static () => Messages().Length == 2));
        ben.Do(static ben => Write(ben, "ll you play?"));
        play.Await(static () => Messages().Length == 3);
        play.Host.Step();
        Assert.False(typing.Active);

        // With her connection closed, his next letter must still reach her, and in its place after
        // the other three.
        SocketManager.Close();
        ben.Do(static ben => Write(ben, "Are you there?"));
        play.Await(static () => Messages().Length == 4);
        Assert.Equal(["Hello Ann!", "Yes?", "Will you play?", "Are you there?"], Messages());
        Assert.Equal(Messages(), ben.Get(static _ => Messages()));
        play.Host.Run(1);
        MonoModal.OpenModals.OfType<ModalConversation>().Single().close();
        ModalSocial.Make(static modal => modal.setStartTabIndex(ModalSocial.LettersTabID));
        play.Host.Run(2);
        SceneObject letters = MonoModal.OpenModals[^1].Object.Find("panel/paper/pages/StateMessages/list/window/content")!;
        Assert.Equal("Are you there?", Latest());
        // Her conversation is closed by now, so this letter can show only as the newest line in
        // the list.
        ben.Do(static ben => Write(ben, "I am waiting."));
        play.Await(() => Latest() == "I am waiting.");
        play.Host.Run(0.5f);
        play.Host.Tap(letters.Children[0]);
        play.Host.Run(2);
        Assert.Equal(5, Messages().Length);

        play.Ask(done => _ = new Server.BlockUser(int.Parse(ben.Get(static _ => Game.Me!.id)), after: _ => done()));
        play.Host.Run(1);
        Assert.Equal((0, 0), (letters.Children.Count, MonoModal.OpenModals.OfType<ModalConversation>().Count()));
        ben.Do(static ben => Write(ben, "Hello?"));
        // He is refused without losing anything: still five letters, the notice is shown, and his
        // text stays in the field.
        Assert.Equal((5, true, "Hello?"), ben.Get(static _ => (Messages().Length, Window.Find("panel/paper/StateReady/refused")!.Active, Field.Value)));

        string? Latest() => letters.GetBelow<VuzavoviConversationSummary>()?.Object.Find("body")!.Get<Text>()!.Value;
    }

    [Fact]
    public void Who_writes_a_lot_pushes_out_only_their_own_letters()
    {
        string folder = Directory.CreateTempSubdirectory("letters").FullName;
        using (GameServer.World world = new(new() { DataFolder = folder }))
        {
            GameServer.GameObject box = new(world.Database, "user", "1");
            GameServer.Mailbox.Put(box, GameServer.Mailbox.Sent, "1", "2", "Hello Ben!", 1);
            // Sender 3 writes "0" to "999". Of these the last 299 remain, "701" to "999", and with
            // the letter to Ben, older than them all, that makes 300.
            for (int i = 0; i < 1000; i++)
                GameServer.Mailbox.Put(box, GameServer.Mailbox.Received, "3", "1", $"{i}", 2 + i);
            Assert.Equal(["Hello Ben!", .. Enumerable.Range(701, 299).Select(static i => $"{i}")], box["messages"].Select(static letter => letter.Text("body")));
        }
        // The world is disposed at the end of the block above, before its data folder goes.
        Directory.Delete(folder, recursive: true);
    }

    static SceneObject Window => MonoModal.OpenModals.OfType<ModalConversation>().Single().Object;

    static TextField Field => Window.Find("panel/paper/StateReady/field")!.Get<TextField>()!;

    static void Open(Play play, string who)
    {
        ModalConversation.Make(VexmorAuthorityServer.Singleton.get<User>(who)!);
        play.Host.Run(2);
    }

    static void Write(Play play, string text)
    {
        play.Host.Write(text);
        play.Host.Press(Key.Enter);
        play.Host.Run(0.5f);
    }

    static string[] Messages() => [.. Window.GetAllBelow<VuzavoviConversation>().Select(static item => item.Object.Find("bubble/text")!.Get<Text>()!.Value)];
}
