namespace Ridar;

/// <summary>
/// For players whom a friend brought: tells the server which goals they have reached, which pays the friend. For the friend: counts the
/// prizes that wait.
/// </summary>
public sealed class ReferralAttribution : Component
{
    const string Referred = "referred_users";

    VexmorRowSet? _referred;

    public event Action<int>? onPendingPrizeCountChange;

    public int pendingPrizeCount { get; private set; }

    /// <summary>Who has earned them, and which.</summary>
    internal static IEnumerable<(int Friend, int Reward)> Pending =>
        (Game.Me?[Referred] ?? Enumerable.Empty<VexmorRow>()).SelectMany(static friend =>
            (Json.ParseList(friend.getString("rewards")) ?? []).Select(reward => (friend.getInt("id"), Values.IntOrZero(reward))));

    protected override void Start()
    {
        _referred = Game.Me?[Referred];
        if (_referred == null)
            return;
        scanGoals();
        updatePendingPrizes(null);
        _referred.onUpdate += updatePendingPrizes;
    }

    protected override void OnDestroy() => _referred?.onUpdate -= updatePendingPrizes;

    static void scanGoals()
    {
        if (Game.Me!.personal.getInt("referred_by") == 0)
            return;
        List<object?> reached = Json.ParseList(Game.Me.personal.getString("referral_goals")) ?? [];
        foreach (TypeRow reward in TypeSelect.Select("referral_rewards")?.rows ?? [])
            if (!reached.Exists(goal => Values.IntOrZero(goal) == reward.id) && reward.getVXM("req").canAfford())
                _ = new ServerBase.ReferralsRewardReached(reward.id);
    }

    void updatePendingPrizes(VexmorRow? changed)
    {
        int count = Pending.Count();
        if (count == pendingPrizeCount)
            return;
        pendingPrizeCount = count;
        onPendingPrizeCountChange?.Invoke(count);
    }
}
