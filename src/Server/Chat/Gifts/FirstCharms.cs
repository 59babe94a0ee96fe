namespace GameServer;

/// <summary>Something to give away, for players who may do so from now on.</summary>
sealed class FirstCharms : ClaimEffect
{
    const int Features = 14, Letter = 3, Kinds = 3, OfEach = 2;

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (tree.Set.Id == Features && node.Row.Id == Unlocks.Teams)
            Gifts.SendFromGame(Call, Letter, [.. Design[Gifts.Symbols].Take(Kinds).Select(static symbol => Gifts.Thing(Gifts.Symbols, symbol.Id, "amount", OfEach))]);
    }
}
