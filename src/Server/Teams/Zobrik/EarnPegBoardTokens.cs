/*
 * Adds a round's daubs to a conversion currency and changes as much of it as possible into whole
 * tokens.
 */
namespace GameServer;

/// <summary>Daubs of players who know the board add up to tokens for it.</summary>
sealed class EarnPegBoardTokens : RoundEffect
{
    const int Conversion = 30;

    public override void Apply(RoundReport report)
    {
        if (Me["feature_unlocks"].Find(Unlocks.Zobrik)?.Int("claims") is not > 0)
            return;
        Me["currencies"][Currencies.TeamsZobrikConversionCurrency].Add("amount", report.Daubs);
        // The division rounds down and the rest stays for later rounds: at a price of 100, 250
        // give 2 tokens and leave 50.
        int price = (int)Exchange(Conversion)[1].Cost.target(), tokens = Me["currencies"][Currencies.TeamsZobrikConversionCurrency].Int("amount") / price;
        Me["currencies"][Currencies.TeamsZobrikConversionCurrency].Add("amount", -tokens * price);
        Me["currencies"][Currencies.TeamsZobrikToken].Add("amount", tokens);
    }
}
