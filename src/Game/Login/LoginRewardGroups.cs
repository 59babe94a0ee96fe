namespace Ridar;

/// <summary>What windows ask about rewards that come due at certain times, and how they claim one.</summary>
public static class LoginRewardGroups
{
    /// <summary>The server has answered a claim, whatever it said.</summary>
    public static event Action<ServerRequest>? onLoginRewardGroupClaimed;

    static LoginRewardGroups() => Statics.OnReset(static () => onLoginRewardGroupClaimed = null);

    static VexmorRowSet Rows => Game.Me!.getRowSet(LoginGroup.RowSet);

    /// <summary>1 when the claim was sent. Otherwise -1: there is no such reward; -2: it doesn't run now; -3: it is not due yet.</summary>
    public static int LoginRewardGroupClaim(int loginRewardGroupId, Dictionary<string, string>? additionalParameters = null)
    {
        if (Rows[loginRewardGroupId] is not { } row || LoginGroup.Kind(RuleWorld.Instance, row.getInt("type_id")) == null)
            return -1;
        if (!LoginGroup.IsOpen(row.getInt("start_time"), row.getInt("end_time"), ServerTime.Now))
            return -2;
        if (ServerTime.Now < row.getInt("next_claim_time"))
            return -3;
        _ = new ServerBase.LoginRewardsGroupClaim2(loginRewardGroupId, OnLoginRewardGroupClaimed, additionalParameters: additionalParameters);
        return 1;
    }

    public static void OnLoginRewardGroupClaimed(ServerRequest request) => onLoginRewardGroupClaimed?.Invoke(request);

    public static bool Claimable(int rowId) => Rows[rowId] is { } row && Claimable(row);

    public static bool Claimable(VexmorRow row) => LoginGroup.IsDue(RuleWorld.Instance, row);

    public static bool ClaimableAnyOfType(int typeId) => IsActive(typeId) && Rows.Any(row => row.getInt("type_id") == typeId && ServerTime.Now >= row.getInt("next_claim_time"));

    public static int NextClaimTime(int id) => Rows[id]?.getInt("next_claim_time") ?? 0;

    public static int NextRewardId(int id) => Rows[id]?.getInt("next_claim_id") ?? 0;

    public static bool IsActive(int typeId) => LoginGroup.IsActive(RuleWorld.Instance, typeId);

    public static bool IsActiveAndLocation(int id, string location) => IsActive(id) && Values.Text(LoginGroup.Kind(RuleWorld.Instance, id)!.Value("location")) == location;
}
