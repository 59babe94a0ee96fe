namespace Ridar;

/// <summary>The bank that the player fills by playing.</summary>
static class PiggyBank
{
    /// <summary>The latest, whether or not its time is over; null when there never was one.</summary>
    public static VexmorRow? Latest => Game.Me!.getRowSet("piggy_banks").Where(static bank => bank.getInt("end_time") > 0).MaxBy(static bank => bank.getInt("end_time"));

    /// <summary>What so much in it is worth to the player.</summary>
    public static int Worth(VexmorRow bank, double amount) => (int)Math.Floor((bank.type?.getFloat("modifier") ?? 1) * amount);
}
