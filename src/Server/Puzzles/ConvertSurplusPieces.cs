namespace GameServer;

/// <summary>
/// Pays for what the player has too much of when a picture is complete. One that can be completed again takes all its pieces with
/// it.
/// </summary>
sealed class ConvertSurplusPieces : ClaimEffect
{
    const int Episodes = 1;

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        bool isEvent = node.Table == EventPuzzle.Table;
        if (tree.Set.Id != Episodes && !isEvent)
            return;
        string table = isEvent ? EventPuzzle.PiecesOf(node.parent!, Call) : RoomPuzzle.EpisodePieces, column = isEvent ? "puzzle_id" : "episode";
        int surplus = 0;
        foreach (DesignRow piece in Design[table])
            if (piece.Int(column) == node.Row.Id && Me[table][piece.Id] is var owned && owned.Int("amount") is > 0 and var amount)
            {
                surplus += amount - 1;
                owned["amount"] = node.Row.Int("max_exchanges") == -1 ? 0 : 1;
            }
        RaiseEconomyLevel.For(Call); // an episode may have opened a boost, and the game shows what they are worth from then on
        if (surplus > 0)
            Me["currencies"][Currencies.BingoToken].Add("amount", SurplusPieces.Worth(Rules, surplus));
    }
}
