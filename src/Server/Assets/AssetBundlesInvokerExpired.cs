namespace GameServer;

/// <summary>The player has noticed that the time of planned windows is over. They need not be told of any more.</summary>
sealed class AssetBundlesInvokerExpired : Command
{
    protected override void Run()
    {
        foreach (DesignRow planned in Design["asset_bundle_invocations"])
            if (planned.Int("end_time") is not 0 and var end && end <= Now && Me.Personal.Int($"{AssetBundlesInvoked.Counter(planned)}_exp") != 0)
                Me.Personal[$"{AssetBundlesInvoked.Counter(planned)}_exp"] = 0;
    }
}
