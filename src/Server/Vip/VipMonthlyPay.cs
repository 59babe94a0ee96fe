/*
 * Marks the month as taken, then pays the gift of the player's tier, enlarged by a perk of their
 * VIP level.
 */
namespace GameServer;

/// <summary>Gives VIPs their gift of the month, once.</summary>
sealed class VipMonthlyPay : Command
{
    protected override void Run()
    {
        if (!VipGift.IsDue(Rules))
            Refuse("the player is no VIP, or has had it", ReplyCode.DoneBefore);
        (Me.Personal[VipGift.LastMonth], Me.Personal[VipGift.LastYear]) = (VipGift.Today(Rules).Month, VipGift.Today(Rules).Year);
        VexmorMLNode gift = VipTiers.Mine(Rules)!.Rule("monthly_ml", Rules);
        // The perk is a percentage: 20 gives a factor of 1.2, none leaves it at 1.
        gift.multiplyBy(1 + (float)(VipLevels.Impact(Rules, VipLevels.LargerGift) ?? 0) / 100);
        gift.setRounding(VexmorML.Rounding.Near);
        Reply["paid"] = Pay(gift);
    }
}
