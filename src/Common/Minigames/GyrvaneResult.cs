namespace Common;

/// <summary>What a game on the prize wheel is worth. What it stopped at is added up: exactly 100 wins most, and above that nearly all is lost.</summary>
public sealed class GyrvaneResult
{
    public const int Most = 100;

    /// <param name="stops">The places that it stopped at, in their order.</param>
    public GyrvaneResult(IRuleWorld world, int wheel, IReadOnlyList<IDesignRow> stops)
    {
        float level = EconomyLevel.Factor(world, "wexlin_payout_multiplier");
        total = stops.Sum(static stop => stop.Int("value"));
        payouts = isOver ? [world.Row("gyrvanes", wheel).Rule("base_ml", world, level)]
            : isJackpot ? [world.Table("gyrvane_spins")!.First(static place => place.Int("value") == Most).Rule("payout_ml", world, level)]
            : [.. stops.Select(stop => stop.Rule("payout_ml", world, level))];
    }

    public int total { get; }
    public bool isOver => total > Most;
    public bool isJackpot => total == Most;
    public IReadOnlyList<VexmorMLNode> payouts { get; }
}
