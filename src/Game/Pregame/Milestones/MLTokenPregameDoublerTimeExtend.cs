/*
 * Builds a display-only token for extra doubler time, registered under its class name so that
 * rules can construct it from a number of seconds.
 */
namespace Ridar;

/// <summary>Time for which what is collected on the cards counts twice.</summary>
sealed class MLTokenPregameDoublerTimeExtend : MLShownOnly
{
    MLTokenPregameDoublerTimeExtend(int seconds)
    {
        // If the first token is not a leaf, display stays null and the picture and name are
        // skipped.
        display = Helpers.CreatePayoutVXM("payouts_milestones", Constants.PayoutsMilestones.PregameMilestones, "time_extend", seconds).tokens[0] as VexmorMLLeaf;
        display?.data["sprite"] = Helpers.NamingService("pregame_doubler");
        display?.data["name"] = "Double collection points";
    }

    sealed class Registration : IStartsWithGame
    {
        public void Begin() => RuleWorld.Register(nameof(MLTokenPregameDoublerTimeExtend), static construct => new MLTokenPregameDoublerTimeExtend(Values.Int(construct[0])));
    }
}
