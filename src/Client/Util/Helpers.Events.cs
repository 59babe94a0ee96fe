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

    /// <summary>Sends a text to the developers' own log, in builds that have one.</summary>
    public static void ServerQuickLog(string text)
    {
        if (Config.LogCapture.Length > 0)
            _ = new ServerRequest("", null, null, new() { ["text"] = text }, Config.LogCapture, process: false, sendVexmorEvents: false);
    }

    /// <summary>An event by which advertisers see what became of a player.</summary>
    public static void AdjustEvent(string token)
    {
        AnalyticsManager.LogEvent(token);
        AttributionWrapper.Track(token);
    }

    /// <summary>The same for what a purchase brought in.</summary>
    public static void AdjustRevenueEvent(double revenue, string currency, string transactionId)
    {
        if (settingInt("log_purchase_adjust", 1) != 0)
            AnalyticsManager.LogEvent("adjust_revenue_token", new() { ["revenue"] = revenue, ["currency"] = currency, ["transactionId"] = transactionId });
    }

    public static void LogFacebookLevelEvent(float level, Map? parameters = null)
    {
        parameters ??= [];
        parameters["fb_level"] = level;
        AnalyticsManager.LogEvent("fb_mobile_level_achieved", parameters);
    }

    public static void LogFacebookTutorialEvent(string contentData, Map? parameters = null)
    {
        parameters ??= [];
        parameters["fb_content_type"] = contentData;
        AnalyticsManager.LogEvent("fb_mobile_tutorial_completion", parameters);
    }

    /// <summary>Where a purchase was begun.</summary>
    public static Dictionary<string, string> CreatePrefabLogData(string prefabKey) => new() { ["prefab"] = prefabKey };

    /// <summary>The same, with what the shop sold.</summary>
    public static Dictionary<string, string> CreateShopItemLogData(string prefabKey, int shopItemId) => new() { ["prefab"] = prefabKey, ["shop_item"] = $"{shopItemId}" };

    /// <summary>Where a purchase was begun, and of what.</summary>
    public static Dictionary<string, string> CreatePurchaseLogData(string prefabKey, ExchangeNode node)
    {
        Dictionary<string, string> data = node.typeTableName == Constants.Shop.TypeTableName ? CreateShopItemLogData(prefabKey, node.typeId) : CreatePrefabLogData(prefabKey);
        data["iap_exchange_key"] = $"{node.typeTableName}.{node.typeId}";
        return data;
    }

    public static void LogPremiumBingoPassEnd()
    {
        if (Game.Me!.hasPass)
            AnalyticsManager.LogAttribute("bingo_pass_end_time", unixTimeStampToDateTime(PassTrack.EndTime(RuleWorld.Instance)));
    }
}
