namespace GameServer;

sealed class PayoutsMilestonesClaim : MilestoneClaim
{
    protected override void Run() => Claim(Int("payoutMilestonesId"), Int("claimTarget"));
}
