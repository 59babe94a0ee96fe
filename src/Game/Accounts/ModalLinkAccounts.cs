/*
 * Shows for Apple and Facebook whether the player is linked, and links or unlinks on a tap. Both
 * ways of linking run through Connect, and its callback, like that of tapFacebookOut, ends in
 * afterNetworkConnect. That method reloads the lobby, since the player in Game.Me may be another
 * one by then.
 */
namespace Ridar;

/// <summary>The accounts of other platforms that the player is linked to.</summary>
public sealed class ModalLinkAccounts : MonoModal
{
    [Field] AccountStateMachine _appleStateMachine, _facebookStateMachine;
    [Field] TextLocalized _playerText;

    string _ogUserId = "";

    public static Task Make(Action<ModalLinkAccounts>? initialization = null, string prefabKey = "modal_link_accounts") => Make<ModalLinkAccounts>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        // Kept from the opening of the window, to tell later whether the sign-in has brought
        // another player.
        _ogUserId = Game.Me!.id;
        _playerText.apply(Game.Me.name);
        _appleStateMachine.Object.Active = AuthenticationApple.IsOffered;
        updateAppleState();
        updateFacebookState();
    }

    public void updateAppleState() =>
        _appleStateMachine.toState(AuthenticationApple.Connected ? typeof(AccountStateMachine.AppleLinked) : typeof(AccountStateMachine.AppleUnlinked));

    public void updateFacebookState() =>
        _facebookStateMachine.toState(AuthenticationFacebook.Connected ? typeof(AccountStateMachine.FBLinked) : typeof(AccountStateMachine.FBUnlinked));

    public void tapFacebook() => Connect(PublishingEngine.AuthenticationPlatform.Facebook);

    public void tapApple() => Connect(PublishingEngine.AuthenticationPlatform.Apple);

    public void tapFacebookOut()
    {
        if (AuthenticationFacebook.Connected)
            PublishingEngine.FacebookDisconnect(callback: afterNetworkConnect, loadingContext: Constants.Contexts.Welcome);
    }

    void Connect(PublishingEngine.AuthenticationPlatform platform)
    {
        // Leaves before the claim below is taken, so there is nothing to give back.
        if (PublishingEngine.connectedToPlatform(platform))
            return;
        AbstractInterOpenAdController.Instance?.claimDisableInterAdThread();
        PublishingEngine.ForcePromptConnect(platform, callback: connected =>
        {
            // Released first and without looking at the result, so that a failed sign-in gives the
            // claim back as well.
            AbstractInterOpenAdController.Instance?.releaseDisableInterAdThread();
            if (connected)
                BigData.Log("LinkAccount", new Map { ["social"] = platform.ToString() });
            afterNetworkConnect(connected);
        }, loadingContext: Constants.Contexts.Welcome);
    }

    /// <summary>The lobby went with the sign-in, and comes back for whoever is the player now.</summary>
    void afterNetworkConnect(bool connected)
    {
        if (!connected)
            return;
        // A running tutorial belongs to the player who opened the window. If the id was "a" and is
        // "b" now, it is dropped; if it is still "a", the tutorial goes on.
        if (Game.Me!.id != _ogUserId && ZEMBTutorials.ActiveTutorial is { } others)
            ZEMBTutorials.TutorialEnd(others.key, TutorialEnding.Dropped);
        // The lobby waits in the callback, so it is not loaded before the check of the terms lets
        // it go on.
        Helpers.CheckTOS(static () =>
        {
            ModalWelcome.LeadNewPlayer();
            Helpers.loadLobbyContext("loading_screen_panel");
        });
    }
}
