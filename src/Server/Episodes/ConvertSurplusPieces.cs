namespace GameServer;

/// <summary>Pays for what the player has too much of when the picture of an episode is complete.</summary>
sealed class ConvertSurplusPieces : ClaimEffect
{
    const int Episodes = 1, Coins = 1;

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (tree.Set.Id != Episodes)
            return;
        int surplus = 0;
        foreach (DesignRow piece in Design["bingo_episode_items"])
            if (piece.Int("episode") == node.Row.Id && Me["bingo_episode_items"][piece.Id] is var owned && owned.Int("amount") > 1)
            {
                surplus += owned.Int("amount") - 1;
                owned["amount"] = 1;
            }
        RaiseEconomyLevel.For(Call); // the episode may have opened a boost, and the game shows what they are worth from then on
        if (surplus > 0)
            Me["currencies"][Coins].Add("amount", SurplusPieces.Worth(Rules, surplus));
    }
}
