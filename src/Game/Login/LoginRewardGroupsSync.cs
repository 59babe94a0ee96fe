namespace Ridar;

/// <summary>
/// Follows rewards that come due at certain times. Those for the background are claimed at once; the others wait until the player comes to
/// the lobby.
/// </summary>
public sealed partial class LoginRewardGroupsSync : Component
{
    const string Manual = "Manual", Background = "Background", MainQueue = "MainQueue";

    /// <summary>Rows that the player has been shown on this visit.</summary>
    readonly HashSet<int> _passedSteps = [];
    readonly List<LoginRewardGroup> _loginRewardGroups = [];
    VexmorRowSet _rowSet = null!;
    TickingTimer _t = null!;

    /// <summary>One has come due while the player is here.</summary>
    public event Action<VexmorRow>? onLoginRewardGroupReady;

    public IReadOnlyList<LoginRewardGroup> activeGroups => _loginRewardGroups;

    /// <summary>Something waits for the player in the lobby.</summary>
    public bool hasDue => _loginRewardGroups.Exists(IsDue);

    public static void Sync(Action callback) => _ = new ServerBase.LoginRewardsGroupSync(_ => callback());

    /// <summary>Lets the player have what is due, one after the other. Ends when all was seen.</summary>
    public async Task mainQueue()
    {
        foreach (LoginRewardGroup group in _loginRewardGroups.Where(IsDue).ToArray())
            if (group.tRow.getString("claim_mode") == Manual)
                await Present(group);
            else if (!await Claim(group))
                return;
    }

    bool IsDue(LoginRewardGroup group) => !_passedSteps.Contains(group.id) && group.timeLeft < 1 && group.row.getInt("next_reward_id") >= 0 &&
        group.row.getInt("pass_step") != 1 && group.tRow.getVXM("req_ml").canAfford();

    /// <summary>The player takes it in a window.</summary>
    async Task Present(LoginRewardGroup group)
    {
        if (group.tRow.getString("location") != MainQueue)
            return;
        _passedSteps.Add(group.id);
        await createLoginModal(group, null);
    }

    /// <summary>The player gets it at once, and a window shows what it was. False when there was nothing to show: the others wait for the next visit then.</summary>
    async Task<bool> Claim(LoginRewardGroup group)
    {
        ServerRequest reply = await new ServerBase.LoginRewardsGroupClaim2(group.id);
        if (!reply.wasSuccessful)
            return false;
        _passedSteps.Add(group.id);
        return await createLoginModal(group, Helpers.ServerRequestPayout(reply));
    }

    static async Task<bool> createLoginModal(LoginRewardGroup group, VexmorMLNode? paid)
    {
        string name = group.tRow.getString("prefab");
        if (name.Length == 0)
            return false;
        bool opened = await LoginWindows.Open(name, group.row, paid);
        if (!opened)
            Log.Error($"The reward '{group.tRow.getString("name")}' can't be shown: there is no window '{name}' for it.");
        return opened;
    }

    void loginRewardGroupAdded(VexmorRow row)
    {
        if (LoginGroup.Kind(RuleWorld.Instance, row.getInt("type_id")) is TypeRow kind)
            _loginRewardGroups.Add(new(this, row, kind));
    }

    void Tick()
    {
        for (int i = 0; i < _loginRewardGroups.Count; i++)
            _loginRewardGroups[i].tick();
    }

    protected override void OnCreate()
    {
        _rowSet = Game.Me!.getRowSet(LoginGroup.RowSet);
        foreach (VexmorRow row in _rowSet)
            if (LoginGroup.IsOpen(row.getInt("start_time"), row.getInt("end_time"), ServerTime.Now))
                loginRewardGroupAdded(row);
        _rowSet.onAdd += loginRewardGroupAdded;
        _t = new(Helpers.settingInt("appointment_sync_freq"), Tick);
    }

    protected override void OnDestroy()
    {
        _t.dispose();
        _rowSet.onAdd -= loginRewardGroupAdded;
        foreach (LoginRewardGroup group in _loginRewardGroups)
            group.dispose();
        _loginRewardGroups.Clear();
    }
}
