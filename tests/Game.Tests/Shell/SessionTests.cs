/*
 * Shows that the message of an ended session can't be dismissed: it withstands back input and a
 * scene change, while callbacks that need a live session no longer run.
 */
namespace GameTests;

public sealed class SessionTests : IDisposable
{
    readonly Play play = new();

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_end_of_a_session_is_told_for_good()
    {
        Scene.Add("layers").Add<CanvasManager>();
        Scene.Add("session").Add<SessionExpireController>();
        play.Host.Step();
        bool wentOn = false;
        // While the session lives, the callback runs before onSessionExpire returns.
        SessionExpireController.onSessionExpire(() => wentOn = true);
        Assert.True(wentOn);

        Game.ExpireSession();
        play.Host.Run(1);
        var message = Assert.IsType<ModalMessage>(Assert.Single(MonoModal.OpenModals));
        Assert.Equal(CanvasManager.Layer.DoNotDestroy, message.layer);
        message.processBackInput();
        SessionExpireController.onSessionExpire(() => Assert.Fail("nothing goes on"));
        // Loading an empty scene clears ordinary objects; the message and its blocker stay through
        // the DoNotDestroy layer.
        Scene.Load(static () => { });
        play.Host.Step();
        Assert.True(Exists(message) && Exists(message.blocker!.blocker));
    }
}
