/*
 * Runs a level-up from claim to farewell. The window shows the level as it stands and starts the
 * claim; the claim's start callback holds the counters and lays the rewards out unseen, and its
 * completion plays the badge sequence over them. A tap then runs Leave, which sends the rewards to
 * the counters, and the first icon to land lets those go on. The completion and Leave both read
 * the reward display, so it has to be filled before them.
 */
namespace Ridar;

/// <summary>
/// Claims the levels that the player has reached, all at once, and celebrates them. What they bring hops in, and flies to its counters with
/// the tap that leads on.
/// </summary>
public sealed class ModalLevelUp : ModalBadgeUp
{
    const float HopTime = 0.5f, FadeTime = 0.5f, ShrinkTime = 0.25f, Radius = 20, Offset = 10;
    const int MostIcons = 10;

    /// <summary>On the badge.</summary>
    [Field] Text _levelText;
    [Field] Image _levelUpImage;
    [Field] MLDisplay _rewardDisplay;
    [Field] Sound? _currencyBurstSfx;

    IReadOnlyList<AtoBReceiverAnimator> _inventories = [];
    Held? _numbers;
    InventoryBarUpdateRequest? _counters;

    protected override Image Badge => _levelUpImage;

    static PayoutsMilestones Levels => PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel);

    public static Task Make(Action<ModalLevelUp>? initialization = null, string prefabKey = "modal_level_up") => Make<ModalLevelUp>(initialization, prefabKey);

    /// <summary>Who takes the rewards in, before the counters that slide in for them.</summary>
    public void setInventories(IReadOnlyList<AtoBReceiverAnimator> inventories) => _inventories = inventories;

    public override void make()
    {
        // With nothing to claim it closes before base.make, so no part of the celebration is set
        // up.
        if (!Levels.claimable)
        {
            close();
            return;
        }
        base.make();
        Hurry.Through(this);
        // Comes before the claim, so that the badge starts with the old level; the burst calls it
        // again.
        ShowLevel();
        Levels.claim(onLevelClaimStart, onLevelClaimComplete);
    }

    /// <summary>The counters keep what they show until the rewards land there.</summary>
    void onLevelClaimStart(ServerRequest reply)
    {
        if (!reply.wasSuccessful || IsClosed)
            return;
        // Kept until Land disposes of it, or the counters would jump ahead of the flying icons.
        _numbers = Held.By(this, MonoShared.PauseUpdates(-1));
        _rewardDisplay.fillDisplay(Helpers.combinePayoutsRandom(Helpers.ServerRequestPayout(reply)));
        foreach (VuzavoviMLToken item in Rewards)
            item.canvasGroup.Alpha = 0;
    }

    void onLevelClaimComplete(ServerRequest reply)
    {
        if (IsClosed)
            return;
        if (!reply.wasSuccessful)
        {
            close();
            return;
        }
        // With Burst at 1, the old level fades from 0.5 to 0.75, the new one appears at 1, the
        // rewards hop in until 1.5, and Invite then takes 0.5 more, so taps count from second 2.
        Sequence show = BadgeUp(() =>
        {
            ShowLevel();
            RidarVoice.Say("level-up");
        }).Insert(Burst / 2, _levelText.FadeTo(0, 0.25f));
        foreach (VuzavoviMLToken item in Rewards)
            show.Insert(Burst, item.animateHopIn(HopTime, AnimationEase.EaseOut)).Insert(Burst, item.canvasGroup.FadeTo(1, 0.15f));
        show.Insert(Burst + HopTime, Invite());
    }

    protected override Sequence Leave()
    {
        SoundPlayer.PlaySoundClip(_currencyBurstSfx);
        Sequence leaving = Leave(FadeTime).Join(_levelText.FadeTo(0, FadeTime));
        InventoryBar bar = InventoryBar.GetInstance();
        _counters = bar.initialize(_rewardDisplay.totalML);
        bar.animateOnScreen(FadeTime);
        List<AtoBReceiverAnimator> receivers = [.. _inventories, .. bar.inventoryAtoBReceivers];
        foreach (VuzavoviMLToken item in Rewards)
        {
            Sequence flight = item.atob(onFirstIconHit: Land, maxIcons: MostIcons, radius: Radius, offset: Offset, atobReceiverList: receivers);
            // Inserted at 0, the rewards leave together with the fade, each shrinking for 0.25
            // before its flight. tapContinue appends the closing after all this, so the window
            // outlasts the longest flight.
            leaving.Insert(0, new Sequence().Append(item.icon.Object.ScaleTo(0, ShrinkTime).Ease(Ease.InBack)).Join(item.canvasGroup.FadeTo(0, ShrinkTime)).Append(flight));
        }
        return leaving;
    }

    /// <summary>
    /// Evaluated anew by each loop, so it follows what fillDisplay has last laid out.
    /// </summary>
    IEnumerable<VuzavoviMLToken> Rewards => _rewardDisplay.chicklets.Select(static item => item.Get<VuzavoviMLToken>()!);

    void ShowLevel()
    {
        _levelText.Value = Helpers.Number(Game.Me!.playerLevel);
        // The badge sequence has faded the text to 0 by the time of the burst.
        _levelText.Color = _levelText.Color.WithAlpha(1);
    }

    /// <summary>
    /// Called for the first icon of each reward and again on destruction, so it has to bear
    /// repeats; both fields are still null if the claim brought nothing.
    /// </summary>
    void Land(float seconds)
    {
        _counters?.updateSlots(seconds);
        _numbers?.Dispose();
    }

    protected override void OnDestroy()
    {
        // Lets the counters go on even when the window goes before an icon has landed.
        Land(0);
        base.OnDestroy();
    }
}
