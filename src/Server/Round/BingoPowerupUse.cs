namespace GameServer;

/// <summary>Takes a used power-up out of the player's stock, or its price in the round.</summary>
sealed class BingoPowerupUse : RoundCommand
{
    protected override void Run()
    {
        Round round = Round.Of(Me);
        DesignRow powerup = Row("power_ups", Int("powerUpsType"));
        Charge(Rule(powerup[Flag("useInGameCost") ? "cost_buy_in_game_ml" : "cost_ml"]));
        Me["power_ups"][powerup.Key].Add("uses_lifetime", 1);
        round.Used(powerup);
    }
}
