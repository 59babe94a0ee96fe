namespace Ridar;

/// <summary>What the analytics services learn of the backstage pass.</summary>
public static class BackstageHelpers
{
    extension(Helpers)
    {
        /// <summary>Until when the player has a backstage pass, and when it was last used.</summary>
        public static void LogBackStagePass()
        {
            if (Exchanges.Get(Constants.ExchangeIds.BackStagePasses).getNode(Constants.ExchangeNodeIds.BackstagePasses.DailyPass) is not { vexmorRow: var pass })
                return;
            AnalyticsManager.LogAttribute("backstage_pass_last_claim_time", Helpers.unixTimeStampToDateTime(pass.getInt("last_claim_time")));
            AnalyticsManager.LogAttribute("backstage_pass_last_day_time", Helpers.unixTimeStampToDateTime(pass.getInt("last_claim_day") * Seconds.Day));
            AnalyticsManager.LogAttribute("backstage_pass_expire_time", Helpers.unixTimeStampToDateTime(pass.getInt("expire_day") * Seconds.Day));
        }
    }
}
