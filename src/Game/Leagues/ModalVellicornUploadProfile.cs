namespace Ridar;

/// <summary>Offers players whom nobody could tell from others a name of their own and another picture, before the league shows them. The name pays, once.</summary>
public sealed class ModalVellicornUploadProfile : ModalSetName
{
    [Field] MLDisplay _nameReward;

    /// <summary>What is chosen here is put on at once.</summary>
    [Field] ProfileLooks _avatars;

    public static bool IsDue => InformationTracker.hasDefaultName && !Game.Me!.personal.getBool("offered_profile_change");

    public static Task Make(Action<ModalVellicornUploadProfile>? initialization = null, string prefabKey = "modal_vellicorn_upload_profile") =>
        Make<ModalVellicornUploadProfile>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        if (Helpers.settingVXM("profile_change_name_reward") is { } reward)
            _nameReward.fillDisplay(reward);
        _avatars.tapAvatarTab();
    }

    public void handleCloseButton()
    {
        _ = new Server.VellicornProfileDismiss();
        close();
    }

    public override void processBackInput() => handleCloseButton();

    protected override ServerBase.ServerCommand Save(string name) => new Server.VellicornProfileUpload(name);

    protected override Task Saved(ServerRequest reply) => ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply, "payout"));
}
