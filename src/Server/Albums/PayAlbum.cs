namespace GameServer;

/// <summary>Sets pay by how often the player has completed the album.</summary>
sealed class PayAlbum : ClaimEffect
{
    public override VexmorMLNode? Payout(ExchangeTree tree, ExchangeNode node, Map said) =>
        node.Table == CardAlbum.Season.Sets ? node.Row.Rule(AlbumPayout.OfSet(node.Row, Me["seasons"][1].Int("has_prestiged")), Rules) : null;
}
