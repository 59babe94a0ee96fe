/*
 * Shows after a round how much chip currency it brought and how that filled the bar towards new
 * tokens. What was earned is the difference between the balances now and those recorded before the
 * game ended. IsDue lets it show only when the feature is unlocked and something was earned; Show
 * then chains the steps into one sequence.
 */
namespace Ridar;

/// <summary>What a round has brought for the team's peg board, and the chips that came of it.</summary>
public sealed class AnimatedAfterBingoZobrikTokenConversion : AnimatedAfterBingo
{
    const float DoubleTime = 1;

    [Field] VuzavoviWexlinConversion _vuzavoviTokenConversion;

    public override string After => "AnimatedAfterBingoMissions";

    static ZobrikBalances Before => BingoGameInfo.playerBalancesBeforeGameEnd!.Of<ZobrikBalances>();

    static int TokensEarned => Of(Constants.Currencies.TeamsZobrikToken) - Before.zobrikTokensBeforeGame;

    /// <summary>With what has become chips already.</summary>
    static int CurrencyEarned =>
        Of(Constants.Currencies.TeamsZobrikConversionCurrency) + (int)(ZobrikBalances.TokenCost?.target() ?? 0) * TokensEarned - Before.zobrikCurrencyBeforeGame;

    static int Of(int currency) => Game.Me!.getRowSet("currencies").getOrCreate(currency).getInt("amount");

    /// <summary>
    /// Tokens gained are counted back at their cost: with 30 before, a cost of 100, and 20 left
    /// beside one new token, the round earned 20 + 100 - 30 = 90.
    /// </summary>
    public override bool IsDue(BingoGameInfo round) => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Zobrik) && CurrencyEarned > 0;

    protected override Task Show()
    {
        (int earned, float before, float now) = (CurrencyEarned, Before.zobrikProgressBeforeGame, ZobrikBalances.TokenCost?.progressPercent ?? 0);
        bool isDoubled = _bingoGameInfo.bingoGameEndResult?.parsed?.ContainsKey("zobrik_doubler") == true;
        _vuzavoviTokenConversion.setProgress(before);
        // The earned sum already holds the doubling, so a doubled 90 comes in as 45 and is then
        // raised to 90.
        Sequence comes = new Sequence().Owner(this).Append(_vuzavoviTokenConversion.animateIn(isDoubled ? earned / 2 : earned));
        if (isDoubled)
            comes.Append(_vuzavoviTokenConversion.animateCurrencyEarned(earned, null, DoubleTime));
        return Seen(comes.Append(_vuzavoviTokenConversion.animateToBar(earned))
            .Append(_vuzavoviTokenConversion.animate(before, now, TokensEarned, earned, scaleOut: false, null)));
    }
}
