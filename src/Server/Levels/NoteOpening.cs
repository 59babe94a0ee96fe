namespace GameServer;

/// <summary>When a feature has opened: not all do so on the same day.</summary>
sealed class NoteOpening : ClaimEffect
{
    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (tree.Set.Value("type_table") is "feature_unlocks")
            node.Player["last_claim_time"] = Now;
    }
}
