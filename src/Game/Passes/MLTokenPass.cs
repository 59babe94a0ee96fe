/*
 * Lets a pass that is bought be shown like any other payout, by giving a ready-made payout leaf
 * its own name and picture. Registration tells RuleWorld at the start of the game how to build
 * each kind from its token name.
 */
namespace Ridar;

/// <summary>A pass among what is bought.</summary>
sealed class MLTokenPass : MLShownOnly
{
    MLTokenPass(string name, string sprite)
    {
        // The leaf serves for display only; its name and sprite are replaced next, and the amount
        // of 1 is hidden.
        display = Helpers.CreatePayoutVXM("payouts_milestones", Constants.PayoutsMilestones.BingoPassPremium, "=", 1).tokens[0] as VexmorMLLeaf;
        (display!.data["name"], display.data["sprite"], display.data["hideAmount"]) = (name, sprite, true);
    }

    sealed class Registration : IStartsWithGame
    {
        public void Begin()
        {
            RuleWorld.Register("MLTokenBingoPass", static construct => new MLTokenPass(IsBundle(construct) ? "Three bingo passes" : "Bingo pass", "lobby/pass"));
            RuleWorld.Register("MLTokenSeasonPass", static construct => new MLTokenPass("Season pass", "lobby/season"));
        }

        /// <summary>
        /// The first value of the construct decides: 1 means three passes, anything else a single
        /// one. It must have at least that value.
        /// </summary>
        static bool IsBundle(List<object?> construct) => Values.Int(construct[0]) == 1;
    }
}
