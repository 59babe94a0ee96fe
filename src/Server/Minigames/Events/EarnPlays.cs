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
        Pay(Rule(Design["event_plays"][group]!["payout_ml"], plays));
        bool leadsOn = Rules.Row("event_bingo_groups", group).Int("payouts_milestones_id") > 0;
        if (!leadsOn)
            Me.Personal[BingoPlays.Bingos] = 0; // each round is played out by itself
        Me.Personal[BingoPlays.Boost] = BingoPlays.BoostAfter(Rules, bingos, boost);
        Me.Personal.Add(BingoPlays.Bingos, leadsOn ? bingos : 0);
    }
}
