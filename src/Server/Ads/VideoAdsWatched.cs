namespace GameServer;

/// <summary>Counts an advertisement, and pays for one that was watched for a reward: at once where its placement says what, or else as a credit.</summary>
sealed class VideoAdsWatched : Command
{
    protected override void Run()
    {
        DesignRow placement = Design["ad_placements"][Int("placementId")] ?? throw new Refusal(ReplyCode.Refused, "there is no such place for advertisements");
        if (!AdLimits.Allow(Rules.Row("ad_placements", placement.Id), Rules) || !Rule(Design.Setting("ads_req_ml")?["value"]).canAfford())
            Refuse("the player may not watch one there now");
        Row mine = Me["ad_placements"][placement.Id];
        mine["used_today"] = AdLimits.UsedToday(Rules.Wrap(mine), Now) + 1;
        mine["last_used"] = Now;
        if (placement.Text("ad_type") == "Interstitial")
            return;
        mine.Add("amount", 1);
        WatchedAd ad = new(placement, Fields, mine);
        foreach (AdEffect feature in World.Features.Each<AdEffect>(Call))
            Call.Let(feature, () => feature.Apply(ad));
        if (placement["payout"] is { } payout && ad.Use())
            Reply["paid"] = Reply["payout"] = Pay(Rule(payout));
    }
}
