namespace GameServer;

/// <summary>Claims a node: takes its price, gives its payout, and counts.</summary>
sealed class ExchangesComplete : Command
{
    const int All = 1000;

    protected override void Run() => Reply["paid"] = Exchange(Int("exchangesTypeId")).Claim(Int("exchangeTypeId"), Flag("exchangeAllAvailable") ? All : 1) ??
        throw new Refusal(ReplyCode.Refused, "it is locked, or the player can't pay for it");
}
