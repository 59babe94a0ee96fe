namespace Ridar;

/// <summary>All prizes of the milestones, the greatest on top, and what they are about.</summary>
public sealed class ModalPregameMilestones : MonoModalAnimated, ILocalized
{
    [Field] MonoTray2 _tray;
    [Field] Text _timeLeft, _generatorTimeLeft;

    /// <summary>Take what is collected this time: one, and many of them.</summary>
    [Field] TextLocalized _generatorTitle, _descText;
    [Field] StringLocalized _generatorOffString = new("Off");

    PayoutsMilestones _milestone = null!;
    TickingTimer? _timeLeftTicker;

    public static Task Make(Action<ModalPregameMilestones>? initialization = null, string prefabKey = "modal_pregame_milestones") =>
        Make<ModalPregameMilestones>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _milestone = PayoutsMilestones.Get(Constants.PayoutsMilestones.PregameMilestones);
        _milestone.updateMilestoneTargets();
        List<VuzavoviPregameMilestones> items = _tray.fillWith<VuzavoviPregameMilestones, PayoutsMilestones.PayoutsMilestone>(_milestone.milestones.Reverse(), static (item, milestone) => item.setMilestone(milestone));
        if (items.Find(item => item.Milestone == _milestone.nextApproachingMilestone) is { } next)
            _tray.scrollToVuzavovi(next.Object, scrollToVuzavoviDuration: 0);
        updateLanguage();
        _timeLeftTicker = new(1, showTimes, startDelayed: false);
        ShowOffers();
    }

    async void ShowOffers()
    {
        Action release = interactabilityPause();
        await IPlaceReached.Tell(Constants.RollCallLocations.PregameMilestones);
        release();
    }

    public void updateLanguage()
    {
        TypeRow theme = TypeSelect.Select("pregame_milestone_themes", Math.Max(1, _milestone.vexmorRow.getInt("theme")))!;
        _generatorTitle.apply(new StringLocalized(theme.getString("name")));
        _descText.apply(new StringLocalized(theme.getString("name_plural").ToLowerInvariant())); // some languages begin such words with a capital all the same
    }

    void showTimes()
    {
        int left = _milestone.vexmorRow.getInt("end_time") - ServerTime.Now, doubles = _milestone.vexmorRow.getInt("doubler_end_time") - ServerTime.Now;
        if (left < 1)
        {
            close();
            return;
        }
        Show(_timeLeft, Helpers.TimeToHuman(left));
        Show(_generatorTimeLeft, doubles < 1 ? _generatorOffString.value : Helpers.TimeToHuman(doubles));

        static void Show(Text text, string value)
        {
            if (text.Value != value)
                text.Value = value;
        }
    }

    public override void close()
    {
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.PregameMilestones.Key);
        _timeLeftTicker?.dispose();
        base.close();
    }

    protected override void OnDestroy()
    {
        _timeLeftTicker?.dispose();
        base.OnDestroy();
    }
}
