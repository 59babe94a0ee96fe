/*
 * Pays for the step after the last confirmed one and confirms it. MirrendoEnd and WalkRoad use the
 * same Pay for steps that the player didn't claim.
 */
namespace GameServer;

/// <summary>What stands at the player's next step, if anything does.</summary>
sealed class MirrendoClaim : RoadCommand
{
    protected override void Run(IRuleRow road)
    {
        int step = Int("streak"), last = PrizeRoad.Reached(road);
        // Steps are claimed in order and once: with 2 confirmed and 4 reached, only 3 is accepted.
        if (step != road.Int("streak_confirmed") + 1 || step > last)
            Refuse("the player does not stand there");
        Reply["paid"] = Pay(road, step, Call);
        // The last step of a road that has ended sets the column back to 0 instead of keeping the
        // step.
        road.Set("streak_confirmed", step == last && PrizeRoad.HasEnded(road) ? 0 : step);
    }

    internal static List<object?> Pay(IRuleRow road, int step, Call call)
    {
        // A step without a prize pays nothing, but is confirmed by the caller all the same.
        if (PrizeRoad.Prizes(call.Rules, road).Find(prize => prize.Int("streak_number") == step) is not { } prize)
            return [];
        return Payer.Pay(prize.Rule("payout_ml", call.Rules, EconomyLevel.Factor(call.Rules, "mirrendo_multiplier")), call);
    }
}
