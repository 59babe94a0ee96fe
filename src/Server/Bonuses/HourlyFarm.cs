namespace GameServer;

/// <summary>The farm grows what the player's level, league and pass make of it, and tells what is whose part.</summary>
sealed class HourlyFarm : TimedReward
{
    public override int Id => 3;

    public override void Prepare(VexmorMLNode payout)
    {
        var harvest = Harvest.Of(Rules);
        payout.multiplyBy(harvest.Total);
        (Reply["baseValue"], Reply["leagueValue"], Reply["passValue"]) = (harvest.Base, harvest.League, harvest.Pass);
    }
}
