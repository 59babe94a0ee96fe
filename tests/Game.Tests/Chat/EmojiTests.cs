/*
 * Checks that a picked emoji lands in the field beside the button that opened the picker, while
 * the chat and a conversation both exist. Pick goes the whole way from one of the two places:
 * open, turn to a page, tap an emoji, close. It runs once for each place, so the picker has to
 * change its target in between.
 */
namespace GameTests;

public class EmojiTests
{
    [Fact]
    public void Emoji_go_into_the_field_that_they_were_opened_for()
    {
        using var play = new Play();
        play.MakeLayers();
        SharedChatContainer.Instance.openChat(-1);
        play.Await(static () => SocketManager.ChatRooms.Count > 0);
        ModalConversation.Make(VexmorAuthorityServer.Singleton.get<User>("1000001")!);
        play.Host.Run(2);
        SceneObject chat = SharedChatContainer.Instance.Object.Find("sizer/SharedChat/paper/StateConnected/foot/write")!;
        SceneObject conversation = MonoModal.OpenModals.Single().Object.Find("panel/paper/StateReady")!;

        Pick(chat, 0, 2);
        SharedChatContainer.Instance.hideChat();
        play.Host.Run(1);
        Pick(conversation, 1, 1);
        Assert.Equal(("😂", "👎"), (Field(chat).Value, Field(conversation).Value));
        // Hidden pickers count too, so opening it a second time must not leave another one behind.
        Assert.Single(CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy).GetAllBelow<ModalPickEmoji>(inactiveToo: true));

        // The last character is the first half of a surrogate pair without its second. The field
        // has to drop it and keep the whole emoji before it.
        Field(conversation).Value = "👍\ud83d";
        Assert.Equal("👍", Field(conversation).Value);

        static TextField Field(SceneObject beside) => beside.Find("field")!.Get<TextField>()!;

        void Pick(SceneObject beside, int page, int emoji)
        {
            play.Host.Tap(beside.Find("emoji")!);
            play.Host.Run(1);
            SceneObject picker = CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy).GetBelow<ModalPickEmoji>()!.Object;
            // Starts on the opposite page, so that the arrow has to do the turning. For page 1 it
            // taps child 0 and then next twice.
            play.Host.Tap(picker.Find("panel/pages")!.Children[1 - page]);
            play.Host.Run(0.5f);
            for (int i = 0; i < 2; i++) // there is no page beyond the last
            {
                play.Host.Tap(picker.Find(page == 1 ? "panel/next" : "panel/previous")!);
                play.Host.Run(0.5f);
            }
            play.Host.Tap(picker.Find("panel/list/window/content")!.Children[emoji]);
            play.Host.Run(0.5f);
            picker.Get<ModalPickEmoji>()!.close();
            play.Host.Run(0.5f);
        }
    }
}
