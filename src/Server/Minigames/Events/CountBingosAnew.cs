namespace GameServer;

/// <summary>The next prize of an event's track goes by the rooms that are played from now on.</summary>
sealed class CountBingosAnew : MilestoneEffect
{
    public override void Apply(int track, int milestone)
    {
        if (Design["payouts_milestones"][track]!["economy_payout_func_column"] is BingoPlays.Economy)
            Me.Personal[BingoPlays.Bingos] = 0;
    }
}
