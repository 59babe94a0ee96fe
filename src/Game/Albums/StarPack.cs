namespace Ridar;

/// <summary>The pack that stars buy: in event seasons right in the window of the season, otherwise in the star shop.</summary>
static class StarPack
{
    const int OfEventSeason = 6, InStarShop = 5;

    public static ExchangeNode Node => Seasons.IsNewStyleSeason ? Exchanges.Get(Constants.ExchangeIds.SeasonsStarShop).getNode(InStarShop)! : Exchanges.Get(Constants.ExchangeIds.EventHyperShopItems).getNode(OfEventSeason)!;

    public static int Price => Math.Max(1, (int)Node.getCost().target());

    public static object? Picture => Node.getPayout().tokens.OfType<VexmorMLLeaf>().Select(static token => Helpers.GetSprite(token)).LastOrDefault();
}
