namespace GameServer;

/// <summary>The pass of a season, of whichever kind. One season's points and tracks make way for the next one's.</summary>
sealed class SeasonPass(Call call)
{
    public const int Premium = 34, Basic = 33, Points = Currencies.SeasonPassPoints, ShopPoints = Currencies.SeasonPoints;

    /// <summary>Those that are paid for and still to come, one letter each: 1, or 2 with all that goes with it.</summary>
    const string Ahead = "paid_ahead";

    Row Track => call.Me["payouts_milestones"][Premium];

    /// <summary>Pays what the last season's pass had left, before its player's row is that of the new season.</summary>
    public void End()
    {
        LateRewards.Keep(new PassTracks(call, Premium, Basic, Points).End().FindAll(static token => !IsForShop(token)), call); // the shop ends as well
        Track["has_pass"] = 0;
    }

    static bool IsForShop(object? token) => token is Map map && map.GetValueOrDefault("rowSet") is "currencies" && Values.IntOrZero(map.GetValueOrDefault("rowKey")) == ShopPoints;

    public void Begin(bool isNewStyle)
    {
        foreach (int track in (ReadOnlySpan<int>)[Premium, Basic])
            call.Me["payouts_milestones"][track]["group_id"] = isNewStyle ? 1 : 2;
        Measure();
        if (Track.Text(Ahead) is [var first, .. var later])
        {
            Track[Ahead] = later;
            Own(isBundle: first == '2');
        }
    }

    /// <summary>Later rooms bring more points, so the targets are as much farther for who plays there.</summary>
    void Measure()
    {
        foreach (int track in (ReadOnlySpan<int>)[Premium, Basic])
            call.Me["payouts_milestones"][track]["target_factor"] = RoundBoost.Highest(call.Rules);
    }

    /// <summary>The player has paid for it. Who has the season's already, or comes when that is over, has the next one's.</summary>
    public void Own(bool isBundle)
    {
        Row season = call.Me[RunningSeason.Table(call.Rules)][1];
        if (Track.Int("has_pass") == 1 || season.Int("end_time") <= call.World.Now)
        {
            Track[Ahead] = Track.Text(Ahead) + (isBundle ? '2' : '1');
            return;
        }
        season[isBundle ? "has_bundle_pass" : "has_pass"] = 1;
        Track["has_pass"] = 1;
    }

    /// <summary>Who has points already, from events, keeps the targets that these have counted for.</summary>
    sealed class Opens : ClaimEffect
    {
        public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
        {
            if (tree.Set.Id == OpenMissions.FeatureSet && node.Row.Id == Unlocks.SeasonsPass && Me["currencies"][Points].Int("amount") == 0)
                new SeasonPass(Call).Measure();
        }
    }
}
