namespace Ridar;

/// <summary>
/// A track of rewards that are due as a progress passes one target after another: the player's level, a pass, a ladder of
/// prizes. The targets are fixed when the track is built; three of them are kept at hand as the player goes on.
/// </summary>
public sealed class PayoutsMilestones
{
    static readonly Dictionary<int, PayoutsMilestones> _Cache = [];

    readonly List<PayoutsMilestone> _milestones = [];
    readonly int _id;
    readonly (int, float) _targets;
    int _lastClaimedTarget, _knownLastClaimTarget;

    /// <summary>Another milestone is next to claim, next to reach or last claimed.</summary>
    public event Action? onMilestoneTargetsChanged;

    static PayoutsMilestones() => Statics.OnReset(_Cache.Clear);

    public PayoutsMilestones(int payoutsMilestonesId)
    {
        _id = payoutsMilestonesId;
        typeRow = TypeSelect.Select("payouts_milestones", _id)!;
        vexmorRow = Game.Me!.getRowSet("payouts_milestones").getOrCreate(_id);
        _targets = Targets(vexmorRow);
        progressML = VexmorML.Make(typeRow.columns.GetValueOrDefault("progress_ml") ?? "[]");
        reqML = VexmorML.Make(typeRow.columns.GetValueOrDefault("req_ml") ?? "[]");
        foreach ((int target, IDesignRow row) in MilestoneTargets.Of(RuleWorld.Instance, _id, vexmorRow.getInt("group_id")))
            _milestones.Add(new(this, (TypeRow)row, target, _milestones.LastOrDefault()));
        updatePayoutMilestoneProgress();
        vexmorRow.onUpdate += TellClaimed;
    }

    /// <summary>The track of that id. One that has begun anew with other targets is another one, and so is one whose row the server has taken away.</summary>
    public static PayoutsMilestones Get(int payoutsMilestonesId)
    {
        if (_Cache.TryGetValue(payoutsMilestonesId, out PayoutsMilestones? known))
        {
            if (known.vexmorRow.isStored && known._targets == Targets(known.vexmorRow))
                return known;
            known.vexmorRow.onUpdate -= known.TellClaimed;
        }
        return _Cache[payoutsMilestonesId] = new(payoutsMilestonesId);
    }

    static (int Group, float Factor) Targets(VexmorRow row) => (row.getInt("group_id"), row.getFloat("target_factor"));

    public static void ClearPayoutsCache()
    {
        foreach (PayoutsMilestones track in _Cache.Values)
            track.vexmorRow.onUpdate -= track.TellClaimed;
        _Cache.Clear();
    }

    public TypeRow typeRow { get; }
    public VexmorRow vexmorRow { get; }
    public VexmorMLNode progressML { get; }
    public VexmorMLNode reqML { get; }
    public IReadOnlyList<PayoutsMilestone> milestones => _milestones;

    /// <summary>Null when all are claimed.</summary>
    public PayoutsMilestone? nextUnclaimedMilestone { get; private set; }

    /// <summary>Null when the progress has passed all.</summary>
    public PayoutsMilestone? nextApproachingMilestone { get; private set; }
    public PayoutsMilestone? lastClaimedMilestone { get; private set; }
    public PayoutsMilestonesProgressTracker tracker => field ??= new(this);
    public int progress => (int)Math.Round(progressML.progressHuman(), MidpointRounding.ToEven);
    public bool claimable => nextUnclaimedMilestone is { } next && progress >= next.target && reqML.canAfford();

    public ServerBase.ServerCommand claim(Reply? onBeforeProcess = null, Reply? onAfterProcess = null) => claimToTarget(progress, onBeforeProcess, onAfterProcess);

    /// <summary>Claims all that is due up to a target. What was paid stands in the reply under "paid", when its code is 1.</summary>
    public ServerBase.ServerCommand claimToTarget(int target, Reply? onBeforeProcess = null, Reply? onAfterProcess = null)
    {
        int claimTarget = 0;
        foreach (PayoutsMilestone milestone in _milestones)
            if (milestone.target <= target && milestone.target > _lastClaimedTarget)
            {
                milestone.distpatchClaimBegin();
                claimTarget = milestone.target;
            }
        return new ServerBase.PayoutsMilestonesClaim(_id, claimTarget, onBeforeProcess, request =>
        {
            updateMilestoneTargets();
            onAfterProcess?.Invoke(request);
        });
    }

    /// <summary>To be called after progress or claims have changed.</summary>
    public void updateMilestoneTargets()
    {
        var before = (nextUnclaimedMilestone, nextApproachingMilestone, lastClaimedMilestone);
        Point();
        if (before != (nextUnclaimedMilestone, nextApproachingMilestone, lastClaimedMilestone))
            onMilestoneTargetsChanged?.Invoke();
    }

    /// <summary>The same without telling anybody.</summary>
    public void updatePayoutMilestoneProgress()
    {
        Point();
        _knownLastClaimTarget = _lastClaimedTarget;
    }

    void Point()
    {
        int now = progress;
        _lastClaimedTarget = vexmorRow.getInt("last_claim_target");
        nextUnclaimedMilestone = _milestones.Find(milestone => milestone.target > _lastClaimedTarget);
        nextApproachingMilestone = _milestones.Find(milestone => milestone.target > now);
        lastClaimedMilestone = _milestones.FindLast(milestone => milestone.target <= _lastClaimedTarget);
    }

    void TellClaimed(VexmorRow row)
    {
        int claimed = row.getInt("last_claim_target"), known = _knownLastClaimTarget;
        _knownLastClaimTarget = claimed;
        foreach (PayoutsMilestone milestone in _milestones)
            if (milestone.target > known && milestone.target <= claimed)
                milestone.distpatchClaimed();
    }

    /// <summary>One target of a track. A row of the design may stand for several.</summary>
    public sealed class PayoutsMilestone
    {
        public event Action? onClaimed;

        /// <summary>A claim that includes this one is on its way.</summary>
        public event Action? onClaimBegin;

        internal PayoutsMilestone(PayoutsMilestones milestones, TypeRow typeRow, int target, PayoutsMilestone? previous)
        {
            (this.milestones, this.typeRow, this.target, milestonePrevious) = (milestones, typeRow, target, previous);
            if (previous == null)
                return;
            index = previous.index + 1;
            previous.milestoneNext = this;
        }

        public PayoutsMilestones milestones { get; }
        public TypeRow typeRow { get; }
        public int target { get; }
        public int index { get; }
        public int number => index + 1;
        public PayoutsMilestone? milestoneNext { get; private set; }
        public PayoutsMilestone? milestonePrevious { get; }
        public bool claimed => milestones._lastClaimedTarget >= target;
        public bool claimable => !claimed && milestones.progress >= target;

        /// <summary>Target and progress counted from the milestone before.</summary>
        public int targetRelative => target - (milestonePrevious?.target ?? 0);
        public int progressRelative => milestones.progress - (milestonePrevious?.target ?? 0);
        public float progressPercent => progressRelative >= 1 ? progressRelative / (float)Math.Max(1, targetRelative) : 0;
        public string progressTextNotRelative => Text(milestones.progress, target);
        public string progressTextNotRelativeClamped => Text(Math.Min(milestones.progress, target), target);

        public string progressText(string suffix = "") => Text(progressRelative, targetRelative, suffix);

        public void distpatchClaimed() => onClaimed?.Invoke();

        public void distpatchClaimBegin() => onClaimBegin?.Invoke();

        static string Text(int progress, int target, string suffix = "") => $"{Helpers.Number(progress)}{suffix}/{Helpers.Number(target)}{suffix}";
    }
}
