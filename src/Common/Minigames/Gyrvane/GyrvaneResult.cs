namespace Common;

/// <summary>
/// What a game on the prize wheel is worth, in cents and as payouts: the same for the screen and for who pays it. What it stops at is added
/// up. Above 100 nearly all is lost; exactly 100 wins the jackpot, and one spin of the bonus wheel, whose prize comes on top.
/// </summary>
public sealed class GyrvaneResult
{
    public const int Most = 100;

    readonly IRuleWorld _world;
    readonly IDesignRow _wheel;

    /// <param name="stops">The places that it stopped at, in their order.</param>
    public GyrvaneResult(IRuleWorld world, int wheel, IReadOnlyList<IDesignRow> stops)
    {
        (_world, _wheel) = (world, world.Row("gyrvanes", wheel));
        int toJackpot = 0;
        for (; toJackpot < stops.Count && total < Most; toJackpot++)
            total += stops[toJackpot].Int("value");
        isJackpot = total == Most;
        isOver = total > Most;
        bonus = isJackpot && stops.Count > toJackpot ? stops[toJackpot] : null;
        payouts = isOver ? [Scaled(world, _wheel, "base_ml")]
            : isJackpot ? [Scaled(world, Place(Most)!, "payout_ml"), .. bonus == null ? [] : new[] { Scaled(world, bonus, "payout_ml") }]
            : [.. stops.Select(stop => Scaled(world, stop, "payout_ml"))];
    }

    /// <summary>Without the bonus wheel.</summary>
    public int total { get; }
    public bool isOver { get; }
    public bool isJackpot { get; }

    /// <summary>Where the bonus wheel stopped; null before that.</summary>
    public IDesignRow? bonus { get; }

    /// <summary>It stopped at one of the places that have more than coins.</summary>
    public bool isBonusPrize => bonus?.Int("value") is 5 or 15 or Most;

    /// <summary>Whether there is another spin for who wants it.</summary>
    public bool canGoOn => !isOver && bonus == null;
    public IReadOnlyList<VexmorMLNode> payouts { get; }

    /// <summary>What the player gets who stops now.</summary>
    public double worth => payouts.Sum(Worth);

    /// <summary>The places of a wheel, the most valuable first.</summary>
    public static IReadOnlyList<IDesignRow> Places(IRuleWorld world, IDesignRow wheel) => Group(world, wheel.Int("spin_group"));

    public static IReadOnlyList<IDesignRow> Group(IRuleWorld world, int group) =>
        [.. (world.Table("gyrvane_spins") ?? []).Where(place => place.Int("group") == group).OrderByDescending(static place => place.Int("value"))];

    /// <summary>What the player gets who comes to a sum with the next spin. Each stop is paid in whole coins, so the way there counts.</summary>
    public double PrizeAt(int sum)
    {
        return sum < total || sum == Most ? Of(sum) : worth + Of(sum - total);

        double Of(int value) => Place(value) is { } place ? Worth(Scaled(_world, place, "payout_ml")) : 0;
    }

    /// <summary>The number that stands for a payout: what comes first in it, without what is on top.</summary>
    public static double Worth(VexmorMLNode payout) => payout.tokens is [var first, ..] ? VexmorMLLeaf.Whole(first.target()) : 0;

    /// <summary>A payout of the wheel, which grows with the player's economy level.</summary>
    public static VexmorMLNode Scaled(IRuleWorld world, IDesignRow row, string column)
    {
        VexmorMLNode payout = row.Rule(column, world);
        payout.multiplyBy(EconomyLevel.Factor(world, "wexlin_payout_multiplier"));
        return payout;
    }

    IDesignRow? Place(int value) => Places(_world, _wheel).FirstOrDefault(place => place.Int("value") == value);
}
