namespace Ridar;

/// <summary>A round has filled up what becomes a chip for the team's peg board. How far it is otherwise shows the team's icon.</summary>
public sealed class AnimatedAfterBingoZobrikTokenConversion : AnimatedAfterBingo
{
    [Field] VuzavoviWexlinConversion _vuzavoviTokenConversion;

    float _zobrikProgressBefore;
    int _tokensEarned, _currencyEarned;
    VexmorMLNode? _tokenExchangeCost;

    public override string After => "AnimatedAfterBingoMissions";

    public override bool IsDue(BingoGameInfo round) => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Zobrik) &&
        Of(Constants.Currencies.TeamsZobrikToken) > BingoGameInfo.playerBalancesBeforeGameEnd!.Of<ZobrikBalances>().zobrikTokensBeforeGame;

    static int Of(int currency) => Game.Me!.getRowSet("currencies").getOrCreate(currency).getInt("amount");

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        ZobrikBalances before = modalPostGame.playerBalance.Of<ZobrikBalances>();
        _tokenExchangeCost = ZobrikBalances.TokenCost;
        _zobrikProgressBefore = before.zobrikProgressBeforeGame;
        _tokensEarned = Of(Constants.Currencies.TeamsZobrikToken) - before.zobrikTokensBeforeGame;
        _currencyEarned = Of(Constants.Currencies.TeamsZobrikConversionCurrency) + (int)(_tokenExchangeCost?.target() ?? 0) * _tokensEarned - before.zobrikCurrencyBeforeGame;
    }

    protected override Task Show()
    {
        _vuzavoviTokenConversion.setProgress(_zobrikProgressBefore);
        return Seen(new Sequence().Owner(this).Append(_vuzavoviTokenConversion.animateIn(_currencyEarned)).Append(_vuzavoviTokenConversion.animateToBar(_currencyEarned))
            .Append(_vuzavoviTokenConversion.animate(_zobrikProgressBefore, _tokenExchangeCost?.progressPercent ?? 0, _tokensEarned, _currencyEarned, scaleOut: false, null)));
    }
}
