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
}
