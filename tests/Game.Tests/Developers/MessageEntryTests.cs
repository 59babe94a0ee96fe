/*
 * Opens the developers' entry for push notifications and waits until its text shows each state in
 * turn, tapping one button before each change.
 */
namespace GameTests;

public sealed class MessageEntryTests
{
    [Fact]
    public void Developers_change_and_see_whether_messages_are_allowed()
    {
        using var play = new Play();
        play.MakeLayers();
        SceneObject made = Template.Create("developers/PushNotifications", CanvasManager.GetLayer(CanvasManager.Layer.TopMost));
        made.Get<VuzavoviDebug>()!.onOpen();
        // The first pair has no button, so it checks the state before anything is tapped.
        foreach ((string button, string state) in ((string, string)[])[("", "NotDetermined"), ("allow", "Authorized"), ("deny", "Denied")])
        {
            play.Host.Run(0.5f);
            if (button.Length > 0)
                play.Host.Tap(made.Find(button)!);
            play.Host.Until(() => made.Find("user")!.Get<Text>()!.Value == state);
        }
    }
}
