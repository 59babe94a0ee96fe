namespace GameServer;

/// <summary>Claims a node of a set that is open to players: takes its price, gives its payout, and counts.</summary>
sealed class ExchangesComplete : Command
{
    const int All = 1000;

    protected override void Run()
    {
        ExchangeTree set = Exchange(Int("exchangesTypeId"));
        if (set.Set.Int("players_claim") != 1)
            Refuse($"only its own commands claim what is in '{set.Set.Value("type_table")}'");
        Reply["paid"] = set.Claim(Int("exchangeTypeId"), Flag("exchangeAllAvailable") ? All : 1)
            ?? throw new Refusal(ReplyCode.Refused, "it is locked, or the player can't pay for it");
    }
}
