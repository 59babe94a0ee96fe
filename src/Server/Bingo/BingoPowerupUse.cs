/*
 * Checks that a power-up has a price and is within its limit for the round, then charges for it
 * and counts it through the round, so that Uncount can take the counts back.
 */
namespace GameServer;

/// <summary>Takes a used power-up out of the player's stock, or its price in the round.</summary>
sealed class BingoPowerupUse : RoundCommand
{
    protected override void Run()
    {
        Round round = Round.Of(Me);
        IDesignRow powerup = Rules.Design("power_ups", Int("powerUpsType")) ?? throw new Refusal(ReplyCode.Refused, "there is no such power-up");
        VexmorMLNode cost = powerup.Rule(Flag("useInGameCost") ? "cost_buy_in_game_ml" : "cost_ml", Rules);
        if (cost.tokens.Count == 0)
            Refuse("it has no price: only streaks give it");
        // Use comes before the charge, so a power-up over its limit costs nothing.
        if (!round.Use(powerup, MostBingos(Room(round))))
            Refuse("the round has had as many of it as there may be");
        ChargeInRound(cost);
        CountPaid(round, "power_ups");
        round.Count("power_ups", powerup.Id, "uses_lifetime");
    }
}
