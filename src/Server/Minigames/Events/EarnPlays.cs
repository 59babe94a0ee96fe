namespace GameServer;

/// <summary>The bingos of a round in an event's room pay for plays in its small game.</summary>
sealed class EarnPlays : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        if (report.Round.Exchange == RoundCommand.EventRooms && Exchange(RoundCommand.EventRooms)[report.Round.Room].Row is var room)
            Earn(room.Int("parent_node"), report.Bingos.Sum(), RoundBoost.Of(room));
    }

    internal void Earn(int group, int bingos, int boost)
    {
        if (BingoPlays.Of(Rules, group, bingos) is not (> 0 and var plays))
            return;
        Row mine = Me["event_bingo_groups"][group];
        (mine[BingoPlays.Bingos], mine[BingoPlays.Boost]) = (BingoPlays.Since(Rules, group) + bingos, BingoPlays.BoostAfter(Rules, group, bingos, boost));
        Pay(Rule(Design["event_plays"][group]!["payout_ml"], plays));
    }
}
