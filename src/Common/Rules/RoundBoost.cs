namespace Common;

/// <summary>What is collected on the cards pays more in the later rooms of an episode, and with more cards.</summary>
public static class RoundBoost
{
    /// <summary>The number of a room's boost: its place in the episode.</summary>
    public static int Of(IDesignRow room) => Math.Max(1, room.Int("node_sequence"));

    /// <summary>Whether the player may play at a room's level, in whichever episode.</summary>
    public static bool IsOpen(IRuleWorld world, IDesignRow room) => IsOpen(world, Of(room));

    public static bool IsOpen(IRuleWorld world, int boost) => world.Row("bingo_room_boosts", boost).Rule("req_ml", world).canAfford();

    /// <summary>The best one that the player has opened.</summary>
    public static int Highest(IRuleWorld world) =>
        (world.Table("bingo_room_boosts") ?? []).Where(boost => boost.Rule("req_ml", world).canAfford()).Select(static boost => boost.Id).Append(1).Max();

    public static int ForItems(IRuleWorld world, IDesignRow room, int cards) => ForItems(world, Of(room), cards);

    /// <summary>Better rooms bring no more in the race than the one that its finish was measured by.</summary>
    public static int ForRace(IRuleWorld world, IDesignRow room, int cards) => ForItems(world, Math.Min(Of(room), OfRace(world)), cards);

    /// <summary>The boost by which the finishes of the race are measured for the player, as the targets on their way are.</summary>
    public static int OfRace(IRuleWorld world) =>
        Math.Max(1, Values.IntOrZero(world.Player.Row("payouts_milestones", Values.Text(Constants.PayoutsMilestones.GrandFinal)).Value("target_factor")));

    static int ForItems(IRuleWorld world, int boost, int cards) =>
        world.Row("bingo_room_boosts", boost).Int(cards == 4 && world.Setting("4_card_multiplier_enabled", 0) > 0 ? "4_card_item_multiplier" : "multiplier");

    /// <summary>How many times an item counts, which may be more for a while.</summary>
    public static int Multiplier(IRuleWorld world, IDesignRow item) => item.Rule("multiplier_req", world).canAfford() ? item.Int("multiplier") : 1;

    /// <summary>What a card item pays, in whole coins.</summary>
    public static VexmorMLNode Payout(IRuleWorld world, IDesignRow item, int boost, int cards)
    {
        VexmorMLNode payout = item.Rule("payout", world, boost);
        payout.multiplyBy(item.FactorFor("card_number_item_multiplier", cards));
        payout.setRounding(VexmorML.Rounding.Floor);
        return payout;
    }
}
