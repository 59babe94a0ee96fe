namespace GameServer;

/// <summary>A round in the best rooms, with bingos enough, leads to the money tiles.</summary>
sealed class EarnTiles : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        bool isEvent = report.Round.Exchange == RoundCommand.EventRooms;
        if (MoneyTiles.RewardOf(Rules, Exchange(report.Round.Exchange)[report.Round.Room].Row, report.Bingos.Sum()) is not (> 0 and var reward))
            return;
        Row game = Me["krandel"].Add();
        (game["reward"], game["event"]) = (reward, isEvent ? 1 : 0);
    }
}
