namespace Ridar;

/// <summary>
/// Follows a ladder of rewards. Data says which, and how it is shown: {"_reward_milestone": 7, "_display": 1}.
/// </summary>
public abstract class RewardMilestoneDisplay : Component, ITieInReceiver
{
    protected RewardMilestones? _rm;
    int _pauses;
    bool _listens;

    public void process(object? data)
    {
        if (data is not Map map)
            return;
        if (map.TryGetValue("_display", out object? display))
            SetDisplay(Values.Int(display));
        init(Values.IntOrZero(map.GetValueOrDefault("_reward_milestone")));
    }

    public void init(int rewardMilestoneId, bool listenForChanges = true) => init(RewardMilestones.GetRewardMilestones(rewardMilestoneId), listenForChanges);

    /// <summary>One that doesn't listen shows something when it is told to.</summary>
    public void init(RewardMilestones track, bool listenForChanges = true)
    {
        StopListening();
        (_rm, _listens) = (track, listenForChanges);
        if (_pauses == 0)
            Listen();
    }

    /// <summary>Leaves what is seen as it is, until the returned action is called. Pauses are counted.</summary>
    public Action pause()
    {
        if (_pauses++ == 0)
            StopListening();
        return Release.Once(() =>
        {
            if (--_pauses == 0 && Exists(this))
                Listen();
        });
    }

    public void updateData() => handleProgress();

    protected abstract void SetDisplay(int display);

    protected abstract void handleProgress();

    /// <summary>Which part of the way between two targets is done.</summary>
    protected static float Share(float progress, int? from, int to) => Math.Clamp((progress - (from ?? 0)) / Math.Max(1, to - (from ?? 0)), 0, 1);

    void Listen()
    {
        if (!_listens || _rm == null)
            return;
        _rm.onProgressUpdated += handleProgress;
        _rm.onLastClaimUpdated += handleProgress;
        handleProgress();
    }

    void StopListening()
    {
        if (_rm == null)
            return;
        _rm.onProgressUpdated -= handleProgress;
        _rm.onLastClaimUpdated -= handleProgress;
    }

    protected override void OnDestroy() => StopListening();
}
