namespace GameServer;

sealed class PayoutsMilestonesClaim : MilestoneClaim
{
    protected override void Run()
    {
        Claim(Int("payoutMilestonesId"), Int("claimTarget"));
        RaiseEconomyLevel.For(Call); // a new level may have opened a boost
    }
}
