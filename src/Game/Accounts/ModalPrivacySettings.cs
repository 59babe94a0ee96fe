/*
 * Lets the player allow or forbid analytics and targeted ads, and links to the policy, the
 * records, the e-mail wish and the way out of the terms. A switch sends its change through Store,
 * which then shows the stored values again instead of believing the switch. Leaving the terms
 * closes the windows and loads the welcome context.
 */
namespace Ridar;

/// <summary>What others may learn of the player. The switches show what the server keeps.</summary>
public sealed class ModalPrivacySettings : MonoModal
{
    [Field] ToggleStateButton _analyticsToggle, _targetedAdsToggle;
    [Field] StringLocalized _optOutConfirm, _analyticsOptOutError;

    /// <summary>Only there while players are asked for their consent to the terms.</summary>
    [Field] SceneObject _optOutArea;

    public static Task Make(Action<ModalPrivacySettings>? initialization = null, string prefabKey = "modal_privacy_settings") =>
        Make<ModalPrivacySettings>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _optOutArea.Active = Helpers.settingInt("tos_version") > 0;
        ShowStored();
        _analyticsToggle.onToggleStateChanged += tapAnalyticsOptOut;
        _targetedAdsToggle.onToggleStateChanged += tapTargetedAds;
    }

    /// <summary>
    /// The switch means "allowed" but the stored value means "opted out", so it is turned round: on
    /// sends false, off sends true. ShowStored turns it back, 0 being on.
    /// </summary>
    void tapAnalyticsOptOut(bool on, ToggleStateButton toggle) => Store(new ServerBase.AnalyticsPermission(!on));

    void tapTargetedAds(bool on, ToggleStateButton toggle) => Store(new ServerBase.VideoAdsPermission(!on));

    async void Store(ServerBase.ServerCommand change)
    {
        // A refusal is only told and does not end the method, so the switch is set to the stored
        // value in that case too.
        using (Hold(atMost: 10))
            ModalMessage.TellsRefusal(await change);
        // Stands before the check for a closed window, because the ad player needs the choice even
        // when nobody looks at the switches any more.
        AdPlayer.SetTargetedAdsConsent(Game.Me!.personal.getInt("targeted_ads_opted_out") == 0);
        if (!IsClosed)
            ShowStored();
    }

    void ShowStored()
    {
        // Has to be the silent way: a change that was announced would call Store, which calls
        // ShowStored again.
        _analyticsToggle.toggleStateSilent(Game.Me!.personal.getInt("analytics_opted_out") == 0);
        _targetedAdsToggle.toggleStateSilent(Game.Me.personal.getInt("targeted_ads_opted_out") == 0);
    }

    public void tapPrivacyPolicy() => SupportManager.showPrivacyPolicy();

    public void tapTOS() => SupportManager.showTOS();

    public void tapRecords() => ModalMeasurement.Make();

    public void tapEmail() => ModalEmailOptIn.Make();

    public void tapTOSOptOut() => ModalConfirm.Make(_optOutConfirm, confirmTOSOptOut);

    /// <summary>Who no longer agrees to the terms starts where they are asked again.</summary>
    async void confirmTOSOptOut()
    {
        ServerRequest reply;
        using (Hold(atMost: 10))
            reply = await new ServerBase.TermsOptOut();
        // Until the server has agreed, the windows stay open and the player stays in this context.
        if (!reply.wasSuccessful)
        {
            _ = ModalMessage.Refuse(_analyticsOptOutError);
            return;
        }
        CloseAll();
        Game.loadContext(Constants.Contexts.Welcome, onAfterLoad: static () => ModalWelcome.Make(static welcome => welcome.forceWelcome = true));
    }
}
