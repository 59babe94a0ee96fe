/*
 * Charges for the first step whose target lies above the player's points, then lifts the points to
 * that target.
 */
namespace GameServer;

/// <summary>Sells the way to the next step of a pass.</summary>
abstract class CompleteNextMilestone : Command
{
    protected void Complete(int track, int points)
    {
        Row mine = Me["currencies"][points];
        int group = Me["payouts_milestones"][track].Int("group_id");
        // With targets 10 and 20 and an amount of 10, the next step is 20, since a target already
        // reached doesn't count.
        if (MilestoneTargets.Of(Rules, track, group).Find(one => one.Target > mine.Int("amount")) is not { Row: { } step } next || step.Id != Int("milestoneType"))
            throw new Refusal(ReplyCode.Refused, "it is not the player's next step");
        if (step.Value("complete_ml") == null)
            Refuse("that step isn't sold");
        Charge(step.Rule("complete_ml", Rules));
        mine["amount"] = next.Target;
    }
}
