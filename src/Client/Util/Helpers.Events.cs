namespace Ridar;

/// <summary>What the game tells of itself and the player to those who look after it.</summary>
public static partial class Helpers
{
    /// <summary>Sends an event of the client with the next request, if the setting "BigData_logs" lists it for that kind.</summary>
    public static void BigDataLog(BigData.Log_type logType, string eventType, string suffix, Map? data = null)
    {
        if (settingDictionary("BigData_logs")?.GetList<string>($"{logType}").Contains(eventType) != true)
            return;
        data ??= [];
        data["distro"] = $"{Config.HardwarePlatform}";
        data["build"] = FullVersion;
        Log($"{eventType} {suffix}");
        BigData.Log($"{eventType}_{suffix}", data);
    }

    /// <summary>An event by which advertisers see what became of a player; only where the build has a service for that.</summary>
    public static void AdjustEvent(string token)
    {
        if (Config.AdjustToken.Length > 0)
            AnalyticsManager.LogEvent(token);
    }

    /// <summary>Where a purchase was begun, and of what.</summary>
    public static Dictionary<string, string> CreatePurchaseLogData(string prefabKey, ExchangeNode node)
    {
        Dictionary<string, string> data = new() { ["prefab"] = prefabKey, ["iap_exchange_key"] = $"{node.typeTableName}.{node.typeId}" };
        if (node.typeTableName == Constants.Shop.TypeTableName)
            data["shop_item"] = $"{node.typeId}";
        return data;
    }

    public static void LogPremiumBingoPassEnd()
    {
        VexmorRow pass = Game.Me!.getRowSet("payouts_milestones").getOrCreate(Constants.PayoutsMilestones.BingoPassPremium);
        if (pass.getBool("premium_active"))
            AnalyticsManager.LogAttribute("bingo_pass_end_time", unixTimeStampToDateTime(pass.getInt("end_time")));
    }

    /// <summary>Until when the player has a backstage pass, and when it was last used.</summary>
    public static void LogBackStagePass()
    {
        if (Exchanges.Get(Constants.ExchangeIds.BackStagePasses).getNode(Constants.ExchangeNodeIds.BackstagePasses.DailyPass) is not { vexmorRow: var pass })
            return;
        AnalyticsManager.LogAttribute("backstage_pass_last_claim_time", unixTimeStampToDateTime(pass.getInt("last_claim_time")));
        AnalyticsManager.LogAttribute("backstage_pass_last_day_time", unixTimeStampToDateTime(pass.getInt("last_claim_day") * Day));
        AnalyticsManager.LogAttribute("backstage_pass_expire_time", unixTimeStampToDateTime(pass.getInt("expire_day") * Day));
    }
}
