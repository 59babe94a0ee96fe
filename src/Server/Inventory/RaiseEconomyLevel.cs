namespace GameServer;

/// <summary>The player's economy level is the best boost that they have opened so far.</summary>
static class RaiseEconomyLevel
{
    const string Column = "economy_level";

    public static void For(Call call) => call.Me.Personal[Column] = Math.Max(call.Me.Personal.Int(Column), RoundBoost.Highest(call.Rules));

    sealed class OnClaim : ClaimEffect
    {
        public override void Apply(ExchangeTree tree, ExchangeNode node, int times) => For(Call);
    }

    sealed class OnNewDay : NewDay
    {
        public override void Begin(int day) => For(Call);
    }
}
