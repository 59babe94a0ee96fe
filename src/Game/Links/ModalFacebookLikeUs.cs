/*
 * Offers a reward for visiting the page. The nested lobby step opens the window when
 * ShouldShowModal allows it, and a tap opens the page, reports to the server and leaves the
 * payment to its reply. The session flag is static, so it outlives the window and is cleared
 * through Statics.OnReset.
 */
namespace Ridar;

/// <summary>Asks players to like the game's page in a social network, and pays for the visit, once.</summary>
public sealed class ModalFacebookLikeUs : MonoModalAnimated
{
    static bool PoppedThisSession;

    [Field] VuzavoviMLToken _rewardToken;

    static ModalFacebookLikeUs() => Statics.OnReset(static () => PoppedThisSession = false);

    /// <summary>
    /// A missing requirement yields null, which is not true, so the window stays away then.
    /// </summary>
    public static bool ShouldShowModal => Helpers.settingInt("facebook_like_us_enabled") >= 1 && Game.Me!.personal.getInt("facebook_like_us_tapped") <= 0 &&
        !PoppedThisSession && Helpers.settingVXM("facebook_like_us_req_ml")?.canAfford() == true;

    public static Task Make(Action<ModalFacebookLikeUs>? initialization = null, string prefabKey = "modal_facebook_like_us") =>
        Make<ModalFacebookLikeUs>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        PoppedThisSession = true;
        // Only the first token of the payout is shown; a missing or empty payout leaves the
        // display as it is.
        if (Helpers.settingVXM("facebook_like_us_payout")?.tokens is [VexmorMLLeaf reward, ..])
            _rewardToken.setToken(reward);
        _ = new Server.LogFacebookLikeUsPopped();
    }

    public async void tapFacebook()
    {
        using Held taps = Hold();
        // Further taps are held off until the answer is there. A refusal sends nothing and leaves
        // the window open.
        if (await OpenFacebookPage())
            _ = new Server.LogFacebookLikeUsTapped(after: handlePayFacebookReward);
    }

    /// <summary>A game without such a page lets the player choose how the visit ends.</summary>
    static async Task<bool> OpenFacebookPage()
    {
        // Answer 0 is the first button, "Like"; any other counts as no visit.
        if (Helpers.settingString("facebook_page_url") is not { Length: > 0 } page)
            return await ModalInPlaceOf.Ask(new("Standing in for {0}", new StringLocalized("a social network")), new("Do you like Ridar?"),
                new("Nobody else sees your answer."), new("Like"), new("Back")) == 0;
        Helpers.OpenUrl(page);
        return true;
    }

    void handlePayFacebookReward(ServerRequest request)
    {
        // A success alone is not enough: the reply must also carry "paid". This window then closes
        // along with the reward window.
        if (request.wasSuccessful && request.parsed?.ContainsKey("paid") == true)
            ModalItemsReceived.Make(Helpers.ServerRequestPayout(request), modal => modal.onClose += close);
    }

    /// <summary>In the lobby, for who has played for some days.</summary>
    sealed class CheckFacebookLikeUsModal : LobbyStep
    {
        public override string Name => "checkFacebookLikeUsModal";
        public override bool CanWait => true;
        public override bool IsDue => ShouldShowModal;

        public override Task Run() => Make();
    }
}
