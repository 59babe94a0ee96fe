namespace GameServer;

/// <summary>An advertisement that a player has watched for a reward.</summary>
/// <param name="For">What the game said that it was watched for, such as "shopItemId". It comes from the client: check it.</param>
/// <param name="Credit">The player's row of the placement. An "amount" of 1 pays for something that asks for it.</param>
sealed record WatchedAd(DesignRow Placement, IReadOnlyDictionary<string, string> For, Row Credit)
{
    /// <summary>Whoever gives something for it says so first: it pays for one thing.</summary>
    public bool Use()
    {
        if (Credit.Int("amount") < 1)
            return false;
        Credit.Add("amount", -1);
        return true;
    }
}
