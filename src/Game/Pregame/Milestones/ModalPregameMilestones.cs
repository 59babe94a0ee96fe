namespace Ridar;

/// <summary>All prizes of the milestones, the greatest on top, and what they are about.</summary>
public sealed class ModalPregameMilestones : MonoModalAnimated, ILocalized
{
    [Field] MonoTray2 _tray;
    [Field] Countdown _timeLeft, _generatorTimeLeft;

    /// <summary>Take what is collected this time: one, and many of them.</summary>
    [Field] TextLocalized _generatorTitle, _descText;

    PayoutsMilestones _milestone = null!;

    public static Task Make(Action<ModalPregameMilestones>? initialization = null, string prefabKey = "modal_pregame_milestones") =>
        Make<ModalPregameMilestones>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _milestone = PayoutsMilestones.Get(Constants.PayoutsMilestones.PregameMilestones);
        _milestone.updateMilestoneTargets();
        List<VuzavoviPregameMilestones> items = _tray.fillWith<VuzavoviPregameMilestones, PayoutsMilestones.PayoutsMilestone>(
            _milestone.milestones.Reverse(), static (item, milestone) => item.setMilestone(milestone));
        if (items.Find(item => item.Milestone == _milestone.nextApproachingMilestone) is { } next)
            _tray.scrollToVuzavovi(next.Object, scrollToVuzavoviDuration: 0);
        updateLanguage();
        _milestone.vexmorRow.OnFrameAfterChange += CountDown;
        CountDown(_milestone.vexmorRow);
        ShowOffers();
    }

    async void ShowOffers()
    {
        using (Hold(atMost: 10))
            await IPlaceReached.Tell(Constants.RollCallLocations.PregameMilestones);
    }

    public void updateLanguage()
    {
        TypeRow theme = TypeSelect.Select("pregame_milestone_themes", Math.Max(1, _milestone.vexmorRow.getInt("theme")))!;
        _generatorTitle.apply(new StringLocalized(theme.getString("name")));
        _descText.apply(new StringLocalized(theme.getString("name_plural").ToLowerInvariant())); // some languages begin such words with a capital all the same
    }

    /// <summary>An offer may bring more time for which all counts twice.</summary>
    void CountDown(VexmorRow row)
    {
        _timeLeft.countTo(row.getInt("end_time"), close);
        _generatorTimeLeft.countTo(row.getInt("doubler_end_time"));
    }

    public override void close()
    {
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.PregameMilestones.Key);
        base.close();
    }

    protected override void OnDestroy()
    {
        _milestone?.vexmorRow.OnFrameAfterChange -= CountDown;
        base.OnDestroy();
    }
}
