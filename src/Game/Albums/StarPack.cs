namespace Ridar;

/// <summary>What stars buy first: in event seasons a pack right in the window of the season, otherwise the cheapest thing in the star shop.</summary>
static class StarPack
{
    const int OfEventSeason = 6;

    public static ExchangeNode Node => Seasons.IsNewStyleSeason
        ? Exchanges.Get(Constants.ExchangeIds.SeasonsStarShop).rootNodes.MinBy(Stars)!
        : Exchanges.Get(Constants.ExchangeIds.EventHyperShopItems).getNode(OfEventSeason)!;

    public static int Price => Math.Max(1, Stars(Node));

    public static object? Picture => Node.getPayout().tokens.OfType<VexmorMLLeaf>().Select(static token => Helpers.GetSprite(token)).LastOrDefault();

    /// <summary>The rest of what it costs are conditions.</summary>
    static int Stars(ExchangeNode node) =>
        (int)node.getCost().tokens.OfType<VexmorMLLeafCell>()
            .First(static token => token.rowSet == "currencies" && Values.IntOrZero(token.rowKey) == Constants.Currencies.DuplicatePackCurrency).target();
}
