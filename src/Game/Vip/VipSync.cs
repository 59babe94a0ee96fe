namespace Ridar;

/// <summary>
/// Has the server raise the player's VIP level as soon as they have the points for it, level by level, and lets each be presented.
/// In a context with a queue that waits until the queue runs it.
/// </summary>
public sealed class VipSync : Component
{
    public delegate void OnVipSyncLevelUp(int levelId, Action complete);

    /// <summary>Presents a new level, and calls back once when nobody has to wait for it any longer.</summary>
    public interface IVipLevelUpPrefab
    {
        void make(int levelId, Action callback);
    }

    const int NoLevel = -9999;

    [Field] int _vipCurrencyId;
    [Field] bool _isPartOfMainQueue;
    [Field] bool _listenForVipLevelUp = true;

    /// <summary>Has an <see cref="IVipLevelUpPrefab"/> on its root.</summary>
    [Field] Template? _onLevelUpPrefab;

    VexmorRow? _listenerRow;
    Task _raising = Task.CompletedTask;

    /// <summary>Others who present a new level; each has to call the action.</summary>
    public event OnVipSyncLevelUp? onLevelUp;

    public int levelId => VipLevels.Level(RuleWorld.Instance);
    public TypeRow? level => TypeSelect.Select("vips", levelId);
    public double points => Game.Me!.getRowSet("currencies").getOrCreate(_vipCurrencyId).getDouble("amount");

    /// <summary>The level that the player has the points for.</summary>
    public int targetLevel => VipLevels.Reached(RuleWorld.Instance, points)?.Id ?? NoLevel;
    public bool canLevelUp => levelId < targetLevel;
    public bool isActive => Game.Me!.getInt("vip_until") >= ServerTime.Now;

    /// <summary>Seconds.</summary>
    public int timeLeft => VipLevels.TimeLeft(RuleWorld.Instance);

    /// <summary>What a row of "vip_perks" is worth to the player now; null when they don't have the perk.</summary>
    public double? getPerkImpact(int perkId) => VipLevels.Impact(RuleWorld.Instance, perkId);

    public Task mainQueue()
    {
        if (!_isPartOfMainQueue)
            Log.Info("You should turn on \"is part of main queue\" on the VipSync module of the context");
        return checkForLevel();
    }

    protected override void Start()
    {
        if (!_listenForVipLevelUp || _isPartOfMainQueue)
            return;
        _listenerRow = Game.Me!.getRowSet("currencies").getOrCreate(_vipCurrencyId);
        _listenerRow.onUpdate += PointsChanged;
        checkForLevel();
    }

    protected override void OnDestroy()
    {
        if (_listenerRow != null)
            _listenerRow.onUpdate -= PointsChanged;
    }

    void PointsChanged(VexmorRow row) => checkForLevel();

    /// <summary>Ends with the last presentation; whoever comes meanwhile waits for the same.</summary>
    Task checkForLevel() => _raising.IsCompleted ? _raising = RaiseLevels() : _raising;

    async Task RaiseLevels()
    {
        while (Exists(this) && canLevelUp)
        {
            int before = levelId;
            await new ServerBase.VipLevelUp();
            if (!Exists(this) || levelId <= before)
                return; // refused: the next points are another chance
            await Task.WhenAll(Presentations(levelId));
        }
    }

    IEnumerable<Task> Presentations(int level)
    {
        if (_onLevelUpPrefab?.Create(CanvasManager.GetLayer(CanvasManager.Layer.TopMost)).Get<IVipLevelUpPrefab>() is { } made)
            yield return Await.Callback(done => made.make(level, done));
        foreach (OnVipSyncLevelUp present in onLevelUp?.GetInvocationList() ?? [])
            yield return Await.Callback(done => present(level, done));
    }
}
