namespace Ridar;

/// <summary>Keeps the rewards for coming back in step with the server.</summary>
public static partial class LoginRewardGroupsSync
{
    public static void Sync(Action callback) => _ = new ServerBase.LoginRewardsGroupSync(_ => callback());
}
