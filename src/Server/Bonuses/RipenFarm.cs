namespace GameServer;

/// <summary>Who watches an advertisement at the farm finds it ripe.</summary>
sealed class RipenFarm : AdEffect
{
    const int Placement = 8;

    public override void Apply(WatchedAd ad)
    {
        if (ad.Placement.Id == Placement && ad.Use())
            Me["payouts_timed"][HourlyFarm.Payout]["last_claim_time"] = 0;
    }
}
