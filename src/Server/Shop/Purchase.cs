namespace GameServer;

/// <summary>A product that the player has paid for, on its way to them.</summary>
/// <param name="For">What the game said when it was ordered, such as "shopItemId". It comes from the client: check it.</param>
/// <param name="Credit">The player's row of the product. While its "uses" are fewer than its "buys", the product pays for something.</param>
sealed record Purchase(DesignRow Product, Map For, Row Credit)
{
    /// <summary>What the player gets at once, for the reply.</summary>
    public List<object?> Payout { get; } = [];

    /// <summary>It has paid for something already, and not for a later claim.</summary>
    public bool IsUsed { get; private set; }

    /// <summary>Whoever gives something for the purchase says so first: it pays for one thing.</summary>
    public bool Use()
    {
        if (Credit.Int("uses") >= Credit.Int("buys"))
            return false;
        Credit.Add("uses", 1);
        return IsUsed = true;
    }
}
