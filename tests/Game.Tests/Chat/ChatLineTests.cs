/*
 * Checks an avatar in a chat line once custom pictures are disabled: a sent picture gives way to
 * the camera sign, while one of the game's own is still shown.
 */
namespace GameTests;

public class ChatLineTests
{
    [Fact]
    public void A_sign_stands_for_sent_pictures_where_a_room_wants_none()
    {
        using var play = new Play();
        play.MakeLayers();
        User somebody = VexmorAuthorityServer.Singleton.get<User>("1000003")!;
        SceneObject line = Template.Create("chat/VuzavoviChatMessage", CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy));
        SharedAvatar avatar = line.GetBelow<SharedAvatar>(inactiveToo: true)!;
        avatar.disableCustomAvatars();

        somebody.defaultRow["image"] = "pictures/somebody.png";
        Assert.Equal("art/profile/camera.svg", Shown());
        somebody.defaultRow["image"] = "avatar/cat";
        Assert.Equal("art/avatar/cat.svg", Shown());

        // Makes the avatar again on each call, with whatever image the row holds then.
        string? Shown()
        {
            avatar.make(somebody.id);
            return avatar.Object.Find("window/picture")!.Get<Image>()!.Picture?.Name;
        }
    }
}
