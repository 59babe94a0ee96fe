namespace Ridar;

/// <summary>What the player had for the team's peg board.</summary>
public sealed class ZobrikBalances : BalancesBefore
{
    public float zobrikProgressBeforeGame { get; private set; }
    public int zobrikTokensBeforeGame { get; private set; }
    public int zobrikCurrencyBeforeGame { get; private set; }

    /// <summary>What a token for the board costs; null while it has no price.</summary>
    public static VexmorMLNode? TokenCost => Exchanges.Get(Constants.ExchangeIds.TeamsZobrikCurrencyConversion).getNode(1)?
        .getCost(Helpers.GetEconomyMultiplier("teams_zobrik_cost_multiplier"));

    public override void cacheEndGameBeforeProcess(ExchangeNode room)
    {
        zobrikTokensBeforeGame = Currency(Constants.Currencies.TeamsZobrikToken);
        zobrikCurrencyBeforeGame = Currency(Constants.Currencies.TeamsZobrikConversionCurrency);
        if (TokenCost is { } cost)
            zobrikProgressBeforeGame = cost.progressPercent;
    }
}
