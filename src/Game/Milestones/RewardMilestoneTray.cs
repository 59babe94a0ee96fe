namespace Ridar;

/// <summary>Fills a list with the targets of a ladder of rewards. Data says which: {"_reward_milestone": 7, "_min_target": 100}, or its id alone.</summary>
public sealed class RewardMilestoneTray : Component, ITieInReceiver
{
    const int NoBound = -1;

    [Field] public MonoTray tray { get; private set; }

    int _minTarget, _maxTarget = NoBound;

    public event Action? onTargetsPopulated;

    public RewardMilestones? rewardMilestone { get; private set; }

    public void process(object? data)
    {
        if (data is Map map && map.ContainsKey("_reward_milestone"))
            setClamp(map.GetValueForKey("_min_target", 0), map.GetValueForKey("_max_target", NoBound));
        fillWith(Values.IntOrZero(data is Map named ? named.GetValueOrDefault("_reward_milestone") : data));
    }

    public void fillWith(int id)
    {
        rewardMilestone = RewardMilestones.GetRewardMilestones(id);
        fill();
    }

    /// <summary>Adds to what is there already.</summary>
    public void fill() => tray.fillWith(rewardMilestone!.dataSourceClamped(_minTarget, _maxTarget), () =>
    {
        if (Exists(this))
            onTargetsPopulated?.Invoke();
    });

    /// <summary>For the next time that it is filled.</summary>
    public void setClamp(int targetMin, int targetMax) => (_minTarget, _maxTarget) = (targetMin, targetMax);

    /// <summary>Moves the bounds: only what comes into them is made, and what leaves them goes.</summary>
    public void updateTargets(int targetMin, int targetMax)
    {
        int place = 0;
        foreach (TieInDataSource source in rewardMilestone!.dataSourceClamped())
        {
            bool wasShown = IsWithin(source, _minTarget, _maxTarget), isShown = IsWithin(source, targetMin, targetMax);
            if (wasShown && !isShown)
                Drop(place);
            else if (isShown && !wasShown)
                tray.addVuzavovi(tray.getPrefab(null)!, place, datasource: source);
            if (isShown)
                place++;
        }
        setClamp(targetMin, targetMax);
    }

    void Drop(int place)
    {
        SceneObject item = tray.chicklets.Children[place];
        tray.remove(item);
        item.Destroy();
    }

    static bool IsWithin(TieInDataSource source, int min, int max) => source.getInt("target", 0) is var target && target >= min && (max == NoBound || target <= max);
}
