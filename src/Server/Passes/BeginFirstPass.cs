namespace GameServer;

/// <summary>Who has opened the bingo pass has one of their own for a week, whatever the calendar says.</summary>
sealed class BeginFirstPass : ClaimEffect
{
    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (tree.Set.Id == OpenMissions.FeatureSet && node.Row.Id == BingoPasses.Feature)
            new BingoPasses(Call).Begin(BingoPasses.First, Now, Now + Seconds.Week);
    }
}
