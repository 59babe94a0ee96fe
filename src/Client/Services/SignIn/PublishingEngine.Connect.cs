namespace Ridar;

public sealed partial class PublishingEngine
{
    public static bool connectedToPlatform(AuthenticationPlatform platform) => platform switch
    {
        AuthenticationPlatform.Facebook => AuthenticationFacebook.Connected,
        AuthenticationPlatform.Apple => AuthenticationApple.Connected,
        AuthenticationPlatform.DeviceID => AuthenticationDeviceID.Connected,
        AuthenticationPlatform.Rezarurizev => AuthenticationZivizidirer.Connected,
        _ => false,
    };

    /// <summary>
    /// Lets the player sign in with an account of that platform. The callback is told whether they have; the game then stands
    /// without windows, with whoever the account has led to, who may be another player.
    /// </summary>
    /// <param name="returnToContext">Where the game goes before it calls back; empty to leave that to the caller.</param>
    /// <param name="loadingContext">Where it waits for the player's record.</param>
    public static void ForcePromptConnect(AuthenticationPlatform forcePrompt, string returnToContext = "", Action<bool>? callback = null, string loadingContext = "")
    {
        if (connectedToPlatform(forcePrompt))
        {
            callback?.Invoke(true);
            return;
        }
        _ = new PublishingEngine(session =>
        {
            if (connectedToPlatform(forcePrompt))
                Connected(session, returnToContext, callback, loadingContext);
            else
                callback?.Invoke(false);
        }, VexmorAuthorityServer.Singleton, [forcePrompt]);
    }

    /// <summary>The same for an account that the player has just made at the advertisers' partner. Whoever stays the same player is not disturbed.</summary>
    internal static void PartnerConnect(Action<bool> callback) => _ = new PublishingEngine(session =>
    {
        if (AuthenticationZivizidirer.Connected && session.userId != Game.Me?.id)
            Connected(session, Game.CurrentContext ?? "", callback, "");
        else
            callback(AuthenticationZivizidirer.Connected);
    }, VexmorAuthorityServer.Singleton, [AuthenticationPlatform.Rezarurizev]);

    /// <summary>Logs out there, and goes back to the player of this device.</summary>
    public static void FacebookDisconnect(string returnToContext = "", Action<bool>? callback = null, string loadingContext = "")
    {
        Accounts.LogOut(AuthenticationPlatform.Facebook);
        _ = new PublishingEngine(session => Connected(session, returnToContext, callback, loadingContext), VexmorAuthorityServer.Singleton, []);
    }

    static void Connected(PublishingSession session, string returnToContext, Action<bool>? callback, string loadingContext)
    {
        string? before = Game.Me?.id;
        _ = new PublishingEngineKeyTracker();
        Game.Singleton?.clearContext();
        MonoModal.CloseAll();
        if (loadingContext.Length > 0)
            Game.loadContext(loadingContext);
        Game.WaitOneFrame(() =>
        {
            Game.Me = VexmorAuthorityServer.Singleton.get<User>(session.userId)!;
            if (Game.Me.id != before)
                Game.Me.personal["chat_key"] = ""; // it may be known from an earlier session, which has ended
            GetMe();
        });

        void GetMe() => _ = new ServerBase.GetMe(reply =>
        {
            if (!reply.wasSuccessful)
            {
                ServerRequest.AskPlayer(GetMe); // nobody can play without what they have
                return;
            }
            Helpers.clearCachedUserData();
            if (AuthenticationFacebook.Connected)
                AnalyticsManager.LogEvent("adjust_facebook_token");
            Localizations2.Follow(() =>
            {
                if (returnToContext.Length > 0)
                    Game.loadContext(returnToContext, onAfterLoad: () => callback?.Invoke(true));
                else
                    callback?.Invoke(true);
            });
        });
    }
}
