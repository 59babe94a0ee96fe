namespace GameServer;

/// <summary>A planned window is shown to the player: it counts, and has an end of its own from now on.</summary>
sealed class AssetBundlesInvoked : Command
{
    protected override void Run()
    {
        DesignRow planned = Design["asset_bundle_invocations"][Int("assetBundleInvocationType")] ?? throw new Refusal(ReplyCode.Refused, "there is no such window");
        string counter = Counter(planned);
        if (planned.Int("start_time") > Now || planned.Int("end_time") is not 0 and var end && end <= Now || Me.Personal.Int(counter) >= planned.Int("max_invokes"))
            Refuse("the window is not due");
        Me.Personal.Add(counter, 1);
        Me.Personal[$"{counter}_exp"] = planned.Int("end_time");
    }

    public static string Counter(DesignRow planned) => $"abi_{planned.Text("unique_name")}";
}
