namespace Ridar;

/// <summary>The rally of dice.</summary>
public static class Duvessa
{
    /// <summary>What a die can show.</summary>
    public enum DiceType { None, Red, Blue, Green, Car }

    /// <summary>The player's column that counts them.</summary>
    public static string Column(DiceType type) => type switch
    {
        DiceType.Red => RallyDice.Red,
        DiceType.Blue => RallyDice.Blue,
        DiceType.Green => RallyDice.Green,
        _ => RallyDice.Cars,
    };

    /// <param name="bingos">How many they are, as much as each is worth.</param>
    public static VexmorMLNode Prize(string type, float bingos) =>
        TypeSelect.Select("event_duvessa_prizes")!.where("payout_type", "=", type).rows.First().getVXM("payout", bingos);

    /// <summary>What a bingo counts in a room of that level.</summary>
    public static float Worth(int boost) => EconomyLevel.Factor(RuleWorld.Instance, BingoPlays.Economy, boost);
}
