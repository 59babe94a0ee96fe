namespace GameServer;

/// <summary>The first missions are there as soon as their feature is open.</summary>
sealed class OpenMissions : ClaimEffect
{
    public const int FeatureSet = 14;

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (tree.Set.Id != FeatureSet)
            return;
        if (node.Row.Id == MissionBook.Feature)
            new MissionBook(Call).Open();
        else if (node.Row.Id == FirstMissions.Feature)
            new FirstMissions(Call).Advance();
    }
}
