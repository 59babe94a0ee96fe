namespace Ridar;

/// <summary>Shows the start as it goes, and says when the server will not have this version or this player.</summary>
sealed class AccountNotices : IStartsWithGame
{
    public void Begin()
    {
        ModalWelcome.Make(static welcome => welcome.sharedLoading.make());
        // For the whole run, not only for the start.
        ServerRequest.OnOldVersion += static () => ModalOldVersion.Make();
        ServerRequest.OnUserBanned += static (reason, banTime) => ModalUserBanned.Make(reason, banTime, static notice =>
            notice.onClose += static () => Game.DelayedCallback(ServerRequest.AskRefusedAgain, 1)); // the server's clock may be a little behind
    }
}
