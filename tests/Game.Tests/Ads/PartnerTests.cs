/*
 * Tests how MaxWrapper starts the advertising service, and what it makes of the messages that the
 * partner sends. The test class is both services itself: it notes the calls it gets in asked, and
 * the start stays unfinished until a test completes ready. Say passes a message to MaxWrapper as
 * if the partner had sent it and runs the host one step. The tests then compare the callbacks,
 * events and account data that come out of it.
 */
using static Ridar.ZivizidirerOfferRequest;

namespace GameTests;

/// <summary>Who chooses among advertisers, and their partner, for games that have them.</summary>
public sealed class PartnerTests : IDisposable, IMediationService, IPartnerService
{
    const string Changed = "partner.app-connect-manager.state-did-change", Finished = "partner.flow-manager.flow-did-finish";

    readonly Play play = new(Design.With(("settings", """{"id": 900, "name": "maxSDK_enabled", "value": 1}""")));
    /// <summary>
    /// As long as this is not completed, the service counts as starting, which lets a test look at
    /// those who wait.
    /// </summary>
    readonly TaskCompletionSource ready = new();
    readonly List<string> asked = [];

    static MaxWrapper Max => MaxWrapper.Instance;

    public PartnerTests()
    {
        play.MakeLayers();
        (MaxWrapper.Service, MaxWrapper.Partner) = (this, this);
    }

    public void Dispose() => play.Dispose();

    /// <summary>
    /// Notes whether the start was given the current player's id, and whether consent was known by
    /// then. Both have to hold before the advertisers are started.
    /// </summary>
    Task IMediationService.Start(string userId, IReadOnlyList<string> testDevices, bool isVerbose)
    {
        asked.Add($"start {userId == Game.Me!.id} {Max.hasUserConsent}");
        return ready.Task;
    }

    void IMediationService.SetUser(string userId) { }

    void IPartnerService.SignUp(string trigger) => asked.Add(trigger);

    void IPartnerService.SignOut() { }

    void IPartnerService.Open(string link) { }

    void IPartnerService.OfferEnded(string offerId, bool wasBought) { }

    /// <summary>
    /// Without a payload the message carries an empty map. The step afterwards lets the game react
    /// before the next message comes.
    /// </summary>
    void Say(string topic, string payload = "{}")
    {
        Max.handleEvent(topic, Json.ParseMap(payload)!);
        play.Host.Step();
    }

    [Fact]
    public void Everybody_who_waits_for_the_advertisers_is_called_back_once()
    {
        int ends = 0;
        Max.initialize(() => ends++);
        // A second caller joins the start that is under way. The single note at the end shows that
        // the service was started once for all three callers.
        Max.initialize(() => ends++);
        Assert.Equal((0, false), (ends, MaxWrapper.IsInitialized));
        ready.SetResult();
        play.Host.Until(static () => MaxWrapper.IsInitialized);
        play.Host.Step();
        // When the start is over a caller is answered within the call itself: the count is 3
        // without another step of the host.
        Max.initialize(() => ends++);
        Assert.Equal(3, ends);
        Assert.Equal(["start True True"], asked);
    }

    [Fact]
    public void An_account_at_the_partner_signs_in_the_player_who_has_made_it()
    {
        ready.SetResult();
        Max.initialize(static () => { });
        List<bool> answers = [];
        List<MaxWrapper.ZiviziDirerState> states = [];
        Max.onZivizidirerStateChange += states.Add;
        string me = Game.Me!.id;

        Max.showZiviziDirer("shop", answers.Add);
        // The same state told twice raises one event, and a state that isn't known raises none, so
        // Disconnected appears once in the list.
        Say(Changed, """{"status": "disconnected"}""");
        Say(Changed, """{"status": "disconnected"}""");
        Say(Changed, """{"status": "asleep"}""");
        // The end of the flow is what answers the caller. Without an account the answer is false.
        Say(Finished);
        Assert.Equal([false], answers);

        Max.showZiviziDirer("shop", answers.Add);
        Say(Changed, """{"status": "connected", "account_id": "p7"}""");
        Say(Finished);
        // The end told a second time must not answer again, or there would be three answers.
        Say(Finished);
        // The answer may take some steps, because a connected account is signed in before the
        // caller hears of it.
        play.Host.Until(() => answers.Count == 2);
        Assert.Equal([false, true], answers);
        Assert.Equal([MaxWrapper.ZiviziDirerState.Disconnected, MaxWrapper.ZiviziDirerState.Connected], states);
        // The player keeps their id, and the partner's account is tied to it.
        Assert.Equal((me, "p7", true), (Game.Me!.id, AuthenticationZivizidirer.UserId, PublishingEngine.connectedToPlatform(PublishingEngine.AuthenticationPlatform.Rezarurizev)));

        // Its name alone, which others know too, opens nobody's account.
        string found = "";
        // Takes away the other ways to recognise this player. A new session that still found the
        // old id would have got it from the partner's account name alone.
        PublishingEngine.Accounts.LogOut(PublishingEngine.AuthenticationPlatform.Facebook);
        AuthenticationDeviceID.Forget(me);
        _ = new PublishingEngine(session => found = session.userId, VexmorAuthorityServer.Singleton, []);
        play.Host.Until(() => found.Length > 0);
        Assert.NotEqual(me, found);
    }

    [Fact]
    public void Nobody_waits_for_a_partner_who_is_not_there()
    {
        MaxWrapper.Partner = null;
        bool? connected = null;
        PublishingEngine.ForcePromptConnect(PublishingEngine.AuthenticationPlatform.Rezarurizev, callback: answer => connected = answer);
        // The callback has to come with false. A question left open would keep the caller waiting.
        play.Host.Until(() => connected != null);
        Assert.False(connected);
    }

    [Fact]
    public void What_the_partner_offers_reaches_the_game()
    {
        List<(string, OfferReturnType, int)> offers = [];
        Max.onZivizidirerOfferRecieved += offer => offers.Add((offer.offerId, offer.offerReturnType, offer.payload.Count));
        Say("partner.iap-manager.user-did-open-iap-offer-by-url", """{"offer_id": "gold", "offer_payload": {"coins": 5}}""");
        // A number as the id becomes the text "3", and a payload of null arrives as an empty map
        // and not as null.
        Say("partner.iap-manager.user-did-open-invalid-iap-offer-by-url", """{"offer_id": 3, "offer_payload": null}""");
        Say("partner.iap-manager.user-did-fail-to-open-iap-offer-by-url");
        // A topic that isn't known raises no offer, so four messages make three entries.
        Say("partner.iap-manager.something-else");
        Assert.Equal([("gold", OfferReturnType.Good, 1), ("3", OfferReturnType.Invalid, 0), ("", OfferReturnType.Error, 0)], offers);
    }
}
