/*
 * Repeats a recipe until the wanted number, its limit or the player's means are reached, and
 * replies with all payouts together.
 */
namespace GameServer;

/// <summary>Crafts something once, or as often as the player can pay for it.</summary>
sealed class CraftingRecipe : Command
{
    const int Most = 1000;

    protected override void Run()
    {
        IDesignRow recipe = Rules.Design("crafting_recipes", Int("craftingRecipeId")) ?? throw new Refusal(ReplyCode.Refused, "there is no such recipe");
        Row mine = Me["crafting_recipes"][recipe.Id];
        int before = mine.Int("crafts"), limit = recipe.Int("max_crafts"), wanted = Flag("craftAll") ? Most : 1, crafted = 0;
        List<object?> paid = [];
        // Requirement and cost are asked anew each time, since charges and payouts change what the
        // player has. With 3 crafts before and a limit of 5, craftAll makes at most 2; -1 is no
        // limit.
        while (crafted < wanted && (limit == -1 || before + crafted < limit) && recipe.Rule("req_ml", Rules).canAfford() &&
               recipe.Rule("cost", Rules) is var cost && cost.canAfford())
        {
            cost.charge();
            paid.AddRange(Pay(recipe.Rule("payout_ml", Rules)));
            mine["crafts"] = before + ++crafted;
        }
        if (crafted == 0)
            Refuse("it is locked, or the player can't pay for it");
        // The parent counts a recipe once, at its first crafting, however many craftAll makes.
        if (before == 0 && recipe.Int("parent_node") is > 0 and var parent)
            Me["crafting_recipes"][parent].Add("children_crafted", 1);
        Reply["paid"] = paid;
    }
}
