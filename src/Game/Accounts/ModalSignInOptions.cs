/*
 * Offers Facebook, Apple or playing as a guest. Each choice first passes Helpers.CheckTOS and then
 * enters StateLoading, which pauses the window until the state is left. A guest goes on to the
 * lobby; a sign-in ends in afterNetworkConnect, which loads the welcome context again or, on
 * failure, returns to StateIdle.
 */
namespace Ridar;

/// <summary>For who has played before: signs in with the account that their player is linked to, or begins as a guest all the same.</summary>
public sealed class ModalSignInOptions : MonoModal
{
    [Field] SceneObject _appleLoginButton;

    /// <summary>
    /// Ends the pause that StateLoading began; null until that state is first entered.
    /// </summary>
    Action? _modalPause;

    public static Task Make(Action<ModalSignInOptions>? initialization = null, string prefabKey = "modal_sign_in_options") => Make<ModalSignInOptions>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _appleLoginButton.Active = AuthenticationApple.IsOffered;
        toState<StateIdle>();
    }

    /// <summary>
    /// The work waits in the callback, so the window stays idle and can be tapped as long as the
    /// terms are not settled.
    /// </summary>
    public void tapPlayAsGuest() => Helpers.CheckTOS(() =>
    {
        toState<StateLoading>();
        ModalWelcome.LeadNewPlayer();
        Helpers.loadLobbyContext(Helpers.GetCurrentLogoScreen());
    });

    public void tapFacebook() => Connect(PublishingEngine.AuthenticationPlatform.Facebook);

    public void tapApple() => Connect(PublishingEngine.AuthenticationPlatform.Apple);

    void Connect(PublishingEngine.AuthenticationPlatform platform) => Helpers.CheckTOS(() =>
    {
        toState<StateLoading>();
        PublishingEngine.ForcePromptConnect(platform, callback: afterNetworkConnect, loadingContext: Constants.Contexts.Welcome);
    });

    /// <summary>The first screen comes back with the player who has signed in.</summary>
    void afterNetworkConnect(bool connected)
    {
        if (!connected)
        {
            // Leaving StateLoading is what ends the pause. Without this step the choices could not
            // be tapped again after a failed sign-in.
            toState<StateIdle>();
            return;
        }
        Game.WaitOneFrame(static () =>
        {
            ZEMBTutorials.TutorialEnd(Constants.Tutorial.MainFtue.Key, TutorialEnding.Dropped);
            // The welcome window is made only after the context has loaded, and is told where the
            // player came from.
            Game.loadContext(Constants.Contexts.Welcome, onAfterLoad: static () => ModalWelcome.Make(static welcome => welcome.cameFromSignInOptions = true));
        });
    }

    sealed class StateIdle : MonoState;

    sealed class StateLoading : MonoState<ModalSignInOptions>
    {
        public override void enter(Map? parameters = null) => _m._modalPause = _m.interactabilityPause();

        public override void exit()
        {
            base.exit();
            _m._modalPause?.Invoke();
        }
    }
}
