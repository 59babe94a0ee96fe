/*
 * Claims milestones of a track through the inherited Claim, then hands each row it returns to
 * every milestone effect: two rows and three effects make six calls.
 */
namespace GameServer;

sealed class PayoutsMilestonesClaim : MilestoneClaim
{
    protected override void Run()
    {
        int track = Int("payoutMilestonesId");
        foreach (object? milestone in Claim(track, Int("claimTarget")))
            foreach (MilestoneEffect feature in World.Features.Each<MilestoneEffect>(Call))
                Call.Let(feature, () => feature.Apply(track, Values.Int(milestone)));
        RaiseEconomyLevel.For(Call); // a new level may have opened a boost
    }
}
