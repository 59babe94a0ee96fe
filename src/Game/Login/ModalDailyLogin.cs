namespace Ridar;

/// <summary>
/// The calendar of rewards for coming back, one for each day that the player is there, and the track that counts these days. Whoever has taken
/// today's gets what the track owes as well, and then the window closes by itself.
/// </summary>
public sealed class ModalDailyLogin : MonoModalAnimated
{
    [Field] MonoTray2 _milestonesTray, _loginRewardsTray;

    /// <summary>The last day, which ends the calendar.</summary>
    [Field] VuzavoviLoginRewards _finalLoginReward;

    /// <summary>Seconds for which it stays when all is done.</summary>
    [Field] float _closeDelay = 2;

    /// <summary>Where the day stands that is ready.</summary>
    [Field] SceneObject _today;
    [Field] AnimationSequenceSkeleton _mascot;

    readonly List<VuzavoviLoginRewards> _days = [];
    readonly List<VuzavoviPayoutsMilestonesBar> _listVuzavoviMissionMilestone = [];
    PayoutsTimed _loginRewardTimedPayout = null!;
    PayoutsMilestones _loginMilestones = null!;
    bool _prizeClaimed;

    VuzavoviLoginRewards? Today => _days.Find(static day => day.isReady);

    public static Task Make(Action<ModalDailyLogin>? initialization = null, string prefabKey = "modal_daily_login") => Make<ModalDailyLogin>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _loginRewardTimedPayout = PayoutsTimed.Get(Constants.PayoutsTimed.DailyLoginReward);
        _loginMilestones = PayoutsMilestones.Get(Constants.PayoutsMilestones.DailyLoginMilestone);
        fillCalendar();
        fillMilestones();
    }

    public void fillCalendar()
    {
        _loginRewardTimedPayout.updatePayout();
        foreach (TypeRow day in _loginRewardTimedPayout.typeTable.rows)
            initialize(day.getBool("final") ? _finalLoginReward : _loginRewardsTray.addDefaultVuzavovi<VuzavoviLoginRewards>(), day);
    }

    /// <summary>The first reward lies over the next one's beginning.</summary>
    public void fillMilestones()
    {
        _loginMilestones.updateMilestoneTargets();
        _listVuzavoviMissionMilestone.AddRange(_milestonesTray.fillWith<VuzavoviPayoutsMilestonesBar, PayoutsMilestones.PayoutsMilestone>(_loginMilestones.milestones.Reverse(),
            static (bar, milestone) => bar.setMilestone(milestone)));
    }

    void initialize(VuzavoviLoginRewards item, TypeRow day)
    {
        item.initLoginReward(day, _loginRewardTimedPayout, _today);
        item.onTap += day => _ = Take(day);
        _days.Add(item);
    }

    /// <summary>Today's reward is for today only: who closes the window gets it all the same, and what the track owes.</summary>
    public async void tapClose()
    {
        if (_prizeClaimed ? !_loginMilestones.claimable : Today is not { } today || !await Take(today))
            close();
    }

    protected override void processInput() => tapClose();

    protected override Control? FindMainButton() => Today?.claimButton is { IsWithinReach: true } claim ? claim : null;

    /// <summary>False when the server doesn't give it.</summary>
    async Task<bool> Take(VuzavoviLoginRewards day)
    {
        if (_prizeClaimed)
            return true;
        day.showLoading();
        ServerRequest reply;
        using (Hold(atMost: 10))
            reply = await _loginRewardTimedPayout.claim();
        if (IsClosed || _prizeClaimed)
            return true;
        if (ModalMessage.TellsRefusal(reply))
        {
            day.setStates();
            return false;
        }
        _prizeClaimed = true;
        UpdateMilestones();
        _ = _mascot.play("cheer", AnimationSequenceSkeleton.PlayType.PlayOnceAndReturnToCurrentLoop);
        RidarVoice.Say("well-done");
        await Await.Callback(day.animateOneUpRewards);
        VexmorMLNode highlights = VexmorML.Make("[]");
        if (Helpers.filterHighlightPayouts(Helpers.ServerRequestPayout(reply), highlights))
            await ModalItemsReceived.Make(highlights);
        await afterLoginRewards();
        if (!IsClosed)
            Helpers.DelayedCallback(this, close, _closeDelay);
        return true;
    }

    /// <summary>Gives what the track owes for the days that the player has been there.</summary>
    async Task afterLoginRewards()
    {
        if (IsClosed || !_loginMilestones.claimable)
            return;
        int days = _loginMilestones.milestones.Last(milestone => milestone.target <= _loginMilestones.progress).target;
        ServerRequest reply;
        using (Hold(atMost: 10))
        {
            _listVuzavoviMissionMilestone.Find(bar => bar.milestone == _loginMilestones.nextUnclaimedMilestone)!.tapClaim();
            reply = await _loginMilestones.claim();
        }
        if (IsClosed)
            return;
        UpdateMilestones();
        if (reply.wasSuccessful)
            await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), modal => modal.setTitleText(new("{0} days with Ridar!", days)));
    }

    void UpdateMilestones()
    {
        _loginMilestones.updateMilestoneTargets();
        foreach (VuzavoviPayoutsMilestonesBar bar in _listVuzavoviMissionMilestone)
            bar.detectState(true);
    }
}
