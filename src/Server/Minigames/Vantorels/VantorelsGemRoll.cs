namespace GameServer;

/// <summary>Sells one more throw to those who have missed the jackpots.</summary>
sealed class VantorelsGemRoll : ClimbCommand
{
    protected override void Run()
    {
        OpenClimb climb = Climb;
        if (climb.Dice == null || climb.IsFirst || climb.Bought > 0 || climb.Way.isJackpot)
            Refuse("the climb has no throw left to buy");
        Charge(Rule(Design["settings"].First(static setting => setting.Text("name") == "vantorels_gem_roll_cost")["value"]));
        Reply["vantorels_gem_dice_roll"] = climb.Bought = Die();
    }
}
