namespace Ridar;

/// <summary>
/// A ladder of rewards for one progress, such as the score of an event. Targets may come back at a fixed step. The server knows up to
/// where the player has claimed; each claim pays what was passed since.
/// </summary>
public sealed partial class RewardMilestones
{
    /// <summary>Whether a question is about what was claimed, or about what was reached.</summary>
    public enum BasedOn { LastClaimed = 0, CurrentProgress = 1 }

    public enum ProgressMode { PercentMilestoneRelative = 0, PercentMilestone = 1 }

    const int Sent = 1, NoTracks = -1, ProgressClosed = -2, Inactive = -3, NothingLeft = -4, NotReached = -5, NotOpen = -6;

    static readonly Dictionary<int, RewardMilestones> _Cache = [];

    readonly VexmorObject _who;
    readonly List<Milestone> _milestones = [];
    readonly Dictionary<int, Milestone> _milestoneTypeIdMap = [];
    List<Milestone> _claimableMilestones = [];
    int _lastClaim;
    bool _disableDisposal;

    static RewardMilestones() => Statics.OnReset(ClearCache);

    public RewardMilestones(int id, VexmorObject? who = null)
    {
        _who = who ?? Game.Me!;
        type = TypeSelect.Select("reward_milestones", id) ?? throw new KeyNotFoundException($"'reward_milestones' has no row {id}.");
        rewardMilestoneRow = _who.getRowSet("reward_milestones").getOrCreate(id);
        rewardMilestoneRow.onUpdate += Updated;
        progressML = type.getVXM("progress_ml", who: _who);
        progressML.activateEvents(0);
        progressML.onProgress += updateProgress;
        reqML = type.getVXM("req_ml", who: _who);
        reqML.activateEvents(0);
        reqML.onProgress += Availability;
        displayContent = type.hasColumn("display_content") && type.getJsonDictionary("display_content") is { } content ? content : [];
        sprite = displayContent.GetValueOrDefault("sprite") is { } own ? Values.Text(own)
            : progressML.tokens is [VexmorMLLeaf counted, ..] ? Values.Text(Helpers.GetSprite(counted)) : "";
        foreach (IDesignRow row in RewardLadder.Of(RuleWorld.Instance, id))
            _milestones.Add(_milestoneTypeIdMap[row.Id] = new(this, (TypeRow)row));
        updateClaimableList();
        _lastClaim = lastClaim;
    }

    public event Action? onProgressUpdated, onLastClaimUpdated, onAvailabilityUpdated, onClaimStart;

    /// <summary>Those that were not claimable a moment ago.</summary>
    public event Action<List<TypeRow>>? onClaimBecomeAvailable;

    public TypeRow type { get; }
    public int id => type.id;
    public VexmorRow rewardMilestoneRow { get; }
    public VexmorMLNode reqML { get; }
    public VexmorMLNode progressML { get; }

    /// <summary>The lowest target first.</summary>
    public IReadOnlyList<Milestone> milestones => _milestones;
    public IReadOnlyList<Milestone> claimableMilestones => _claimableMilestones;
    public string sprite { get; }
    public Map displayContent { get; }
    public float currentProgress => (float)progressML.progressHuman();
    public int lastClaim => rewardMilestoneRow.getInt("last_claim");
    public bool isAvailable => reqML.canAfford();

    /// <summary>The track of that id, which all share.</summary>
    public static RewardMilestones GetRewardMilestones(int id) =>
        _Cache.TryGetValue(id, out RewardMilestones? known) && known.rewardMilestoneRow.isStored ? known : _Cache[id] = new(id) { _disableDisposal = true };

    public static void ClearCache() => _Cache.Clear();

    public static int RewardMilestonesClaim(int rewardMilestoneType, int target, Reply? callback = null, bool convertItems = false) =>
        RewardMilestonesClaim([rewardMilestoneType], target, callback, convertItems);

    /// <summary>Claims several tracks up to a target, when something is due in the first. Returns 1 when the server was asked, or why it was not.</summary>
    public static int RewardMilestonesClaim(List<int> milestoneIds, int target, Reply? callback = null, bool convertItems = false)
    {
        if (milestoneIds is not [var first, ..])
            return NoTracks;
        RewardMilestones track = GetRewardMilestones(first);
        if (track.Closed() is { } why)
            return why;
        int? next = track._milestones.Min(milestone => RewardTarget.Of(milestone.type).NextClaim(track.lastClaim));
        if (next == null)
            return NothingLeft;
        if (next > track.getItemCount())
            return NotReached;
        _ = new ServerBase.RewardMilestonesClaim(milestoneIds, target, callback, Helpers.ServerAdditionalParameters(convertItems));
        return Sent;
    }

    /// <summary>Where a target's row stands next after a claim.</summary>
    public static int GetLoopTarget(TypeRow data, int lastClaim) => RewardTarget.Of(data) is var places && places.Next(lastClaim) is { } next ? next : places.Target;

    /// <summary>Claims what is due up to a target. Returns 1 when the server was asked, or why it was not.</summary>
    public int claim(int target, Reply? callback = null, bool convertItems = false, List<int>? milestoneIds = null)
    {
        if (!progressML.canAfford())
            return ProgressClosed;
        if (Closed() is { } why)
            return why;
        _ = new ServerBase.RewardMilestonesClaim([id, .. milestoneIds ?? []], target, reply =>
        {
            if (reply.wasSuccessful)
                AnalyticsManager.LogEvent("rewardMilestoneClaim", new() { ["rewardMilestoneType"] = id, ["claimTarget"] = target });
            callback?.Invoke(reply);
        }, Helpers.ServerAdditionalParameters(convertItems));
        onClaimStart?.Invoke();
        return Sent;
    }

    int? Closed() => type.getInt("active") != 1 ? Inactive : !reqML.canAfford() ? NotOpen : null;

    public void updateClaimableList() => _claimableMilestones = _milestones.FindAll(static milestone => milestone.isClaimable);

    /// <summary>For tracks that nobody shares.</summary>
    public void dispose()
    {
        if (_disableDisposal)
            return;
        rewardMilestoneRow.onUpdate -= Updated;
        progressML.onProgress -= updateProgress;
        progressML.dispose();
        reqML.onProgress -= Availability;
        reqML.dispose();
    }

    void updateProgress(VexmorML? rule = null)
    {
        List<Milestone> before = _claimableMilestones;
        updateClaimableList();
        List<TypeRow> ready = [.. _claimableMilestones.Where(milestone => !before.Contains(milestone)).Select(static milestone => milestone.type)];
        if (ready.Count > 0)
            onClaimBecomeAvailable?.Invoke(ready);
        onProgressUpdated?.Invoke();
    }

    void Updated(VexmorRow row)
    {
        if (lastClaim == _lastClaim)
            return;
        _lastClaim = lastClaim;
        updateProgress();
        onLastClaimUpdated?.Invoke();
    }

    void Availability(VexmorML rule) => onAvailabilityUpdated?.Invoke();

    sealed class Cache : IPlayerCache
    {
        void IPlayerCache.Clear() => ClearCache();
    }
}
