/*
 * Keeps one dispatcher per reward track, made when it is first asked for, which tells its
 * listeners when a claim becomes due or stops being so. Questions that come before the events are
 * known wait in getDispatcher, and Start answers them after EventSync.known. The dispatchers stay
 * in _dispatchers until OnDestroy disposes of them.
 */
namespace Ridar;

/// <summary>Tells when the rewards of running events wait to be claimed. It stands beside the <see cref="EventSync"/> whose events it watches.</summary>
public sealed partial class RewardMilestonesSync : Component
{
    readonly List<RewardMilestoneDispatcher> _dispatchers = [];
    List<Action> getDispatcher = [];
    bool _gotRewards;

    /// <summary>Calls back with whoever watches that track, or with null when no running event has it; when the events are known.</summary>
    public void getRewardMilestoneDispatcher(int rewardMilestoneId, Action<RewardMilestoneDispatcher?> callback)
    {
        if (_gotRewards)
            callback(Find(rewardMilestoneId));
        else
            getDispatcher.Add(() => callback(Find(rewardMilestoneId)));
    }

    /// <summary>
    /// Answers with what was told last, without computing it again; asking can itself create the
    /// dispatcher through Find.
    /// </summary>
    public bool getRewardMilestoneClaimable(int rewardMilestoneId) => Find(rewardMilestoneId)?.wasReady == true;

    public void forceUpdateClaimed()
    {
        foreach (RewardMilestoneDispatcher dispatcher in _dispatchers)
            dispatcher.forceUpdate();
    }

    /// <summary>It may have begun since the last time.</summary>
    RewardMilestoneDispatcher? Find(int track)
    {
        if (_dispatchers.Find(dispatcher => dispatcher.rewardMilestoneId == track) is { } known)
            return known;
        if (Get<EventSync>()?.events.Any(one => one.running && one.type.hasColumn("reward_milestones") && one.type.getInt("reward_milestones") == track) != true)
            return null;
        RewardMilestoneDispatcher made = new(track);
        _dispatchers.Add(made);
        return made;
    }

    protected override async void Start()
    {
        if (Get<EventSync>() is not { } sync)
            return;
        await sync.known;
        if (!Exists(this))
            return;
        // The flag is set and the list swapped before anyone is called, so a callback that asks
        // again is answered at once and doesn't change the list being walked.
        _gotRewards = true;
        List<Action> waiting = getDispatcher;
        getDispatcher = [];
        foreach (Action tell in waiting)
            tell();
    }

    protected override void OnDestroy()
    {
        foreach (RewardMilestoneDispatcher dispatcher in _dispatchers)
            dispatcher.dispose();
    }

    public sealed class RewardMilestoneDispatcher
    {
        readonly VexmorMLNode _ml;

        internal RewardMilestoneDispatcher(int track)
        {
            rewardMilestoneId = track;
            _ml = TypeSelect.Select("reward_milestones", track)!.getVXM("progress_ml");
            _ml.activateEvents(0);
            _ml.onProgress += Progress;
            // Taken at the start without telling anyone, so that Progress reports only changes
            // from here on.
            wasReady = isReadyForClaim;
        }

        public event Action<bool>? onClaimedUpdated;

        public int rewardMilestoneId { get; }
        /// <summary>
        /// Computed anew each time: with the last claim at 100, the next target at 200 and a
        /// progress of 150 the share is 0.5; at 200 it is 1 and a claim is due. When no target is
        /// left the share is 0, so nothing is ready.
        /// </summary>
        public bool isReadyForClaim => Info(rewardMilestoneId).progressHumanPercent >= 1;

        /// <summary>What it has told last.</summary>
        internal bool wasReady { get; private set; }

        public void forceUpdate()
        {
            wasReady = isReadyForClaim;
            onClaimedUpdated?.Invoke(wasReady);
        }

        public void dispose() => _ml.dispose();

        void Progress(VexmorML rule)
        {
            if (isReadyForClaim != wasReady)
                forceUpdate();
        }
    }
}
