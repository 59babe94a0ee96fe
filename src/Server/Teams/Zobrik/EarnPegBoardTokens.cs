namespace GameServer;

/// <summary>Daubs of players who know the board add up to tokens for it.</summary>
sealed class EarnPegBoardTokens : RoundEffect
{
    const int Conversion = 30, Feature = 3, Earned = 36, Tokens = 37;

    public override void Apply(RoundReport report)
    {
        if (Me["feature_unlocks"].Find(Feature)?.Int("claims") is not > 0)
            return;
        Me["currencies"][Earned].Add("amount", report.Daubs);
        int price = (int)Exchange(Conversion)[1].Cost.target(), tokens = Me["currencies"][Earned].Int("amount") / price;
        Me["currencies"][Earned].Add("amount", -tokens * price);
        Me["currencies"][Tokens].Add("amount", tokens);
    }
}
