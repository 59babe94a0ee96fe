namespace Common;

/// <summary>What the five dice of the rally show, in the columns of their player.</summary>
public static class RallyDice
{
    public const string Cars = "duv_num_of_cars", Red = "duv_num_of_red", Green = "duv_num_of_green", Blue = "duv_num_of_blue";
    public const int Dice = 5;

    /// <summary>How often they win a prize.</summary>
    /// <param name="prize">Its "payout_type".</param>
    /// <param name="showing">How many show that.</param>
    public static int Times(string prize, Func<string, int> showing) => prize switch
    {
        "5Car" => showing(Cars) == Dice ? 1 : 0,
        "4Car" => showing(Cars) == Dice - 1 ? 1 : 0,
        "Red" => showing(Red),
        "Green" => showing(Green),
        "Blue" => showing(Blue),
        _ => 0,
    };
}
