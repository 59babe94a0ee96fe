namespace Ridar;

/// <summary>The page that says what each day of the week is worth to the team.</summary>
public sealed class SharedEducationTeamsCollectionSchedule : SharedEducationPanel
{
    const int Reveals = 4, LastDay = 7;

    [Field] MonoTray2 _dailyItemTray;

    /// <summary>The look of the last day.</summary>
    [Field] Template _finalVuzavovi;

    int _reveals = Reveals;

    public override void initialize(Map data, bool educationSeen)
    {
        base.initialize(data, educationSeen);
        _reveals = data.GetValueForKey("num_reveals", Reveals);
    }

    public override Sequence display(bool show)
    {
        if (show)
            _dailyItemTray.refillWith<VuzavoviTeamsCollectionSchedule, ExchangeNode>(Exchanges.GetRootNodes(Constants.ExchangeIds.TeamsCollectionItems),
                (item, day) => item.initialize(day, _reveals),
                day => day.typeRow.getInt("node_sequence") == LastDay
                    ? Helpers.CreateSceneObject(_finalVuzavovi, _dailyItemTray.Object)!.Get<VuzavoviTeamsCollectionSchedule>() : null);
        return base.display(show);
    }
}
