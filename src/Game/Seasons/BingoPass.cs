namespace Ridar;

/// <summary>The bingo pass of the running season.</summary>
public static partial class BingoPass
{
    /// <summary>Switches the second kind of pass on.</summary>
    const int UsePassV2SettingId = 242;

    /// <summary>The player's row of the premium track that is active, if any.</summary>
    public static VexmorRow? PremiumRow
    {
        get
        {
            foreach (VexmorRow row in Game.Me?["payouts_milestones"] ?? Enumerable.Empty<VexmorRow>())
                if (row.getInt("premium_active") == 1)
                    return row;
            return null;
        }
    }

    /// <summary>The running tracks; null when there is no pass.</summary>
    public static PayoutsMilestones? PremiumMilestones => Track(Running.Premium);

    public static PayoutsMilestones? BasicMilestones => Track(Running.Basic);

    static (int Premium, int Basic) Running =>
        IsRunning(Constants.PayoutsMilestones.BingoPassPremiumFTUE) ? (Constants.PayoutsMilestones.BingoPassPremiumFTUE, Constants.PayoutsMilestones.BingoPassFTUE) :
        Helpers.settingInt(UsePassV2SettingId) > 0 && IsRunning(Constants.PayoutsMilestones.BingoPassPremium2)
            ? (Constants.PayoutsMilestones.BingoPassPremium2, Constants.PayoutsMilestones.BingoPassBasic2) :
        IsRunning(Constants.PayoutsMilestones.BingoPassPremium) ? (Constants.PayoutsMilestones.BingoPassPremium, Constants.PayoutsMilestones.BingoPassBasic) : default;

    static bool IsRunning(int track) => ServerTime.Now < Game.Me!.getRowSet("payouts_milestones").getOrCreate(track).getInt("end_time");

    static PayoutsMilestones? Track(int id) => TypeSelect.Select("payouts_milestones", id) != null ? PayoutsMilestones.Get(id) : null;
}
