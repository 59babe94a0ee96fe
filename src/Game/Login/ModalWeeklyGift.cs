namespace Ridar;

/// <summary>Ridar's present for another week. The player claims it by opening it.</summary>
public sealed class ModalWeeklyGift : MonoModal
{
    const float FadeTime = 0.3f;

    [Field] AnimationSequenceSkeleton _gift;
    [Field] Group _prompt;

    int _group;
    VexmorMLNode? _paid;

    /// <summary>The numbers on the screen wait for what is in it.</summary>
    Held _numbers = null!;

    /// <param name="group">The player's row of the reward.</param>
    /// <param name="paid">What is in it, if it was claimed already.</param>
    public static Task Make(VexmorRow group, VexmorMLNode? paid) =>
        Make<ModalWeeklyGift>(modal => (modal._group, modal._paid) = (Values.Int(group.storedKey), paid), "modal_weekly_gift");

    public override void make()
    {
        base.make();
        LoginRewardGroups.onLoginRewardGroupClaimed += Claimed;
        Action release = interactabilityPause(0);
        _gift.play("intro").Append(() =>
        {
            _gift.skeleton.Play("ready", loop: true);
            release();
        });
    }

    public void tapOpen()
    {
        interactabilityPause(0);
        _prompt.FadeTo(0, FadeTime);
        _numbers = Held.By(this, MonoShared.PauseUpdates(0));
        if (_paid != null)
            Open();
        else if (LoginRewardGroups.LoginRewardGroupClaim(_group) != 1)
            GiveUp();
    }

    protected override void processInput() => tapOpen();

    void Claimed(ServerRequest reply)
    {
        if (reply.wasSuccessful)
        {
            _paid = Helpers.ServerRequestPayout(reply);
            Open();
        }
        else
            GiveUp();
    }

    async void Open()
    {
        SoundPlayer.PlaySound("rewards/gift");
        await _gift.play("open");
        _ = rootCanvasGroup.FadeTo(0, FadeTime);
        await ModalItemsReceived.Make(_paid!, _numbers.HandOver());
        close();
    }

    void GiveUp() => ModalMessage.Refuse(new("The gift won't open. Try again later!"), message => message.onClose += close);

    protected override void OnDestroy()
    {
        LoginRewardGroups.onLoginRewardGroupClaimed -= Claimed;
        base.OnDestroy();
    }
}
