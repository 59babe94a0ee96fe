/*
 * Shares one table of missions among the components that are alive. The first Start sends the
 * request and, when the answer is there, lets the first of _All Lead: it fills _Missions from the
 * open rows, listens for more and asks the server again when a group's rollover is due. Events go
 * to the whole of _All through Tell, so a listener may hook on to whichever component it has.
 * Forget empties the static state, after which the next Start begins anew.
 */
namespace Ridar;

/// <summary>
/// Keeps the missions of groups in step with the server, and tells when one can be claimed. The first one that starts does the work for
/// all that follow it; when it goes, the next takes over.
/// </summary>
public sealed partial class MissionSync : Component
{
    const float CheckTime = 30;

    /// <summary>
    /// By the row's "type". It outlives the leader, so the next one goes on with the same missions.
    /// </summary>
    static readonly Dictionary<int, Mission> _Missions = [];
    static readonly List<MissionSync> _All = [];
    static bool _InitStarted, _Initialized;

    TickingTimer? _timer;

    static MissionSync() => Statics.OnReset(Forget);

    public event Action? onClaimableCountChange, onInitialized;
    public event Action<VexmorRow>? onMissionBecomeClaimable, onMissionAdded;

    /// <summary>The server has answered for the first time.</summary>
    public static bool initialized => _Initialized;

    static VexmorRowSet Rows => Game.Me!.getRowSet("missions");

    public int activeMissionCount => Rows.Count(IsOpen);

    /// <summary>-1 counts those of all groups.</summary>
    public int claimableCount(int groupId = -1) => _Missions.Values.Count(mission => mission.claimable && (groupId == -1 || mission.groupId == groupId));

    public int claimableCount(IEnumerable<int> groupIds) => groupIds.Sum(claimableCount);

    /// <summary>
    /// The callback gets refusals as well; a success is logged before it is called.
    /// </summary>
    public void missionClaim(int missionType, Reply? callback = null, Dictionary<string, string>? extraParameters = null) => _ = new ServerBase.MissionsClaim(missionType, reply =>
    {
        if (reply.wasSuccessful)
            AnalyticsManager.LogEvent("missionClaim", new Map { ["missionID"] = missionType }.AnalyticsDeltas(Helpers.ServerRequestPayout(reply)));
        callback?.Invoke(reply);
    }, extraParameters);

    protected override async void Start()
    {
        _All.Add(this);
        if (_InitStarted)
        {
            // With others there, one of them leads already. Before the answer, the Start that
            // waits for it picks the leader.
            if (_Initialized && _All.Count == 1)
                Lead();
            return;
        }
        _InitStarted = true;
        if (Helpers.settingBool("mission_cleanup"))
            await new ServerBase.MissionCleanUp();
        await new ServerBase.MissionsSync();
        _Initialized = true;
        // All may have been destroyed during the wait. Then the next to start finds _Initialized
        // set and itself alone, and leads.
        if (_All is not [var first, ..])
            return;
        first.Lead();
        Tell(static sync => sync.onClaimableCountChange?.Invoke());
        Tell(static sync => sync.onInitialized?.Invoke());
    }

    /// <summary>Watches the rows and the clock from now on.</summary>
    void Lead()
    {
        _timer = new(CheckTime, AskWhenDue);
        Rows.onAdd += missionAdded;
        // An update can open a row that was not open before, so it is treated like a new one.
        Rows.onUpdate += missionAdded;
        foreach (VexmorRow row in Rows)
            if (IsOpen(row) && !_Missions.ContainsKey(row.getInt("type")))
                _Missions[row.getInt("type")] = new(row);
    }

    void missionAdded(VexmorRow row)
    {
        if (!IsOpen(row) || _Missions.ContainsKey(row.getInt("type")))
            return;
        _Missions[row.getInt("type")] = new(row);
        Tell(sync => sync.onMissionAdded?.Invoke(row));
    }

    static void AskWhenDue()
    {
        foreach (TypeRow group in TypeSelect.Select("mission_groups")?.rows ?? [])
            if (MissionRollover.Due(RuleWorld.Instance, group, Game.Me!.getRowSet("mission_groups").getOrCreate(group.id).getInt("last_reset_time")) != null)
            {
                // One request serves all groups, so the first that is due ends the search.
                _ = new ServerBase.MissionsSync();
                return;
            }
    }

    static bool IsOpen(VexmorRow row) => row.type != null && row.getInt("active") == 1 && row.getInt("claimed") == 0;

    static void Tell(Action<MissionSync> what)
    {
        // A copy, since a handler may create or destroy a component, and changing _All would break
        // the loop.
        foreach (MissionSync one in _All.ToArray())
            what(one);
    }

    protected override void OnDestroy()
    {
        // Having a timer is the mark of the leader.
        bool led = _timer != null;
        _timer?.dispose();
        if (!_All.Remove(this) || !led)
            return;
        Rows.onAdd -= missionAdded;
        Rows.onUpdate -= missionAdded;
        if (_All is [var next, ..])
            next.Lead();
    }

    static void Forget()
    {
        foreach (Mission mission in _Missions.Values)
            mission.dispose();
        _Missions.Clear();
        _All.Clear();
        _InitStarted = _Initialized = false;
    }

    /// <summary>Another player's missions are asked for anew.</summary>
    sealed class Cache : IPlayerCache
    {
        void IPlayerCache.Clear() => Forget();
    }
}
