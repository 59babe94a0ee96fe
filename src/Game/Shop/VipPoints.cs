namespace Ridar;

/// <summary>What a purchase counts for in the player's VIP tier.</summary>
public static class VipPoints
{
    /// <param name="product">A row of "iaps".</param>
    public static double Of(TypeRow product) =>
        product.hasColumn("vip_points") && TypeSelect.Select("vip_point_payouts", product.getInt("vip_points")) is { } points
            ? points.getVXM("payout_ml", ShopPayout.TierFactor(RuleWorld.Instance, "vip_points_multiplier")).target() : 0;
}
