namespace GameServer;

/// <summary>The first missions are there as soon as the feature is open.</summary>
sealed class OpenMissions : ClaimEffect
{
    const int FeatureSet = 14;

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (tree.Set.Id == FeatureSet && node.Row.Id == MissionBook.Feature)
            new MissionBook(Call).Open();
    }
}
