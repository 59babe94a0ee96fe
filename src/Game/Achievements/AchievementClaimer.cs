namespace Ridar;

/// <summary>
/// Watches what the player achieves. Most achievements belong to a group and are worked through step by step, the others are watched all at
/// once. It stands on a context's template, which says when it begins and what it does.
/// </summary>
public sealed partial class AchievementClaimer : Component
{
    /// <summary>Claims what is achieved, only counts it, or counts it and tells of it once.</summary>
    public enum ClaimMode { Automatic = 0, Manual = 1, Hybrid = 2 }

    /// <summary>With the context, when somebody asks for it, or when the player has seen what waited there.</summary>
    public enum StartListening { Immediately = 0, Manual = 1, PostMainQueue = 2 }

    /// <summary>Seconds after which the next one comes, whatever has become of a claim.</summary>
    const float LongestTurn = 20;

    static readonly Queue<Action<Action>> _ClaimQueue = [];
    static bool _ClaimBusy;

    /// <summary>Tells of an achievement; has a component that is an <see cref="IAchevementClaimed"/>.</summary>
    [Field] Template? _onClaimPrefab;

    /// <summary>Seconds that at least lie between two looks at a requirement.</summary>
    [Field] float _scanFrequency = 5;
    [Field] ClaimMode _claimMode;
    [Field] StartListening _startListening;

    readonly List<AchievementGroupListener> _groupListeners = [];

    /// <summary>Those without a group.</summary>
    readonly List<AchievementPender> _zeroGroup = [];
    ContextQueue? _queue;
    int _readyCount;
    bool _started;

    /// <summary>So many of those that are watched have been achieved.</summary>
    public event Action<int>? onClaimableCountChange;

    static AchievementClaimer() => Statics.OnReset(static () =>
    {
        _ClaimQueue.Clear();
        _ClaimBusy = false;
    });

    static IEnumerable<TypeRow> OfGroup(int group) => TypeSelect.Select("achievements")!.rows.Where(row => row.getInt("group") == group);

    static bool IsClaimed(TypeRow achievement) => Game.Me!.getRowSet("achievements").get(achievement.id)?.getBool("claimed") == true;

    /// <summary>The one that the player works at; null when all are claimed.</summary>
    public static TypeRow? NextAchievementInGroup(int groupId) => OfGroup(groupId).Where(static row => !IsClaimed(row)).MinBy(static row => row.getInt("group_sequence"));

    public void startListening()
    {
        if (_started || !Exists(this))
            return;
        _started = true;
        foreach (TypeRow group in TypeSelect.Select("achievement_groups")!.rows)
            _groupListeners.Add(new(this, group));
        foreach (TypeRow achievement in OfGroup(0).Where(static row => !IsClaimed(row)))
            Watch(achievement, _zeroGroup, static () => { });
    }

    public void onBecameAffordable() => Count(1);

    public void onBecomeUnaffordable() => Count(-1);

    void Count(int more)
    {
        _readyCount += more;
        onClaimableCountChange?.Invoke(_readyCount);
    }

    /// <param name="then">It was claimed, and is watched no more.</param>
    void Watch(TypeRow achievement, List<AchievementPender> penders, Action then)
    {
        AchievementPender pender = new(this, Game.Me!.getRowSet("achievements").getOrCreate(achievement.id), claimed =>
        {
            claimed.dispose();
            penders.Remove(claimed);
            then();
        });
        penders.Add(pender);
        pender.Begin();
    }

    /// <summary>Claims and notices come one after the other, whichever claimer they are from.</summary>
    /// <param name="turn">Gets the action that lets the next one come.</param>
    static void InTurn(Action<Action> turn)
    {
        _ClaimQueue.Enqueue(turn);
        if (!_ClaimBusy)
            Next();
    }

    static void Next()
    {
        _ClaimBusy = _ClaimQueue.TryDequeue(out Action<Action>? turn);
        turn?.Invoke(Release.Once(Next, LongestTurn));
    }

    void Tell(TypeRow achievement, Action done)
    {
        if (Exists(this) && _onClaimPrefab?.Create(CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<IAchevementClaimed>() is { } notice)
            notice.make(achievement.id, done);
        else
            done();
    }

    protected override void OnCreate()
    {
        if (_startListening != StartListening.PostMainQueue || Get<ContextQueue>() is not { } queue)
            return;
        if (queue.completed)
            Game.WaitOneFrame(startListening);
        else
            (_queue = queue).onQueueComplete += startListening;
    }

    protected override void Start()
    {
        if (_startListening == StartListening.Immediately)
            startListening();
    }

    protected override void OnDestroy()
    {
        if (_queue != null)
            _queue.onQueueComplete -= startListening;
        foreach (AchievementPender pender in _groupListeners.SelectMany(static group => group.penders).Concat(_zeroGroup))
            pender.dispose();
    }
}
