namespace GameServer;

/// <summary>The farm grows what the player's level, league and pass make of it, and tells what is whose part.</summary>
sealed class HourlyFarm : TimedReward
{
    public const int Payout = 3;

    public override int Id => Payout;

    public override void Prepare(VexmorMLNode payout)
    {
        Grow(payout, Call);
        Count("harvests");
    }

    public static void Grow(VexmorMLNode payout, Call call)
    {
        var harvest = Harvest.Of(call.Rules);
        payout.multiplyBy(harvest.Total);
        (call.Reply["baseValue"], call.Reply["leagueValue"], call.Reply["passValue"]) = (harvest.Base, harvest.League, harvest.Pass);
    }
}
